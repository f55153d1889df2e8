#pragma once
#include "items/model/ItemData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class FishingItemRef;
class Instance;
class InstanceFishingScreen;
class InstanceObject;
class InstancePlayer;
struct FishingBarChanceRef;

// The own hero's time on the pier: tackle, cast and fight, again and again. Each step is told to the room,
// and the room's echo begins the next.
class InstanceFishingInterface : public WindowsMain {
 public:
  static InstanceFishingInterface* New(WindowGenerator& windows, Instance& scene, const InstanceObject* spot);
  void LoadDetails(Instance& scene, const InstanceObject* spot);
  InstancePlayer* GetPlayer() const;
  static ItemData::List OwnedTackle(int itemType);  // rods, bobbers or baits

  // ---- From the screens
  void SendFishingStart();  // with the tackle of the moment
  void DoFishingCasting();
  void DoCast(int distance);
  void DoCatchSend(const FishingBarChanceRef* band);  // none for a miss

  // ---- From the room
  void DoFishingCatching();  // the bobber is about to fly
  void DoFishingCatchStart();
  void DoFishingCatchComplete(const FishingItemRef* caught, const ItemData::List& items, int weight,
                              bool success);

  void OnClose() override;  // not while a line is out
  void DoDestroy() override;

 private:
  template <class Screen>
  Screen* Show();
  void CloseScreen();
  void DoFishingStart();
  engine::Routine WaitForBite();
  bool AwaitsRoom() const;
  engine::Routine OutwaitLostCasts();
  void StopCasting();
  void DoFishingEnd();
  void SetButtons(bool on);
  void OnEventBtn();
  void ShowInventory();

  Ref<Button> eventBtn, inventoryBtn;
  Ref<Instance> instance;
  Ref<InstanceFishingScreen> screen;
  bool facesLeft = true, mayLeave = true, ended = false;

  COMPONENT(InstanceFishingInterface, WindowsMain, eventBtn, inventoryBtn, OnEventBtn, ShowInventory)
};

}  // namespace stelmaran
