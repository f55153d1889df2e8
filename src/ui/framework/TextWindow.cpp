/*
 * Sets title and text before CreateWindow, so the window opens with both filled.
 */
#include "ui/framework/TextWindow.h"

namespace stelmaran {

void TextWindow::LoadMessage(const std::string& title, const std::string& description) {
  topperTxt->SetText(title);
  descTxt->SetText(description);
  CreateWindow();
}

}  // namespace stelmaran
