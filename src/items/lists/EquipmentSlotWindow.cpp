/*
 * Shows the equipment that fits one slot, and lets the player sort it, search it and step to other
 * slots. SetSlot is the way in for each change of slot: it gathers the matching stacks from the
 * inventory into currentItems, sorted, and has CreateTiles put those that match the search into
 * the list. A new sort order or search text goes to CreateTiles without a change of slot. Derived
 * windows supply the worn item and may replace CreateTiles.
 */
#include "items/lists/EquipmentSlotWindow.h"

#include "character/model/Character.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentRef.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

ItemData::List EquipmentSlotWindow::Sorted(ItemData::List stacks, int option) {
  // Indexed by the sort option, so the order must follow the SORT_ values. SORT_NAME has no entry
  // here and must be dealt with before the lookup.
  constexpr int (ItemData::* FIRST_KEYS[])()
      const = {&ItemData::total,   &ItemData::tier,    &ItemData::power,
               &ItemData::stamina, &ItemData::agility, &ItemData::rarity};
  if (option == SORT_NAME)
    return ItemData::SortLoot(std::move(stacks), [](const ItemData& stack) -> const std::string& {
      return stack.itemRef()->name();
    });
  return ItemData::SortLoot(std::move(stacks), FIRST_KEYS[option], &ItemData::total, &ItemData::rarity);
}

void EquipmentSlotWindow::LoadDetails(int firstSlot) {
  sortTxt->SetText(Language::GetString(LanguageLink::UI_SORT) + ":");
  dropTxt->SetText(Language::GetString(SORT_NAMES[selectedSortOption]));
  leftBtn->clicked.Add(this, &EquipmentSlotWindow::OnLeftBtn);
  rightBtn->clicked.Add(this, &EquipmentSlotWindow::OnRightBtn);
  sortDropdown->clicked.Add(this, &EquipmentSlotWindow::OnSortDropdown);
  cosmeticBtn->clicked.Add(this, &EquipmentSlotWindow::OnCosmeticsBtn);
  searchTxt->SEARCH.Add(this, &EquipmentSlotWindow::DoSearch);
  SetSlot(firstSlot);
  forceAnimation = true;
  CreateWindow();
}

void EquipmentSlotWindow::SetSlot(int newSlot) {
  shownSlot = newSlot;
  topperTxt->SetText(Equipment::getSlotName(newSlot));
  cosmeticBtn->object()->SetActive(newSlot != Equipment::SLOT_TYPE_NECK &&
                                   newSlot != Equipment::SLOT_TYPE_RING);
  GatherItems();
  CreateTiles(false);
}

void EquipmentSlotWindow::GatherItems() {
  currentItems.clear();
  int type = Equipment::getSlotEquipmentType(shownSlot);
  auto* hero = Character::Playing();
  // A slot without an equipment type leaves the list empty, since it has been cleared above.
  if (!hero || type < 1) return;
  for (auto* stack : hero->inventory.GetItemsByType(ItemRef::ITEM_TYPE_EQUIPMENT, type))
    currentItems.emplace_back(Listed(static_cast<const EquipmentRef&>(*stack->itemRef())), stack->qty());
  currentItems = Sorted(std::move(currentItems), selectedSortOption);
}

const ItemRef* EquipmentSlotWindow::Listed(const EquipmentRef& owned) const { return &owned; }

void EquipmentSlotWindow::CreateTiles(bool keepPosition) {
  // The search thins out a copy, so that a shorter search text can bring items back from
  // currentItems.
  auto found = currentItems;
  std::erase_if(found, [&](const ItemData& stack) { return !searchTxt->Matches(*stack.itemRef()); });
  itemList->SetStacks(found, keepPosition);
}

void EquipmentSlotWindow::Step(int direction) {
  int next = shownSlot;
  // Adding SLOTS keeps the sum from going negative: from slot 0 a step of -1 gives SLOTS - 1.
  // Slots that aren't available are passed over in the same direction.
  do next = (next + direction + Equipment::SLOTS) % Equipment::SLOTS;
  while (!IsSlotAvailable(next));
  SetSlot(next);
}

void EquipmentSlotWindow::OnSortDropdown() {
  std::vector<MyDropdownItemModel> options;
  // The size is read before the option is added, so each id is its index in SORT_NAMES and can
  // serve as the sort option.
  for (auto link : SORT_NAMES) options.push_back({int(options.size()), Language::GetString(link)});
  Choose(Language::GetString(LanguageLink::UI_SORT), options, selectedSortOption,
         [this](const MyDropdownItemModel& option) {
           selectedSortOption = option.id;
           dropTxt->SetText(option.title);
           currentItems = Sorted(std::move(currentItems), option.id);
           CreateTiles(false);
         });
}

void EquipmentSlotWindow::OnCosmeticsBtn() {
  auto* worn = wornItem();
  if (!worn) return windows().ShowError(Language::GetString(LanguageLink::ERROR_BLANK_EQUIPMENT_COSMETIC));
  OnClose();
  OpenCosmetics(*worn);
}

}  // namespace stelmaran
