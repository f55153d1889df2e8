/*
 * Swaps the copies of up to three layouts, one per container: each call destroys the former copy,
 * hides the container of a disabled part, and keeps null where there is nothing to copy.
 */
#include "character/drawing/AvatarBackground.h"

#include "engine/scene/Object.h"

namespace stelmaran {

void AvatarBackground::LoadDetails(Asset background, Asset frame, Asset frameSeparator) {
  auto show = [](Asset asset, engine::Object& container, bool disabled, engine::Ref<engine::Object>& copy) {
    if (copy) copy->Destroy();
    container.SetActive(!disabled);
    copy = asset && !disabled ? asset->Copy(&container) : nullptr;
  };
  show(background, *backgroundContainer, _disableBackground, _backgroundInstance);
  show(frame, *frameContainer, _disableFrame, _frameInstance);
  show(frameSeparator, *frameSeparatorContainer, _disableFrameSeparator, _frameSeparatorInstance);
}

}  // namespace stelmaran
