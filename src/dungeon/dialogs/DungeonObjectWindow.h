#pragma once
#include "dungeon/Dungeon.h"
#include "engine/ui/Image.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The base of the dialogs in which an object asks something of the player. None of them changes what the hero
// owns: the room's answer does, and closes the dialog.
class DungeonObjectWindow : public WindowsMain {
 public:
  void DoDestroy() override;

 protected:
  void LoadObject(Dungeon& dungeon, DungeonObject& object);  // ends the set-up
  void Activate(bool wait, Dungeon::Payment payment = Dungeon::FREE);
  void ActivateBehindLoading(bool wait, Dungeon::Payment payment = Dungeon::FREE);

  Ref<Dungeon> dungeon;
  Ref<Text> dialogTxt;

 private:
  void OnDeclineBtn();
  void DoDecline();

  Ref<DungeonObject> subject;
  Ref<Image> placeholderAsset;

  COMPONENT(DungeonObjectWindow, WindowsMain, dialogTxt, placeholderAsset, OnDeclineBtn)
};

}  // namespace stelmaran
