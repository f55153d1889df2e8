#include "items/model/ItemTradeRef.h"

#include "character/model/Character.h"
#include "items/model/ItemBook.h"

namespace stelmaran {

ItemTradeRef::ItemTradeRef(const RawList<RawItem>& required, const RawItem* result)
    : ItemTradeRef(ItemData::FromRecords(required),
                   result ? ItemData(ItemBook::Lookup(result->id, result->type), result->qty)
                          : ItemData(nullptr, 0)) {}

bool ItemTradeRef::HeroOwns(const ItemData::List& stacks, int times) {
  auto* hero = Character::Playing();
  return std::ranges::all_of(stacks, [&](const ItemData& stack) {
    return hero && hero->getItemQty(stack.itemRef()) >= int64_t(stack.qty()) * times;
  });
}

}  // namespace stelmaran
