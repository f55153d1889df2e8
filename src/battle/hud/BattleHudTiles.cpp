#include "battle/hud/BattleHudTiles.h"

#include "battle/hud/BattleControls.h"
#include "battle/model/AbilityRef.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "engine/input/Pointers.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "startup/Current.h"
#include "ui/framework/widgets/TextTooltip.h"

namespace stelmaran {

void MenuInterfaceBattleTile::LoadBattle(BattleControls& battle, std::string_view label, int requirement) {
  this->battle = &battle;
  LoadDetails(Language::GetString(label), VariableBook::GetGameRequirement(requirement));
}

void MenuInterfaceBattleTile::SetUsable(bool usable) {
  if (usable != grayscale()) return;
  Get<engine::Button>()->SetInteractable(usable);
  usable ? ClearGrayscale() : AddGrayscale();
}

// ---- speed

void MenuInterfaceBattleSpeedTile::Create(BattleControls& battle) {
  LoadBattle(battle, LanguageLink::UI_BATTLE_SPEED, GameRequirement::TYPE_BATTLE_SPEED);
  SetSpeed(Current::device().GetBattleSpeed());
}

int MenuInterfaceBattleSpeedTile::speedIndex() const { return battle->stage->speedIndex; }

void MenuInterfaceBattleSpeedTile::SetSpeed(int index) {
  battle->stage->speedIndex = std::clamp(index, 0, int(BattleStage::BATTLE_SPEEDS.size()) - 1);
  for (int i = 0; i < std::ssize(speedIcons); ++i) speedIcons[i]->SetActive(i == speedIndex());
  DoUpdate();
}

void MenuInterfaceBattleSpeedTile::DoUpdate() {
  MainUIButton::DoUpdate();
  if (!battle) return;
  double speed = std::nearbyint(battle->stage->GetSpeed() * 100) / 100;
  speedTxt->SetText(Language::GetString(LanguageLink::UI_NUMBER_MULTIPLIER, {Util::NumberFormat(speed)}));
  UpdateGrayscale();
}

void MenuInterfaceBattleSpeedTile::DoClick() {
  SetSpeed((speedIndex() + 1) % int(BattleStage::BATTLE_SPEEDS.size()));
  Current::device().SetBattleSpeed(speedIndex());
}

// ---- formation and potions

void MenuInterfaceBattleFormationTile::Create(BattleControls& battle) {
  LoadBattle(battle, LanguageLink::UI_BATTLE_FORMATION, GameRequirement::TYPE_BATTLE_FORMATION);
}
void MenuInterfaceBattleFormationTile::DoClick() { battle->DoFormationSelect(); }

void MenuInterfaceBattleConsumablesTile::Create(BattleControls& battle) {
  LoadBattle(battle, LanguageLink::UI_BATTLE_CONSUMABLES, GameRequirement::TYPE_BATTLE_CONSUMABLES);
}
void MenuInterfaceBattleConsumablesTile::DoClick() { battle->DoConsumablesSelect(); }

// ---- rage

void BattleDamageGainTile::SetDamageGain(int gain) {
  gainTxt->SetText(Util::NumberFormat(gain));
  LoadGameTextSprite(GetTooltipText(gain), false, TextTooltip::ARROW_POSITION_DOWN, object());
}

std::string BattleDamageGainTile::GetTooltipText(int gain) {
  return Util::colorString(Language::GetString(LanguageLink::BATTLE_ENRAGE) + ":", AbilityRef::NAME_COLOR) +
         "<br>" + Language::GetString(LanguageLink::BATTLE_ENRAGE_DESC, {Util::NumberFormat(gain)}, true);
}

void BattleDamageGainTile::OnPointerClick(const engine::PointerEvent&) {
  if (AppInfo::IsMobile() && active()) return;  // that press was for the tooltip
  SetActive(false);
  SELECT.Raise();
  engine::Pointers::Used().Raise();
}

}  // namespace stelmaran
