#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// The player's choices during a battle, which the server fights. What happens comes back as pushes of QUEUE.
class BattleDALC : public Area<BattleDALC, ServerExtension::BATTLE_DALC> {
 public:
  enum {
    QUEUE = 1,
    ABILITY,
    CONSUMABLE,
    RESULTS,
    AUTO,
    ORDER,
    QUIT,
    CAPTURE_ACCEPT,
    CAPTURE_DECLINE,
    USE_DAMAGE_GAIN,
  };

  // One choice at a time: from each request until the area's next message the battle's controls are locked.
  bool waiting() const { return isWaiting; }
  engine::Event<bool> waitingChanged;
  bool doingResult = false;  // the battle clears it when it shows the results

  void doAbility(int abilityID, std::optional<int> targetIndex = {}) {
    Send(ABILITY, {{Keys::BATTLE_ABILITY_ID, abilityID}, {Keys::BATTLE_ENTITY_INDEX, targetIndex}});
  }
  void doConsumable(int entityIndex, int itemID) {
    Send(CONSUMABLE, {{Keys::BATTLE_ENTITY_INDEX, entityIndex}, {Keys::ITEM_ID, itemID}});
  }
  void doResults() {
    doingResult = true;
    Send(RESULTS);
  }
  void doAuto(bool useDamageGain) { Send(AUTO, {{Keys::BATTLE_USE_DAMAGE_GAIN, useDamageGain}}); }
  void doOrder(const std::vector<int>& order) { Send(ORDER, {{Keys::BATTLE_ENTITIES, order}}); }
  void doQuit() { Send(QUIT); }
  void doCaptureAccept(int entityIndex, int serviceID, int currencyID, int currencyCost) {
    Send(CAPTURE_ACCEPT, {{Keys::BATTLE_ENTITY_INDEX, entityIndex},
                          {Keys::ITEM_ID, serviceID},
                          {Keys::CURRENCY_ID, currencyID},
                          {Keys::CURRENCY_COST, currencyCost}});
  }
  void doCaptureDecline(int entityIndex) {
    Send(CAPTURE_DECLINE, {{Keys::BATTLE_ENTITY_INDEX, entityIndex}});
  }
  void doUseDamageGain() { Send(USE_DAMAGE_GAIN); }

  void parse(const ServerObject& params) override;

 protected:
  ServerObject Send(int action, ServerObject params = {}, bool idleTimer = true) override;
  void Reset() override;

 private:
  void SetWaiting(bool waiting);
  bool isWaiting = false;
};

}  // namespace stelmaran
