#pragma once
#include "engine/draw/Camera.h"
#include "engine/ui/Image.h"

namespace stelmaran {

// Shows what a camera of its own sees, as a still picture.
class CameraScreenshotPlayer : public engine::Component {
 public:
  void ChangingViewPlayer() { StartRoutine(TakePicture()); }

 protected:
  void OnFirstFrame() override { ChangingViewPlayer(); }

 private:
  engine::Routine TakePicture();
  engine::Ref<engine::Camera> playerCamera;  // with a target
  engine::Ref<engine::RawImage> PlayerCameraView;
  COMPONENT(CameraScreenshotPlayer, Component, playerCamera, PlayerCameraView, ChangingViewPlayer)
};

}  // namespace stelmaran
