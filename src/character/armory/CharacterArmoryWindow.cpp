/*
 * Lets the player browse, edit, buy and equip the sets of gear. New picks a usable set, and Select
 * makes it the armory's current one and redraws the window, which changes to gear or mounts do
 * again. The handlers alter the shown set in place and then save it or send it to the server. The
 * window for the name only checks the text and raises an event, so the armory window does the
 * renaming.
 */
#include "character/armory/CharacterArmoryWindow.h"

#include "battle/abilities/AbilityListWindow.h"
#include "character/armory/ArmoryChoices.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "companions/model/Mounts.h"
#include "core/Filter.h"
#include "core/util/Literal.h"
#include "core/util/Parse.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "ui/framework/LeadBackTo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterArmoryWindow* CharacterArmoryWindow::New(WindowGenerator& windows, int index, WindowPlace place) {
  const Character& hero = *Character::Playing();
  auto sets = hero.armory ? hero.armory->armoryEquipmentSlots : ArmoryEquipment::List();
  auto usable = [&](auto& set) { return set->unlocked && hero.level >= set->requiredLevel; };
  // An index that is out of range or names an unusable set falls back to the first usable one.
  // With three sets of which only the last is usable, index 7 becomes 2. If none is usable, the
  // search ends at 3, which equals the size and leads to the error. A hero without an armory has
  // an empty list and ends there too.
  if (index < 0 || index >= std::ssize(sets) || !usable(sets[index]))
    index = int(std::ranges::find_if(sets, usable) - sets.begin());
  if (index >= std::ssize(sets)) {
    windows.ShowError(Language::GetString(LanguageLink::UI_ARMORY_NOT_SET));
    return nullptr;
  }
  return windows.Open<CharacterArmoryWindow>(windows.CHARACTER_ARMORY, place, index);
}

void CharacterArmoryWindow::LoadDetails(int index) {
  Character& hero = *Character::Playing();
  privateTxt->SetText(Util::ToUpper(Language::GetString(LanguageLink::UI_ARMORY_PRIVATE)));
  // New has made sure that the armory exists and that this index is usable. Select relies on both,
  // as it doesn't check them again.
  Select(index);
  auto reload = &CharacterArmoryWindow::ReloadArmoryEquipmentPanel;
  hero.AddListener(ArmoryEvent::ARMORY_EQUIPMENT_CHANGE, this, reload);
  hero.AddListener(CharacterEvent::MOUNTS_CHANGE, this, reload);
  // The hero's event and that of its mounts are separate, so both are heard. The second exists
  // only if the hero has mounts.
  if (hero.mounts) hero.mounts->OnChange.Add(this, reload);
  CreateWindow();
}

void CharacterArmoryWindow::Select(int index) {
  _selectedArmor = index;
  ReloadArmoryEquipmentPanel();
}

void CharacterArmoryWindow::ReloadArmoryEquipmentPanel() {
  const Character& hero = *Character::Playing();
  // The armory's current set is shared state: the window for a slot reads it to know which set it
  // works on. It must therefore follow the selection before anything is shown.
  hero.armory->SetCurrentArmoryEquipmentSlotByIdx(_selectedArmor);
  auto current = hero.armory->currentSet();
  ShowSet(current, Util::Literal(current->name), *hero.toCharacterData(), true);
  // ShowSet has just stored the current set in the member, so this line must come after it. A
  // battle type that isn't found is shown as none.
  auto* battleType = hero.armory->GetBattleType(set->battleType);
  battleTypeTxt->SetText(battleType ? battleType->name : Language::GetString(LanguageLink::UI_NONE));
  privateCheck->SetSilently(set->pprivate);
}

// ---- which set, and what it is for

void CharacterArmoryWindow::OnArmoryDrop() {
  Choose(Language::GetString(LanguageLink::UI_ARMORY_LIST), ArmoryChoices::Sets(*Character::Playing()),
         _selectedArmor, [this](auto& choice) {
           int index = choice.id;
           // The set is looked up again when the choice is made. A locked one gets a default name
           // that counts from 1, so index 2 ends in "3", and it is selected only once it has been
           // bought.
           if (Character::Playing()->armory->armoryEquipmentSlots[index]->unlocked) return Select(index);
           auto name = Language::GetString(LanguageLink::UI_ARMORY_GENERIC_NAME) + std::to_string(index + 1);
           ArmoryChoices::OfferSet(*this, index, name, [this, index] { Select(index); });
         });
}

void CharacterArmoryWindow::OnArmoryBattleTypeDrop() {
  // The row for none has id 0. The choice brings back a type's id and not its row, so the order of
  // the list doesn't matter.
  std::vector<MyDropdownItemModel> choices{{0, Language::GetString(LanguageLink::UI_NONE)}};
  for (const auto& type : Character::Playing()->armory->battleTypes) choices.push_back({type.id, type.name});
  Choose(Language::GetString(LanguageLink::UI_ARMORY_LIST), choices, set->battleType, [this](auto& choice) {
    set->battleType = choice.id;
    set->Save();
  });
}

void CharacterArmoryWindow::OnPrivateCheckboxChange() {
  set->pprivate = privateCheck->isOn();
  set->Save(false);
}

void CharacterArmoryWindow::OnNameBtn() {
  auto* form = windows().NewCharacterArmoryNameChange(set->name, object());
  // The form may not have opened, in which case there is no event to listen to.
  if (!form) return;
  // The form raises this only for a name that has passed its checks, and it stays open until it is
  // closed here.
  form->ARMORY_NAME_CHANGE.Add(this, [this, form](const std::string& name) {
    set->name = name;
    set->Save();
    form->OnClose();
  });
}

// ---- what is in it

void CharacterArmoryWindow::OnAbilitiesBtn() {
  // The power is the hero's present total, while the multiplier comes from the modifiers of the
  // shown set.
  windows().NewAbilityListWindow(
      set->GetAbilities(),
      AbilityPower{Character::Playing()->getTotalPower(),
                   GameModifier::getTypeTotal(set->GetModifiers(true), GameModifier::TYPE_POWER_MULT)});
}

void CharacterArmoryWindow::OnEquipBtn() {
  PlaySound("equip");
  // The request isn't awaited, so the window closes without knowing how it ends.
  Character::Playing()->equipCurrentArmorySlot().Forget();
  OnClose();
}

void CharacterArmoryWindow::OnClearGearBtn() {
  set->ClearSlots();
  // ClearSlots is followed by the mount and its cosmetic, which the set keeps as separate ids. One
  // save then covers all three changes.
  set->mount = set->mountCosmetic = 0;
  set->Save();
}

void CharacterArmoryWindow::OnClearRunesBtn() {
  // The runes are cleared here first, since the loadout that is sent is made from this set. The
  // window opened afterwards shows the same runes without waiting for an answer.
  set->runes->clearSlots();
  CharacterDALC::instance().updateArmoryRunes(set->toGearLoadout()).Forget();
  ShowRunes();
}

void CharacterArmoryWindow::OnClearEnchantsBtn() {
  // As with the runes, clearing comes before the loadout is built, or the old enchants would be
  // sent.
  set->enchants->clearEnchantSlots();
  CharacterDALC::instance().updateArmoryEnchants(set->toGearLoadout()).Forget();
  ShowEnchants();
}

// ---- its name

CharacterArmoryNameChange* CharacterArmoryNameChange::New(WindowGenerator& windows, const std::string& name,
                                                          WindowPlace place) {
  return windows.Open<CharacterArmoryNameChange>(windows.CHARACTER_ARMORY, place, name);
}

void CharacterArmoryNameChange::LoadDetails(const std::string& name) {
  // Names of sets share the length limit of guild names.
  nameTxt->characterLimit = VariableBook::Get().guildNameLength;
  nameTxt->SetText(name);
  CreateWindow();
}

void CharacterArmoryNameChange::OnChangeBtn() { SendChanges(); }

void CharacterArmoryNameChange::SendChanges() {
  std::string name = nameTxt->text();
  // Trimming serves only this test. Two spaces count as blank, but " Raid " is passed on with its
  // spaces.
  bool isBlank = Util::Trim(name).empty();
  // The filter is asked only about names that aren't blank, so a blank one gets its own message.
  // After either error the form stays open and leads the player back to the text.
  if (!isBlank && Filter::allowArmory(name)) return ARMORY_NAME_CHANGE.Raise(name);
  windows().ShowError(
      Language::GetString(isBlank ? LanguageLink::ERROR_BLANK_NAME : LanguageLink::ERROR_INVALID_NAME));
  LeadBackTo(nameTxt);
}

}  // namespace stelmaran
