/*
 * Tracks which booster step the hero is on and when it ends. DoGetAdGorState derives both from the
 * hero's active boosts, while Watch moves a step ahead of the server and lets the boosts in the
 * reply set it right. When the countdown ends, AwaitEnd returns to step 0, tells the server and
 * asks for the cooldown, which has a timer of its own. Listeners learn of changes by broadcast. A
 * hero has to be in play when it is built.
 */
#include "store/model/AdGor.h"

#include "character/model/ServerOffset.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "device/PersistentPlayerData.h"
#include "engine/motion/Clock.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "net/areas/CharacterDALC.h"
#include "store/model/AdgorRef.h"

namespace stelmaran {

namespace {

int64_t LengthOfBoost(const ConsumableRef& boost) { return std::atoll(boost.value.c_str()); }

bool IsAmong(const std::vector<int>& ids, const ConsumableModifierData& boost) {
  return boost.isActive() && std::ranges::count(ids, boost.consumableRef->id);
}

}  // namespace

std::string AdGor::GetNameplateColorString(std::string_view text) {
  return Util::colorString(text, VIPGOR_NAMEPLATE_COLOR);
}

std::string AdGor::ConvertNameplateAS3ToLocal(std::string text) {
  // Stepping on by the length of what was put in keeps the search from going over it again.
  for (auto [old, now] : {std::pair<std::string_view, std::string_view>{"<font color='", "<color="},
                          {"'>", ">"},
                          {"</font>", "</color>"}})
    for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += now.size())
      text.replace(at, old.size(), now);
  return text;
}

AdGor::AdGor() {
  DoGetAdGorState();
  CheckCoolDown();
}

int64_t AdGor::Now() { return std::llround(engine::Clock::RealNow() * 1000); }

// Takes the ids of the steps to be consecutive: with 70 as the first, step 3 is consumable 72.
const ConsumableRef* AdGor::StepConsumable(int step) {
  const auto& ids = VariableBook::Get().adgorRef->adgorIDs;
  return ids.empty() ? nullptr : ConsumableBook::Lookup(ids.front() + step - 1);
}

const ConsumableModifierData* AdGor::getVipgorData() {
  if (auto* hero = Character::Playing())
    for (const auto& boost : hero->consumableModifiers())
      if (IsAmong(VariableBook::Get().adgorRef->vipgorIDs, *boost)) return boost.get();
  return nullptr;
}

void AdGor::DoGetAdGorState() {
  const auto& ids = VariableBook::Get().adgorRef->adgorIDs;
  const ConsumableModifierData* running = nullptr;
  for (const auto& boost : Character::Playing()->consumableModifiers())
    if (IsAmong(ids, *boost)) running = boost.get();
  // A running VIP booster outranks the steps, whatever the order of the boosts.
  if (auto* vip = getVipgorData()) running = vip;
  if (!running) {
    timer.Stop();
    millisecondsTotal = end = 0;
    return SetStep(0);
  }
  // With 70 as the first id, a running 72 is step 72 - 70 + 1 = 3. The subtraction is reached only
  // for a boost found in ids, so the list isn't empty there.
  current = hasVipgorActive() ? TOTAL_STEPS : running->consumableRef->id - ids.front() + 1;
  SetTimer(LengthOfBoost(*running->consumableRef), running->getMillisecondsRemaining());
  SetStep(current);
}

void AdGor::SetStep(int step) {
  current = step;
  Broadcast(AdGorEvent::ADGOR_STEP_CHANGE);
}

// The step shows at once, and stays when the server refuses it. Its reply may grant more than one.
void AdGor::Watch() {
  auto* next = StepConsumable(current + 1);
  if (watching || current >= TOTAL_STEPS || !next) return;
  watching = true;
  // Only the first step starts the countdown here; for later ones it runs on until the boosts in
  // the reply set it anew.
  if (current == 0) SetTimer(LengthOfBoost(*next), LengthOfBoost(*next));
  SetStep(current + 1);
  auto onReply = [model = engine::Ref(this)](const ServerObject& reply) {
    // Cleared before the error check, so that a refused step doesn't block the next video. The
    // reply may come when the model is gone, and the hero's boosts are updated even then.
    if (model) model->watching = false;
    if (reply.Has(Keys::ERROR_CODE))
      return D::LogError(
          fmt::format("AdGor::OnUseAdGorConsumableModifier::{}", reply.GetInt(Keys::ERROR_CODE)));
    Character::Playing()->consumableModifiers = ConsumableModifierData::listFromServerObject(reply);
    if (model) model->DoGetAdGorState();
  };
  // current is already the new step here: from step 0 it sends 1.
  CharacterDALC::instance().doUseAdGorConsumableModifier(next->id, current).Await(onReply);
}

void AdGor::SetTimer(int64_t total, int64_t remaining) {
  millisecondsTotal = total;
  // Set before the routine starts, since AwaitEnd waits by it.
  end = Now() + ServerOffset::Bounded(remaining);
  timer.Stop();
  timer = engine::Routines::Start(this, AwaitEnd());
  Broadcast(AdGorEvent::ADGOR_TIMER_INIT);
}

engine::Routine AdGor::AwaitEnd() {
  // Reads the clock again after each wait, and waits on if time is left.
  do co_await engine::RealSeconds(double(GetMillisecondsRemaining()) / 1000);
  while (GetMillisecondsRemaining() > 0);
  millisecondsTotal = 0;
  SetStep(0);
  Broadcast(AdGorEvent::ADGOR_TIMER_FINISH);
  CharacterDALC::instance().doAdgorTimerFinish().Forget();
  CheckCoolDown();
}

void AdGor::CheckCoolDown(std::function<void()> then) {
  // A reply with neither key leaves the cooldown as it was. The callback runs in that case too,
  // and after an error.
  auto onReply = [this, then](const ServerObject& reply) {
    if (reply.Has(Keys::ERROR_CODE)) {
      D::LogError(fmt::format("AdGor::onCheckAdgorCooldown::{}", reply.GetInt(Keys::ERROR_CODE)));
    } else if (reply.Has(Keys::ADGOR_COOLDOWN)) {
      cooldownEnd = Now() + ServerOffset::Bounded(reply.GetLong(Keys::ADGOR_COOLDOWN));
      timerCooldown.Stop();
      if (GetCooldownRemaining() > 0) timerCooldown = engine::Routines::Start(this, AwaitCooldown());
      Broadcast(AdGorEvent::ADGOR_COOLDOWN_UPDATE);
    }
    if (then) then();
  };
  CharacterDALC::instance().doCheckAdGorCooldown().AwaitQuietly(WhileAlive(this, onReply));
}

// GetCooldownRemaining stops at 0, which ends the loop; a negative rest would count as true and
// keep it going.
engine::Routine AdGor::AwaitCooldown() {
  while (int64_t left = GetCooldownRemaining()) co_await engine::RealSeconds(double(left) / 1000);
  Broadcast(AdGorEvent::ADGOR_COOLDOWN_UPDATE);
}

// A device says thank you once.
void AdGor::PurchaseComplete() {
  auto* vip = getVipgorData();
  if (!vip) return;
  // Cooldown and step are refreshed at each purchase; the flag below holds back only the thanks.
  CheckCoolDown();
  DoGetAdGorState();
  Broadcast(AdGorEvent::ADGOR_UPDATE);
  auto& thanked = PersistentPlayerData::instance().viewVipgorPurchaseSuccess;
  if (thanked) return;
  thanked = true;
  thankForPurchase(vip->consumableRef);
}

}  // namespace stelmaran
