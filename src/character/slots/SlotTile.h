#pragma once
#include "items/icon/ItemIcon.h"

namespace stelmaran {

// A place for an enchant, a rune or an augment. It can be chosen whether it is empty or not; a filled one
// through its icon's action, so that on a phone the tooltip comes first.
class SlotTile : public ItemIcon {
 public:
  void Animate();  // what it holds fades in

  int slot = 0;

 protected:
  virtual void DoSelected() = 0;
  // After each filling: what its action calls itself. With TYPE_NONE the tile only shows.
  void Offer(int actionType);
  void ShowLock(std::optional<int> level);  // none: it is open
  static void RefuseBelow(int level);

 private:
  void OnClicked();

  engine::Ref<engine::Object> lock;
  engine::Ref<engine::Text> levelTxt;
  bool offered = false, listening = false;
  COMPONENT(SlotTile, ItemIcon, (lock, "lock?"), (levelTxt, "LevelTxt?"))
};

}  // namespace stelmaran
