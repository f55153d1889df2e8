#pragma once
#include "engine/draw/Camera.h"
#include "engine/ui/Arranger.h"

namespace engine {

// Makes a canvas as large as the screen, in units of which all of an 800 × 480 window fits, and holds it
// before its camera.
class StageCanvas : public Arranger {
 public:
  Ref<Camera> camera;  // else the one in front

  void Arrange(Axis axis) override;
  bool sizesItsObject() const override { return true; }

 protected:
  void OnEnabled() override;

  COMPONENT(StageCanvas, Arranger, (camera, "camera?"))
};

}  // namespace engine
