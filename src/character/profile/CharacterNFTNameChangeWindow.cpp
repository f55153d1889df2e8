/*
 * Takes a typed name through a confirmation and hands it to the listeners of NAME_CHANGE.
 * DoChangeName disables the form and asks; a yes leads to SendChanges, which checks the text once
 * more, and a no enables the form again.
 */
#include "character/profile/CharacterNFTNameChangeWindow.h"

#include "core/util/Markup.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterNFTNameChangeWindow* CharacterNFTNameChangeWindow::New(WindowGenerator& windows) {
  return windows.Open<CharacterNFTNameChangeWindow>(windows.CHARACTER, {});
}

void CharacterNFTNameChangeWindow::DoChangeName() {
  if (!isTextInputValid()) return;
  Disable();
  // The question may outlast this window, so both callbacks test the Ref before they use it.
  Ref self(this);
  windows().NewPromptMessageWindow({.title = Language::GetString(LanguageLink::UI_CONFIRM),
                                    .description = Util::ParseString(Language::GetString(
                                        LanguageLink::UI_NAME_CONFIRM, {nameTxt->text()}, true)),
                                    .onConfirm =
                                        [self] {
                                          if (self) self->SendChanges();
                                        },
                                    .onCancel =
                                        [self] {
                                          if (self) self->Enable();
                                        }});
}

void CharacterNFTNameChangeWindow::SendChanges() {
  // An unchanged name closes the window without raising NAME_CHANGE.
  if (_currentName == nameTxt->text()) return OnClose();
  if (!isTextInputValid()) return Enable();
  // Stored first, because the event passes _currentName on.
  _currentName = nameTxt->text();
  DoCharacterNFTNameChange();
}

void CharacterNFTNameChangeWindow::DoCharacterNFTNameChange() {
  NAME_CHANGE.Raise(_currentName);
  OnClose();
}

}  // namespace stelmaran
