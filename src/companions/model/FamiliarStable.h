#pragma once
#include "core/util/Json.h"
#include "items/model/ItemData.h"

namespace stelmaran {

class FamiliarRef;

// A familiar and how many copies of it are boarded.
class FamiliarStableData : public BaseModelData {
 public:
  FamiliarStableData(const FamiliarRef& familiar, int qty) : familiarRef(&familiar), copies(qty) {}
  static std::optional<FamiliarStableData> fromServerObject(
      const ServerObject& params);  // none of an unknown one
  static std::vector<FamiliarStableData> listFromServerObject(const ServerObject& params);

  const ItemRef* itemRef() const override;
  int power() const override;
  int stamina() const override;
  int agility() const override;
  int qty() const override { return copies; }
  void setQty(int qty) override { copies = qty; }
  int id() const;

  const FamiliarRef* familiarRef;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int rarity() const;

 private:
  int copies;
};

// The familiars that the hero boards; copies of one make it stronger. The server always sends it whole.
class FamiliarStable {
 public:
  static std::shared_ptr<FamiliarStable> fromServerObject(const ServerObject& params);

  int getFamiliarQty(int familiarID) const;
  int getFamiliarQty(const ItemRef* familiar) const;                 // 0 for any other item
  float getFamiliarMult(const ItemRef* familiar, int adjust) const;  // its gain, with so many copies more
  Json familiarToStat(const ItemData& stack) const;                  // for the publisher's events

  std::vector<FamiliarStableData> familiars;
};

}  // namespace stelmaran
