/*
 * Builds the page of general settings from row prefabs and ties its controls to the places where
 * their values are kept. LoadDetails adds the rows from top to bottom and then sets the look of
 * the sub rows. Add and AddSlider write to a single device setting, while the boxes of a Group are
 * stored together as one map of switches for the hero. A sub row belongs to the last master box
 * added before it, so the order of the calls decides which rows are dimmed together. A click runs
 * the box's own handler first and UpdateSubRows after it.
 */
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
#include "data/language/LanguageLink.h"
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

// Project, menu, instance and tile may each be absent; the tile concerned is then passed over. The
// familiar tile sits on the menu and the craft tile on the instance's interface, so the two are
// looked up apart.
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

// None unless both sides are at least 1. Callers then show the screen's size instead, or leave the
// window's size alone.
std::optional<Vector2> StoredResolution() {
  int width = Current::device().resolutionX, height = Current::device().resolutionY;
  return width < 1 || height < 1 ? std::nullopt : std::optional(Vector2(float(width), float(height)));
}

// Gives texts such as "1920 x 1080". OnResolutionDropdown finds the current choice by comparing
// them, so both sides of that comparison must be made here.
std::string ResolutionText(Vector2 size) { return fmt::format("{:.0f} x {:.0f}", size.x, size.y); }

}  // namespace

// ---- the rows

void GameSettingsGeneralPanel::LoadDetails() {
  CreateSliders();
  if (AppInfo::resizable() && AppInfo::IsDesktop()) CreateDisplayRows();
  CreateCheckboxes();
  AddRow(*textPrefab, "version")->Get<Text>()->SetText(BuildManifest::GetInfoText());
  // So far the sub rows have only been noted with their masters. This gives them the look that the
  // stored values ask for, before any click.
  UpdateSubRows();
}

void GameSettingsGeneralPanel::CreateSliders() {
  AddHeading(LanguageLink::UI_SETTINGS_VOLUME);
  AddSlider(LanguageLink::UI_MUSIC, Current::device().musicVolume, UpdateMusicVolume);
  AddSlider(LanguageLink::UI_SOUND, Current::device().soundVolume);
}

void GameSettingsGeneralPanel::CreateDisplayRows() {
  AddHeading(LanguageLink::UI_SETTINGS_DISPLAY);
  // The setting says fullscreen but the box says windowed, hence the opposite: checking it stores
  // false. ApplyDisplay then reads the new value.
  Add(LanguageLink::UI_WINDOWED, Current::device().fullscreen, {.opposite = true, .then = ApplyDisplay});
  Object* dropdown = AddRow(*dropdownPrefab, LanguageLink::UI_RESOLUTION);
  // The dropdown is no checkbox, so it is tied to its master by hand. That is the windowed box
  // just added, which leaves the resolution locked in full screen.
  subRows.emplace_back(dropdown, master);
  resolutionTxt = dropdown->GetBelow<Button>(true)->object()->GetBelow<Text>(true);
  resolutionTxt->SetText(ResolutionText(StoredResolution().value_or(Screen::Size())));
}

void GameSettingsGeneralPanel::CreateCheckboxes() {
  auto& device = Current::device();
  // May be null, in which case the rows for accessory and mount are left out.
  auto* hero = Character::Playing();

  AddHeading(LanguageLink::UI_SETTINGS_DUNGEONS);
  Add(LanguageLink::UI_AUTO_PILOT_DEATH_DISABLE, device.autoPilotDeathDisable);
  Add(LanguageLink::UI_IGNORE_BOSS, device.ignoreBoss);
  Add(LanguageLink::UI_IGNORE_SHRINES, device.ignoreShrines);

  AddHeading(LanguageLink::UI_SETTINGS_LOOKS);
  AddServer(LanguageLink::UI_SHOWNAMEPLATE, ServerFlags::NAMEPLATE);
  AddServer(LanguageLink::UI_SHOW_HELM, ServerFlags::HELM);
  AddServer(LanguageLink::UI_SHOW_BODY, ServerFlags::BODY);
  if (hero && hero->hasAccessoryOrHad()) AddServer(LanguageLink::UI_SHOW_ACCESSORY, ServerFlags::ACCESSORY);
  if (hero && hero->mounts && !hero->mounts->mounts.empty())
    AddServer(LanguageLink::UI_SHOW_MOUNT, ServerFlags::MOUNT);

  AddHeading(LanguageLink::UI_SETTINGS_MESSAGES);
  // Master of the sub rows that follow. The setting says disabled, so the box shows its reverse.
  Add(LanguageLink::UI_NOTIFICATIONS, device.notificationsDisabled,
      {.opposite = true, .then = UpdateTileNotifications});
  AddSub(LanguageLink::UI_FRIENDS, device.notificationsFriend);
  AddSub(LanguageLink::UI_GUILD, device.notificationsGuild);
  AddSub("item_type_6_plural_name", device.notificationsFamiliars, UpdateTileNotifications);
  AddSub("item_type_7_plural_name", device.notificationsFusions, UpdateTileNotifications);
  AddSub(LanguageLink::UI_CRAFT, device.notificationsCraft, UpdateTileNotifications);
  AddSub(LanguageLink::UI_OTHER, device.notificationsOther);
  if (AppInfo::allowAppNotifications())
    AddBox(LanguageLink::UI_APP_NOTIFICATIONS, !device.appNotificationsDisabled(),
           [&device](bool on) { device.SetAppNotificationsDisabled(!on); });
  AddServer(LanguageLink::UI_FRIEND_REQUESTS, ServerFlags::FRIEND_REQUESTS);
  AddServer(LanguageLink::UI_DUEL_REQUESTS, ServerFlags::DUEL_REQUESTS);
  // Becomes the new master: the three sub rows after it depend on this box and no longer on the
  // notifications.
  Add(LanguageLink::UI_BRAWL_REQUESTS, device.brawlRequests);
  AddSub(LanguageLink::UI_FRIENDS, device.brawlRequestsFriend);
  AddSub(LanguageLink::UI_GUILD, device.brawlRequestsGuild);
  AddSub(LanguageLink::UI_OTHER, device.brawlRequestsOther);

  AddHeading(LanguageLink::UI_SETTINGS_PLAY);
  AddServer(LanguageLink::UI_AUTO_PILOT, ServerFlags::AUTO_PILOT);
  Add(LanguageLink::UI_AUTO_ENRAGE, device.autoEnrage);
  if (AppInfo::adsAvailable()) Add(LanguageLink::UI_VIDEO_ADS, device.adsDisabled, {.opposite = true});
  Add(LanguageLink::UI_REDUCED_EFFECTS, device.reducedEffects);
  Add(LanguageLink::UI_BATTLE_TEXT, device.battleText);
  Add(LanguageLink::UI_BATTLE_BAR_OVERLAY, device.battleBarOverlay);
  AddServer(LanguageLink::UI_WORLD_CHAT, ServerFlags::CHAT);
  Add(LanguageLink::UI_ANIMATIONS, device.animations);
  auto types = device.GetAnimationsTypes(heroID());
  // The position of a label is the id its state is stored under: fusion 0, victory 1, battle 2.
  // Another order would attach the stored states to the wrong rows.
  for (int type = 0;
       auto label : {LanguageLink::UI_FUSION, LanguageLink::BATTLE_VICTORY, LanguageLink::UI_BATTLE}) {
    AddToGroup(animations, type, std::string(label), device.GetAnimationsType(type, types));
    ++type;
  }

  AddHeading(LanguageLink::UI_SETTINGS_ANSWERS);
  CreateFamiliarRows();
  Add(LanguageLink::UI_DECLINE_MERCHANTS, device.declineMerchants);
  auto declined = device.GetDeclineMerchantsRarities(heroID());
  // The rarity's id is the key of its row, and a rarity the book doesn't know gets none.
  for (int id : {RarityRef::RARITY_TYPE_RARE, RarityRef::RARITY_TYPE_EPIC, RarityRef::RARITY_TYPE_LEGENDARY})
    if (auto* rarity = RarityBook::LookupID(id))
      AddToGroup(merchants, id, rarity->coloredName(), device.GetDeclineMerchantsRarity(rarity, declined));
  Add(LanguageLink::UI_DECLINE_TREASURES, device.declineTreasures);

  AddHeading(LanguageLink::UI_OTHER);
  Add(LanguageLink::UI_HIDE_LEVEL_CHAT, device.hideLevelChat);
  Add(LanguageLink::UI_DEFEAT_ADVICES, device.defeatAdvices);
  Add(LanguageLink::UI_EQUIP_ON_RESULTS, device.equipOnResults);
}

void GameSettingsGeneralPanel::CreateFamiliarRows() {
  auto& device = Current::device();
  // Adds a row for each rarity that the book knows and that has at least one familiar. Others are
  // skipped, so the ids in a group may have gaps.
  auto addRarities = [this](Group& group, const Switches& stored, auto isOn) {
    for (int id = 0; id < RarityBook::size(); ++id)
      if (auto* rarity = RarityBook::LookupID(id); rarity && FamiliarBook::GetRarityCount(*rarity) > 0)
        AddToGroup(group, id, rarity->coloredName(), isOn(rarity, stored));
  };
  Add(LanguageLink::UI_AUTOPERSUADE_GOLD, device.autopersuadeFamiliarsGold);
  addRarities(gold, device.GetAutopersuadeFamiliarsGoldRarities(heroID()),
              device.GetAutopersuadeGoldFamiliarRarity);
  Add(LanguageLink::UI_AUTOPERSUADE_GEMS, device.autopersuadeFamiliarsGems);
  addRarities(gems, device.GetAutopersuadeFamiliarsGemsRarities(heroID()),
              device.GetAutopersuadeGemsFamiliarRarity);
  Add(LanguageLink::UI_DECLINE_DUPES, device.declineFamiliarDupes);
  addRarities(dupes, device.GetDeclineFamiliarRarities(heroID()), device.GetDeclineFamiliarRarity);
  // Gold and gems exclude each other for the same rarity. One loop filled both, so they hold the
  // same ids, and OnGroupChanged relies on that when it looks up a rival's row.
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

// The setting is a fraction and the slider shows percent: 0.35 starts at 35, and moving to 40
// stores 0.4. The handler keeps a reference to the setting, which must therefore outlive the
// slider. The value is stored before the optional callback gets it.
void GameSettingsGeneralPanel::AddSlider(std::string_view link, Setting<float>& volume, void (*then)(float)) {
  auto* tile = AddRow(*sliderPrefab, link)->GetBelow<SliderTile>(true);
  tile->Create({.name = Language::GetString(link), .start = std::nearbyint(volume * 100)});
  tile->slider->changed.Add(this, [&volume, then](float value) {
    volume = value / 100;
    if (then) then(volume);
  });
}

// Adds a box that is either a sub row of the present master or the new master itself. The first
// box on the page must not be a sub row, as UpdateSubRows asks each sub row's master for its
// state.
CheckBoxTile& GameSettingsGeneralPanel::AddBox(std::string_view link, bool on, Changed changed, bool isSub) {
  Object* row = AddRow(isSub ? *subRowPrefab : *checkBoxPrefab, link);
  // On mobile the row gets the height of a fingertip and keeps its width.
  if (AppInfo::IsMobile()) row->SetSizeDelta({row->box().sizeDelta.x, Pointers::fingertip});
  auto* box = row->GetBelow<CheckBoxTile>(true);
  box->Create({Language::GetString(link)}, {.on = on});
  // The look is updated after any box's click, since each may be the master of some rows.
  box->AddOnClickedCallback([this, box, changed = std::move(changed)](auto&) {
    if (changed) changed(box->isChecked());
    UpdateSubRows();
  });
  if (isSub) {
    // Takes the master as it is now; boxes added later don't change whose row this is.
    subRows.emplace_back(row, master);
  } else {
    master = box;
  }
  return *box;
}

// With opposite, the box shows the reverse of the setting, and one comparison serves both
// directions. A stored false gives a checked box, as false != true; unchecking it stores true in
// the same way. The callback runs last, so it can read the new value from the device.
void GameSettingsGeneralPanel::Add(std::string_view link, Setting<bool>& stored, Storing how) {
  auto store = [&stored, how](bool on) {
    stored = on != how.opposite;
    if (how.then) how.then();
  };
  AddBox(link, stored.get() != how.opposite, store, how.isSub);
}

void GameSettingsGeneralPanel::AddToGroup(Group& group, int id, const std::string& label, bool on) {
  // The new state is ignored because OnGroupChanged reads all the boxes of the group. The handler
  // refers to the group itself, so the group must stay in place as long as its boxes. An id used
  // twice would leave only the later box in the map.
  group.rows[id] = &AddBox(label, on, [this, &group](bool) { OnGroupChanged(group); }, true);
}

// Unchecks in the rival group whatever is checked in the changed one, then stores both. If epic is
// on for gold and the player checks it for gems, gold's epic goes off. A checked id that the rival
// lacks would make at() throw.
void GameSettingsGeneralPanel::OnGroupChanged(Group& changed) {
  if (changed.rival)
    for (auto& [id, box] : changed.rows)
      if (box->isChecked()) changed.rival->rows.at(id)->SetChecked(false);
  // The rival is stored as well, since the loop above may have changed it, and only after that
  // loop, so the map holds the new states. It is null for groups without one.
  for (Group* group : {&changed, changed.rival}) {
    if (!group) continue;
    Switches switches;
    for (auto& [id, box] : group->rows) switches[id] = box->isChecked();
    (Current::device().*group->store)(heroID(), std::move(switches));
  }
}

// Below a master that is off they keep their states, dimmed and locked.
void GameSettingsGeneralPanel::UpdateSubRows() {
  // Goes through all pairs, so the result is right whichever box was clicked.
  for (auto& [row, itsMaster] : subRows) {
    auto* look = row->Get<GroupAlpha>();
    look->interactable = itsMaster->isChecked();
    look->alpha = look->interactable ? 1 : 0.5f;
  }
}

// Turns a volume into decibels along a square root: 1 gives 0, 0.25 gives -40 and 0 gives -80. The
// volume must not be negative, or the root is not a number.
void GameSettingsGeneralPanel::SetSoundVol(float volume) {
  constexpr float silence = -80;  // decibels
  if (auto& audio = GameData::instance().audioManager)
    audio->object()->GetBelow<AudioSourcePool>()->SetDecibels((1 - std::sqrt(volume)) * silence);
}

// ---- the display

void GameSettingsGeneralPanel::ApplyDisplay() {
  auto* application = Application::Current();
  // Without an application, or with a headless window, the settings stay stored but there is
  // nothing to apply them to.
  if (!application || application->window().isHeadless()) return;
  auto& window = application->window();
  // Changes the mode only when it differs from the window's, so picking a resolution doesn't set
  // the same mode again.
  if (bool full = Current::device().fullscreen; full != window.isFullScreen()) window.SetFullScreen(full);
  if (auto size = StoredResolution()) window.SetResolution(int(size->x), int(size->y));
}

void GameSettingsGeneralPanel::OnResolutionDropdown() {
  auto* window = Current::windows().NewDropdownWindow(Language::GetString(LanguageLink::UI_RESOLUTION));
  if (!window) return;
  auto& resolutions = VariableBook::Get().gameResolutions;
  std::string current = ResolutionText(StoredResolution().value_or(Screen::Size()));
  DropdownList::Rows choices;
  for (int id = 0; id < std::ssize(resolutions); ++id) {
    choices.push_back(std::make_shared<MyDropdownItemModel>(id, ResolutionText(resolutions[id])));
    // The last match wins. If none of the offered sizes equals the current one, resolutionSelected
    // keeps its earlier value.
    if (choices.back()->title == current) resolutionSelected = id;
  }
  // The panel may be gone by the time a choice is made, so its text is touched only if the Ref
  // still holds. The choice's id is its index in the resolutions. The size must be stored before
  // ApplyDisplay, which reads it from the device.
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
