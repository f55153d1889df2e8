/*
 * Makes a battle ready to be shown: it takes the record, copies the player's settings and hands
 * the replay a table that leads from action codes to handlers. The replay looks up the actions of
 * its queue there, one after the other, and passes over a code without an entry with a warning.
 */
#include "battle/replay/BattleActions.h"

#include "battle/model/BattleActionCodes.h"
#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "device/PersistentPlayerData.h"
#include "startup/Current.h"

namespace stelmaran {

void BattleActions::LoadDetails(BattleRecord& record) {
  this->record = &record;
  auto& device = Current::device();
  battleText = device.battleText;
  // Both the device's general switch and the battle type among those kept for heroID() must be on.
  battleAnimations = device.animations && HeroRecords::GetAnimationsType(HeroRecords::ANIMATION_TYPE_BATTLE,
                                                                         device.GetAnimationsTypes(heroID()));
  battleEffects = !device.reducedEffects;
  autoPilotDeathDisable = device.autoPilotDeathDisable;
  // Walks the fighters on the stage and may write to the record, so both have to be there by now.
  StartStatistics();

  using Self = BattleActions;
  // Built once and shared, which works because it holds only codes and member pointers; the
  // component itself goes along in Plays. The codes from ACTION_STACK_APPLIED on share one
  // handler.
  static const std::map<int, BattleReplay::Scene<Self>> scenes{
      {ACTION_DELAY, &Self::DoActionDelay},
      {ACTION_HEALTH_CHANGE, &Self::DoActionHealthChange},
      {ACTION_METER_CHANGE, &Self::DoActionMeterChange},
      {ACTION_METER_GAIN, &Self::DoActionMeterGain},
      {ACTION_BEGIN, &Self::DoActionBegin},
      {ACTION_ABILITY, &Self::DoActionAbility},
      {ACTION_TURN_START, &Self::DoActionTurnStart},
      {ACTION_TURN_END, &Self::DoActionTurnEnd},
      {ACTION_DEATH_CHANGE, &Self::DoActionDeathChange},
      {ACTION_ITEM_USED, &Self::DoActionItemUsed},
      {ACTION_ORDER, &Self::DoActionOrder},
      {ACTION_ENTITY_VALUES, &Self::DoActionEntityValues},
      {ACTION_ENTITIES_REMOVE, &Self::DoActionEntitiesRemove},
      {ACTION_ENTITIES_ADD, &Self::DoActionEntitiesAdd},
      {ACTION_TEAM_DATA_CHANGE, &Self::DoActionTeamDataChange},
      {ACTION_ABILITY_DATA, &Self::DoActionAbilityData},
      {ACTION_STACK_APPLIED, &Self::DoActionStatus},
      {ACTION_SKIP_TURN, &Self::DoActionStatus},
      {ACTION_RESTORE_TURN, &Self::DoActionStatus},
      {ACTION_BLOCK_SKILLS, &Self::DoActionStatus},
      {ACTION_BARRIER_DAMAGE, &Self::DoActionStatus},
      {ACTION_ROOT_SKILLS, &Self::DoActionStatus},
      {ACTION_DEFENSE_IGNORE_SKILLS, &Self::DoActionStatus},
      {ACTION_TRIGGER_ABILITY, &Self::DoActionStatus},
      {ACTION_BUFF_DAMAGE, &Self::DoActionStatus},
  };
  replay->Plays(*this, scenes);
}

}  // namespace stelmaran
