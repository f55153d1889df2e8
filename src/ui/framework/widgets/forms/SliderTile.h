#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Slider.h"

namespace stelmaran {

// Clicks when it is let go.
class CustomSlider : public engine::Slider {
 protected:
  void LetGo(const engine::PointerEvent& event) override;
  COMPONENT(CustomSlider, Slider)
};

// A labelled slider with its value. Changes reach the receiver and all below it as "OnSliderChange" + link.
class SliderTile : public engine::Component {
 public:
  struct Setting {
    std::string name;
    float low = 0, high = 100, start = 0;
    std::string callerLink = {};
    engine::Object* receiver = nullptr;
  };
  void Create(const Setting& setting);
  void SetValueText(const std::string& text) { valueTxt->SetText(text); }
  float currentVal() const { return slider->value(); }

  engine::Ref<CustomSlider> slider;

 private:
  void OnSliderChanged();

  engine::Ref<engine::Text> nameTxt, valueTxt;
  bool created = false;
  std::string callerLink;
  engine::Ref<engine::Object> receiver;
  COMPONENT(SliderTile, Component, slider, nameTxt, valueTxt, OnSliderChanged)
};

}  // namespace stelmaran
