
/*
 * Opens the prompts and item windows that item actions need, and takes used items out of an open
 * list. The texts come from Language and the windows from the current window generator, so both
 * must be ready. Refills also needs a hero in play, as it reads that hero's bag.
 */
#include "character/model/Character.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/lists/ItemListWindow.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran::ItemScreens {

void Confirm(std::string_view title, std::string_view question, const std::string& itemName,
             std::function<void()> onYes) {
  Current::windows().NewPromptMessageWindow({.title = Language::GetString(title),
                                             .description = Language::GetString(question, {itemName}),
                                             .onConfirm = std::move(onYes)});
}

void RemoveFromList(const ItemData& used) {
  auto lists = Current::windows().GetDialogsByClass<ItemListWindow>();
  // A list that is sliding out may still be among the dialogs; it is skipped so that the item goes
  // from the one that stays.
  std::erase_if(lists, [](auto* list) { return list->scrollingOut; });
  // The last of the remaining lists counts as the topmost. A quantity of 0 takes nothing out.
  if (used.qty() > 0 && !lists.empty()) lists.back()->RemoveItem(used);
}

WindowsMain* ShowGift(const std::vector<ItemData>& items, std::string name) {
  return Current::windows().ShowItems(
      items,
      {.name = std::move(name), .closeWord = Language::GetString(LanguageLink::UI_COLLECT), .added = true});
}

std::vector<ItemData> Refills(int currencyID) {
  std::vector<ItemData> refills;
  // The stacks are copied, so the result doesn't point into the bag.
  for (auto* stack : Character::Playing()->inventory.getConsumablesByCurrencyID(currencyID))
    refills.push_back(*stack);
  return refills;
}

void ShowRefills(int currencyID) {
  Current::windows().ShowItems(Refills(currencyID), {.compare = false, .added = true});
}

}  // namespace stelmaran::ItemScreens
