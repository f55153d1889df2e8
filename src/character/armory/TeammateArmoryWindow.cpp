#include "character/armory/TeammateArmoryWindow.h"

#include "battle/abilities/AbilityListWindow.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "core/util/Literal.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/armory/Armory.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

TeammateArmoryWindow* TeammateArmoryWindow::New(WindowGenerator& windows,
                                                const std::shared_ptr<CharacterData>& hero, int index,
                                                bool showSelect) {
  const Character& own = *Character::Playing();
  bool isOwn = !hero || hero->charID == own.id;
  auto shown = isOwn ? own.toCharacterData(true) : hero->Duplicate();
  if (isOwn) shown->runes = own.runes, shown->enchants = own.enchants;  // not of a set chosen for a team
  if (!SetsOf(*shown).empty())
    return windows.OpenWith<TeammateArmoryWindow>(
        windows.CHARACTER_ARMORY, {}, [&](auto& window) { window.LoadDetails(shown, index, showSelect); });
  windows.ShowError(Language::GetString(LanguageLink::UI_ARMORY_NOT_SET));
  return nullptr;
}

std::vector<TeammateArmoryWindow::Choice> TeammateArmoryWindow::SetsOf(const CharacterData& hero) {
  std::vector<Choice> rows;
  const Character& own = *Character::Playing();
  bool isOwn = hero.charID == own.id;
  if (isOwn)
    rows.push_back({.title = Language::GetString(LanguageLink::UI_ARMORY_CURRENT_CONFIG),
                    .set = ArmoryEquipment::equipmentToArmoryEquipment(
                        own.equipment.get(), own.runes().get(), own.mounts().get(), own.enchants().get())});
  for (int index = 0; hero.armory && index < std::ssize(hero.armory->armoryEquipmentSlots); ++index)
    if (const auto& set = hero.armory->armoryEquipmentSlots[index]; set->unlocked && !set->pprivate)
      rows.push_back({isOwn ? int(rows.size()) : index, Util::Literal(set->name), set});
  return rows;
}

void TeammateArmoryWindow::LoadDetails(std::shared_ptr<CharacterData> hero, int index, bool showSelect) {
  owner = std::move(hero);
  _armoryVector = SetsOf(*owner);
  infoBtn->object()->SetActive(owner->charID == Character::Playing()->id);
  equipBtn->object()->SetActive(showSelect);
  Select(index);
  CreateWindow();
}

void TeammateArmoryWindow::Select(int id) {
  auto row = std::ranges::find(_armoryVector, id, &Choice::id);
  if (row == _armoryVector.end()) row = _armoryVector.begin();
  _selectedArmor = row->id;
  ShowSet(row->set, row->title, *owner, false);
}

void TeammateArmoryWindow::OnArmoryDrop() {
  std::vector<MyDropdownItemModel> rows;
  for (auto& choice : _armoryVector) rows.push_back({choice.id, choice.title});
  Choose(Language::GetString(LanguageLink::UI_ARMORY_LIST), rows, _selectedArmor,
         [this](auto& choice) { Select(choice.id); });
}

void TeammateArmoryWindow::OnAbilitiesBtn() {
  windows().NewAbilityListWindow(
      set->GetAbilities(),
      AbilityPower{owner->getTotalPower(),
                   GameModifier::getTypeTotal(owner->getModifiers(), GameModifier::TYPE_POWER_MULT)},
      layer);
}

void TeammateArmoryWindow::OnEquipBtn() {
  ARMORY_TEAMMATE_SELECT.Raise(set->id);
  OnClose();
}

}  // namespace stelmaran
