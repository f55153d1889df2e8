/*
 * Sends a rename request for a hero or a guild, or new initials for a guild, with one window for
 * all three. The type given at loading becomes an index into a table that supplies the length
 * limit, the permitted characters, the request and the inspector to refresh. A hero's name passes
 * a check and a prompt before it is sent, while the other two go straight to the request. The
 * reply refreshes the inspector and closes the window.
 */
#include "admin/AdminRenameWindow.h"

#include "core/Util.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/LeadBackTo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

struct AdminRenameWindow::Mode {
  // A member pointer and not a number, so the limit is read from the VariableBook at the moment
  // the window loads.
  int VariableBookData::Variables::* length;
  Util::CharacterRule allowed;
  Request (AdminDALC::*request)(AdminDALC::String current, AdminDALC::String changed);
  std::string_view inspector;
};
// The header's TYPE_ values index this table, so its rows must keep their order: type 2 picks the
// row for initials.
const AdminRenameWindow::Mode AdminRenameWindow::modes[] = {
    {&VariableBook::characterNameLength, Util::CharacterNameAllowed, &AdminDALC::doCharacterRename,
     "AdminCharacterWindow"},
    {&VariableBook::guildNameLength, Util::GuildNameAllowed, &AdminDALC::doGuildRename, "AdminGuildWindow"},
    {&VariableBook::guildInitialsLength, Util::GuildInitialsAllowed, &AdminDALC::doGuildInitials,
     "AdminGuildWindow"},
};

AdminRenameWindow* AdminRenameWindow::New(WindowGenerator& windows, const Renaming& what, WindowPlace place) {
  return windows.Open<AdminRenameWindow>(windows.ADMIN, place, what);
}

void AdminRenameWindow::LoadDetails(const Renaming& what) {
  mode = what.type;
  current = what.name;
  tag = what.herotag.empty() ? "" : "#" + what.herotag;
  currentNameTxt->SetText(Util::Literal(current));
  renamingTxt->SetText(Language::GetString(LanguageLink::UI_RENAMING) + ":");
  renameTxt->characterLimit = VariableBook::Get().*modes[mode].length;
  renameTxt->Activate();
  CreateWindow();
}

void AdminRenameWindow::OnValueChanged() { renameTxt->KeepOnly(modes[mode].allowed); }

void AdminRenameWindow::OnRenameBtn() { DoRenameConfirm(); }

void AdminRenameWindow::DoRenameConfirm() {
  std::string name = renameTxt->text();
  if (mode != TYPE_CHARACTER_NAME) return DoRename(name);
  if (name.empty() || name == current) {
    windows().ShowError(
        Language::GetString(name.empty() ? LanguageLink::ERROR_BLANK_NAME : LanguageLink::ERROR_SAME_NAME));
    return LeadBackTo(renameTxt);
  }
  Prompt(Language::GetString(LanguageLink::UI_RENAME), Naming(LanguageLink::UI_RENAME_CONFIRM, name),
         [this, name] { DoRename(name); });
}

void AdminRenameWindow::DoRename(const std::string& name) {
  // The name is copied into the callback, because the reply can come after the caller's string is
  // gone.
  auto onRenamed = [this, name](auto&) {
    if (mode == TYPE_CHARACTER_NAME)
      windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_SUCCESS),
                                        Naming(LanguageLink::UI_RENAME_SUCCESS, name));
    AdminInspectorWindow::Refresh(modes[mode].inspector);
    OnClose();
  };
  // The tag is joined on here alone: a hero Aldo with herotag 12 is sent as "Aldo#12", while the
  // check for an unchanged name compares with the bare "Aldo".
  Ask((AdminDALC::instance().*modes[mode].request)(current + tag, name), onRenamed);
}

std::string AdminRenameWindow::Naming(std::string_view link, const std::string& name) const {
  return Language::GetString(link, {Util::Literal(current), Util::Literal(name)}, true);
}

}  // namespace stelmaran
