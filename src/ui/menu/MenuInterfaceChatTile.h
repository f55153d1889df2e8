#pragma once
#include "ui/framework/MainUIButton.h"

namespace stelmaran {

// Brings the chat down.
class MenuInterfaceChatTile : public MainUIButton {
 public:
  void Create() override;
  COMPONENT(MenuInterfaceChatTile, MainUIButton)
};

}  // namespace stelmaran
