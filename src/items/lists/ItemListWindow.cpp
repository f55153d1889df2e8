#include "items/lists/ItemListWindow.h"

#include "items/ItemRef.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ItemListWindow* WindowGenerator::NewItemListWindow(const Items& items, bool compare, bool added,
                                                   const std::string& name, bool large,
                                                   bool forceNonEquipment, bool select,
                                                   const std::string& helpText, Object* dialogParent,
                                                   int layer, const std::string& closeWord,
                                                   bool forceItemEnabled) {
  constexpr size_t FEW = 8;
  bool equipment =
      !forceNonEquipment && std::ranges::count(items, ItemRef::ITEM_TYPE_EQUIPMENT, &ItemData::type);
  auto* window = Make<ItemListWindow>(ITEM, equipment                     ? "ItemListWindowEquipment"
                                            : large || items.size() > FEW ? "ItemListWindowBig"
                                                                          : "ItemListWindow");
  if (!window) return nullptr;
  Push(window, {dialogParent, {}, layer});
  window->LoadDetails(items, compare, added, name, select, helpText, closeWord, forceItemEnabled);
  return window;
}

void ItemListWindow::LoadDetails(const ItemData::List& stacks, bool compares, bool wereAdded,
                                 const std::string& title, bool selects, const std::string& help,
                                 const std::string& closeWord, bool allEnabled) {
  items = stacks;
  name = title;
  helpText = help;
  compare = compares;
  added = wereAdded;
  select = selects;
  forceItemEnabled = allEnabled;
  ListenForBack();
  CreateWindow({.closeWord = true, .buttonWord = closeWord});
}

}  // namespace stelmaran
