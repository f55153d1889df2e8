/*
 * Lets the player choose a raid's difficulty and enter it. LoadDetails hands each tile one
 * difficulty and the window itself; a tile's play button comes back through Enter, which settles
 * the party, and DoEnterRaid sends it to the server. The tiles keep pointers to the difficulties,
 * which must therefore outlive the window.
 */
#include "events/raid/RaidDifficultyWindow.h"

#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/PembroltAnalytics.h"
#include "dungeon/team/TeamWindow.h"
#include "events/model/RaidBook.h"
#include "items/ItemScreens.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/GameDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void RaidDifficultyTile::SetDifficultyRef(const RaidDifficultyRef* difficulty, RaidDifficultyWindow& window) {
  // Everything below reads through both pointers, so a tile lacking either hides and returns. Its
  // difficultyRef then isn't set, which the button handlers rely on being there.
  object()->SetActive(difficulty && difficulty->difficultyRef);
  if (!object()->activeSelf()) return;
  difficultyRef = difficulty;
  raidDifficultyWindow = &window;
  txtShards->SetText(std::to_string(difficulty->shards));
  txtSlots->SetText(std::to_string(difficulty->teamRules.slots));
  playBtn->object()->GetBelow<Text>()->SetText(Util::ToUpper(difficulty->difficultyRef->name()));
  raidBonusList->SetModifiers(difficulty->modifiers);
  noBonuses->SetActive(difficulty->modifiers.empty());
}

void RaidDifficultyTile::OnChestBtn() {
  Current::project().ShowPossibleDungeonLoot(BattleRecord::TYPE_RAID, difficultyRef->raidID, 0,
                                             difficultyRef->difficultyRef->id);
}

void RaidDifficultyTile::OnClickPlay() { raidDifficultyWindow->Enter(*difficultyRef); }

// ---- the window

RaidDifficultyWindow* RaidDifficultyWindow::New(WindowGenerator& windows, int raidID, WindowPlace place) {
  // LoadDetails dereferences the same lookup unchecked, so an unknown raid has to be stopped here.
  if (!RaidBook::LookUp(raidID)) return nullptr;
  return windows.Open<RaidDifficultyWindow>(windows.RAID, place, raidID);
}

void RaidDifficultyWindow::LoadDetails(int raidID) {
  const RaidRef& raid = *RaidBook::LookUp(raidID);
  topperTxt->SetText(raid.name());
  PromoObject::Create(raid.promoRef, placeholderPromo.get(), PromoObject::RAID);
  // The tiles set the count: three of them ask for difficulties 0, 1 and 2. One that gets null
  // hides itself, and a fourth difficulty would not appear.
  for (int index = 0; auto& tile : tiles) tile->SetDifficultyRef(raid.getDifficultyRef(index++), *this);
  Character::Playing()->AddListener(CharacterEvent::INVENTORY_CHANGE, this,
                                    &RaidDifficultyWindow::UpdateButtons);
  // The listener reports later changes alone, so the first state is set by hand.
  UpdateButtons();
  ShowWithShards();
}

void RaidDifficultyWindow::UpdateButtons() {
  consumablesBtn->SetActive(!ItemScreens::Refills(CurrencyRef::CURRENCY_SHARDS).empty());
}

void RaidDifficultyWindow::OnConsumablesBtn() { ItemScreens::ShowRefills(CurrencyRef::CURRENCY_SHARDS); }

void RaidDifficultyWindow::Enter(const RaidDifficultyRef& difficulty) {
  // With one slot the hero goes alone, as a party of one. From two slots on, the team's window
  // opens and its choice becomes the party.
  if (difficulty.teamRules.slots <= 1)
    return DoEnterRaid(difficulty, {{Character::Playing()->id, TeammateData::TYPE_PLAYER}});
  // Holds the difficulty by reference until a team is chosen, so it must not be a temporary.
  auto onTeamSelect = [this, &difficulty](const TeamData& team) { DoEnterRaid(difficulty, team.members()); };
  windows().NewTeamWindow(TeamPurpose{TeamData::TYPE_RAID, difficulty.teamRules},
                          WhileAlive(this, onTeamSelect), object());
}

void RaidDifficultyWindow::DoEnterRaid(const RaidDifficultyRef& difficulty, const TeammateData::List& party) {
  // Timers are read from a refusal too, while the analytics count an entry that succeeded.
  auto readTimers = [](const ServerObject& reply) { Character::Playing()->checkTimerChanges(reply); };
  auto count = [readTimers](const ServerObject& reply) {
    readTimers(reply);
    PembroltAnalytics::TrackCPEEvent(PembroltAnalytics::CPE_EVENT_PEMB_PLAY_RAID);
    Character::Playing()->analytics().incrementValue(AnalyticsHero::DUNGEONS_PLAYED, true);
  };
  Ask(GameDALC::instance().doEnterRaid(difficulty, party), {},
      {.apply = count, .refused = readTimers, .enters = true});
}

}  // namespace stelmaran
