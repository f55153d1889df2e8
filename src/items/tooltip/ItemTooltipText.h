#pragma once
#include <string>

#include "data/GameModifier.h"

namespace stelmaran {

class ArmoryEquipment;
class BaseModelData;
class CharacterData;
class EquipmentSetBonusRef;
class EquipmentSetRef;
class ItemRef;

// The words on an item's card.
struct ItemTooltipText {
  std::string GetDisplayType() const;
  int getItemTier() const;             // a mount has that of its rider
  std::string GetDescription() const;  // empty when there is nothing to tell
  const EquipmentSetRef* GetItemSet() const;

  static std::string GetResizedText(std::string_view text, int size);
  struct Rolled {
    int min = 0, max = 0;
  };
  // "12-18 stats", "2 bonuses": what may be rolled, as a paragraph after the text so far.
  static std::string GetMinMaxText(std::string_view before, Rolled stats, Rolled mods);

  const BaseModelData& row;
  const ItemRef* cosmetic = nullptr;         // that is seen in its place
  const CharacterData* wearer = nullptr;     // none: the hero who plays
  const ArmoryEquipment* loadout = nullptr;  // whose pieces count for a set, in place of the wearer's

 private:
  std::string ModifierLines() const;
  std::string GetExtraString(std::string_view before) const;
  std::string ItemText() const;
  std::string SetText(const EquipmentSetRef& set) const;
};

}  // namespace stelmaran
