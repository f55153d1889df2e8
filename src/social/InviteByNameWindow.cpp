/*
 * Runs the form for a hero's name and passes what was typed to Invite, which derived classes
 * override. Input is reduced to the allowed characters, and a blank name brings up a message and
 * then leads back to the field.
 */
#include "social/InviteByNameWindow.h"

#include "core/util/Names.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/LeadBackTo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void InviteByNameWindow::CreateForm() {
  playerNameTxt->characterLimit = VariableBook::Get().characterNameLength;
  CreateWindow();
}

void InviteByNameWindow::DoStartWindow() {
  if (playerNameTxt->object()->active() && playerNameTxt->text().empty()) playerNameTxt->Activate();
}

void InviteByNameWindow::SetPlayerName(const std::string& nameAndHerotag) {
  // The limit is raised before the text is set, or a long one could be cut: with a limit of 12 and
  // 17 bytes of text it becomes 17.
  playerNameTxt->characterLimit =
      std::max(VariableBook::Get().characterNameLength, int(nameAndHerotag.size()));
  playerNameTxt->SetText(nameAndHerotag);
}

void InviteByNameWindow::OnValueChanged() { playerNameTxt->KeepOnly(Util::CharacterNameAllowedWithHashtag); }

void InviteByNameWindow::OnInviteBtn() {
  if (!playerNameTxt->text().empty()) return Invite(playerNameTxt->text());
  windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::ERROR_NAME),
                                    Language::GetString(LanguageLink::ERROR_BLANK_NAME));
  LeadBackTo(playerNameTxt);
}

}  // namespace stelmaran
