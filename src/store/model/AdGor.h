#pragma once
#include "core/EventNames.h"
#include "core/Hook.h"
#include "core/Messenger.h"
#include "engine/motion/Routine.h"

namespace stelmaran {

class ConsumableModifierData;
class ConsumableRef;

// The booster that rewarded videos fill step by step, and its paid sister, the VIP booster, which counts as
// the last step. The first step begins the countdown. It is built from the hero's boosts, which are the
// server's, and broadcasts AdGorEvents; its timers end with it.
class AdGor : public Messenger, public engine::Mortal {
 public:
  static constexpr int TOTAL_STEPS = 5;
  static constexpr std::string_view VIPGOR_NAMEPLATE_COLOR = "f7b614";
  static std::string GetNameplateColorString(std::string_view text);
  static std::string ConvertNameplateAS3ToLocal(
      std::string text);  // the server still writes the former client's markup

  static inline Hook<void(const ConsumableRef* vipBooster)> thankForPurchase;

  AdGor();
  void PurchaseComplete();  // a VIP item has been used

  int step() const { return current; }
  static const ConsumableRef* StepConsumable(int step);  // from 1; none when the game data lacks it
  static const ConsumableModifierData* getVipgorData();  // none unless one runs
  static bool hasVipgorActive() { return getVipgorData(); }
  int64_t MillisecondsTotal() const { return millisecondsTotal; }
  int64_t GetMillisecondsRemaining() const { return end - Now(); }
  int64_t GetCooldownRemaining() const { return std::max<int64_t>(0, cooldownEnd - Now()); }

  void Watch();  // a video has been seen
  void CheckCoolDown(std::function<void()> then = {});

 private:
  static int64_t Now();
  void DoGetAdGorState();
  void SetStep(int step);
  void SetTimer(int64_t total, int64_t remaining);
  engine::Routine AwaitEnd();
  engine::Routine AwaitCooldown();

  int current = 0;
  int64_t millisecondsTotal = 0, end = 0, cooldownEnd = 0;  // by the real clock
  bool watching = false;                                    // the server hasn't answered a step yet
  engine::RoutineHandle timer, timerCooldown;
};

}  // namespace stelmaran
