// What each message of a dungeon's room does.
#include "audio/PlaySoundLink.h"
#include "battle/text/BattleText.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/PembroltAnalytics.h"
#include "core/util/Saturating.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/Dungeon.h"
#include "dungeon/dialogs/DungeonObjectWindow.h"
#include "dungeon/hud/DungeonUI.h"
#include "dungeon/map/DungeonObject.h"
#include "dungeon/map/DungeonPlayer.h"
#include "items/ItemScreens.h"
#include "items/model/ItemAnalytics.h"
#include "net/ServerConstants.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/LoadingScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

void PlayUseOf(const DungeonNode& node) {
  if (node.obj && node.obj->objectType == DungeonObject::TYPE_SHRINE) PlaySoundLink("shrine");
  if (node.obj && node.obj->objectType == DungeonObject::TYPE_TREASURE) PlaySoundLink("treasure");
}

// The dialogs of objects wait for the server behind the loading screen.
std::vector<DungeonObjectWindow*> AnsweredDialogs() {
  auto dialogs = Current::windows().GetDialogsByClass<DungeonObjectWindow>();
  if (!dialogs.empty()) HideLoading();
  return dialogs;
}

engine::Routine CollectByItself(WindowsMain* loot) {
  co_await engine::RealSeconds(AppInfo::TESTING ? 0.5 : 1.5);
  Character* hero = Character::Playing();
  if (hero && hero->autoPilot && !TutorialManager::IsShowing()) loot->OnClose();
}

bool IsOfOwnHero(const ServerObject& message) {
  return message.GetInt(DUNGEON_PLAYER_CHARID) == Character::Playing()->id;
}

}  // namespace

DungeonPlayer* DungeonExtension::PlayerOf(const ServerObject& message) const {
  return dungeon->GetPlayer(message.GetInt(DUNGEON_PLAYER_CHARID));
}

DungeonNode* DungeonExtension::NodeOf(const ServerObject& record) const {
  return dungeon->GetNode(record.GetInt(DUNGEON_NODE_ROW), record.GetInt(DUNGEON_NODE_COLUMN));
}

// ---- parties

void DungeonExtension::OnPlayerExit(const ServerObject& message) {
  if (!IsOfOwnHero(message)) return dungeon->RemovePlayer(message.GetInt(DUNGEON_PLAYER_CHARID));
  stage = LEFT;
  if (!rerunDungeon) HideLoading();
  dungeon->analytics.TrackEnd(GetCompleteType());
  dungeon->COMPLETE.Raise();
}

void DungeonExtension::OnPlayerDefeat(const ServerObject& message) {
  if (!IsOfOwnHero(message)) return;
  defeated = true;
  DoPlayerExit();
}

void DungeonExtension::OnDungeonComplete(const ServerObject& message) {
  Character& hero = *Character::Playing();
  complete = true;
  if (dungeon->dungeonUI) dungeon->dungeonUI->UpdateExitBtn();
  if (dungeon->data) hero.zones.RecordCompletion(*dungeon->data);
  if (message.Has(ITEM_LIST)) {
    rewards = ItemData::listFromServerObject(message);
    hero.addItems(rewards);
    PembroltAnalytics::checkEconomyTransaction({.type = PembroltAnalytics::ECONOMY_TYPE_ZONE_NODE_REWARD,
                                                .context = PembroltAnalytics::ECONOMY_CONTEXT_ZONE,
                                                .currencyType = PembroltAnalytics::CURRENCY_TYPE_EARNED},
                                               Traded({}, rewards), message);
  }
  hero.analytics().incrementValue(AnalyticsHero::DUNGEONS_WON, true);
}

// ---- objects

void DungeonExtension::OnObjectAdd(const ServerObject& message) {
  for (const auto& record : message.GetObjects(DUNGEON_NODES))
    if (DungeonNode* node = NodeOf(record))
      node->SetObject(DungeonObject::FromServerObject(record, *dungeon));
  dungeon->UpdateVisibility();
}

// After one that was used, its loot has the word.
void DungeonExtension::OnObjectRemove(const ServerObject& message) {
  bool used = message.GetBool(DUNGEON_OBJECT_USED);
  if (DungeonNode* node = NodeOf(message)) {
    if (used) PlayUseOf(*node);
    node->SetObject(nullptr);
  }
  if (!used) dungeon->CheckAutoPilot();
}

void DungeonExtension::OnObjectDisable(const ServerObject& message) {
  if (DungeonNode* node = NodeOf(message)) {
    PlayUseOf(*node);
    node->DisableObject();
  }
  dungeon->CheckAutoPilot();
}

// ---- members

void DungeonExtension::OnEntityValues(const ServerObject& message) {
  DungeonPlayer* player = PlayerOf(message);
  if (!player) return;
  bool healed = false;
  for (const auto& values : message.GetObjects(DUNGEON_ENTITIES)) {
    DungeonEntity* member = player->GetEntity(values.GetInt(DUNGEON_ENTITY_INDEX));
    if (!member) continue;
    if (message.GetBool(DUNGEON_DISPLAY)) healed |= ShowGains(*player, *member, values);
    member->ReadBars(values);
    member->SetConsumables(values.GetInt(DUNGEON_ENTITY_CONSUMABLES));
  }
  if (healed) PlaySoundLink("heal");
}

// Whether health is among them.
bool DungeonExtension::ShowGains(DungeonPlayer& player, const DungeonEntity& member,
                                 const ServerObject& values) {
  DungeonUI* hud = dungeon->party() == &player ? dungeon->dungeonUI.get() : nullptr;
  int gain = Util::Difference(values.GetInt(DUNGEON_ENTITY_HEALTH_CURRENT), member.healthCurrent);
  if (gain > 0) {
    if (hud) hud->AddTileText(member.index, "+" + Util::NumberFormat(gain), BattleText::COLOR_GREEN);
    player.AddShrinePrompts(member.index, BattleText::COLOR_PINK,
                            Language::GetString(LanguageLink::UI_HEALED));
  }
  int meter = values.GetInt(DUNGEON_ENTITY_METER);
  if (meter > member.meter && meter == VariableBook::Get().battleMeterMax) {
    if (hud)
      hud->AddTileText(member.index, Language::GetString(LanguageLink::UI_MAX), BattleText::COLOR_CYAN);
    player.AddShrinePrompts(member.index, BattleText::COLOR_CYAN,
                            Language::GetString(LanguageLink::UI_MAX_SP));
  }
  return gain > 0;
}

void DungeonExtension::OnEntityUpdate(const ServerObject& message) {
  DungeonPlayer* player = PlayerOf(message);
  DungeonEntity* member = player ? player->GetEntity(message.GetInt(DUNGEON_ENTITY_INDEX)) : nullptr;
  if (!member) return;
  member->ReadStats(message);
  member->ReadBars(message);
  player->UpdateFormation();
  member->Broadcast(DungeonEntity::ENTITY_UPDATE);
}

void DungeonExtension::OnEntityOrder(const ServerObject& message) {
  DungeonPlayer* player = PlayerOf(message);
  if (!player) return;
  player->SetEntityOrder(message.GetInts(DUNGEON_ENTITIES));
  if (dungeon->dungeonUI) dungeon->dungeonUI->CreateEntityTiles();
}

void DungeonExtension::OnUseConsumable(const ServerObject& message) {
  DungeonPlayer* player = PlayerOf(message);
  DungeonEntity* member = player ? player->GetEntity(message.GetInt(DUNGEON_ENTITY_INDEX)) : nullptr;
  if (member) member->SetConsumables(message.GetInt(DUNGEON_ENTITY_CONSUMABLES));
}

// ---- what the hero owns

void DungeonExtension::OnItemsAdded(const ServerObject& message) {
  Character& hero = *Character::Playing();
  auto items = ItemData::listFromServerObject(message);
  hero.addItems(items, true);
  dungeon->analytics.Count(items);
  WindowsMain* loot = ItemScreens::ShowGift(items);
  if (loot) {
    if (hero.autoPilot) engine::Routines::Start(loot, CollectByItself(loot));
    loot->DESTROYED.Add(dungeon.get(), &Dungeon::CheckAutoPilot);
  }
  for (DungeonObjectWindow* answered : AnsweredDialogs()) answered->OnClose();
}

void DungeonExtension::OnItemsRemoved(const ServerObject& message) {
  Character::Playing()->removeItems(ItemData::listFromServerObject(message));
}

void DungeonExtension::OnCurrency(const ServerObject& message) {
  Character::Playing()->checkCurrencyChanges(message, false);
}

// The dialog stays for another answer.
void DungeonExtension::OnError(const ServerObject& message) {
  AnsweredDialogs();
  Current::windows().ShowErrorCode(message.GetInt(ERROR_CODE));
}

}  // namespace stelmaran
