#include "ui/framework/ResponseWindow.h"

#include "data/language/Language.h"

namespace stelmaran {

void ResponseWindow::LoadDetails(const std::string& name, const std::string& desc, const std::string& yesText,
                                 const std::string& noText, bool flipped,
                                 std::function<void()> onConfirmCallback,
                                 std::function<void()> onCancelCallback) {
  std::string yes = yesText.empty() ? Language::GetString("ui_yes") : yesText;
  std::string no = noText.empty() ? Language::GetString("ui_no") : noText;
  onYes = std::move(onConfirmCallback);
  onNo = std::move(onCancelCallback);
  if (flipped) {
    std::swap(yes, no);
    std::swap(onYes, onNo);
  }
  topperTxt->SetText(name);
  descTxt->SetText(desc);
  yesBtn->object()->GetBelow<Text>(true)->SetText(yes);
  noBtn->object()->GetBelow<Text>(true)->SetText(no);
  CreateWindow();
}

void ResponseWindow::Answer(const std::function<void()>& callback) {
  if (callback) callback();
  OnClose();
}

}  // namespace stelmaran
