#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/util/Sort.h"
#include "data/records/BaseBookItem.h"
#include "data/records/BaseModelData.h"
#include "net/ServerObject.h"

namespace stelmaran {

class EquipmentRef;

// A quantity of one item. What the server sends may hold items that the game data doesn't have: such a stack
// has none.
class ItemData : public BaseModelData {
 public:
  using List = std::vector<ItemData>;

  ItemData(const ItemRef* item, int quantity) : item(item), quantity(quantity) {}
  ItemData(const ItemRef* item, RawText quantity);
  ItemData copy() const { return {item, quantity}; }  // neither cosmetic nor precalculated
  // The stacks that a document lists; items that don't exist are left out.
  static List FromRecords(const RawList<RawItem>& records);

  const ItemRef* itemRef() const override { return item; }
  int qty() const override { return quantity; }
  void setQty(int qty) override { quantity = qty; }
  int id() const;
  int rarity() const;
  int tier() const;

  // Of equipment only; one that is worn just for its looks has none.
  int power() const override;
  int stamina() const override;
  int agility() const override;
  int total() const { return power() + stamina() + agility(); }
  void SetCosmeticStats() { isCosmetic = true; }
  bool isCosmetic = false;

  bool Equals(const ItemData& other) const;
  // Higher for lower types, with the armory's among those that they stand for.
  int typeInverse() const;
  static List SortLoot(List stacks);  // the best first
  static List SortLoot(List stacks, auto key, auto... further) {
    return Util::SortVector(std::move(stacks), Util::ARRAY_DESCENDING, key, further...);
  }

  static std::optional<ItemData> fromServerObject(const ServerObject& params);
  static List listFromServerObject(const ServerObject& params);
  ServerObject toServerObject() const;
  static ServerObject& listToServerObject(ServerObject& params, const List& stacks);
  // As "id:type:quantity".
  static std::optional<ItemData> fromString(std::string_view text);

  static bool listHasItem(const List& stacks, const ItemRef* item);
  static int getItemRefQuantity(const List& stacks, const ItemRef* item);
  static std::string parseSummary(const List& removed, const List& added);  // "-2 Tin scrap, +1 Fine sword"

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // For sorting long lists: the total as it was when it was last calculated.
  void SetPrecalculateds() { calculated = total(); }
  int totalCalculated() const { return calculated; }
  int CompareTo(const ItemData& other) const;
  static List listFromString(std::string_view text);  // as "id:type:quantity,id:type:quantity"

 private:
  const EquipmentRef* equipment() const;  // whose stats count

  const ItemRef* item;
  int quantity, calculated = 0;
};

}  // namespace stelmaran
