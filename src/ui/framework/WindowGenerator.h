#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Opens the windows of the game and knows which are open.
class WindowGenerator : public engine::Component {
 public:
  // A message with one button, which closes it and calls back.
  virtual void NewConfirmMessageWindow(const std::string& title, const std::string& message,
                                       const std::string& button, std::function<void()> callback) = 0;
  virtual bool HasDialogByClass(std::string_view windowClass) const = 0;
};

}  // namespace stelmaran
