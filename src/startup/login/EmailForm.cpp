#include "startup/login/EmailForm.h"

#include "core/util/Names.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "engine/input/Input.h"
#include "startup/Main.h"
#include "ui/framework/LeadBackTo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using engine::InputField;

void EmailForm::SetMain(Main* start) { main = start; }

// With a keyboard at hand the player can type at once.
void EmailForm::DoStartWindow() {
  if (!AppInfo::allowKeycodes()) return;
  auto empty = std::ranges::find_if(fields, [](auto& field) { return field->text().empty(); });
  if (empty != fields.end()) (*empty)->Activate();
}

// After a message it leads back to the field that had the focus before.
void EmailForm::OnFrame() {
  auto focused = std::ranges::find_if(fields, [](auto& field) { return field->hasFocus(); });
  if (focused != fields.end()) current = size_t(focused - fields.begin());
  if (disabled() || !engine::Input::IsKeyPressed("Tab") || windows().hasPopup()) return;
  if (focused != fields.end()) current = (current + 1) % fields.size();
  fields[current]->Activate();
}

void EmailForm::OnEmailTxtValueChanged() { emailTxt->KeepOnly(Util::EmailAllowed); }

bool EmailForm::Refuses(std::initializer_list<Rule> rules) {
  auto rule = std::ranges::find_if(rules, &Rule::broken);
  if (rule == rules.end()) return false;
  windows().NewConfirmMessageWindow(windows().GetErrorName(), Language::GetString(rule->message));
  LeadBackTo(rule->field);
  return true;
}

}  // namespace stelmaran
