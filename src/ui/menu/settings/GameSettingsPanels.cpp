#include "ui/menu/settings/GameSettingsPanels.h"

#include "core/util/Interface.h"
#include "data/config/EnvironmentManager.h"
#include "data/language/Language.h"
#include "data/language/LanguageBook.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void GameSettingsLanguagePanel::LoadDetails() {
  for (int i = 0; i < LanguageBook::size(); ++i) {
    const LanguageRef* language = LanguageBook::Lookup(i);
    if (!language) continue;
    Object* row = checkBoxPrefab->Copy(content.get());
    row->name = language->lang;
    row->SetActive(true);
    auto& box = checkBoxes.emplace_back(row->Get<CheckBoxTile>());
    box->Create({.text = language->name(), .id = i}, {});
    box->AddOnClickedCallback([this, language](auto&) { OnCheckBox(*language); });
  }
  UpdateCheckboxes(LanguageBook::GetCurrentLanguageRef());
}

void GameSettingsLanguagePanel::UpdateCheckboxes(const LanguageRef* selected) {
  for (auto& box : checkBoxes) box->SetChecked(LanguageBook::Lookup(box->data().id) == selected);
}

void GameSettingsLanguagePanel::OnCheckBox(const LanguageRef& language) {
  UpdateCheckboxes(&language);
  if (&language == LanguageBook::GetCurrentLanguageRef()) return;
  Ref<GameSettingsLanguagePanel> self = this;
  Current::windows().NewPromptMessageWindow(
      {.title = Language::GetString(LanguageLink::UI_CONFIRM),
       .description = Language::GetString(LanguageLink::UI_LANGUAGE_CHANGE_CONFIRM, {language.name()}),
       .onConfirm = [self, code = language.lang] {
         Current::device().language = code;
         if (self) self->CHANGE.Raise();
       }});
}

void GameSettingsSupportPanel::OnPageBtn(std::string key) {
  Util::OpenURL(EnvironmentManager::instance().GetText(key));
}

}  // namespace stelmaran
