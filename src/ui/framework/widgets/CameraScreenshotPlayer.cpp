/*
 * Wakes the camera, waits for the frame's end, renders once into its target and puts it to sleep
 * again.
 */
#include "ui/framework/widgets/CameraScreenshotPlayer.h"

namespace stelmaran {

using namespace engine;

Routine CameraScreenshotPlayer::TakePicture() {
  playerCamera->object()->SetActive(true);
  co_await FrameEnd();
  // Either may have gone during the wait.
  if (!playerCamera || !PlayerCameraView) co_return;
  PlayerCameraView->texture = playerCamera->target;
  playerCamera->Render();
  playerCamera->object()->SetActive(false);
}

}  // namespace stelmaran
