#pragma once
#include "engine/ui/Toggle.h"
#include "store/promo/PromoPager.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The announcements, a page for each, and the notes of this version. A page may lead somewhere.
class NewsWindow : public WindowsMain {
 public:
  static NewsWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void DoDestroy() override;

 private:
  void OnNotesBtn();

  Ref<engine::Toggle> showCheckBox;  // on: this version pops up no more
  Ref<PromoPager> newsList;

  COMPONENT(NewsWindow, WindowsMain, showCheckBox, newsList, OnNotesBtn)
};

}  // namespace stelmaran
