#pragma once
#include "engine/input/PointerHandler.h"
#include "engine/text/Text.h"

namespace stelmaran {

class GameRequirement;

// The base of all tiles of the menu and of battles. It isn't there while its feature is locked. A tile says
// what its click does (DoClick) and refreshes itself when its owner asks (DoUpdate).
class MainUIButton : public engine::Component, public engine::PointerHandler {
 public:
  enum BUTTONTYPE {
    NONE,
    QUEST,
    PVP,
    RAID,
    FISHING,
    GAUNTLET,
    FAMILIARS,
    DAILY,
    DAILYBONUS,
    SERVICE,
    CRAFT,
    GVG,
    SHOP,
    FRIEND,
    GUILD,
    PLAYER,
    SETTINGS,
    INVASION,
    RIFT,
    SERVICE_CREDITS,
    SERVICE_GOLD,
    SERVICE_ENERGY,
    SERVICE_TICKETS,
    BRAWL,
    CHAT,
    BATTLE_CONSUMABLE,
  };

  virtual void Create() {}  // ends with LoadDetails
  void LoadDetails(const std::string& text = "", const GameRequirement* requirement = nullptr);
  virtual void DoUpdate();
  virtual void DoClick() {}
  bool MetGameRequirement() const;  // otherwise the player hears what is missing

  void EnableButton() { SetAvailable(true); }
  void DisableButton() { SetAvailable(false); }  // hides it
  void AddGrayscale();
  void ClearGrayscale();
  void UpdateGrayscale();  // after a change of its pictures

  bool available() const { return open; }
  bool grayscale() const { return grey; }

  int Takes() const override { return Hover; }
  void OnPointerEnter(const engine::PointerEvent&) override { ShowCurrency(true); }
  void OnPointerExit(const engine::PointerEvent&) override { ShowCurrency(false); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void SetRequirement(const GameRequirement* requirement) { locked = requirement; }
  const GameRequirement* requirement() const { return locked; }

 protected:
  void OnCreated() override;
  bool IsUnlocked() const;

  bool hasRequirementException = false;

 private:
  void onClicked();
  void ShowCurrency(bool focus);
  void SetAvailable(bool available);

  int kind = NONE;
  bool open = true, grey = false;
  const GameRequirement* locked = nullptr;
  engine::Ref<engine::Text> buttonTxt;

  COMPONENT(MainUIButton, Component, (kind, "type"), hasRequirementException, (buttonTxt, "buttonTxt?"))
};

}  // namespace stelmaran
