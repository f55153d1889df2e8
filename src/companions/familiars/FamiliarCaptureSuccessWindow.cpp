/*
 * Shows the card of one familiar in a window that closes on a click or the forward action. The
 * details are loaded through the callback given to OpenWith, and that same step creates and
 * enables the window.
 */
#include "companions/familiars/FamiliarCaptureSuccessWindow.h"

#include "companions/familiars/FamiliarCard.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

FamiliarCaptureSuccessWindow* FamiliarCaptureSuccessWindow::New(WindowGenerator& windows,
                                                                const FamiliarRef& familiar,
                                                                WindowPlace place) {
  return windows.OpenWith<FamiliarCaptureSuccessWindow>(windows.FAMILIAR, place,
                                                        [&](auto& window) { window.LoadDetails(familiar); });
}

void FamiliarCaptureSuccessWindow::LoadDetails(const FamiliarRef& familiar) {
  card->LoadDetails(familiar);
  // The forward action takes the same path as any other close, through OnClose.
  ListenForForward([this] { OnClose(); });
  AddBG();
  CreateWindow({.closeWord = true, .scroll = false});
  Enable();
}

void FamiliarCaptureSuccessWindow::OnClose() {
  // The base class closes first, while the window still exists; it is then destroyed at once.
  WindowsMain::OnClose();
  DoDestroy();
}

}  // namespace stelmaran
