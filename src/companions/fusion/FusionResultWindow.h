#pragma once
#include "companions/familiars/FamiliarCard.h"
#include "companions/fusion/FusionTween.h"

namespace stelmaran {

// The show at the cauldron. The fusion is done already, so closing it early loses nothing.
class FusionResultWindow : public WindowsMain {
 public:
  static FusionResultWindow* New(WindowGenerator& windows, const FusionRef& fusion, WindowPlace place = {});
  void LoadDetails(const FusionRef& fusion);

 private:
  void OnFusionTweenComplete();

  Ref<Text> topperTxt;
  Ref<FusionTween> fusionTween;
  const ItemRef* result = nullptr;
  COMPONENT(FusionResultWindow, WindowsMain, topperTxt, fusionTween)
};

// Takes the newcomer over from the cauldron: it walks to its card, and strikes.
class FusionCompleteWindow : public WindowsMain {
 public:
  static FusionCompleteWindow* New(WindowGenerator& windows, const ItemRef& result, Object* figure,
                                   WindowPlace place = {});
  void LoadDetails(const ItemRef& result, Object* figure);
  void OnClose() override;

 private:
  engine::Routine WalkIn();
  void PlayAnimation(std::string_view name);
  void OnViewBtn();

  Ref<FamiliarCard> card;
  Ref<Button> viewBtn;
  Ref<Object> placeholderPosition, asset;
  int familiarID = 0;
  COMPONENT(FusionCompleteWindow, WindowsMain, card, viewBtn, placeholderPosition, OnViewBtn)
};

}  // namespace stelmaran
