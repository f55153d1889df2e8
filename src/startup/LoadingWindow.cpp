#include "startup/LoadingWindow.h"

#include "data/Language.h"
#include "engine/motion/Tween.h"
#include "net/ServerExtension.h"

namespace stelmaran {

using namespace engine;

void LoadingWindow::SetText(const std::string& text, bool showLoadingAnimation, const std::string& name) {
  nameTxt->SetText(name.empty() ? Language::GetString("ui_loading") : name);
  descTxt->SetText(text);
  ShowPercentage(!text.empty());
  loadingAnimation->SetActive(showLoadingAnimation);
}

void LoadingWindow::ShowPercentage(bool show) { descTxt->object()->SetActive(show); }

void LoadingWindow::Show() {
  visible = true;
  object()->SetActive(true);
  object()->SetLast();
  constexpr float bgAlpha = 0.75f;
  Tween::Color(shade, Color{0, 0, 0, bgAlpha}, 1);
}

void LoadingWindow::Hide() {
  visible = false;
  object()->SetActive(false);
  object()->SetFirst();
}

void LoadingWindow::OnDestroyed() { ServerExtension::instance().stopTimeoutTimer(); }

}  // namespace stelmaran
