#pragma once
#include "core/ObjectEvent.h"
#include "engine/scene/Component.h"

namespace stelmaran {

// Tells frame-driven code every frame how long the last one took, counted in frames, so that it runs at the
// same speed everywhere.
class GameDispatcher : public engine::Component {
 public:
  static constexpr int SWF_FPS = 30;

  struct Frames {
    float measured = 1;   // at the rate that the game reaches, in tenths
    float reference = 1;  // at SWF_FPS
  };
  ObjectEvent<const Frames&> FRAME_UPDATE;
  int currentFPS() const { return fps; }  // of the last half second; 0 in the first one

 protected:
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  int frames = 0, fps = 0;
  double before = 0, periodEnd = 0;

  COMPONENT(GameDispatcher, engine::Component)
};

}  // namespace stelmaran
