#include "ui/menu/settings/GameSettingsGeneralPanel.h"

#include "audio/AudioManager.h"
#include "audio/AudioSourcePool.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/Mounts.h"
#include "data/AppInfo.h"
#include "data/RarityBook.h"
#include "data/VariableBook.h"
#include "data/config/BuildManifest.h"
#include "data/language/Language.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointers.h"
#include "engine/system/Application.h"
#include "engine/system/Screen.h"
#include "items/model/RarityRef.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/forms/SliderTile.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"
#include "ui/menu/MenuInterface.h"
#include "ui/menu/tiles/BadgeTiles.h"
#include "world/town/Instance.h"
#include "world/town/InstanceInterface.h"

namespace stelmaran {

using namespace engine;

namespace {

void UpdateTileNotifications() {
  auto& project = GameData::instance().PROJECT;
  if (!project) return;
  auto& menu = project->menuInterface;
  if (auto* tile = menu ? menu->GetButton<MenuInterfaceFamiliarTile>() : nullptr) tile->UpdateText();
  auto hud = project->instance ? project->instance->instanceInterface : nullptr;
  if (auto* tile = hud ? hud->GetButton<MenuInterfaceCraftTile>() : nullptr) tile->UpdateText();
}

void UpdateMusicVolume(float volume) {
  if (auto& audio = GameData::instance().audioManager) audio->UpdateVolume(volume);
}

std::optional<Vector2> StoredResolution() {
  int width = Current::device().resolutionX, height = Current::device().resolutionY;
  return width < 1 || height < 1 ? std::nullopt : std::optional(Vector2(float(width), float(height)));
}

std::string ResolutionText(Vector2 size) { return fmt::format("{:.0f} x {:.0f}", size.x, size.y); }

}  // namespace

// ---- the rows

void GameSettingsGeneralPanel::LoadDetails() {
  CreateSliders();
  if (AppInfo::resizable() && AppInfo::IsDesktop()) CreateDisplayRows();
  CreateCheckboxes();
  AddRow(*textPrefab, "version")->Get<Text>()->SetText(BuildManifest::GetInfoText());
  UpdateSubRows();
}

void GameSettingsGeneralPanel::CreateSliders() {
  AddHeading("ui_settings_volume");
  AddSlider("ui_music", Current::device().musicVolume, UpdateMusicVolume);
  AddSlider("ui_sound", Current::device().soundVolume);
}

void GameSettingsGeneralPanel::CreateDisplayRows() {
  AddHeading("ui_settings_display");
  Add("ui_windowed", Current::device().fullscreen, {.opposite = true, .then = ApplyDisplay});
  Object* dropdown = AddRow(*dropdownPrefab, "ui_resolution");
  subRows.emplace_back(dropdown, master);
  resolutionTxt = dropdown->GetBelow<Button>(true)->object()->GetBelow<Text>(true);
  resolutionTxt->SetText(ResolutionText(StoredResolution().value_or(Screen::Size())));
}

void GameSettingsGeneralPanel::CreateCheckboxes() {
  auto& device = Current::device();
  auto* hero = Character::Playing();

  AddHeading("ui_settings_dungeons");
  Add("ui_auto_pilot_death_disable", device.autoPilotDeathDisable);
  Add("ui_ignore_boss", device.ignoreBoss);
  Add("ui_ignore_shrines", device.ignoreShrines);

  AddHeading("ui_settings_looks");
  AddServer("ui_shownameplate", ServerFlags::NAMEPLATE);
  AddServer("ui_show_helm", ServerFlags::HELM);
  AddServer("ui_show_body", ServerFlags::BODY);
  if (hero && hero->hasAccessoryOrHad()) AddServer("ui_show_accessory", ServerFlags::ACCESSORY);
  if (hero && hero->mounts && !hero->mounts->mounts.empty()) AddServer("ui_show_mount", ServerFlags::MOUNT);

  AddHeading("ui_settings_messages");
  Add("ui_notifications", device.notificationsDisabled, {.opposite = true, .then = UpdateTileNotifications});
  AddSub("ui_friends", device.notificationsFriend);
  AddSub("ui_guild", device.notificationsGuild);
  AddSub("item_type_6_plural_name", device.notificationsFamiliars, UpdateTileNotifications);
  AddSub("item_type_7_plural_name", device.notificationsFusions, UpdateTileNotifications);
  AddSub("ui_craft", device.notificationsCraft, UpdateTileNotifications);
  AddSub("ui_other", device.notificationsOther);
  if (AppInfo::allowAppNotifications())
    AddBox("ui_app_notifications", !device.appNotificationsDisabled(),
           [&device](bool on) { device.SetAppNotificationsDisabled(!on); });
  AddServer("ui_friend_requests", ServerFlags::FRIEND_REQUESTS);
  AddServer("ui_duel_requests", ServerFlags::DUEL_REQUESTS);
  Add("ui_brawl_requests", device.brawlRequests);
  AddSub("ui_friends", device.brawlRequestsFriend);
  AddSub("ui_guild", device.brawlRequestsGuild);
  AddSub("ui_other", device.brawlRequestsOther);

  AddHeading("ui_settings_play");
  AddServer("ui_auto_pilot", ServerFlags::AUTO_PILOT);
  Add("ui_auto_enrage", device.autoEnrage);
  if (AppInfo::adsAvailable()) Add("ui_video_ads", device.adsDisabled, {.opposite = true});
  Add("ui_reduced_effects", device.reducedEffects);
  Add("ui_battle_text", device.battleText);
  Add("ui_battle_bar_overlay", device.battleBarOverlay);
  AddServer("ui_world_chat", ServerFlags::CHAT);
  Add("ui_animations", device.animations);
  auto types = device.GetAnimationsTypes(heroID());
  for (int type = 0; auto* label : {"ui_fusion", "battle_victory", "ui_battle"}) {
    AddToGroup(animations, type, label, device.GetAnimationsType(type, types));
    ++type;
  }

  AddHeading("ui_settings_answers");
  CreateFamiliarRows();
  Add("ui_decline_merchants", device.declineMerchants);
  auto declined = device.GetDeclineMerchantsRarities(heroID());
  for (int id : {RarityRef::RARITY_TYPE_RARE, RarityRef::RARITY_TYPE_EPIC, RarityRef::RARITY_TYPE_LEGENDARY})
    if (auto* rarity = RarityBook::LookupID(id))
      AddToGroup(merchants, id, rarity->coloredName(), device.GetDeclineMerchantsRarity(rarity, declined));
  Add("ui_decline_treasures", device.declineTreasures);

  AddHeading("ui_other");
  Add("ui_hide_level_chat", device.hideLevelChat);
  Add("ui_defeat_advices", device.defeatAdvices);
  Add("ui_equip_on_results", device.equipOnResults);
}

void GameSettingsGeneralPanel::CreateFamiliarRows() {
  auto& device = Current::device();
  auto addRarities = [this](Group& group, const Switches& stored, auto isOn) {
    for (int id = 0; id < RarityBook::size(); ++id)
      if (auto* rarity = RarityBook::LookupID(id); rarity && FamiliarBook::GetRarityCount(*rarity) > 0)
        AddToGroup(group, id, rarity->coloredName(), isOn(rarity, stored));
  };
  Add("ui_autopersuade_gold", device.autopersuadeFamiliarsGold);
  addRarities(gold, device.GetAutopersuadeFamiliarsGoldRarities(heroID()),
              device.GetAutopersuadeGoldFamiliarRarity);
  Add("ui_autopersuade_gems", device.autopersuadeFamiliarsGems);
  addRarities(gems, device.GetAutopersuadeFamiliarsGemsRarities(heroID()),
              device.GetAutopersuadeGemsFamiliarRarity);
  Add("ui_decline_dupes", device.declineFamiliarDupes);
  addRarities(dupes, device.GetDeclineFamiliarRarities(heroID()), device.GetDeclineFamiliarRarity);
  gold.rival = &gems;
  gems.rival = &gold;
}

// ---- their kinds

Object* GameSettingsGeneralPanel::AddRow(const Object& prefab, std::string_view name) {
  Object* row = prefab.Copy(content.get());
  row->name = name;
  row->SetActive(true);
  return row;
}

void GameSettingsGeneralPanel::AddHeading(std::string_view link) {
  AddRow(*headingPrefab, "heading")->GetBelow<Text>(true)->SetText(Language::GetString(link));
}

void GameSettingsGeneralPanel::AddSlider(std::string_view link, Setting<float>& volume, void (*then)(float)) {
  auto* tile = AddRow(*sliderPrefab, link)->GetBelow<SliderTile>(true);
  tile->Create({.name = Language::GetString(link), .start = std::nearbyint(volume * 100)});
  tile->slider->changed.Add(this, [&volume, then](float value) {
    volume = value / 100;
    if (then) then(volume);
  });
}

CheckBoxTile& GameSettingsGeneralPanel::AddBox(std::string_view link, bool on, Changed changed, bool isSub) {
  Object* row = AddRow(isSub ? *subRowPrefab : *checkBoxPrefab, link);
  if (AppInfo::IsMobile()) row->SetSizeDelta({row->box().sizeDelta.x, Pointers::fingertip});
  auto* box = row->GetBelow<CheckBoxTile>(true);
  box->Create({Language::GetString(link)}, {.on = on});
  box->AddOnClickedCallback([this, box, changed = std::move(changed)](auto&) {
    if (changed) changed(box->isChecked());
    UpdateSubRows();
  });
  if (isSub) {
    subRows.emplace_back(row, master);
  } else {
    master = box;
  }
  return *box;
}

void GameSettingsGeneralPanel::Add(std::string_view link, Setting<bool>& stored, Storing how) {
  auto store = [&stored, how](bool on) {
    stored = on != how.opposite;
    if (how.then) how.then();
  };
  AddBox(link, stored.get() != how.opposite, store, how.isSub);
}

void GameSettingsGeneralPanel::AddToGroup(Group& group, int id, const std::string& label, bool on) {
  group.rows[id] = &AddBox(label, on, [this, &group](bool) { OnGroupChanged(group); }, true);
}

void GameSettingsGeneralPanel::OnGroupChanged(Group& changed) {
  if (changed.rival)
    for (auto& [id, box] : changed.rows)
      if (box->isChecked()) changed.rival->rows.at(id)->SetChecked(false);
  for (Group* group : {&changed, changed.rival}) {
    if (!group) continue;
    Switches switches;
    for (auto& [id, box] : group->rows) switches[id] = box->isChecked();
    (Current::device().*group->store)(heroID(), std::move(switches));
  }
}

// Below a master that is off they keep their states, dimmed and locked.
void GameSettingsGeneralPanel::UpdateSubRows() {
  for (auto& [row, itsMaster] : subRows) {
    auto* look = row->Get<GroupAlpha>();
    look->interactable = itsMaster->isChecked();
    look->alpha = look->interactable ? 1 : 0.5f;
  }
}

void GameSettingsGeneralPanel::SetSoundVol(float volume) {
  constexpr float silence = -80;  // decibels
  if (auto& audio = GameData::instance().audioManager)
    audio->object()->GetBelow<AudioSourcePool>()->SetDecibels((1 - std::sqrt(volume)) * silence);
}

// ---- the display

void GameSettingsGeneralPanel::ApplyDisplay() {
  auto* application = Application::Current();
  if (!application || application->window().isHeadless()) return;
  auto& window = application->window();
  if (bool full = Current::device().fullscreen; full != window.isFullScreen()) window.SetFullScreen(full);
  if (auto size = StoredResolution()) window.SetResolution(int(size->x), int(size->y));
}

void GameSettingsGeneralPanel::OnResolutionDropdown() {
  auto* window = Current::windows().NewDropdownWindow(Language::GetString("ui_resolution"));
  if (!window) return;
  auto& resolutions = VariableBook::Get().gameResolutions;
  std::string current = ResolutionText(StoredResolution().value_or(Screen::Size()));
  DropdownList::Rows choices;
  for (int id = 0; id < std::ssize(resolutions); ++id) {
    choices.push_back(std::make_shared<MyDropdownItemModel>(id, ResolutionText(resolutions[id])));
    if (choices.back()->title == current) resolutionSelected = id;
  }
  window->list->StartList(object(), resolutionSelected,
                          [self = Ref(this), window, &resolutions](auto& choice) {
                            Current::device().resolutionX = int(std::lround(resolutions[choice.id].x));
                            Current::device().resolutionY = int(std::lround(resolutions[choice.id].y));
                            if (self) self->resolutionTxt->SetText(choice.title);
                            ApplyDisplay();
                            window->OnClose();
                          });
  window->list->Data.InsertAtEnd(choices);
}

}  // namespace stelmaran
