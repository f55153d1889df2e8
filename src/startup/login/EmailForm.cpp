/*
 * Holds what the e-mail windows have in common: the focus at the start, the way from field to
 * field, the filter on the address and the report of wrong input.
 */
#include "startup/login/EmailForm.h"

#include "core/util/Names.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "startup/Main.h"
#include "ui/framework/FollowTab.h"
#include "ui/framework/LeadBackTo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using engine::InputField;

void EmailForm::SetMain(Main* start) { main = start; }

// With a keyboard at hand the player can type at once.
void EmailForm::DoStartWindow() {
  if (!AppInfo::allowKeycodes()) return;
  auto empty = std::ranges::find_if(fields, [](auto& field) { return field->text().empty(); });
  // If every field is filled, none gets the focus.
  if (empty != fields.end()) (*empty)->Activate();
}

void EmailForm::OnFrame() { FollowTab(*this, fields); }

void EmailForm::OnEmailTxtValueChanged() { emailTxt->KeepOnly(Util::EmailAllowed); }

// The caller has worked out all conditions already; here the first broken one is shown and its
// field is the one to go back to. True means that the caller must not send.
bool EmailForm::Refuses(std::initializer_list<Rule> rules) {
  auto rule = std::ranges::find_if(rules, &Rule::broken);
  if (rule == rules.end()) return false;
  windows().NewConfirmMessageWindow(windows().GetErrorName(), Language::GetString(rule->message));
  LeadBackTo(rule->field);
  return true;
}

}  // namespace stelmaran
