#pragma once
#include "character/augments/AugmentTile.h"
#include "character/slots/RolledItemWindow.h"

namespace stelmaran {

// One augment of the hero, at the rank that it has now. "Equip" means the slot of the list or the options
// that it was opened from; without one it asks for familiar and slot.
class AugmentWindow : public RolledItemWindow {
 public:
  static AugmentWindow* New(WindowGenerator& windows, std::shared_ptr<AugmentData> augment,
                            WindowPlace place = {});
  void LoadDetails(std::shared_ptr<AugmentData> augment);
  void DoUpdate();

 private:
  void CheckTutorial();
  void OnHelpBtn();
  void OnEquipBtn() override;
  void OnUnequipBtn() override;
  void OnFamiliarChosen(const FamiliarRef* familiar);
  void Place(const AugmentSlot& place, const AugmentData* augment);
  void DoExchange() override;
  void DoReroll() override;

  std::shared_ptr<AugmentData> augmentData;
  AugmentSlot target;
  Ref<Text> wearerTxt;
  COMPONENT(AugmentWindow, RolledItemWindow, wearerTxt, OnHelpBtn)
};

}  // namespace stelmaran
