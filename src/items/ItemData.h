#pragma once
#include <optional>
#include <vector>

#include "data/BaseBookItem.h"
#include "data/BaseModelData.h"
#include "net/ServerObject.h"

namespace stelmaran {

// A quantity of one item.
class ItemData : public BaseModelData {
 public:
  ItemData(const ItemRef* item, int quantity) : item(item), quantity(quantity) {}
  // The stacks that a document lists; items that don't exist are left out.
  static std::vector<ItemData> FromRecords(const RawList<RawItem>& records);
  static std::vector<ItemData> listFromServerObject(const ServerObject& params);  // likewise, of a message

  const ItemRef* itemRef() const override { return item; }
  int qty() const override { return quantity; }
  void setQty(int qty) override { quantity = qty; }

 private:
  const ItemRef* item;
  int quantity;
};

}  // namespace stelmaran
