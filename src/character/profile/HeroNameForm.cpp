#include "character/profile/HeroNameForm.h"

#include "core/Filter.h"
#include "core/util/Names.h"
#include "core/util/Parse.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/LeadBackTo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void HeroNameForm::ShowForm(std::string_view titleLink, const std::string& name) {
  _currentName = name;
  topperTxt->SetText(Language::GetString(titleLink));
  nameTxt->characterLimit = VariableBook::Get().characterNameLength;
  nameTxt->SetText(name);
  CreateWindow();
}

bool HeroNameForm::isTextInputDecent() const {
  const std::string& name = nameTxt->text();
  if (!name.empty() && Filter::allow(name)) return true;
  windows().ShowError(
      Language::GetString(name.empty() ? LanguageLink::ERROR_BLANK_NAME : LanguageLink::ERROR_INVALID_NAME));
  LeadBackTo(nameTxt);
  return false;
}

bool HeroNameForm::isTextInputValid() const {
  if (!isTextInputDecent()) return false;
  if (Filter::allowedName(nameTxt->text())) return true;
  windows().ShowError(Language::GetString(LanguageLink::ERROR_INVALID_NAME));
  LeadBackTo(nameTxt);
  return false;
}

void HeroNameForm::OnNameTxtValueChanged() { nameTxt->KeepOnly(Util::CharacterNameAllowed); }

void HeroNameForm::OnNameTxtEnter() {
  OnNameTxtValueChanged();
  DoChangeName();
}

void HeroNameForm::OnChangeBtn() { OnNameTxtEnter(); }

void HeroNameForm::OnHelpBtn() {
  windows().NewTextWindow(
      Language::GetString(LanguageLink::HEROTAG_HELP_TITLE),
      Util::parseMultiLine(Language::GetString(LanguageLink::HEROTAG_CHANGENAME_HELP_DESC)), object());
}

}  // namespace stelmaran
