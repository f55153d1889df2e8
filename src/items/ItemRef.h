#pragma once
#include "data/BaseRef.h"

namespace stelmaran {

class ProbabilityRef;
class RarityRef;

// The definition of any item. An item is known by its id together with its type.
class ItemRef : public BaseRef {
 public:
  enum : int {
    ITEM_TYPE_NONE,
    ITEM_TYPE_EQUIPMENT,
    ITEM_TYPE_MATERIAL,
    ITEM_TYPE_CURRENCY,
    ITEM_TYPE_CONSUMABLE,
    ITEM_TYPE_SERVICE,
    ITEM_TYPE_FAMILIAR,
    ITEM_TYPE_FUSION,
    ITEM_TYPE_MOUNT,
    ITEM_TYPE_RUNE,
    ITEM_TYPE_GUILD,
    ITEM_TYPE_ENCHANT,
    ITEM_TYPE_FISH,
    ITEM_TYPE_BAIT,
    ITEM_TYPE_BOBBER,
    ITEM_TYPE_AUGMENT,
    ITEM_TYPE_ARMORY,
    ITEM_TYPE_ARMORY_MOUNT,
    ITEM_TYPE_ARMORY_ENCHANT,
    ITEM_TYPE_ARMORY_RUNE,
    ITEM_TYPE_COUNT = 22,
  };
  enum class BindType { hero, player };

  ItemRef(int id, int type) : BaseRef(id), type(type) {}
  void LoadDetails(const BaseBookItem& raw) override;

  int itemType() const { return overrideType == -1 ? type : overrideType; }
  std::string coloredName() const;  // in the colour of its rarity

  // The number of a type's name; what is no such name is logged and gives -1.
  static int getItemType(std::optional<std::string_view> name);
  static std::string_view getItemLink(int type);
  static std::string GetItemName(int type);
  static std::string GetItemNamePlural(int type);

  int type;
  mutable int overrideType =
      -1;  // the armory shows equipment, mounts, enchants and runes as types of its own
  const RarityRef* rarityRef = nullptr;
  const ProbabilityRef* probabilityRef = nullptr;
  int costGold = 0, costCredits = 0, sellGold = 0, sellCredits = 0, tier = 0;
  int assetsSourceID = 0, setSourceID = 0, tutorialID = -1;
  bool exchangeable = false, unique = false, allowQty = true, lootDisplay = true, cosmetic = true,
       gacha = false, assetsOverride = false, attachSource = false;
  BindType bindType = BindType::hero;
};

}  // namespace stelmaran
