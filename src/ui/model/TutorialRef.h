#pragma once
#include <string>

#include "data/records/VariableBookData.h"

namespace stelmaran {

// When a step of the tutorial is due; -1 asks for nothing.
struct TutorialRef {
  static constexpr std::string_view AUGMENT_CRAFT = "augment_craft", AUGMENT_SHOP = "augment_shop",
                                    SCHEMATIC_FUSION = "schematic_fusion", PET_EQUIP = "pet_equip",
                                    ACCESSORY_EQUIP = "accessory_equip", MOUNT_SUMMON = "mount_summon",
                                    RUNES_CRAFT = "runes_craft", RUNES_SHOP = "runes_shop",
                                    ENCHANTS_IDENTIFY = "enchants_identify", CRAFT_UPGRADE = "craft_upgrade",
                                    ADGOR_CHECK = "adgor_check", PERSUADE_TUBBO = "persuade_tubbo",
                                    FUSION_ADD = "fusion_add", TEAMMATE_ADD = "teammate_add",
                                    CRAFT_REFORGE = "craft_reforge", FRIENDS_SUGGEST = "friends_suggest";

  TutorialRef(const VariableBookData::Tutorial& raw);

  static bool IsDue(std::string_view type);  // there is such a record, and its conditions are met

  bool isMinFlagConditionMet() const;  // the hero has come as far as it begins
  bool isMaxFlagConditionMet() const;  // and not beyond its end
  bool areFlagConditionsMet() const { return isMinFlagConditionMet() && isMaxFlagConditionMet(); }
  bool areItemConditionsMet() const;  // he holds enough stacks of what it is about
  bool areConditionsMet() const { return areFlagConditionsMet() && areItemConditionsMet(); }

  std::string type;
  int minZone, minNode, maxZone, maxNode, requiredItemType, requiredItemSubtype, requiredItemQty;
};

}  // namespace stelmaran
