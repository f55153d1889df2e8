/*
 * Shows enchants in a sorted list and lets the player put one into a slot. LoadDetails keeps what
 * is offered, listens for changes and reads the saved sort; CreateList sorts and fills the rows,
 * and Bind decides what a click on a row does. Choosing another sort saves it and builds the list
 * again.
 */
#include "character/enchants/EnchantSelectWindow.h"

#include "character/enchants/EnchantsWindow.h"
#include "character/model/Character.h"
#include "core/util/Sort.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// The sort is an index into the first keys, and ties go by total, rarity and tier: 1 sorts by
// power, then by those three. An index outside 0 to 5 keeps the given order. The list is taken by
// value, so the caller's own order doesn't change.
Enchants::List EnchantSelectWindow::Sorted(Enchants::List enchants, int sort) {
  constexpr int (EnchantData::* FIRST_KEYS[])()
      const = {&EnchantData::total,   &EnchantData::power,  &EnchantData::stamina,
               &EnchantData::agility, &EnchantData::rarity, &EnchantData::tier};
  if (sort < 0 || sort >= std::ssize(FIRST_KEYS)) return enchants;
  return Util::SortVector(std::move(enchants), Util::ARRAY_DESCENDING, FIRST_KEYS[sort], &EnchantData::total,
                          &EnchantData::rarity, &EnchantData::tier);
}

EnchantSelectWindow* EnchantSelectWindow::New(WindowGenerator& windows, const EnchantSelection& offered,
                                              WindowPlace place) {
  return windows.Open<EnchantSelectWindow>(windows.ENCHANT, place, offered);
}

void EnchantSelectWindow::LoadDetails(const EnchantSelection& offered) {
  enchants = offered.set;
  slot = offered.slot;
  isArmory = offered.ofLoadout;
  Character& hero = *Character::Playing();
  // A loadout listens to its set alone, a changeable set of the hero's own also to the hero. A set
  // that is neither is shown without listening.
  if (offered.changeable || isArmory) enchants->OnChange.Add(this, &EnchantSelectWindow::CreateList);
  if (offered.changeable && !isArmory)
    hero.AddListener(CharacterEvent::ENCHANTS_CHANGE, this, &EnchantSelectWindow::CreateList);

  choice = Current::device().GetEnchantSelectSort(hero.id);
  std::vector<std::string> sorts;
  for (auto link : SORT_NAMES) sorts.push_back(Language::GetString(link));
  Present(ItemRef::ITEM_TYPE_ENCHANT, LanguageLink::UI_SORT, std::move(sorts));
}

void EnchantSelectWindow::CreateList() {
  // For a loadout, the rows are the playing hero's enchants, while the member still holds the
  // loadout's set, in which Bind looks up the slot.
  listed = Sorted((isArmory ? Character::Playing()->enchants() : enchants)->enchants, choice);
  // The sorted list shares its enchants with the set, so the slot is written to the enchants
  // themselves.
  for (auto& enchant : listed) enchant->slot = slot;
  ShowRows({listed.begin(), listed.end()});
  ShowCount(listed.size(), VariableBook::Get().enchantMax);
}

void EnchantSelectWindow::Bind(ItemIcon& icon, const Row& row) {
  auto enchant = std::static_pointer_cast<EnchantData>(row);
  ItemRole role(*enchant->enchantRef,
                isArmory ? ItemRef::ITEM_TYPE_ARMORY_ENCHANT : ItemRef::ITEM_TYPE_ENCHANT);
  icon.SetEnchantData(enchant);
  // Without a slot to fill, rows can just be viewed; this comes first so that -1 never reaches
  // getSlot.
  if (slot == -1) return icon.SetItemActionType(ItemActionBase::TYPE_VIEW);
  // The enchant that is already in the slot can't be chosen again.
  if (enchant == enchants->getSlot(slot)) return icon.DisableItem(true);
  // The enchant is captured as a shared pointer, so it outlives a rebuilding of the list until the
  // click.
  icon.SetItemActionType(ItemActionBase::TYPE_SELECT, WhileAlive(this, [this, enchant](const Row&) {
                           EnchantsWindow::DoEnchantEquip(slot, enchant.get(), isArmory);
                           OnClose();
                         }));
}

void EnchantSelectWindow::OnChosen() {
  // Saved under the hero's id, from which LoadDetails reads it, so each hero keeps a sort of its
  // own.
  Current::device().SetEnchantSelectSort(Character::Playing()->id, choice);
  CreateList();
}

}  // namespace stelmaran
