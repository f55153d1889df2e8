#pragma once
#include "engine/text/InputField.h"
#include "social/guild/GuildScreen.h"

namespace stelmaran {

class ServiceRef;

// Founds a guild, for the price of its charter. The banner shows the initials as they are typed.
class GuildCreateWindow : public GuildScreen {
 public:
  static GuildCreateWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails(const ServiceRef* charter);

 protected:
  void OnFrame() override;

 private:
  void UpdateCost();
  void OnNameChanged();
  void OnInitialsChanged();
  void OnCreateBtn();
  void DoGuildCreate();
  void OnGuildCreateConfirm(const std::string& name, const std::string& initials, int currencyID, int cost);

  Ref<engine::InputField> guildNameTxt, guildInitialsTxt;
  std::vector<Ref<engine::InputField>> fields;  // in the order of the Tab key
  Ref<Text> costTxt, initialsTxt;
  Ref<Object> goldIcon, creditsIcon;
  const ServiceRef* serviceRef = nullptr;

  COMPONENT(GuildCreateWindow, GuildScreen, guildNameTxt, guildInitialsTxt, fields, costTxt, initialsTxt,
            goldIcon, creditsIcon, OnNameChanged, OnInitialsChanged, OnCreateBtn, DoGuildCreate)
};

}  // namespace stelmaran
