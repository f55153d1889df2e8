#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A title and a long text.
class TextWindow : public WindowsMain {
 public:
  void LoadMessage(const std::string& title, const std::string& description);

 private:
  Ref<Text> topperTxt, descTxt;

  COMPONENT(TextWindow, WindowsMain, topperTxt, descTxt)
};

}  // namespace stelmaran
