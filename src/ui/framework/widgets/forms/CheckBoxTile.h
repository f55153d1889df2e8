#pragma once
#include <any>
#include "engine/text/Text.h"
#include "engine/ui/Toggle.h"

namespace stelmaran {

// A labelled check box. What the player changes reaches the receiver and all below it as "OnToggleChange" +
// link, and the callback.
class CheckBoxTile : public engine::Component {
 public:
  struct CheckBoxObject {
    CheckBoxObject(std::string text = "", int id = 0) : id(id), text(std::move(text)) {}
    CheckBoxObject(std::string text, std::any objectRef)
        : text(std::move(text)), objectRef(std::move(objectRef)) {}
    int id = 0;
    std::string text;
    std::any objectRef;
  };
  using OnClicked = std::function<void(const CheckBoxObject&)>;

  // Whoever wants to lock it sets the toggle's own switch: `changable` changes nothing.
  void Create(CheckBoxObject option, bool on, bool changable = true, float width = 0,
              const std::string& callerLink = "", engine::Object* receiver = nullptr);
  void SetChecked(bool on, bool dispatch = false);  // without the sound
  bool isChecked() const { return toggle->isOn(); }
  const std::string& text() const { return labelTxt->text; }
  void SetText(const std::string& text) { labelTxt->SetText(text); }
  const CheckBoxObject& data() const { return option; }
  void AddOnClickedCallback(OnClicked callback) { onClickedCallback = std::move(callback); }  // the only one
  void Broadcast();

  engine::Ref<engine::Toggle> toggle;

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
