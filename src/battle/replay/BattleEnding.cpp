/*
 * Turns the server's closing actions into the hero's new totals, an end window and the complete
 * event. The result handlers first pass TakeResult, which turns away replays and the results of
 * others; victory and paid results then work out the gains and update the hero before a window
 * opens through EndWith. Closing that window leads to OnDialogClose, which raises complete once.
 * LoadDetails has to come first, since the handlers use the record and the report it sets.
 */
#include "battle/replay/BattleEnding.h"

#include "battle/model/BattleActionCodes.h"
#include "battle/model/BattleRecord.h"
#include "battle/results/DefeatableVictoryWindow.h"
#include "character/model/SRAnalytics.h"
#include "core/ErrorCode.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/PembroltAnalytics.h"
#include "core/util/Saturating.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/Dungeon.h"
#include "dungeon/model/DungeonRef.h"
#include "items/model/ItemAnalytics.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/ServerConstants.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

// A result tells the hero's new totals; the windows show what he has gained.
struct BattleGains {
  // Subtracts the hero's present totals, so it must be built before ApplyBattleResult overwrites
  // them. With 900 exp and a result of 1000 the gain is 100; built afterwards it would be 0.
  BattleGains(const ServerObject& result, const Character& hero)
      : exp(Util::Believable(result.GetLong(CHARACTER_EXP)) - hero.exp),
        gold(Util::Difference(result.GetInt(CHARACTER_GOLD), hero.gold)),
        items(ItemData::listFromServerObject(result)) {}

  int64_t exp;
  int gold;
  ItemData::List items;
};

// The items come first: among them may be currencies, which the totals contain already.
void ApplyBattleResult(const ServerObject& result, const BattleGains& gains, Character& hero) {
  hero.addItems(gains.items, true);
  hero.exp = Util::Believable(result.GetLong(CHARACTER_EXP));
  hero.gold = result.GetInt(CHARACTER_GOLD);
  hero.level = Plausible(result.GetInt(CHARACTER_LEVEL));
  hero.points = result.GetInt(CHARACTER_POINTS);
}

// Exp and gold are booked as dungeon loot by the amounts gained, not by the new totals. The items
// are merely passed to the analytics here.
void CountTowardsDungeon(const Dungeon& dungeon, int battleType, const ServerObject& result,
                         const BattleGains& gains) {
  PembroltAnalytics::checkEconomyTransaction(
      {.type = PembroltAnalytics::getBattleEconomyType(battleType),
       .context = PembroltAnalytics::getBattleEconomyContext(battleType),
       .currencyType = AnalyticsTerms::CURRENCY_TYPE_EARNED,
       .currencyUpdate = battleType != BattleRecord::TYPE_PVP_EVENT},
      Traded({}, gains.items), result);
  for (auto [currency, amount] :
       {std::pair{CurrencyRef::CURRENCY_EXP, int(gains.exp)}, {CurrencyRef::CURRENCY_GOLD, gains.gold}})
    Character::Playing()->addDungeonLoot({CurrencyBook::Lookup(currency), amount}, dungeon.dungeonType,
                                         dungeon.dungeonRef->id);
}

}  // namespace

void BattleEnding::LoadDetails(BattleRecord& record) {
  this->record = &record;
  // Built here because it needs the record and the stage; the handlers use it without asking
  // whether it is there.
  report.emplace(record, *stage);

  using Self = BattleEnding;
  static const std::map<int, BattleReplay::Scene<Self>> scenes{
      {ACTION_COMPLETE, &Self::DoActionComplete},
      {ACTION_VICTORY, &Self::DoActionVictory},
      {ACTION_DEFEAT, &Self::DoActionDefeat},
      {ACTION_RESULTS, &Self::DoActionResults},
      {ACTION_CAPTURE_SET, &Self::DoActionCaptureSet},
      {ACTION_CAPTURE_COMPLETE, &Self::DoActionCaptureComplete},
  };
  replay->Plays(*this, scenes);
}

void BattleEnding::DoActionComplete(Action) {
  record->completed = true;
  Current::project().CheckTutorialChanges();
}

// False means that the caller has nothing left to do. A replay is asked about first, so whoever
// the result belongs to, it ends with the replay's own message and the hero gains nothing. In a
// live battle the result of another hero leaves the record as it was.
bool BattleEnding::TakeResult(Action action) {
  if (record->replay) {
    DoReplayComplete();
    return false;
  }
  if (action.GetInt(BATTLE_ENTITY_ID) != Character::Playing()->id) return false;
  record->results = true;
  return true;
}

void BattleEnding::DoReplayComplete() {
  record->results = true;
  // Drops the actions still queued and keeps the replay from taking new ones; it then stops
  // without raising queueEmpty.
  replay->End();
  EndWith(
      Current::windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_COMPLETE),
                                                 Language::GetString(LanguageLink::BATTLE_REPLAY_COMPLETE)));
}

// Marks the results as there although none came, and tells the dungeon, if there is one, before
// the message opens.
void BattleEnding::EndWithError(int errorCode) {
  record->results = true;
  if (auto& dungeon = Current::project().dungeon) dungeon->OnResultsRefused();
  auto& windows = Current::windows();
  EndWith(windows.NewConfirmMessageWindow(windows.GetErrorName(), ErrorCode::getErrorMessage(errorCode)));
}

// However that window is closed, the battle must not stay behind.
void BattleEnding::EndWith(WindowsMain* window) {
  // With no window nothing would report the closing, so it counts as closed at once. Otherwise
  // both the start of the scroll-out and the destruction are heard, as either may be the first
  // sign of the end.
  if (!window) return OnDialogClose();
  window->SCROLL_OUT_START.Add(this, &BattleEnding::OnDialogClose);
  window->DESTROYED.Add(this, &BattleEnding::OnDialogClose);
}

// One window may call this twice, at the scroll-out and at the destruction; the flag lets only the
// first call raise complete.
void BattleEnding::OnDialogClose() {
  if (!std::exchange(closed, true)) complete.Raise();
}

void BattleEnding::DoActionVictory(Action action) {
  if (!TakeResult(action)) return;
  Character& hero = *Character::Playing();
  BattleGains gains(action, hero);
  if (auto& dungeon = Current::project().dungeon)
    CountTowardsDungeon(*dungeon, record->battleType, action, gains);
  ApplyBattleResult(action, gains, hero);

  bool toTown = record->kind().leadsToTown;
  auto closeText = Language::GetString(toTown ? LanguageLink::UI_TOWN : LanguageLink::UI_CONTINUE);
  EndWith(Current::windows().NewVictoryWindow(VictoryDetails{.type = record->battleType,
                                                             .exp = gains.exp,
                                                             .gold = gains.gold,
                                                             .items = gains.items,
                                                             .battleStats = record->battleStats,
                                                             .viewerAttacks = stage->GetAttackerFocus(),
                                                             .closeText = closeText,
                                                             .isCloseRed = toTown}));

  if (record->battleType == BattleRecord::TYPE_PVP_EVENT)
    hero.analytics().incrementValue(AnalyticsHero::PVP_BATTLES_WON, true);
  report->TrackEnd(BattleReport::COMPLETE_TYPE_WIN, gains.gold);
}

void BattleEnding::DoActionDefeat(Action action) {
  if (!TakeResult(action)) return;
  record->defeated = true;
  // No totals are applied after a defeat. In a dungeon the window lists the hero's dungeon loot;
  // elsewhere the list stays empty.
  ItemData::List loot;
  if (Current::project().dungeon) loot = Character::Playing()->dungeonLootItems();
  EndWith(Current::windows().NewDefeatableVictoryWindow(
      VictoryDetails{.type = record->battleType, .items = loot, .isVictorious = false}));
  report->TrackEnd(BattleReport::COMPLETE_TYPE_LOSE);
}

// Where losing pays, too.
void BattleEnding::DoActionResults(Action action) {
  // Unlike a defeat, this books the new totals whether or not the battle was won; BATTLE_VICTORY
  // only decides how the window and the report present it.
  if (!TakeResult(action)) return;
  Character& hero = *Character::Playing();
  BattleGains gains(action, hero);
  ApplyBattleResult(action, gains, hero);
  bool won = action.GetBool(BATTLE_VICTORY);
  EndWith(Current::windows().NewDefeatableVictoryWindow(VictoryDetails{.type = record->battleType,
                                                                       .exp = gains.exp,
                                                                       .gold = gains.gold,
                                                                       .items = gains.items,
                                                                       .isVictorious = won}));
  report->TrackEnd(won ? BattleReport::COMPLETE_TYPE_WIN : BattleReport::COMPLETE_TYPE_LOSE, gains.gold);
}

}  // namespace stelmaran
