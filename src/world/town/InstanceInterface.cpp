#include "world/town/InstanceInterface.h"

#include "core/ErrorCode.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "events/model/EventBooks.h"
#include "net/areas/GameDALC.h"
#include "session/Project.h"
#include "social/model/guild/Guild.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tiles/BadgeTiles.h"
#include "ui/menu/tiles/EventTiles.h"
#include "ui/menu/tiles/OfferTiles.h"
#include "ui/menu/tutorial/TileStep.h"
#include "ui/model/TutorialRef.h"
#include "world/town/Instance.h"

namespace stelmaran {

void InstanceInterface::LoadDetails(Instance* instance) {
  this->instance = instance;
  CreateButtons();
  UpdateUIButtons();
  WindowsMain::CheckAsianFont(object());
}

TileSlots::Tiles InstanceInterface::tiles() const {
  TileSlots::Tiles all;
  for (auto* group : {&buttonsLeft, &buttonsRightTop, &buttonsRightBottom})
    std::ranges::copy(*group, std::back_inserter(all));
  return all;
}

// The layout has them all; those that this game or platform is without, go.
void InstanceInterface::CreateButtons() {
  if (std::exchange(created, true)) return;
  const std::pair<FeatureTile*, bool> optional[] = {
      {GetButton<MenuInterfaceBrawlTile>(), VariableBook::Get().brawlVisible},
      {GetButton<MenuInterfaceRaidTile>(), VariableBook::Get().raidVisible},
      {GetButton<MenuInterfacePembroltTile>(), AppInfo::pembButtonAvailable()},
      {GetButton<MenuInterfaceAdTile>(), AppInfo::allowAds()}};
  for (auto [tile, wanted] : optional)
    if (!wanted) tile->object()->Destroy();
  for (auto* group : {&buttonsLeft, &buttonsRightTop, &buttonsRightBottom})
    std::erase_if(*group, [](auto& tile) {
      if (tile && !Character::Playing()) tile->object()->Destroy();
      return !tile;
    });

  for (auto& tile : tiles()) {
    tile->Create();
    tile->CHANGE.Add(this, &InstanceInterface::RepositionButtons);
  }
  if (auto& tutorial = GameData::instance().tutorialManager)
    tutorial->STEP_ENDED.Add(this, &InstanceInterface::RepositionButtons);
  RepositionButtons();
}

void InstanceInterface::UpdateTiles() {
  for (auto& tile : buttonsRightBottom) {
    auto* timed = dynamic_cast<MenuTimedTile*>(tile.get());
    timed ? timed->UpdateEvent() : tile->DoUpdate();
  }
}

void InstanceInterface::UpdateRestrictions() {
  for (auto& tile : tiles())
    if (tile) tile->DoUpdate();
}

void InstanceInterface::RepositionButtons() {
  placeholderButtonsLeft->Fill(buttonsLeft);
  if (!publisherIsAway) placeholderButtonsRightTop->Fill(buttonsRightTop);
  placeholderButtonsRightBottom->Fill(buttonsRightBottom);
}

void InstanceInterface::ReassignPembroltTile(engine::Object* parent) {
  auto* tile = GetButton<MenuInterfacePembroltTile>();
  if (!tile) return;
  publisherIsAway = parent;
  tile->object()->SetParent(parent ? parent : object(), true);
  RepositionButtons();
}

// ---- the two buttons

void InstanceInterface::UpdateUIButtons() {
  auto* hero = Character::Playing();
  bool inHall = instance && instance->instanceRef->type == InstanceRef::INSTANCE_TYPE_GUILD && instance->data;
  exitBtn->SetActive(false);
  editBtn->SetActive(inHall && hero && hero->guildData && instance->data->guildID == hero->guildData->id);
}

void InstanceInterface::OnEditBtn() {
  auto& guild = Character::Playing()->guildData;
  if (guild && !guild->hasPermission(Guild::PERMISSION_HALL_COSMETICS))
    return Current::windows().ShowErrorCode(ErrorCode::INVALID_GUILD_PERMISSIONS);
  Current::project().ToggleGuildHallEditMode();
}

void InstanceInterface::OnExitBtn() {
  if (auto* town = InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN))
    GameDALC::instance().doEnterInstance(*town, true, {}).Forget();
}

// ---- the tutorial

bool InstanceInterface::CheckTutorial() {
  auto& project = Current::project();
  if (!TutorialManager::CanShow() || project.dungeon || project.battle) return false;
  UpdateRestrictions();
  auto& hero = *project.character;
  if (!hero.tutorial.GetState(Tutorial::CRAFT_BUTTON) && TutorialManager::SkipExchangeSteps()) return false;

  auto& variables = VariableBook::Get();
  auto seen = [&hero](int step) { return hero.tutorial.GetState(step); };
  auto opens = [](const TutorialPopUpSettings& popup, bool save) {
    return TutorialStep{.popup = popup, .funcSameAsTargetFunc = true, .save = save};
  };
  constexpr int left = TutorialPopup::ARROW_POSITION_LEFT, up = TutorialPopup::ARROW_POSITION_UP;
  engine::Vector2 atLeft{float(AppInfo::GetLeftOffset()), 0}, atRight{float(AppInfo::GetRightOffset()), 0};
  const TutorialStep hint{
      .popup = {.arrowPosition = left}, .stageTrigger = true, .shadow = false, .save = true};
  const TutorialStep toSmithy{.popup = {.arrowPosition = up, .width = 250, .position = atLeft}};
  Component *quest = GetButton<MenuInterfaceQuestTile>(), *craft = GetButton<MenuInterfaceCraftTile>();

  using enum Tutorial::Step;
  auto smithyIsNew = [&] {
    return VariableBook::GameRequirementMet(GameRequirement::TYPE_CRAFT) && !seen(CRAFT_BUTTON);
  };
  // clang-format off
  return TileStep::ShowFirst({
      {CRAFT_DIALOG, nullptr, {.save = true}, {}, smithyIsNew, variables.tutorialDialogCraft.value_or("")},
      {CRAFT_BUTTON, craft, opens({.arrowPosition = up, .width = 250, .position = atRight}, false)},
      {BOOSTER, GetButton<MenuInterfaceBoostersTile>(), opens({}, true)},
      {ZONE_BUTTON_DIALOG, nullptr, {}, {}, [&] { return !seen(ZONE_BUTTON); }, variables.tutorialDialogIntro.value_or(""), true},
      {ZONE_BUTTON, quest, opens({.arrowPosition = left}, false)},
      {PVP_BUTTON, GetButton<MenuInterfacePvPTile>(), opens({.arrowPosition = up, .width = 250, .position = atLeft}, true), {}, [] { return PvPEventBook::GetCurrentEventRef() != nullptr; }},
      {FISHING_BUTTON, GetButton<MenuInterfaceFishingTile>(), opens({.width = 250, .position = atRight}, true)},
      {ZONE_BUTTON_CONTINUE, quest, hint, {}, [&] { return seen(ZONE_BUTTON); }},
      {AUGMENTS_CRAFT_BUTTON, craft, toSmithy, TutorialRef::AUGMENT_CRAFT},
      {RUNES_CRAFT_BUTTON, craft, toSmithy, TutorialRef::RUNES_CRAFT},
      {REFORGE_CRAFT_BUTTON, craft, toSmithy, TutorialRef::CRAFT_REFORGE, [&] { return !hero.inventory.getReforgableItems().empty(); }},
  });
  // clang-format on
}

}  // namespace stelmaran
