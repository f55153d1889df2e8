#pragma once
#include "crafting/recipes/IngredientSlots.h"
#include "engine/ui/Image.h"
#include "engine/ui/list/List.h"

namespace stelmaran {

class FusionRef;

// A fusion in one short row, in the colour of its rarity: fainter when the hero can pay for it. Its button
// fuses without the show at the cauldron.
class ItemCraftIcon : public engine::Component {
 public:
  void SetItemData(const ItemRef* item);  // anything but a schematic leaves the row as it is

 private:
  void FusionDialog();

  engine::Ref<ItemIcon> result;
  engine::Ref<engine::Button> btnCraft;
  engine::Ref<IngredientSlots> slots;
  const FusionRef* fusion = nullptr;
  COMPONENT(ItemCraftIcon, Component, (result, "ResultImg"), (btnCraft, "CraftBtn"), (slots, "Slots"),
            FusionDialog)
};

struct FusiontItemModel {
  const FusionRef* fusionRef = nullptr;
};

// Fusions in such rows.
class FusionList : public engine::List<FusiontItemModel> {
 public:
  void StartList() { Start(); }

 private:
  void OnFirstFrame() override { StartList(); }
  void UpdateViewsHolder(engine::ViewsHolder& row) override;
  COMPONENT(FusionList, List)
};

}  // namespace stelmaran
