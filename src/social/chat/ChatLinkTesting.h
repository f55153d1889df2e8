#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// For trying the links of the stream on its object: a click on any of them opens the hero's own profile.
class ChatLinkTesting : public engine::Component {
  void OnFirstFrame() override;
  void OnLinkClicked(const std::string& link);
  COMPONENT(ChatLinkTesting, Component)
};

}  // namespace stelmaran
