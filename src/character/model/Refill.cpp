#include "character/model/Refill.h"

#include <climits>

#include "character/model/CharacterRecord.h"
#include "core/util/Saturating.h"
#include "data/VariableBook.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

struct Refill::Rules {
  std::string_view amount, milliseconds, cooldown;             // keys of the protocol
  std::string_view change, millisecondsChange, secondsChange;  // events of the hero
  int VariableBookData::Variables::*max, VariableBookData::Variables::*gain;
  int maxModifier;
};

#define REFILL(NAME, name, modifier)           \
  {CHARACTER_##NAME,                           \
   CHARACTER_##NAME##_MILLISECONDS,            \
   CHARACTER_##NAME##_COOLDOWN,                \
   CharacterEvent::NAME##_CHANGE,              \
   CharacterEvent::NAME##_MILLISECONDS_CHANGE, \
   CharacterEvent::NAME##_SECONDS_CHANGE,      \
   &VariableBook::name##Max,                   \
   &VariableBook::name##Gain,                  \
   GameModifier::modifier}
const Refill::Rules Refill::rules[] = {
    REFILL(ENERGY, energy, TYPE_ENERGY_MAX), REFILL(TICKETS, tickets, TYPE_TICKET_MAX),
    REFILL(SHARDS, shards, TYPE_SHARD_MAX),  REFILL(TOKENS, tokens, TYPE_TOKEN_MAX),
    REFILL(BADGES, badges, TYPE_BADGE_MAX),  REFILL(SEALS, seals, TYPE_SEALS_MAX),
};

Refill::Refill(const CharacterRecord* hero, Kind kind)
    : Property(hero, rules[kind].change), hero(hero), rule(rules[kind]) {}

bool Refill::Read(const ServerObject& params) {
  // The amount first: the time runs only below the most. The cooldown before the time, which needs it as soon
  // as something is due.
  if (params.Has(rule.amount)) *this = params.GetInt(rule.amount);
  if (int64_t each = ServerOffset::Bounded(params.GetLong(rule.cooldown))) cooldown = each;
  if (params.Has(rule.milliseconds)) setMilliseconds(params.GetLong(rule.milliseconds));
  return params.Has(rule.amount) || params.Has(rule.milliseconds);
}

std::string_view Refill::secondsEvent() const { return rule.secondsChange; }

int Refill::max() const {
  const auto& game = VariableBook::Get();
  int most = game.*rule.max;
  if (&rule == &rules[ENERGY]) most += game.energyIncrease * (hero->level - 1);
  return Util::Sum(most, Util::Rounded(GameModifier::getTypeTotal(hero->getModifiers(), rule.maxModifier)));
}

int Refill::getSecondsUntilRefill() const {
  int64_t missing = int64_t(max()) - *this;
  if (missing < 1) return 0;
  // Tickets go by the game's interval, whatever the hero's own is.
  double each =
      &rule == &rules[TICKETS] ? double(VariableBook::Get().ticketsCooldown) / 1000 : double(cooldown / 1000);
  return int(std::clamp<double>(secondsLeft + double(missing - 1) * each, 0, INT_MAX));
}

void Refill::setMilliseconds(int64_t untilNext) {
  offset = untilNext;
  StartTimer();
  hero->Broadcast(rule.millisecondsChange);
}

void Refill::StartTimer() {
  ClearTimer();
  if (*this >= max()) return;
  secondsLeft = offset.secondsLeft();
  if (&rule == &rules[SEALS] && secondsLeft * int64_t(1000) > -offset) --secondsLeft;  // never rounded up
  if (secondsLeft < 1) return OnTimerComplete();
  if (auto* timers = CoroutineTimer::current())
    timer = timers->AddTimer(hero, {.delay = 1000, .repeat = secondsLeft, .onTimer = [this] { OnTimer(); }});
}

void Refill::ClearTimer() { CoroutineTimer::Stop(timer); }

void Refill::OnTimer() {
  // Ticks come late, and not at all while the device sleeps.
  secondsLeft = std::max(std::min(secondsLeft - 1, offset.secondsLeft()), 0);
  // Of energy the last second is told, too.
  if (secondsLeft > 0 || &rule == &rules[ENERGY]) hero->Broadcast(rule.secondsChange);
  if (secondsLeft > 0) return;
  ClearTimer();
  OnTimerComplete();
}

void Refill::OnTimerComplete() {
  int gain = VariableBook::Get().*rule.gain;
  bool goesOn = gain > 0 && cooldown > 0;
  int64_t due =
      1 + (goesOn ? std::max<int64_t>(offset, 0) / cooldown : 0);  // more than one after a long pause
  if (int most = max(); *this < most)                              // a gift may have taken it beyond
    *this = int(std::min<int64_t>(*this + due * gain, most));
  if (goesOn) setMilliseconds(offset - due * cooldown);
  hero->Broadcast(rule.change);
}

}  // namespace stelmaran
