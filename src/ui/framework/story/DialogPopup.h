#pragma once
#include "ui/framework/story/DialogFrame.h"
#include "ui/model/DialogRef.h"

namespace stelmaran {

struct StoryTelling {
  bool showPembButton = false;  // lifts the publisher's tile above the story
  bool setSeen = true;
};

// Plays a story dialog: a tap or the back key goes on, and after the last page it ends.
class DialogPopup : public WindowsMain {
 public:
  // None when it has nothing to say.
  static DialogPopup* New(WindowGenerator& windows, const DialogRef& dialog, StoryTelling how = {});

  // The player has heard it, or skipped the rest. Not when it is swept away, as by a battle or with the game:
  // then it leads to nothing.
  ObjectEvent<DialogPopup*> CLEAR;

  void LoadDetails(const DialogRef& dialog, const StoryTelling& how);
  bool ShowFrame(const DialogFrameRef* frame);  // none ends the dialog
  const DialogFrameRef* GetNextFrame() const;
  void OnDialogClick();
  bool DoNext();  // false: it has ended

  bool cleared() const { return ended; }  // it is still stacked while CLEAR is heard

  void OnClose() override { DoDestroy(); }
  void CloseWithoutConfirmation(bool avoid = false) override;
  void DoDestroy() override;
  void UpdateSortingLayers(int order) override;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void DoSkip() { OnClose(); }
  const DialogRef& dialogRef() const { return *dialog; }

 protected:
  void OnDestroyed() override;

 private:
  void MovePembTile(Object* parent);

  const DialogRef* dialog = nullptr;
  bool showPembButton = false, ended = false, swept = false;
  Ref<DialogFrame> frame;

  COMPONENT(DialogPopup, WindowsMain, OnDialogClick)
};

}  // namespace stelmaran
