#pragma once
#include "ui/framework/DialogBook.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Plays a story dialog.
class DialogPopup : public WindowsMain {
 public:
  ObjectEvent<DialogPopup*> CLEAR;  // its last frame was seen, or skipped

  COMPONENT(DialogPopup, WindowsMain)
};

}  // namespace stelmaran
