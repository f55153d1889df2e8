#pragma once
#include "companions/RarityChoice.h"
#include "items/icon/ItemGrid.h"
#include "items/lists/ItemSearchField.h"
#include "items/model/AdvancedFilterSettings.h"
#include "ui/menu/tiles/TileBadge.h"

namespace stelmaran {

class FamiliarRef;

struct FamiliarListItem {
  const FamiliarRef* familiar = nullptr;
  std::optional<int> qty;  // none: the hero never had one
  bool seen = false;       // or its mark has been shown
};

// The familiars that the hero has met in colour, the others as black shapes.
class FamiliarList : public ItemGrid<FamiliarListItem> {
 public:
  Switches seen;

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  COMPONENT(FamiliarList, ItemGrid)
};

// The collection, and the ways to fusion, the stable and the augments.
class FamiliarsWindow : public WindowsMain {
 public:
  static FamiliarsWindow* New(WindowGenerator& windows, WindowPlace place = {});
  static void UpdateMenuTile();
  void LoadDetails();
  void UpdateText();  // the number of new schematics

 private:
  void OnLeaving() override;
  void CreateTiles();
  void OnInventoryChange();
  void OnFeatureBtn(Object* button);
  void CheckTutorial();

  Ref<Text> topperTxt, countTxt;
  Ref<Button> fusionBtn, stableBtn, augmentsBtn;
  Ref<RarityChoice> rarityDropdown;
  Ref<FamiliarList> itemList;
  Ref<ItemSearchField> searchTxt;
  Ref<TileBadge> fusionBadge;
  Ref<Object> progress;
  COMPONENT(FamiliarsWindow, WindowsMain, topperTxt, countTxt, fusionBtn, stableBtn, augmentsBtn,
            rarityDropdown, itemList, searchTxt, fusionBadge, (progress, "fill"), OnFeatureBtn)
};

}  // namespace stelmaran
