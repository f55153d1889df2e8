#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleControls.h"
#include "battle/hud/BattleEntitySelectWindow.h"
#include "battle/model/BattleRecord.h"
#include "core/ErrorCode.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/lists/ItemSelectWindow.h"
#include "items/model/goods/ConsumableBook.h"
#include "net/areas/BattleDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// The kinds of potions that would do a fighter some good. One that only fills a shield isn't offered for
// sale.
std::vector<int> PotionsFor(const BattleEntity& fighter) {
  constexpr int SUPER = ConsumableRef::CONSUMABLE_TYPE_SUPER_POTION;
  if (fighter.isDead()) return {SUPER, ConsumableRef::CONSUMABLE_TYPE_REVIVE_POTION};
  if (fighter.healthCurrent() < fighter.healthTotal)
    return {SUPER, ConsumableRef::CONSUMABLE_TYPE_HEALING_POTION};
  bool owned = Character::Playing()->inventory.getItemTypeQty(ItemRef::ITEM_TYPE_CONSUMABLE, SUPER) > 0;
  return owned && fighter.shieldCurrent() < fighter.shieldTotal ? std::vector{SUPER} : std::vector<int>();
}

}  // namespace

bool BattleControls::GetConsumablesAllowed(const BattleEntity* fighter) const {
  bool here = record->kind().allowsPotions || Current::project().dungeon;
  return here && (!fighter || fighter->consumables > 0);
}

void BattleControls::DoConsumablesSelect() {
  if (!GetConsumablesAllowed()) return windows().ShowErrorCode(ErrorCode::BATTLE_CONSUMABLE_DISABLED);
  Fighters patients = stage->Select([this](auto& fighter) {
    return fighter.isMine() && GetConsumablesAllowed(&fighter) && !PotionsFor(fighter).empty();
  });
  if (patients.empty()) return windows().ShowErrorCode(ErrorCode::NO_CONSUMABLE_TARGETS);
  auto* picker = windows().NewBattleEntitySelectWindow(
      patients, Language::GetString(LanguageLink::BATTLE_ENTITY_SELECT_POTION));
  if (picker) picker->SELECT.Add(this, &BattleControls::OnConsumablesSelect);
}

void BattleControls::OnConsumablesSelect(BattleEntity* patient) {
  if (windows().HasDialogByClass("ItemSelectWindow")) return;
  if (patient->consumables < 1) return windows().ShowErrorCode(ErrorCode::DUNGEON_CONSUMABLE_LIMIT);
  auto kinds = PotionsFor(*patient);
  if (kinds.empty())
    return windows().ShowError(Language::GetString(LanguageLink::BATTLE_ENTITY_NO_POTIONS_NEEDED));

  auto potions = ConsumableBook::GetConsumablesByTypes(kinds);
  ItemSelectWindow* list = windows().NewItemSelectWindow();
  if (!list) return;
  list->SELECT.Add(this, [this, index = patient->index](ItemSelectWindow* chosen) {
    if (!GetLocked()) BattleDALC::instance().doConsumable(index, chosen->selectedItem->id).Forget();
  });
  list->LoadDetails({potions.begin(), potions.end()}, "Battle", patient->Name());
}

void BattleControls::DoFormationSelect() {
  if (!record->battleRules.allowSwitch) {
    windows().NewConfirmMessageWindow(windows().GetErrorName(),
                                      Language::GetString(LanguageLink::ERROR_CANNOT_SWITCH));
    return;
  }
  windows().NewBattleEntitySelectWindow(stage->GetControlledEntities(),
                                        Language::GetString(LanguageLink::UI_BATTLE_FORMATION_DESC),
                                        BattleEntitySelectWindow::Mode::Drag);
}

}  // namespace stelmaran
