#pragma once
#include "battle/model/AbilityBook.h"
#include "data/BaseRef.h"
#include "data/GameModifier.h"
#include "data/OrderedByID.h"
#include "data/records/EquipmentBookData.h"

namespace stelmaran {

class EquipmentRef;
class RarityRef;

// What wearing that many pieces of a set adds.
class EquipmentSetBonusRef : public OrderedByID<EquipmentSetBonusRef> {
 public:
  explicit EquipmentSetBonusRef(const EquipmentBookData::Bonus& raw);
  std::string desc() const;
  bool getBonusEnabled(int total) const { return total >= count; }
  const AbilityRef* getFirstAbility() const;  // of its own, else of its modifiers

  int id, count;
  std::string name;
  AbilityBook::Abilities abilities;
  GameModifiers modifiers;

 private:
  std::string descLink;
};

// Equipment that grants more when it is worn together.
class EquipmentSetRef : public BaseRef {
 public:
  explicit EquipmentSetRef(const EquipmentBookData::EquipmentSet& raw);
  std::string coloredName() const;  // in the colour of its rarity
  // A text in that colour too, or all in grey.
  std::string GetEnabledColor(std::string_view text, bool equipped) const;
  static bool listHasSet(const std::vector<const EquipmentSetRef*>& sets, const EquipmentSetRef* set) {
    return std::ranges::count(sets, set) > 0;
  }

  const RarityRef* rarityRef;
  int textSize;  // of its lines on an item's card
  std::vector<const EquipmentRef*> equipment;
  std::vector<EquipmentSetBonusRef> bonuses;
};

}  // namespace stelmaran
