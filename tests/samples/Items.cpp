#include "character/Character.h"
#include "items/ItemBook.h"
#include "items/lists/ItemListWindow.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

ItemData::List SampleGear(std::initializer_list<int> ids) {
  PlaySampleHero();
  ItemData::List stacks;
  for (int id : ids) stacks.emplace_back(ItemBook::Lookup(id, ItemRef::ITEM_TYPE_EQUIPMENT), 1 + id % 3);
  return stacks;
}

const Sample itemListEquipment{"ItemListWindowEquipment", [](WindowGenerator& windows) {
                                 windows.ShowItems(SampleGear({17, 70, 71, 14, 9, 2, 1, 82, 33, 41, 56}),
                                                   true, true);
                               }};

}  // namespace
}  // namespace stelmaran
