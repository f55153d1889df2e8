/*
 * Fills a question with texts and callbacks and closes it after either answer. Flipping exchanges
 * labels and callbacks together, so the yes button then says no and runs onCancel.
 */
#include "ui/framework/ResponseWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"

namespace stelmaran {

void ResponseWindow::LoadDetails(Message question, bool flipped) {
  std::string yes = question.okLabel.empty() ? Language::GetString(LanguageLink::UI_YES) : question.okLabel;
  std::string no =
      question.cancelLabel.empty() ? Language::GetString(LanguageLink::UI_NO) : question.cancelLabel;
  onYes = std::move(question.onConfirm);
  onNo = std::move(question.onCancel);
  if (flipped) {
    std::swap(yes, no);
    std::swap(onYes, onNo);
  }
  topperTxt->SetText(question.title);
  descTxt->SetText(question.description);
  yesBtn->object()->GetBelow<Text>(true)->SetText(yes);
  noBtn->object()->GetBelow<Text>(true)->SetText(no);
  CreateWindow();
}

void ResponseWindow::Answer(const std::function<void()>& callback) {
  // The callback runs before the window is told to close; without one the answer just closes it.
  if (callback) callback();
  OnClose();
}

}  // namespace stelmaran
