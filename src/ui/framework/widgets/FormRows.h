#pragma once
#include <any>

#include "engine/text/Text.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace stelmaran {

// A labelled check box. What the player changes reaches the receiver and all below it as "OnToggleChange" +
// link, and the callback.
class CheckBoxTile : public engine::Component {
 public:
  struct CheckBoxObject {
    int id = 0;
    std::string text;
    std::any objectRef;
  };
  using OnClicked = std::function<void(const CheckBoxObject&)>;

  void Create(CheckBoxObject option, bool on, bool changable = true, float width = 0,
              const std::string& callerLink = "", engine::Object* receiver = nullptr);
  void SetChecked(bool on, bool dispatch = false);
  bool isChecked() const { return toggle->isOn(); }
  void SetText(const std::string& text) { labelTxt->SetText(text); }
  const CheckBoxObject& data() const { return option; }
  void AddOnClickedCallback(OnClicked callback) { onClickedCallback = std::move(callback); }

 protected:
  void OnFirstFrame() override { started = true; }

 private:
  void OnToggleChanged();
  void Broadcast();

  engine::Ref<engine::Text> labelTxt;
  engine::Ref<engine::Toggle> toggle;
  CheckBoxObject option;
  bool started = false;
  std::string callerLink;
  engine::Ref<engine::Object> receiver;
  OnClicked onClickedCallback;
  COMPONENT(CheckBoxTile, Component, labelTxt, toggle, OnToggleChanged)
};

// Clicks when it is let go.
class CustomSlider : public engine::Slider {
 public:
  void OnPointerUp(const engine::PointerEvent& event) override;
  COMPONENT(CustomSlider, Slider)
};

// A labelled slider with its value. Changes reach the receiver and all below it as "OnSliderChange" + link.
class SliderTile : public engine::Component {
 public:
  void Create(float low, float high, const std::string& name, float start, bool flip = false,
              const std::string& callerLink = "", engine::Object* receiver = nullptr);
  void SetValueText(const std::string& text) { valueTxt->SetText(text); }
  float currentVal() const { return value; }

 private:
  void OnSliderChanged();

  engine::Ref<engine::Slider> slider;
  engine::Ref<engine::Text> nameTxt, valueTxt;
  bool created = false;
  float value = 0;
  std::string callerLink;
  engine::Ref<engine::Object> receiver;
  COMPONENT(SliderTile, Component, slider, nameTxt, valueTxt, OnSliderChanged)
};

}  // namespace stelmaran
