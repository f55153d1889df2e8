/*
 * Runs the menu around play: it creates the tiles, keeps the row of boosts current, places the
 * daily quest and the chat, and offers tutorial steps. LoadDetails has to run first, with a hero
 * playing; until then the loaded flag makes the public updates and the placing return early.
 * Changes in tiles, boosts or the tutorial lead to RepositionButtons, directly or through
 * UpdateModifierTiles. The chat is not a child of its own here: it belongs to the WindowGenerator,
 * which is told which slot to use.
 */
#include "ui/menu/MenuInterface.h"

#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "engine/scene/Layout.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/ConsumableRef.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tiles/BadgeTiles.h"
#include "ui/menu/tutorial/TileStep.h"
#include "ui/menu/widgets/GameTimeTile.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

using namespace engine;

void MenuInterface::LoadDetails() {
  auto* hero = Character::Playing();
  // Without a hero the menu hides and stays unloaded, so the later calls that need one stop at the
  // flag.
  if (!hero) return object()->SetActive(false);
  hero->AddListener(CharacterEvent::CONSUMABLE_MODIFIER_CHANGE, this, &MenuInterface::UpdateModifierTiles);
  for (auto* tile : object()->GetAllBelow<FeatureTile>(true)) {
    // Create comes before the listener, so changes raised while a tile sets itself up don't move
    // the row yet.
    tile->Create();
    tile->CHANGE.Add(this, &MenuInterface::RepositionButtons);
  }
  if (auto& tutorial = GameData::instance().tutorialManager)
    tutorial->STEP_ENDED.Add(this, &MenuInterface::RepositionButtons);
  // Set before UpdateModifierTiles, whose closing RepositionButtons would otherwise return without
  // placing anything.
  loaded = true;
  CreateTiles();
  UpdateModifierTiles();
  WindowsMain::CheckAsianFont(object());
  StartRoutine(CheckTutorialNextFrame());
}

Routine MenuInterface::CheckTutorialNextFrame() {
  // By the next frame LoadDetails has returned and whoever called it has had time to finish its
  // own setup.
  co_await NextFrame();
  CheckTutorial();
}

void MenuInterface::UpdateRestrictions() {
  if (!loaded) return;
  CreateTiles();
  for (auto& tile : buttons) tile->DoUpdate();
  // These two are not among the buttons, so the loop above misses them.
  for (auto& tile : {dailyQuestTile, settingsTile}) tile->DoUpdate();
  UpdateModifierTiles();
}

// ---- the row of boosts

void MenuInterface::CreateTiles() {
  // The checks for an existing tile let this run again on each UpdateRestrictions: it adds what
  // has newly opened and makes nothing twice. It doesn't take a tile away.
  if (!dailyBonusTile && VariableBook::GameRequirementMet(GameRequirement::TYPE_DAILY_REWARDS)) {
    dailyBonusTile = AddTimeTile("ui/menu/DailyBonusTile");
    dailyBonusTile->LoadDetails(true);
    dailyBonusTile->CHANGE.Add(this, &MenuInterface::UpdateModifierTiles);
  }
  if (!adGorTile && HasAdGor()) {
    adGorTile = AddTimeTile("ui/menu/AdGorTile");
    // Goes before the daily bonus, whichever of them was created first.
    adGorTile->object()->SetFirst();
    adGorTile->LoadDetails(true);
  }
}

bool MenuInterface::HasAdGor() const {
  // Once the step has been seen the tile stays available, whatever the flags below say.
  if (Character::Playing()->tutorial.GetState(Tutorial::ADGOR_TILE_BUTTON)) return true;
  auto* record = VariableBook::LookUpTutorial(TutorialRef::ADGOR_CHECK);
  if (!record || !record->isMinFlagConditionMet()) return false;
  // While the maximum condition is unmet the minimum is enough. Once it is met, the item
  // conditions must hold as well, and no dungeon may be running.
  return !record->isMaxFlagConditionMet() || (record->areItemConditionsMet() && !Current::project().dungeon);
}

GameTimeTile* MenuInterface::AddTimeTile(std::string_view layout) {
  return Layout::Open(layout, timeTiles.get())->Get<GameTimeTile>();
}

// Boosts show only beside the daily bonus, so not before the daily rewards are open.
void MenuInterface::UpdateModifierTiles() {
  // The boosts are rebuilt from nothing. The exchange empties the list before the old tiles go, so
  // it holds none of them while the new ones are added, and the test skips a tile that is already
  // gone.
  for (auto& tile : std::exchange(modifierTiles, {}))
    if (tile) tile->object()->Destroy();
  if (VariableBook::GameRequirementMet(GameRequirement::TYPE_DAILY_REWARDS))
    for (auto& boost : Character::Playing()->consumableModifiers()) {
      if (!boost->isActive() || boost->consumableRef->hidden) continue;
      auto* tile = AddTimeTile("ui/item/ConsumableModifierTile");
      modifierTiles.push_back(tile);
      tile->LoadDetails(boost, true);
      // Any change in a boost rebuilds them all, and one that has run out then falls to the
      // isActive test above.
      tile->CHANGE.Add(this, &MenuInterface::UpdateModifierTiles);
    }
  RepositionButtons();
}

// ---- places

void MenuInterface::RepositionButtons() {
  if (!loaded) return;
  bool hasTimeTiles = timeTiles->childCount() > 0;
  Vector2 corner = timeTiles->box().anchoredPosition;
  // The daily quest sits at the corner of the boosts, or above them when there are some: a first
  // tile 30 high lifts it by 32.
  placeholderDailyQuestTile->SetAnchoredPosition(
      corner + Vector2(0, hasTimeTiles ? timeTiles->child(0)->size().y + 2 : 0));

  TileSlots::Tiles line = buttons;
  // The null keeps a slot free for the chat: tiles A, B, C become A, empty, B, C. This needs at
  // least one button in the list.
  if (VariableBook::GameRequirementMet(GameRequirement::TYPE_CHAT)) line.insert(line.begin() + 1, nullptr);
  Object* chatSlot = placeholderButtonsRightBottom->Fill(line);
  auto& windows = GameData::instance().windowGenerator;
  if (!chatSlot || !windows) return;
  // The first time a slot is found the chat gets it as its parent; after that only its position
  // and size follow. The flag is reached only with a slot and windows at hand, so an early call
  // doesn't use up the first time.
  if (!std::exchange(chatHasParent, true)) return windows->SetChatUIDefaultParent(chatSlot);
  windows->SetChatUIPosition(chatSlot->position());
  windows->SetChatUISize(chatSlot->size());
}

void MenuInterface::OnEnabled() { RepositionButtons(); }

void MenuInterface::OnDisabled() {
  auto& windows = GameData::instance().windowGenerator;
  if (!loaded || !windows || !placeholderButtonsRightBottom) return;
  // While the menu is hidden the chat takes the place of the first slot, which must exist by then.
  Object* corner = placeholderButtonsRightBottom->object()->child(0);
  windows->SetChatUIPosition(corner->position());
  windows->SetChatUISize(corner->size());
}

// ---- the tutorial

bool MenuInterface::CheckTutorial() {
  if (!loaded || !TutorialManager::CanShow()) return false;
  // The dungeon's own interface doesn't count as an open dialog here; any other one holds the
  // tutorial back.
  if (Current::windows().GetDialogCountWithout({"DungeonUI"}) > 0) return false;
  if (Current::project().dungeon || Current::project().battle) return false;
  // The rows below take the tiles as they are now, so those that have just opened, such as
  // adGorTile, must be created first.
  UpdateRestrictions();

  auto& hero = *Character::Playing();
  auto& variables = VariableBook::Get();
  // Gives a condition to be asked later, so the inner lambda keeps its own copy of the step. The
  // dialog rows use it to stay away once the button step that follows them has been seen.
  auto unseen = [&hero](int step) { return [&hero, step] { return !hero.tutorial.GetState(step); }; };
  // This and the next helper take the step by value, so they change a copy and can be nested,
  // while wide and narrow stay as they are for the other rows.
  auto saved = [](TutorialStep how) {
    how.save = true;
    return how;
  };
  auto opening = [](TutorialStep how) {
    how.funcSameAsTargetFunc = true;
    return how;
  };
  // The narrow popup is shifted by the left offset of the screen: an offset of 40 puts it at x 40.
  const TutorialStep wide, narrow{.popup = {.width = 250, .position = {float(AppInfo::GetLeftOffset()), 0}}};
  const TutorialStep story{.save = true};
  // Many steps point at the portrait, because their features are reached through it. GetButton may
  // find no tile, and then the pointer is null.
  Component *portrait = characterTile.get(), *familiars = GetButton<MenuInterfaceFamiliarTile>();

  using enum Tutorial::Step;
  using Ref = TutorialRef;
  // clang-format off
  return TileStep::ShowFirst({
      {SCHEMATICS_DIALOG, nullptr, story, Ref::SCHEMATIC_FUSION, unseen(SCHEMATICS_FAMILIAR_BUTTON), variables.tutorialDialogFusion.value_or("")},
      {SCHEMATICS_FAMILIAR_BUTTON, familiars, wide, Ref::SCHEMATIC_FUSION},
      {SHOP_BUTTON, GetButton<MenuInterfaceShopTile>(), opening(wide)},
      {GUILD_BUTTON, GetButton<MenuInterfaceGuildTile>(), saved(opening(wide))},
      {EXTRA_STATS_ICON, portrait, saved(opening(narrow)), {}, [&] { return hero.points > 0; }},
      {INVENTORY_UPGRADE_TILE, portrait, saved(opening(narrow)), {}, [&] { return hero.GetUpgradeEquipment() != nullptr; }},
      {DAILY_QUEST_BUTTON, dailyQuestTile.get(), saved(narrow), {}, [&] { return hero.dailyQuests->hasQuestDataLootable(); }},
      {AUGMENTS_FAMILIAR_BUTTON, familiars, wide, Ref::AUGMENT_SHOP},
      {PET_CHARACTER_TILE_BUTTON, portrait, narrow, Ref::PET_EQUIP},
      {ACCESSORY_CHARACTER_TILE_BUTTON, portrait, narrow, Ref::ACCESSORY_EQUIP},
      {MOUNT_CHARACTER_TILE_BUTTON, portrait, narrow, Ref::MOUNT_SUMMON},
      {RUNES_CHARACTER_TILE_BUTTON, portrait, narrow, Ref::RUNES_SHOP},
      {ENCHANTS_CHARACTER_TILE_BUTTON, portrait, narrow, Ref::ENCHANTS_IDENTIFY},
      {CRAFT_UPGRADE_DIALOG, nullptr, story, Ref::CRAFT_UPGRADE, unseen(CRAFT_UPGRADE_CHARACTER_TILE_BUTTON), variables.tutorialDialogUpgrade.value_or("")},
      {CRAFT_UPGRADE_CHARACTER_TILE_BUTTON, portrait, saved(narrow), Ref::CRAFT_UPGRADE},
      {FRIENDS_BUTTON, GetButton<MenuInterfaceFriendsTile>(), narrow, Ref::FRIENDS_SUGGEST},
      {ADGOR_TILE_BUTTON, adGorTile.get(), narrow, Ref::ADGOR_CHECK, AppInfo::allowAds},
  });
  // clang-format on
}

}  // namespace stelmaran
