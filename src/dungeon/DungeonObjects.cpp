// What happens when the party enters a room, and when it reaches what stands there.
#include "audio/PlaySoundLink.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/Dungeon.h"
#include "dungeon/dialogs/DungeonAdWindow.h"
#include "dungeon/dialogs/DungeonMerchantWindow.h"
#include "dungeon/dialogs/DungeonTreasureWindow.h"
#include "dungeon/map/DungeonObject.h"
#include "dungeon/map/DungeonPlayer.h"
#include "dungeon/model/EncounterBook.h"
#include "engine/motion/Clock.h"
#include "items/model/ItemRef.h"
#include "items/model/RarityRef.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"

namespace stelmaran {

using namespace engine;

namespace {

bool OnAutoPilot() { return Character::Playing() && Character::Playing()->autoPilot; }
float TestingHaste() { return AppInfo::TESTING ? 3 : 1; }

}  // namespace

// ---- from step to step

void Dungeon::OnFocusMovementChange() {
  DungeonNode* node = GetObjectNode(*focus);
  if (!node) return;
  party()->AddFootstep(*node);
  if (std::exchange(focusNode, node) != node) {
    UpdateVisibility();
    if (node->forced()) return CheckPlayerNode();
  }
  CheckPlayerTile();
}

void Dungeon::OnFrame() {
  if (encounterDue && !extension.busy()) CheckPlayerNode();
  DungeonInput::OnFrame();
}

// ---- encounters

void Dungeon::CheckPlayerNode() {
  encounterDue = focusNode->forced();
  if (!encounterDue) return;
  Halt();
  if (extension.busy()) return;
  encounterDue = false;
  EndMouseDown();
  DungeonObject& met = *focusNode->obj;
  met.StopPathing();
  if (met.fights()) StartEncounter(met);
  timerMoveToObject.Stop();
  timerMoveToObject = StartRoutine(MoveToParty(&met, met.fights() ? 1 / TestingHaste() : 0));
}

// The music stops, and the two stare at each other.
void Dungeon::StartEncounter(DungeonObject& enemy) {
  extension.SetPaused(true);
  CancelDrag();
  if (auto& audio = GameData::instance().audioManager) {
    musicPosition = audio->GetMusicPosition();
    audio->StopMusic();
    audio->PlaySoundLink("encounter");
  }
  Current::windows().ClearAllWindows({.windows = "TransitionScreen", .chat = true});
  enemy.SetExclamation(true);
  focus->SetExclamation(true);
  float side = focus->position().x - enemy.position().x;
  if (side != 0) enemy.SetYRotation(side < 0 ? 180 : 0);
}

Routine Dungeon::MoveToParty(Ref<DungeonObject> mover, float delay) {
  if (delay > 0) co_await Seconds(delay);
  if (!mover || !focus) co_return;
  mover->SetExclamation(false);
  focus->SetExclamation(false);
  auto path = GeneratePath(*mover, focus->tile);
  if (!path.empty()) path.pop_back();
  mover->SetSpeedMult(2);
  mover->SetPath(std::move(path));
  while (mover && mover->moving()) co_await NextFrame();
  if (!mover) co_return;
  mover->SetSpeedMult(1);
  ExecuteObject(*mover, true);
}

// What the room says from here on belongs after the battle.
void Dungeon::ExecuteEncounter(const EncounterRef* encounter, DungeonObject& object, bool wait) {
  Halt();
  if (!extension.paused()) extension.SetPaused(true);
  opponents = encounter;
  Tell(encounter ? encounter->getDialogStart() : nullptr, [this, enemy = Ref(&object), wait] {
    if (enemy) ActivateObject(*enemy, wait);
  });
}

// A story is heard once.
void Dungeon::Tell(const DialogRef* story, std::function<void()> then) {
  auto* popup = story && !story->seen() ? Current::windows().NewDialogPopup(*story) : nullptr;
  if (!popup) return then();
  popup->GoWith(this);
  popup->CLEAR.Add(this, [then = std::move(then)](DialogPopup*) { then(); });
}

// How it went is known already, but not told: those messages wait.
void Dungeon::EndEncounter(std::function<void()> then) {
  const EncounterRef* met = std::exchange(opponents, nullptr);
  const DialogRef* lastWord = nullptr;
  if (met && extension.QueueContains(DungeonExtension::PLAYER_DEFEAT))
    lastWord = met->getDialogDefeat();
  else if (met && extension.QueueContains(DungeonExtension::OBJECT_REMOVE))
    lastWord = met->getDialogVictory();
  Tell(lastWord, std::move(then));
}

// Nor does it leave a cleared dungeon again by itself.
void Dungeon::GoOnAfterRefusal() {
  if (OnAutoPilot() && !IsCleared()) CheckAutoPilot();
}

// It isn't tried again by itself.
void Dungeon::LeaveUsed() {
  if (used) used->refused = true;
}

void Dungeon::OnObjectRefused() {
  if (extension.paused()) return OnEncounterRefused();
  LeaveUsed();
  GoOnAfterRefusal();
}

void Dungeon::OnEncounterRefused() {
  auto& root = GameData::instance();
  if (!extension.paused() || (root.PROJECT && root.PROJECT->battle)) return;
  if (root.audioManager) root.audioManager->PlayMusic(dungeonRef->music, {.position = musicPosition});
  LeaveUsed();
  extension.SetWaiting(false);
  extension.SetPaused(false);
  GoOnAfterRefusal();
}

// The room may never tell how the encounter went, and as long as it doesn't, the enemy stands.
void Dungeon::OnResultsRefused() {
  LeaveUsed();
  extension.SetWaiting(false);
}

// ---- objects

void Dungeon::ExecuteObject(DungeonObject& object, bool wait) {
  if (object.objectType == DungeonObject::TYPE_ENEMY) {
    auto* enemy = dungeonRef->getEnemy(object.id);
    return ExecuteEncounter(enemy ? enemy->encounter : nullptr, object, wait);
  }
  if (object.objectType == DungeonObject::TYPE_BOSS)
    return ExecuteEncounter(dungeonRef->boss ? dungeonRef->boss->encounter : nullptr, object, wait);
  if (!object.instant()) CancelDrag();
  if (!object.objectRef) return ActivateObject(object, wait);
  if (Declines(object)) return ActivateObject(object, true, DECLINED);

  auto& windows = Current::windows();
  if (object.objectType == DungeonObject::TYPE_SHRINE && !OnAutoPilot())
    ExecuteShrine(object);
  else if (object.objectType == DungeonObject::TYPE_TREASURE &&
           DungeonBook::LookupTreasure(object.id)->locked)
    windows.NewDungeonTreasureWindow(*this, object);
  else if (object.objectType == DungeonObject::TYPE_MERCHANT)
    windows.NewDungeonMerchantWindow(*this, object);
  else if (object.objectType == DungeonObject::TYPE_AD)
    windows.NewDungeonAdWindow(*this, object);
  else
    ActivateObject(object, wait);
}

// What the player has told the auto-pilot to pass over, and a merchant who has nothing that could be paid
// for.
bool Dungeon::Declines(const DungeonObject& object) const {
  auto& settings = Current::device();
  switch (object.objectType) {
    case DungeonObject::TYPE_TREASURE:
      return OnAutoPilot() && settings.declineTreasures && DungeonBook::LookupTreasure(object.id)->locked;
    case DungeonObject::TYPE_MERCHANT:
      if (!DungeonMerchantWindow::ServiceOf(object)) return true;
      return OnAutoPilot() && settings.declineMerchants &&
             settings.GetDeclineMerchantsRarity(
                 object.GetFirstItem()->itemRef()->rarityRef(),
                 settings.GetDeclineMerchantsRarities(Character::Playing()->id));
    case DungeonObject::TYPE_AD:
      return OnAutoPilot() && settings.adsDisabled;
    default:
      return false;
  }
}

// A shrine serves once, so the player hears when it would do nothing.
void Dungeon::ExecuteShrine(DungeonObject& shrine) {
  const DungeonShrineRef& ref = *DungeonBook::LookupShrine(shrine.id);
  bool heals = ref.shrineType == DungeonShrineRef::TYPE_HEALTH;
  bool full = heals ? party()->CheckTeamFullHealth()
                    : ref.shrineType == DungeonShrineRef::TYPE_SP && party()->CheckTeamFullSP();
  std::string text = Language::GetString(
      full ? LanguageLink::DUNGEON_OBJECT_FULL_CONFIRM : LanguageLink::DUNGEON_OBJECT_CONFIRM, {ref.name()});
  if (full)
    text += " " + Language::GetString(heals ? LanguageLink::DUNGEON_SHRINE_HEALTH_STAT
                                            : LanguageLink::DUNGEON_SHRINE_SP_STAT);
  Current::windows().NewPromptMessageWindow(
      {.title = DungeonObject::GetTypeName(shrine.objectType),
       .description = text,
       .onConfirm = WhileAlive(&shrine, [this, &shrine] { ActivateObject(shrine, true); }),
       .onCancel = [this] { CheckAutoPilot(); },
       .asker = this});
}

void Dungeon::ActivateObject(DungeonObject& object, bool wait, Payment payment) {
  target = nullptr;
  used = &object;
  if (!party()) return;
  party()->AddFootstep(*object.node);
  auto path = std::exchange(party()->footsteps, {object.node});
  extension.DoObjectActivate(path, wait, payment.currencyID, payment.currencyCost);
}

// ---- what is taken in passing

void Dungeon::CheckPlayerTile() {
  if (extension.busy() || !focusNode->obj || !focusNode->obj->instant()) return;
  DungeonObject& loot = *focusNode->obj;
  bool flies = loot.distance() > 0;
  if (flies ? !std::ranges::count(GetNearbyTiles(*loot.tile), focus->tile) : focus->tile != loot.tile) return;
  ExecuteObject(loot, false);
  focusNode->SetObject(nullptr, false);
  if (!flies) return TriggerObject(loot);
  loot.DisableObject();
  Routines::Start(this, FlyToParty(&loot));  // it arrives also while a battle hides the map
}

// The further away, the faster.
Routine Dungeon::FlyToParty(Ref<DungeonObject> loot) {
  constexpr float framesPerSecond = 60;
  while (loot && focus) {
    Vector2 way = focus->position() - loot->position();
    float tiles = Vector2::Distance(way, {}) / float(size);
    if (tiles < 1 / 1.1f) co_return TriggerObject(*loot);
    float part = tiles * loot->GetSpeed() / GridObject::DEFAULT_SPEED / 2 * TestingHaste();
    loot->object()->SetPosition(loot->position() +
                                way * std::min(1.f, part * Clock::Delta() * framesPerSecond));
    co_await NextFrame();
  }
}

// The server credits it without a word.
void Dungeon::TriggerObject(DungeonObject& loot) {
  const ItemData* found = loot.GetFirstItem();
  if (Character* hero = Character::Playing(); hero && found && found->itemRef()) {
    const ItemRef& item = *found->itemRef();
    ShowText(Language::GetString(LanguageLink::UI_PLUS) + Util::NumberFormat(found->qty()),
             "#" + ItemRef::getItemColorHex(item), *focus);
    hero->addItem(*found, {.isDungeonLoot = true});
    analytics.Count({*found});
    PlaySoundLink(ItemRef::getItemSoundLink(item));
  }
  loot.DoDestroy();
  CheckAutoPilot();
}

}  // namespace stelmaran
