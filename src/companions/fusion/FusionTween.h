#pragma once
#include "engine/motion/Animator.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class FusionRef;

// The first three ingredients circle over the cauldron, ever faster, closer and brighter. A flash swaps them
// for the result, which then has its moment in the light.
class FusionTween : public engine::Component {
 public:
  static constexpr float BREW_SECONDS = 7.15f, SHOW_SECONDS = 5;

  void LoadDetails(const FusionRef& fusion);
  engine::Event<> COMPLETE;
  Ref<Object> resultAsset;

 private:
  engine::Routine Play();
  void Circle(float part);  // of the brewing

  Ref<Object> orbit, placeholderResult;
  std::vector<Ref<Object>> requirementAssets;
  COMPONENT(FusionTween, Component, orbit, placeholderResult)
};

}  // namespace stelmaran
