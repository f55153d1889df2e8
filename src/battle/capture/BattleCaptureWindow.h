#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class BattleEntity;
class DialogWindow;
class FamiliarRef;
class ServiceRef;

// One way to win a creature over: its chance, its price and its button.
class BattleCaptureOffer : public engine::Component {
 public:
  void ShowCost(const ServiceRef* service);

  Ref<Text> successTxt;
  Ref<Button> button;

 private:
  Ref<Text> costTxt;
  Ref<Object> goldIcon, creditsIcon;
  COMPONENT(BattleCaptureOffer, Component, successTxt, button, costTxt, goldIcon, creditsIcon)
};

// A beaten creature steps forward, and the player may persuade it, bribe it or let it go. Under auto-pilot
// his settings may decide, until he does anything himself.
class BattleCaptureWindow : public WindowsMain {
 public:
  static BattleCaptureWindow* New(WindowGenerator& windows, BattleEntity* entity, WindowPlace place = {});
  void LoadDetails(BattleEntity* entity);
  void OnClose() override;  // asks first

 protected:
  void OnDestroyed() override;

 private:
  engine::Routine StepForward();
  void ShowTexts();
  void UpdateCost();
  const ServiceRef* ServiceFor(bool bribe) const;
  bool GetPersuadeAvailable() const;

  std::optional<int> DueTutorialStep() const;
  void CheckTutorial();
  void UpdateLesson();
  bool ShowsLesson() const;
  void CheckAutoPersuade();
  engine::Routine AutoPersuade(bool bribe);

  void OnChanceBtn() { DoCapture(false); }
  void OnGuaranteeBtn() { DoCapture(true); }
  void OnViewBtn();
  void DoCapture(bool bribe);
  void DoCapturePurchase(bool bribe);
  void DoCaptureAccept(const ServiceRef& service);

  Ref<BattleEntity> entity;
  const FamiliarRef* familiar = nullptr;
  engine::RoutineHandle automatic;
  Ref<DialogWindow> dialogPurchase;

  Ref<Text> captureText, ownedText;
  Ref<BattleCaptureOffer> chance, guarantee;
  COMPONENT(BattleCaptureWindow, WindowsMain, captureText, ownedText, chance, guarantee, OnChanceBtn,
            OnGuaranteeBtn, OnViewBtn)
};

}  // namespace stelmaran
