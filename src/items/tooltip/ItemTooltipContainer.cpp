#include "items/tooltip/ItemTooltipContainer.h"

#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

Object* WindowGenerator::NewItemToolTipContainer(ItemIcon* itemIcon,
                                                 std::shared_ptr<CharacterData> characterData,
                                                 std::shared_ptr<ArmoryEquipment> armoryEquipment) {
  auto* container = ReadyTooltip(GameData::instance().windowTooltipContainer);
  if (!container) return nullptr;
  container->SetItemData(itemIcon, std::move(characterData), std::move(armoryEquipment));
  return container->object();
}

ItemTooltipContainer* WindowGenerator::NewItemToolTipContainerComparisson(
    std::shared_ptr<BaseModelData> itemData) {
  auto* container = ReadyTooltip(GameData::instance().windowTooltipContainerCompare);
  if (!container) return nullptr;
  container->object()->SetLast();
  container->SetItemDataForComparisson(std::move(itemData));
  return container;
}

ItemTooltipContainer* WindowGenerator::ReadyTooltip(Ref<ItemTooltipContainer>& kept) {
  constexpr float OUT_OF_SIGHT = 800000, SCALE = 3;
  if (kept) {
    kept->object()->SetActive(true);
    kept->object()->SetLocalPosition({OUT_OF_SIGHT, OUT_OF_SIGHT, 0});
  } else if ((kept = MakeOverlay<ItemTooltipContainer>(ITEM))) {
    CONTAINER->AddToLayer(kept->object(), GameContainer::LAYER_TOOLTIP, true, false);
    kept->object()->SetLocalScale(SCALE);
  }
  return kept.get();
}

}  // namespace stelmaran
