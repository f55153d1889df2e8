/*
 * Opens the lists, filters and windows for choosing or using items, filled with made-up stacks.
 * SampleStacks reads stacks from a short text, SampleLoot is one fixed text of that kind, and
 * SampleHoard gathers items from the book. All three leave a sample hero playing, so openers that
 * start with them need no call of their own. The stacks then go straight to a window or travel as
 * a merchant's reply.
 */
#include "character/model/Character.h"
#include "items/filters/ItemAdvancedFilterWindow.h"
#include "items/filters/ItemFilterWindow.h"
#include "items/lists/EquipmentWindow.h"
#include "items/lists/ItemContentsWindow.h"
#include "items/lists/ItemListWindow.h"
#include "items/lists/ItemSearchWindow.h"
#include "items/lists/ItemSelectWindow.h"
#include "items/model/ItemBook.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/use/ItemUseSuccessWindow.h"
#include "items/use/ItemUseWindow.h"
#include "net/areas/MerchantDALC.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Each entry is id, type and quantity, parted by colons: "1:3:2500" is 2500 of item 1 of type 3.
ItemData::List SampleStacks(std::string_view idsTypesAndQuantities) {
  PlaySampleHero();
  return ItemData::listFromString(idsTypesAndQuantities);
}

ItemData::List SampleLoot() {
  return SampleStacks(
      "17:1:1,70:1:1,71:1:1,14:1:1,9:1:2,2:1:1,82:1:1,33:1:1,41:1:3,56:1:1,1:3:1500,13:4:2,1:2:12");
}

// The first few of each type, and all that can be worn.
ItemData::List SampleHoard() {
  PlaySampleHero();
  ItemData::List stacks;
  // Types and ids both count down, so the list starts with the highest. Equipment is tried from 90
  // to 1, the other types from 4 to 1.
  for (int type = ItemRef::ITEM_TYPE_AUGMENT; type > 0; --type)
    for (int id = type == ItemRef::ITEM_TYPE_EQUIPMENT ? 90 : 4; id > 0; --id)
      if (auto* item = ItemBook::Lookup(id, type)) stacks.emplace_back(item, 1 + id % 4 * (type - 1) * 41);
  return stacks;
}

void ShowSampleContents(WindowGenerator& windows) {
  // Comes before the window because it also sets the hero playing.
  auto contents = SampleLoot();
  windows.NewItemContentsWindow(ConsumableBook::Lookup(13));
  ServerObject reply;
  // The window is open by now and gets its contents as it would from a merchant's reply, through
  // the dispatch of ITEM_CONTENTS.
  MerchantDALC::instance().dispatch(MerchantDALC::ITEM_CONTENTS,
                                    ItemData::listToServerObject(reply, contents));
}

void ShowSamplePotions(WindowGenerator& windows) {
  PlaySampleHero();
  Character::Playing()->updateInventoryItems(SampleStacks("2:4:7,3:4:1"));
  windows.NewItemSelectWindow()->LoadDetails(
      {ConsumableBook::Lookup(2), ConsumableBook::Lookup(3), ConsumableBook::Lookup(4)}, "Dungeon", "Mara");
}

void ShowSampleWeapons(WindowGenerator& windows) {
  PlaySampleHero();
  // Gives the hero items 1 to 19. The whole division makes the quantity 2 where id % 5 is 4, that
  // is for 4, 9, 14 and 19, and 1 for the rest. The inventory is filled before the window opens,
  // so that it has something to list.
  for (int id = 1; id < 20; ++id)
    Character::Playing()->inventory.setQty(EquipmentBook::Lookup(id), 1 + id % 5 / 4);
  windows.NewEquipmentWindow(Equipment::SLOT_TYPE_MAINHAND);
}

// Serves for window classes whose static New can be called with the generator alone.
template <class Window>
void ShowSampleFilter(WindowGenerator& windows) {
  PlaySampleHero();
  Window::New(windows);
}

const Sample itemSamples[] = {
    {"ItemListWindow",
     [](auto& windows) { windows.ShowItems(SampleStacks("14:4:1,1:3:2500,15:4:3"), {.added = true}); }},
    {"ItemListWindowEmpty", [](auto& windows) { windows.ShowItems({}); }},
    {"ItemListWindowBig",
     [](auto& windows) {
       windows.ShowItems(SampleHoard(), {.helpText = "All that may be found here.",
                                         .closeWord = "Collect",
                                         .large = true,
                                         .forceNonEquipment = true});
     }},
    {"ItemListWindowEquipment", [](auto& windows) { windows.ShowItems(SampleLoot(), {.added = true}); }},
    {"ItemUseWindow", [](auto& windows) { windows.NewItemUseWindow(SampleStacks("13:4:5").front()); }},
    {"ItemUseSuccessWindow",
     [](auto& windows) {
       // No stacks are built here, so the hero has to be set playing explicitly.
       PlaySampleHero();
       windows.NewItemUseSuccessWindow(ConsumableBook::Lookup(3033));
     }},
    {"ItemSearchWindow",
     [](auto& windows) {
       auto hoard = SampleHoard();
       // The two pieces selected, 3 and 17, lie within the equipment ids that SampleHoard tries.
       windows.NewItemSearchWindow(
           hoard, ItemSearch{.selectedItems = {EquipmentBook::Lookup(3), EquipmentBook::Lookup(17)},
                             .showLock = true});
     }},
    {"ItemSelectWindow", ShowSamplePotions},
    {"ItemContentsWindow", ShowSampleContents},
    {"EquipmentWindow", ShowSampleWeapons},
    {"ItemFilterWindow", ShowSampleFilter<ItemInventoryFilterWindow>},
    {"ItemFilterWindowSlots", ShowSampleFilter<ItemUpgradeFilterWindow>},
    {"ItemAdvancedFilterWindow", ShowSampleFilter<ItemInventoryAdvancedFilterWindow>},
    {"ItemAdvancedFilterWindowAugments", ShowSampleFilter<ItemAugmentAdvancedFilterWindow>},
};

}  // namespace
}  // namespace stelmaran
