#pragma once
#include "engine/text/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct Company {
  std::string name;
  int size = 3;
  bool friendsOnly = false, shareLoot = true;
};

// The example of a window with a form: it works on a copy, and its caller gets that when the player agrees.
class CompanyWindow : public WindowsMain {
 public:
  using Callback = std::function<void(const Company&)>;
  void LoadDetails(const Company& company, Callback onConfirmCallback);

 private:
  void OnSize(float size);
  void OnConfirmBtn();

  Company company;
  Callback onConfirm;
  Ref<Text> sizeTxt;
  Ref<engine::InputField> nameInput;
  Ref<engine::Slider> sizeSlider;
  Ref<engine::Toggle> friendsTgl, lootTgl;

  COMPONENT(CompanyWindow, WindowsMain, sizeTxt, nameInput, sizeSlider, friendsTgl, lootTgl, OnSize,
            OnConfirmBtn)
};

}  // namespace stelmaran
