/*
 * Turns lists of id, type and quantity, from documents or server messages, into stacks by looking
 * up each item in ItemBook. Order is kept and nothing is merged: an item listed twice gives two
 * stacks.
 */
#include "items/ItemData.h"

#include "core/Util.h"
#include "items/ItemBook.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::vector<ItemData> ItemData::FromRecords(const RawList<RawItem>& records) {
  std::vector<ItemData> stacks;
  for (const auto& raw : records)
    if (auto* item = ItemBook::Lookup(raw.id, raw.type))
      stacks.emplace_back(item, Util::GetIntFromStringProperty(raw.qty));
  return stacks;
}

std::vector<ItemData> ItemData::listFromServerObject(const ServerObject& params) {
  std::vector<ItemData> stacks;
  for (const auto& stack : params.GetObjects(ITEM_LIST))
    if (auto* item = ItemBook::Lookup(stack.GetInt(ITEM_ID), stack.GetInt(ITEM_TYPE)))
      stacks.emplace_back(item, stack.GetInt(ITEM_QTY));
  return stacks;
}

}  // namespace stelmaran
