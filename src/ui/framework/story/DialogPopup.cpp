/*
 * Plays a dialog one frame at a time, each frame holding its own pages. Taps and the back and
 * forward keys all end in DoNext, which turns the page or, after the last one, lets ShowFrame
 * replace the frame. When no frame follows, ShowFrame closes the popup through DoDestroy, which
 * gives the borrowed tile back and raises CLEAR unless the popup was swept away.
 */
#include "ui/framework/story/DialogPopup.h"

#include "character/model/Character.h"
#include "data/AppInfo.h"
#include "engine/scene/Scene.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/InstanceInterface.h"

namespace stelmaran {

DialogPopup* DialogPopup::New(WindowGenerator& windows, const DialogRef& dialog, StoryTelling how) {
  return windows.Open<DialogPopup>(windows.DIALOG, {}, dialog, how);
}

void DialogPopup::LoadDetails(const DialogRef& toPlay, const StoryTelling& how) {
  dialog = &toPlay;
  showPembButton = how.showPembButton;
  if (how.setSeen) dialog->See();
  ListenForBack([this] { DoNext(); });
  ListenForForward([this] { DoNext(); });
  CreateWindow({.scroll = false});
  Enable();
  if (showPembButton) MovePembTile(object());
  ShowFrame(dialog->getFrame(0));
}

bool DialogPopup::ShowFrame(const DialogFrameRef* next) {
  if (frame) frame->object()->Destroy();
  if (!next) {
    OnClose();
    return false;
  }
  frame = windows().MakeOverlay<DialogFrame>(WindowGenerator::DIALOG);
  frame->object()->SetParent(panel.get());
  frame->LoadDetails(*next);
  frame->arrow->clicked.Add(this, &DialogPopup::OnDialogClick);
  // The popup may have got its layers before this frame existed, so they are handed on again.
  UpdateSortingLayers(sortingLayer());
  auto* hero = Character::Playing();
  if (AppInfo::TESTING && hero && hero->autoPilot) CallLater("OnDialogClick", 1);
  return true;
}

const DialogFrameRef* DialogPopup::GetNextFrame() const {
  // Frame ids serve as indexes: after id 2 comes getFrame(3), and null from it ends the dialog.
  return frame ? dialog->getFrame(frame->frameRef().id + 1) : nullptr;
}

bool DialogPopup::DoNext() {
  auto* page = frame ? frame->GetNextContent() : nullptr;
  if (!page) return ShowFrame(GetNextFrame());
  frame->ShowContent(page);
  return true;
}

void DialogPopup::OnDialogClick() {
  // Drops the autopilot's pending call, so that a tap before it doesn't lead to two steps.
  CancelCalls("OnDialogClick");
  DoNext();
}

void DialogPopup::CloseWithoutConfirmation(bool avoid) {
  // Once set, it stays set, whatever a later call says.
  swept |= !avoid;
  WindowsMain::CloseWithoutConfirmation(avoid);
}

void DialogPopup::DoDestroy() {
  // Set before anything else, so that a listener of CLEAR that closes the popup, or OnDestroyed
  // after a normal close, doesn't raise CLEAR or return the tile again.
  if (std::exchange(ended, true)) return;
  if (showPembButton) MovePembTile(nullptr);
  if (!swept) CLEAR.Raise(this);
  WindowsMain::DoDestroy();
}

void DialogPopup::OnDestroyed() {
  swept = true;
  DoDestroy();
}

// The town's tile of the publisher's account, which the dialog borrows and gives back.
void DialogPopup::MovePembTile(Object* parent) {
  if (auto* hud = engine::Scene::FindComponent<InstanceInterface>(true)) hud->ReassignPembroltTile(parent);
}

void DialogPopup::UpdateSortingLayers(int order) {
  WindowsMain::UpdateSortingLayers(order);
  if (frame) frame->UpdateLayers(order);
}

}  // namespace stelmaran
