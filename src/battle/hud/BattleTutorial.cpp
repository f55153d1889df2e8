#include "battle/abilities/AbilityTile.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleControls.h"
#include "battle/hud/BattleHudTiles.h"
#include "battle/hud/BattleUI.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "data/AppInfo.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

AbilityTile* BattleControls::GetFirstAbilityTile(bool cost) const {
  for (auto& tile : abilityTiles)
    if ((tile->abilityRef()->meterCost() > 0) == cost) return tile.get();
  return nullptr;
}

void BattleControls::CheckTutorial() {
  constexpr float BADLY_HURT = 0.4f;
  if (!TutorialManager::CanShow() || !running() || Character::Playing()->autoPilot || record->replay) return;
  const Tutorial& seen = Character::Playing()->tutorial;
  auto showOn = [](AbilityTile* tile, int id, const TutorialStep& step) {
    if (!tile || !tile->clickable()) return false;
    tile->RemoveTweenKeys();
    return TutorialManager::ShowStep(id, tile->object(), step);
  };
  AbilityTile *basic = GetFirstAbilityTile(false), *advanced = GetFirstAbilityTile(true);

  TutorialStep use{.targetEventType = TutorialEvent::PointerClick};
  if (showOn(basic, Tutorial::BATTLE_ABILITY_BASIC, use)) return;
  if (seen.GetState(Tutorial::BATTLE_ABILITY_BASIC) &&
      showOn(advanced, Tutorial::BATTLE_ABILITY_ADVANCED, use))
    return;

  if (seen.GetState(Tutorial::BATTLE_ABILITY_ADVANCED)) {
    TutorialStep hint{.targetEventType = TutorialEvent::PointerDown, .stageTrigger = true, .shadow = false};
    if (AppInfo::IsMobile() && showOn(basic, Tutorial::ABILITY_DESCRIPTION_MOBILE, hint)) return;
    hint.targetEventType = TutorialEvent::PointerClick;
    if (abilityTiles.size() >= 3 && showOn(basic, Tutorial::BATTLE_ABILITY_CONSERVE, hint)) return;
  }

  Fighters hurt = stage->Select([this](auto& fighter) {
    return fighter.isMine() && fighter.healthPerc() <= BADLY_HURT && GetConsumablesAllowed(&fighter);
  });
  engine::Object* potions = battleUI->battleConsumablesTile->object();
  if (hurt.empty() || !potions->active()) return;
  TutorialStep drink{.popup = {.width = 250, .position = {float(AppInfo::GetLeftOffset()), 0}},
                     .stageTrigger = true,
                     .shadow = false};
  drink.func = WhileAlive(this, [this] { CheckTutorial(); });
  TutorialManager::ShowStep(Tutorial::BATTLE_CONSUMABLES, potions, std::move(drink));
}

}  // namespace stelmaran
