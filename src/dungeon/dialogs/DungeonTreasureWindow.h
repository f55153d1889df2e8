#pragma once
#include "dungeon/dialogs/DungeonObjectWindow.h"
#include "items/icon/ItemIcon.h"

namespace stelmaran {

// A locked chest asks for a key, and offers to buy one.
class DungeonTreasureWindow : public DungeonObjectWindow {
 public:
  static DungeonTreasureWindow* New(WindowGenerator& windows, Dungeon& dungeon, DungeonObject& chest);

 private:
  void LoadDetails(Dungeon& dungeon, DungeonObject& chest);
  int keys() const;
  std::string AboutKey(std::string_view link) const;
  void UpdateQty();
  void OnUseBtn();
  void DoOpen();

  const ItemRef* key = nullptr;

  Ref<ItemIcon> itemIcon;
  Ref<Text> qtyTxt, keysNameTxt;
  COMPONENT(DungeonTreasureWindow, DungeonObjectWindow, itemIcon, qtyTxt, keysNameTxt, OnUseBtn)
};

}  // namespace stelmaran
