#pragma once
#include "companions/familiars/FamiliarCard.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class FamiliarRef;

// Presents the familiar that the hero has just won over in a battle.
class FamiliarCaptureSuccessWindow : public WindowsMain {
 public:
  static FamiliarCaptureSuccessWindow* New(WindowGenerator& windows, const FamiliarRef& familiar,
                                           WindowPlace place = {});
  void LoadDetails(const FamiliarRef& familiar);
  void OnClose() override;

 private:
  Ref<FamiliarCard> card;

  COMPONENT(FamiliarCaptureSuccessWindow, WindowsMain, card)
};

}  // namespace stelmaran
