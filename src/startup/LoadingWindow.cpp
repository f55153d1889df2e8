#include "startup/LoadingWindow.h"

#include "data/language/AsianLanguageFontManager.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clock.h"
#include "engine/text/InputField.h"
#include "net/Patience.h"
#include "net/ServerExtension.h"
#include "startup/GameData.h"
#include "store/payments/Checkout.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace engine;

void LoadingWindow::SetText(const std::string& text, bool showLoadingAnimation, const std::string& name) {
  nameTxt->SetText(name.empty() ? Language::GetString(LanguageLink::UI_LOADING) : name);
  if (!text.empty()) descTxt->SetText(text);
  ShowPercentage(!text.empty());
  loadingAnimation->SetActive(showLoadingAnimation);
  if (auto* fonts = Get<AsianLanguageFontManager>()) fonts->SetAsianFontsIfNeeded();
}

void LoadingWindow::ShowPercentage(bool show) { descTxt->object()->SetActive(show); }

void LoadingWindow::SetProgress(float part) {
  if (!bar->activeSelf()) shownPart = part;
  bar->SetActive(true);
  done = part;
}

void LoadingWindow::Show() {
  if (auto* field = InputField::Selected()) writer = field;
  Pointers::Select(nullptr);
  object()->SetActive(true);
  OnFrame();  // or the runner begins where the last wait left it
  if (!std::exchange(visible, true)) {
    if (auto* animator = Get<Animator>()) animator->Play("wait");  // a short wait shows no words
    // The way in has time-outs of its own, and who pays may take his time.
    StartRoutine(Patience::DisconnectAfter([] { return Character::Playing() && !Checkout::CoversScreen(); }));
  }
  constexpr float bgAlpha = 0.75f;
  fade.Kill();
  fade = engine::Tween::Color(shade, Color{0, 0, 0, bgAlpha}, 1);
  if (auto& windows = GameData::instance().windowGenerator)
    windows->CONTAINER->AddToLayer(object(), GameContainer::LAYER_LOADING);
}

void LoadingWindow::Hide() {
  if (std::exchange(visible, false)) Pointers::PostponePresses();  // the reply may open a window
  fade.Kill();
  shade->color = {0, 0, 0, 0};  // a short wait hardly darkens the screen
  bar->SetActive(false);
  object()->SetActive(false);
  object()->SetFirst();
  Ref<InputField> field = std::exchange(writer, nullptr);
  if (auto& windows = GameData::instance().windowGenerator) windows->GoOnWriting(field.get());
}

// The bar glides after what is done and never runs ahead of it. The runner is at its end, or in the middle
// without it.
void LoadingWindow::OnFrame() {
  shownPart = Lerp(shownPart, done, std::min(1.f, Clock::RealDelta() * 16));
  Box filled = fill->box(), runner = loadingAnimation->box();
  filled.anchorMax.x = shownPart;
  runner.anchorMin.x = runner.anchorMax.x = bar->activeSelf() ? shownPart : 0.5f;
  fill->SetBox(filled);
  loadingAnimation->SetBox(runner);
}

void LoadingWindow::OnDestroyed() { ServerExtension::instance().stopTimeoutTimer(); }

}  // namespace stelmaran
