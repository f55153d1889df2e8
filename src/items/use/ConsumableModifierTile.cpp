#include "items/use/ConsumableModifierTile.h"

#include <charconv>

#include "assets/AssetLoader.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/ConsumableRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/modifiers/GameModifierWindows.h"

namespace stelmaran {

void ConsumableModifierTile::LoadDetails(std::shared_ptr<const ConsumableModifierData> boost, bool) {
  GameTimeTile::LoadDetails(true);
  consumableData = std::move(boost);
  if (!consumableData) return;
  const ConsumableRef& item = *consumableData->consumableRef;
  int assetType = AssetURL::GetAssetType(&item, true);
  bool isLayout = false;
  SetAsset(AssetLoader::GetSpriteAsset(assetType, item.icon(), isLayout));
  if (auto layout = isLayout ? AssetLoader::GetPrefabAsset(assetType, item.icon()) : nullptr)
    SetAsset(*layout);
  StopRoutines();
  if (running()) StartRoutine(CountDown());
}

// The menu is switched off during battles, which ends the routine.
void ConsumableModifierTile::OnEnabled() {
  GameTimeTile::OnEnabled();
  if (consumableData) StartRoutine(CountDown());
}

engine::Routine ConsumableModifierTile::CountDown() {
  for (int64_t left = 1; left > 0;) {
    left = consumableData->getMillisecondsRemaining();
    SetTime(double(left), double(totalMilliseconds()));
    co_await engine::Seconds(1);
  }
  CHANGE.Raise();
}

int64_t ConsumableModifierTile::totalMilliseconds() const {
  const std::string& value = consumableData->consumableRef->value;
  int64_t total = 0;
  std::from_chars(value.data(), value.data() + value.size(), total);
  return total;
}

void ConsumableModifierTile::OnTileClick() {
  if (!consumableData) return;
  const ConsumableRef& item = *consumableData->consumableRef;
  Current::windows().NewGameModifierTimeWindow(
      RunningBonus{.name = item.coloredName(),
                   .millisecondsRemaining = consumableData->getMillisecondsRemaining(),
                   .millisecondsTotal = totalMilliseconds(),
                   .modifiers = item.modifiers});
}

}  // namespace stelmaran
