#pragma once
#include "engine/text/Text.h"
#include "ui/framework/MainUIButton.h"
#include "ui/menu/widgets/GameTextSprite.h"

namespace stelmaran {

class BattleControls;

// A tile of the HUD that acts on its battle.
class MenuInterfaceBattleTile : public MainUIButton {
 public:
  void SetUsable(bool usable);

 protected:
  void LoadBattle(BattleControls& battle, std::string_view label, int requirement);

  engine::Ref<BattleControls> battle;
  COMPONENT(MenuInterfaceBattleTile, MainUIButton)
};

// Goes round the speeds of the replay. The device keeps each hero's choice.
class MenuInterfaceBattleSpeedTile : public MenuInterfaceBattleTile {
 public:
  using MainUIButton::Create;
  void Create(BattleControls& battle);
  void DoUpdate() override;
  void DoClick() override;
  void SetSpeed(int index);
  int speedIndex() const;

 private:
  engine::Ref<engine::Text> speedTxt;
  std::vector<engine::Ref<engine::Object>> speedIcons;
  COMPONENT(MenuInterfaceBattleSpeedTile, MenuInterfaceBattleTile, speedTxt, speedIcons)
};

class MenuInterfaceBattleFormationTile : public MenuInterfaceBattleTile {
 public:
  using MainUIButton::Create;
  void Create(BattleControls& battle);
  void DoClick() override;

  COMPONENT(MenuInterfaceBattleFormationTile, MenuInterfaceBattleTile)
};

class MenuInterfaceBattleConsumablesTile : public MenuInterfaceBattleTile {
 public:
  using MainUIButton::Create;
  void Create(BattleControls& battle);
  void DoClick() override;

  COMPONENT(MenuInterfaceBattleConsumablesTile, MenuInterfaceBattleTile)
};

// The rage that a fighter has gathered, and can spend in its turn.
class BattleDamageGainTile : public GameTextSprite {
 public:
  engine::Event<> SELECT;

  void SetDamageGain(int gain);
  static std::string GetTooltipText(int gain);

  int Takes() const override { return GameTextSprite::Takes() | Click; }
  void OnPointerClick(const engine::PointerEvent&) override;

 private:
  engine::Ref<engine::Text> gainTxt;
  COMPONENT(BattleDamageGainTile, GameTextSprite, gainTxt)
};

}  // namespace stelmaran
