#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Toggle.h"

namespace stelmaran {

// A labelled check box. What the player changes reaches the receiver and all below it as "OnToggleChange" +
// link, and the callback.
class CheckBoxTile : public engine::Component {
 public:
  struct CheckBoxObject {
    std::string text;
    int id = 0;
  };
  struct Setting {
    bool on = false;
    float width = 0;  // 0: the layout's
    std::string callerLink = {};
    engine::Object* receiver = nullptr;
  };
  using OnClicked = std::function<void(const CheckBoxObject&)>;

  void Create(CheckBoxObject option, const Setting& setting);
  void SetChecked(bool on, bool dispatch = false);  // without the sound
  bool isChecked() const { return toggle->isOn(); }
  void SetText(const std::string& text) { labelTxt->SetText(text); }
  const CheckBoxObject& data() const { return option; }
  void AddOnClickedCallback(OnClicked callback) { onClickedCallback = std::move(callback); }  // the only one
  void Broadcast();

  engine::Ref<engine::Toggle> toggle;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const std::string& text() const { return labelTxt->text; }

 protected:
  void OnFirstFrame() override { started = true; }

 private:
  void OnToggleChanged();

  engine::Ref<engine::Text> labelTxt;
  CheckBoxObject option;
  bool started = false;
  std::string callerLink;
  engine::Ref<engine::Object> receiver;
  OnClicked onClickedCallback;
  COMPONENT(CheckBoxTile, Component, labelTxt, toggle, OnToggleChanged)
};

}  // namespace stelmaran
