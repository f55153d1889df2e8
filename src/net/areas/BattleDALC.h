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

  // From each request until the area's next message. The battle's controls stay locked until the actions
  // come.
  engine::Event<bool> waitingChanged;
  bool doingResult = false;  // the battle clears it when it shows the results

  Request doAbility(int abilityID, std::optional<int> targetIndex = {}) {
    return Send(ABILITY, {{Keys::BATTLE_ABILITY_ID, abilityID}, {Keys::BATTLE_ENTITY_INDEX, targetIndex}});
  }
  Request doConsumable(int entityIndex, int itemID) {
    return Send(CONSUMABLE, {{Keys::BATTLE_ENTITY_INDEX, entityIndex}, {Keys::ITEM_ID, itemID}});
  }
  Request doResults() {
    doingResult = true;
    return Send(RESULTS);
  }
  Request doAuto(bool useDamageGain) { return Send(AUTO, {{Keys::BATTLE_USE_DAMAGE_GAIN, useDamageGain}}); }
  Request doOrder(const std::vector<int>& order) { return Send(ORDER, {{Keys::BATTLE_ENTITIES, order}}); }
  Request doQuit() { return Send(QUIT); }
  Request doCaptureAccept(int entityIndex, int serviceID, int currencyID, int currencyCost) {
    return Send(CAPTURE_ACCEPT, {{Keys::BATTLE_ENTITY_INDEX, entityIndex},
                                 {Keys::ITEM_ID, serviceID},
                                 {Keys::CURRENCY_ID, currencyID},
                                 {Keys::CURRENCY_COST, currencyCost}});
  }
  Request doCaptureDecline(int entityIndex) {
    return Send(CAPTURE_DECLINE, {{Keys::BATTLE_ENTITY_INDEX, entityIndex}});
  }
  Request doUseDamageGain() { return Send(USE_DAMAGE_GAIN); }

  void parse(const ServerObject& params) override;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool waiting() const { return isWaiting; }  // for the area's next message

 protected:
  Request Send(int action, ServerObject params = {}, bool idleTimer = true) override;
  void Reset() override;

 private:
  void SetWaiting(bool waiting);
  bool isWaiting = false;
};

}  // namespace stelmaran
