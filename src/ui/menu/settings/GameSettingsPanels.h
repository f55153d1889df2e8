// The two small tabs of the settings.
#pragma once
#include "ui/framework/widgets/forms/CheckBoxTile.h"

namespace stelmaran {

class LanguageRef;

// The languages. A choice stays marked, even if the player then says no.
class GameSettingsLanguagePanel : public engine::Component {
 public:
  void LoadDetails();
  engine::Event<> CHANGE;  // another one is stored, and the game must start anew

 private:
  void UpdateCheckboxes(const LanguageRef* selected);
  void OnCheckBox(const LanguageRef& language);

  engine::Ref<engine::Object> content, checkBoxPrefab;
  std::vector<engine::Ref<CheckBoxTile>> checkBoxes;
  COMPONENT(GameSettingsLanguagePanel, Component, content, checkBoxPrefab)
};

// Leads to the publisher's pages, whose addresses the environment has.
class GameSettingsSupportPanel : public engine::Component {
  void OnPageBtn(std::string key);
  COMPONENT(GameSettingsSupportPanel, Component, OnPageBtn)
};

}  // namespace stelmaran
