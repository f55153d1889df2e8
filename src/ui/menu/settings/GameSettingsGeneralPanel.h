#pragma once
#include "device/HeroRecords.h"
#include "engine/ui/Button.h"
#include "ui/menu/settings/ServerFlags.h"

namespace stelmaran {

// The column of the player's preferences. Each row is named after its label's link.
class GameSettingsGeneralPanel : public engine::Component {
 public:
  void LoadDetails();
  bool SaveChanges() { return serverFlags.SaveChanges(); }
  // For a control of the layout: turns the mixer's sounds down, from 1 to 0. The stored volume stays.
  void SetSoundVol(float volume);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool CheckChanges() const { return serverFlags.CheckChanges(); }

 private:
  using Changed = std::function<void(bool on)>;
  // The sub-rows of a list that the device keeps for each hero.
  struct Group {
    void (HeroRecords::*store)(int charID, Switches switches);
    std::map<int, engine::Ref<CheckBoxTile>> rows;  // by id
    Group* rival = nullptr;                         // no id is on in both
  };

  void CreateSliders();
  void CreateDisplayRows();
  void CreateCheckboxes();
  void CreateFamiliarRows();

  engine::Object* AddRow(const engine::Object& prefab, std::string_view name);
  void AddHeading(std::string_view link);
  void AddSlider(std::string_view link, Setting<float>& volume, void (*then)(float) = nullptr);
  CheckBoxTile& AddBox(std::string_view link, bool on, Changed changed = {}, bool isSub = false);
  struct Storing {
    bool opposite = false;  // the box is on when the setting is off
    void (*then)() = nullptr;
    bool isSub = false;
  };
  void Add(std::string_view link, Setting<bool>& stored) { Add(link, stored, {}); }
  void Add(std::string_view link, Setting<bool>& stored, Storing how);
  void AddSub(std::string_view link, Setting<bool>& stored, void (*then)() = nullptr) {
    Add(link, stored, {.then = then, .isSub = true});
  }
  void AddServer(std::string_view link, ServerFlags::Flag flag) {
    serverFlags.Show(flag, AddBox(link, false));
  }
  void AddToGroup(Group& group, int id, const std::string& label, bool on);
  void OnGroupChanged(Group& group);
  void UpdateSubRows();
  static void ApplyDisplay();
  void OnResolutionDropdown();

  engine::Ref<engine::Object> content, headingPrefab, checkBoxPrefab, subRowPrefab, sliderPrefab,
      dropdownPrefab, textPrefab;
  engine::Ref<CheckBoxTile> master;  // of the sub-rows that are added next
  std::vector<std::pair<engine::Ref<engine::Object>, engine::Ref<CheckBoxTile>>>
      subRows;  // with their masters
  engine::Ref<engine::Text> resolutionTxt;
  int resolutionSelected = 0;
  ServerFlags serverFlags;
  Group animations{&HeroRecords::SetAnimationsTypes}, dupes{&HeroRecords::SetDeclineFamiliarRarities},
      merchants{&HeroRecords::SetDeclineMerchantsRarities},
      gold{&HeroRecords::SetAutopersuadeFamiliarsGoldRarities},
      gems{&HeroRecords::SetAutopersuadeFamiliarsGemsRarities};

  COMPONENT(GameSettingsGeneralPanel, Component, content, headingPrefab, checkBoxPrefab, subRowPrefab,
            sliderPrefab, dropdownPrefab, textPrefab, OnResolutionDropdown, SetSoundVol)
};

}  // namespace stelmaran
