#pragma once
#include "engine/text/Text.h"
#include "ui/framework/widgets/hover/Glow.h"

namespace stelmaran {

// A text that follows the pointer and the pulse of the control around it: its colour gets paler.
class TextBrightness : public engine::Component {
 public:
  void ForceStart() { text = Get<engine::Text>(); }  // for owners that add it to a hidden text
  void AddBrightness();                              // the pointer is over the control
  void ClearBrightness();
  void StartGlow();
  void StopGlow();

 protected:
  void OnCreated() override { ForceStart(); }

 private:
  bool Begin(bool& state);
  void End(bool& state);
  void Show(float saturation, float outline);

  engine::Ref<engine::Text> text;
  bool isOn = false, glowing = false;  // the two looks; the last one to change shows
  engine::Color color, outline;        // without them
  Glow glow;
  COMPONENT(TextBrightness, Component)
};

}  // namespace stelmaran
