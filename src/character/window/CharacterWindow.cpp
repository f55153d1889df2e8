/*
 * Shows the hero and routes each button to the window it stands for. LoadDetails fills the two
 * panels, subscribes to the hero's events and then calls the handlers once by hand for the first
 * display. After that the events drive everything: points, name and button changes are applied at
 * once, while gear changes only set gearChanged, which OnLateFrame turns into one redraw.
 * Visibility of the optional buttons also decides the window's width, through FitExtras.
 */
#include "character/window/CharacterWindow.h"

#include "battle/abilities/AbilityListWindow.h"
#include "character/armory/ArmoryChoices.h"
#include "character/armory/CharacterArmoryWindow.h"
#include "character/enchants/EnchantsWindow.h"
#include "character/info/CharacterInfoWindow.h"
#include "character/model/Character.h"
#include "character/profile/CharacterHerotagWindow.h"
#include "character/runes/RunesWindow.h"
#include "character/stats/CharacterStatWindow.h"
#include "companions/model/Mounts.h"
#include "core/util/Literal.h"
#include "data/AppInfo.h"
#include "data/ServiceBook.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/system/PlatformAccount.h"
#include "items/model/armory/Armory.h"
#include "items/model/goods/ServiceRef.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "store/services/ServiceWindows.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"
#include "world/town/Instance.h"

namespace stelmaran {

CharacterWindow* CharacterWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<CharacterWindow>(windows.CHARACTER, place);
}

void CharacterWindow::LoadDetails() {
  Project& project = Current::project();
  Character& hero = *project.character;
  // Hero selection and renaming are offered only where an instance with its interface exists; the
  // first test guards the second against a null instance.
  bool onFoot = project.instance && project.instance->instanceInterface;
  heroSelectBtn->SetActive(onFoot);
  nameChangeBtn->SetActive(onFoot);
  achievementsBtn->SetActive(AppInfo::allowAchievementShowable());
  inventoryPanel->LoadDetails();
  equipmentPanel->characterWindow = object();
  equipmentPanel->LoadDetails(hero.toCharacterData(), true);

  hero.AddListener(CharacterEvent::STATS_CHANGE, this, &CharacterWindow::OnStatChange);
  hero.AddListener(CharacterEvent::POINTS_CHANGE, this, &CharacterWindow::OnPointsChange);
  hero.AddListener(CharacterEvent::APPEARANCE_CHANGE, this, &CharacterWindow::OnGearChange);
  hero.AddListener(CharacterEvent::NAME_CHANGE, this, &CharacterWindow::OnHerotagChange);
  hero.AddListener(CharacterEvent::INVENTORY_CHANGE, this, &CharacterWindow::CheckAllButtons);
  hero.AddListener(CharacterEvent::ENCHANTS_CHANGE, this, &CharacterWindow::ListenToEnchants);
  hero.equipment->OnChange.Add(this, &CharacterWindow::OnGearChange);
  // Enchants can be absent when the window opens. ENCHANTS_CHANGE then leads to ListenToEnchants,
  // which subscribes to them once they exist.
  if (hero.enchants) hero.enchants->OnChange.Add(this, &CharacterWindow::OnGearChange);
  if (hero.mounts) {
    hero.mounts->OnChange.Add(this, &CharacterWindow::OnGearChange);
    hero.mounts->OnCosmeticChange.Add(this, &CharacterWindow::OnGearChange);
  }
  pointsBtn->ForceStart(true);
  pointsBtn->ON_ENTER.Add(this, &CharacterWindow::OnPointsBtnEnter);
  // The listeners above report only later changes, so these calls give the texts and buttons their
  // first state.
  OnPointsChange();
  OnHerotagChange();
  CheckAllButtons();

  PauseDungeon();
  // Subscribed before CreateWindow, so the handler is in place whatever CreateWindow sets going.
  SCROLL_IN_COMPLETE.Once(this, &CharacterWindow::OnScrollInComplete);
  CreateWindow();
}

void CharacterWindow::UpdateSortingLayers(int order) {
  WindowsMain::UpdateSortingLayers(order);
  equipmentPanel->UpdateLayer();
}

// ---- following the hero

void CharacterWindow::CheckAllButtons() {
  const Character& hero = *Character::Playing();
  // The order of the tests matters: front() is undefined on an empty vector, and the armory may be
  // null. With a required level of 10 for the first set, a hero of level 9 sees no armory buttons
  // and one of level 10 sees both.
  bool hasArmory = hero.armory && !hero.armory->armoryEquipmentSlots.empty() &&
                   hero.level >= hero.armory->armoryEquipmentSlots.front()->requiredLevel;
  armoryBtn->SetActive(hasArmory);
  saveToArmoryBtn->SetActive(hasArmory);
  runesBtn->SetActive(hero.hasRuneOrHad());
  enchantsBtn->SetActive(hero.hasEnchantOrHad());
  heroTagBtn->SetActive(hero.zoneCompleted() > 0);
  equipmentPanel->CheckAllButtons();
  // Comes last because it reads the active states that were set above.
  FitExtras();
}

// A hero who has none of them yet has his bag beside him, as long as the few buttons below him fit there.
void CharacterWindow::FitExtras() {
  constexpr float GAP = 4;
  bool wide = heroTagBtn->activeSelf() || historyNamesBtn->activeSelf() ||
              std::ranges::any_of(extras->childList(), &Object::activeSelf);
  // The width is adjusted only when the state flips; without this return each call would widen or
  // narrow the panel again.
  if (wide == extras->activeSelf()) return;
  extras->SetActive(wide);
  float width = extras->size().x + GAP;
  // If extras is 96 wide, showing it adds 96 + 4 = 100 to the panel and hiding it takes the same
  // 100 away. The two cancel out only as long as the width of extras stays the same in between.
  panel->SetSizeDelta(panel->size() + engine::Vector2(wide ? width : -width, 0));
}

// Subscribes to the enchants the hero has now, which may not have existed in LoadDetails, and
// marks the gear as changed even when there are none.
void CharacterWindow::ListenToEnchants() {
  if (auto enchants = Character::Playing()->enchants())
    enchants->OnChange.Add(this, &CharacterWindow::OnGearChange);
  OnGearChange();
}

void CharacterWindow::OnLateFrame() {
  // However many gear events arrive before this runs, ShowChanges is called once. The flag is
  // cleared first, so a change raised during the redraw is kept for the next late frame.
  if (std::exchange(gearChanged, false)) equipmentPanel->ShowChanges();
}

void CharacterWindow::OnStatChange() { equipmentPanel->ShowOwnStats(); }

// The points button and the reset button exclude each other. With 3 points the text is "+3" and
// only the points button shows; with 0 that button goes, and reset appears if its game requirement
// is met.
void CharacterWindow::OnPointsChange() {
  int points = Character::Playing()->points;
  pointsTxt->SetText(fmt::format("+{}", points));
  pointsBtn->StopGlowing();
  pointsBtn->object()->SetActive(points > 0);
  resetBtn->SetActive(points <= 0 && VariableBook::GameRequirementMet(GameRequirement::TYPE_STAT_RESET));
  // Set before StartGlow and after the old glow has been stopped, so every change of points that
  // leaves some to spend starts the glow afresh.
  pointsBtn->canGlow = true;
  if (points > 0) pointsBtn->StartGlow();
}

// Pointing at the button ends the glow; OnPointsChange starts it again while points remain.
void CharacterWindow::OnPointsBtnEnter() { pointsBtn->StopGlowing(); }

void CharacterWindow::OnHerotagChange() {
  topperTxt->SetText(Util::Literal(Character::Playing()->name()));
  historyNamesBtn->SetActive(Character::Playing()->nameHasChanged);
  // historyNamesBtn counts towards the width, so the layout has to be checked again after a change
  // of name.
  FitExtras();
}

// ---- buttons

void CharacterWindow::OnInfoBtn() { windows().NewCharacterInfoWindow(); }

void CharacterWindow::OnAbilitiesBtn() {
  const Character& hero = *Character::Playing();
  windows().NewAbilityListWindow(
      hero.getAbilities(),
      AbilityPower{hero.getTotalPower(), hero.getGameModifierValueTotal(GameModifier::TYPE_POWER_MULT)});
}

void CharacterWindow::OnPointsBtn() { windows().NewCharacterStatWindow(); }

void CharacterWindow::OnResetBtn() { CharacterStatWindow::ShowResetService(WindowGenerator::allTiles); }

void CharacterWindow::OnResetNameBtn() {
  windows().NewServiceWindow(ServiceWindow::TAB_OTHER,
                             ServiceBook::GetFirstServiceByType(ServiceRef::SERVICE_TYPE_CHANGENAME),
                             WindowPlace().Showing(WindowGenerator::allTiles));
}

void CharacterWindow::OnRunesBtn() {
  windows().NewRunesWindow(Character::Playing()->runes(), true, object());
}

void CharacterWindow::OnEnchantsBtn() {
  windows().NewEnchantsWindow(Character::Playing()->enchants(), true, object());
}

void CharacterWindow::OnAchievementsBtn() {
  // The button's visibility depends on allowAchievementShowable; this separate test decides
  // whether a click does anything.
  if (AppInfo::allowAchievements()) engine::PlatformAccount::Get().ShowAchievements();
}

void CharacterWindow::OnHeroSelectBtn() { HeroSelectWindow::OpenWindow(); }

void CharacterWindow::OnHeroTagBtn() {
  windows().NewCharacterHerotagWindow(
      HeroName{Character::Playing()->name(), Character::Playing()->herotag, true});
}

void CharacterWindow::OnHistoryNamesBtn() { windows().ShowHistoryNames(Character::Playing()->id, layer); }

// ---- the armory

// The first set is free, and begins as what the hero wears.
void CharacterWindow::OnArmoryBtn() {
  // The dereference and front() below rely on CheckAllButtons, which shows this button only when
  // there is an armory with at least one set.
  Armory& armory = *Character::Playing()->armory;
  auto open = [] { windows().NewCharacterArmoryWindow(0); };
  if (armory.armoryEquipmentSlots.front()->unlocked) return open();
  // The window opens from the callback, after the worn gear has been cloned into set 0, not right
  // after this call.
  armory.CloneEquipmentForIndex(0, true, WhileAlive(this, open));
}

void CharacterWindow::OnSaveToArmoryBtn() {
  if (auto* list =
          windows().NewArmoryDropdownWindow(Language::GetString(LanguageLink::UI_ARMORY_LIST),
                                            Language::GetString(LanguageLink::UI_ARMORY_SAVE_TO_ARMORY_DESC)))
    list->Offer(object(), ArmoryChoices::Sets(*Character::Playing()), -1,
                [this](auto& choice) { OnArmoryDropdownSelected(choice.id); });
}

// Both paths end in the same save step, but neither runs it directly: an unlocked set asks for
// confirmation first, since its content is replaced, and a locked one goes through OfferSet.
void CharacterWindow::OnArmoryDropdownSelected(int index) {
  auto save = [this, index] { SaveIntoSet(index); };
  if (Character::Playing()->armory->armoryEquipmentSlots[index]->unlocked)
    Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
           Language::GetString(LanguageLink::UI_ARMORY_EQUIPMENT_TO_ARMORY), save);
  else
    ArmoryChoices::OfferSet(*this, index, Language::GetString(LanguageLink::UI_ARMORY_GENERIC_NAME), save);
}

void CharacterWindow::SaveIntoSet(int index) {
  const Character& hero = *Character::Playing();
  // A reference into the hero's own armory, so the copy changes the set in place. SaveWhole must
  // follow CopyFrom, or it would save the old content, and the armory window opens last to show
  // the new one.
  ArmoryEquipment& set = *hero.armory->armoryEquipmentSlots[index];
  set.CopyFrom(hero, true);
  set.SaveWhole();
  windows().NewCharacterArmoryWindow(index);
}

}  // namespace stelmaran
