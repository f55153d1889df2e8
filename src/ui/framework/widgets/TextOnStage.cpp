/*
 * Writes a coloured text on all labels below the object and plays a rise on it whose clip is built
 * in code.
 */
#include "ui/framework/widgets/TextOnStage.h"

#include "engine/motion/Animator.h"

namespace stelmaran {

using namespace engine;

namespace {

AnimatorControllerRef MakeRise() {
  auto rise = std::make_shared<Clip>();
  rise->name = "rise";
  // Pairs of time and value: the height rests for 0.1 seconds, reaches 1 at 0.25 and 8 at 2.
  rise->Add("", engine::Property::X, {{0, 0}, {2, 0}})
      .Add("", engine::Property::Y, {{0, 0}, {0.1f, 0}, {0.25f, 1}, {2, 8}})
      .Add("", engine::Property::Z, {{0, -30}, {2, -25}});
  auto controller = std::make_shared<AnimatorController>();
  controller->clips = {rise};
  return controller;
}

}  // namespace

void TextOnStage::Set(const std::string& words, std::string_view color) {
  text = fmt::format("<color={}>{}</color>", color, words);
  for (auto* label : object()->GetAllBelow<Text>(true)) label->SetText(text);
  // Built on the first call and shared by all such texts.
  static const auto rise = MakeRise();
  // A text used again would otherwise start from where it last stood.
  object()->SetLocalPosition({});
  auto* animator = object()->GetOrAdd<Animator>();
  animator->SetController(rise);
  animator->Play("rise");
}

}  // namespace stelmaran
