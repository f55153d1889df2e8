#pragma once
#include "engine/ui/Toggle.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// What an NFT hero accepts before it buys something that is bound to it.
class EulaImportantWindow : public WindowsMain {
 public:
  static EulaImportantWindow* New(WindowGenerator& windows, std::function<void()> onAccepted = {},
                                  WindowPlace place = {});
  void LoadDetails(std::function<void()> onAccepted);

 private:
  void OnAgreeBtn();

  Ref<Text> contentTxt;
  Ref<engine::Toggle> agreeCheckBox;
  std::function<void()> callback;

  COMPONENT(EulaImportantWindow, WindowsMain, contentTxt, agreeCheckBox, OnAgreeBtn)
};

}  // namespace stelmaran
