#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The card around an NFT hero's portrait. In its layout, "ui/character/AvatarBackground", whatever is added
// stands between the background and the frame.
class AvatarBackground : public engine::Component {
 public:
  // Layouts, each of which may be none. Their copies take the place of the former ones.
  using Asset = const engine::Object*;
  void LoadDetails(Asset background, Asset frame, Asset frameSeparator = nullptr);

  engine::Object* backgroundGameObject() const { return _backgroundInstance.get(); }
  engine::Object* frameGameObject() const { return _frameInstance.get(); }

 private:
  engine::Ref<engine::Object> _backgroundInstance, _frameInstance, _frameSeparatorInstance;
  engine::Ref<engine::Object> backgroundContainer, frameContainer, frameSeparatorContainer;
  bool _disableBackground = false, _disableFrame = false, _disableFrameSeparator = false;

  COMPONENT(AvatarBackground, Component, backgroundContainer, frameContainer, frameSeparatorContainer,
            (_disableBackground, "disableBackground"), (_disableFrame, "disableFrame"),
            (_disableFrameSeparator, "disableFrameSeparator"))
};

}  // namespace stelmaran
