#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class ArmoryEquipment;
class BaseModelData;
class CharacterData;
class ItemIcon;

// Holds the tooltip of an item. There are two, which are used again and again: one for the item under the
// pointer, one for what it is compared with. Each waits out of sight until it has found its place.
class ItemTooltipContainer : public engine::Component {
 public:
  void SetItemData(ItemIcon* icon, std::shared_ptr<CharacterData> wearer,
                   std::shared_ptr<ArmoryEquipment> loadout) {
    reference = icon;
    characterData = std::move(wearer);
    armoryEquipment = std::move(loadout);
  }
  void SetItemDataForComparisson(std::shared_ptr<BaseModelData> item) { itemData = std::move(item); }

  ItemIcon* reference = nullptr;
  std::shared_ptr<CharacterData> characterData;
  std::shared_ptr<ArmoryEquipment> armoryEquipment;
  std::shared_ptr<BaseModelData> itemData;

  COMPONENT(ItemTooltipContainer, engine::Component)
};

}  // namespace stelmaran
