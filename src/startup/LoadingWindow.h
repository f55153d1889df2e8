#pragma once
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "engine/ui/Image.h"

namespace stelmaran {

// Covers the screen while the game waits for something. One for the whole start scene: it neither nests nor
// counts.
class LoadingWindow : public engine::Component {
 public:
  // Without a text only the title shows; without a title it is "Loading".
  void SetText(const std::string& text, bool showLoadingAnimation = true, const std::string& name = "");
  void ShowPercentage(bool show);
  void SetProgress(float part);  // shows the bar, until the window hides
  void Show();
  void Hide();
  bool visible = false;

 protected:
  void OnFrame() override;
  void OnDestroyed() override;

 private:
  engine::Ref<engine::Text> nameTxt, descTxt;
  engine::Ref<engine::Object> loadingAnimation;
  engine::Ref<engine::Image> shade;
  engine::Ref<engine::Object> bar, fill;
  engine::Ref<engine::InputField> writer;  // had the keyboard before
  engine::Tween fade;
  float done = 0, shownPart = 0;

  COMPONENT(LoadingWindow, Component, nameTxt, descTxt, loadingAnimation, (shade, "background"), bar, fill)
};

}  // namespace stelmaran
