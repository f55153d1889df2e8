#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct GuildData;
class GuildHallCosmeticRef;
class GuildHallCosmeticTypeRef;
class Instance;
class InstanceGuildHallInterface;
class InstanceObject;

// Steps through the places of a guild's hall and through the looks of each. A change shows at once, and is
// saved when the player has paused for a moment.
class InstanceGuildHallEditBar : public engine::Selectable {
 public:
  static constexpr int SAVE_DELAY = 500;  // milliseconds

  void LoadDetails(Instance& instance, InstanceGuildHallInterface& window);
  void SetData(std::shared_ptr<GuildData> data);
  void UpdateSelectedType(bool glow);
  void UpdateSelectedCosmetic();
  void AdjustSelectedType(int step);
  void AdjustSelectedCosmetic(int step);
  void ClearGlowingObjects();
  void Finish();  // saves at once what waits to be saved
  const GuildHallCosmeticRef* GetSelectedCosmetic() const;

  int Takes() const override { return Selectable::Takes() | Wheel; }
  void OnWheel(const engine::PointerEvent& event) override;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const GuildHallCosmeticTypeRef* GetSelectedType() const { return selectedType; }

 private:
  std::vector<const GuildHallCosmeticRef*> Choices() const;  // for the selected type, at the guild's level
  void SelectType(int id);                                   // unless it isn't on offer
  void StartSaveTimer();
  void SaveData();
  void OnTypeBtn(int step);
  void OnCosmeticBtn(int step);
  void OnTypeDropdown();

  Ref<Button> cosmeticLeftBtn, cosmeticRightBtn;
  Ref<Text> typeTxt, cosmeticTxt;
  Ref<Image> cosmeticIcon;
  Ref<Instance> instance;
  Ref<InstanceGuildHallInterface> hallInterface;
  std::shared_ptr<GuildData> guildData;
  std::vector<const GuildHallCosmeticTypeRef*> types;
  const GuildHallCosmeticTypeRef* selectedType = nullptr;
  std::vector<Ref<InstanceObject>> glowingObjects;
  engine::Tween saveTimer;

  COMPONENT(InstanceGuildHallEditBar, Selectable, cosmeticLeftBtn, cosmeticRightBtn, (typeTxt, "dropTxt"),
            cosmeticTxt, cosmeticIcon, OnTypeBtn, OnCosmeticBtn, OnTypeDropdown)
};

// The hall's edit mode: a frame around the screen, and that bar. It is on no stack; the hall destroys it.
class InstanceGuildHallInterface : public WindowsMain {
 public:
  using WindowsMain::Choose, WindowsMain::PlaySound;

  static InstanceGuildHallInterface* New(WindowGenerator& windows, Instance& instance);
  void LoadDetails(Instance* instance);
  void SetButtons(bool on);  // the ways out
  void OnClose() override;

  Ref<InstanceGuildHallEditBar> editBar;

 private:
  void OnLeaving() override { editBar->Finish(); }
  void SetData(std::shared_ptr<GuildData> data);
  void OnInventoryBtn();

  Ref<Button> inventoryBtn;
  std::shared_ptr<GuildData> guildData;

  COMPONENT(InstanceGuildHallInterface, WindowsMain, editBar, inventoryBtn, OnInventoryBtn)
};

}  // namespace stelmaran
