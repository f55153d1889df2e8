#include "character/model/CharacterBoosters.h"

#include "core/D.h"
#include "items/model/goods/BoosterBook.h"
#include "net/areas/CharacterDALC.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void CharacterBoosters::GetCurrentBoosters() {
  CharacterDALC::instance().getCurrentBoosters().AwaitQuietly(
      engine::WhileAlive(this, [this](const ServerObject& reply) { OnGetCurrentBoosters(reply); }));
}

void CharacterBoosters::OnGetCurrentBoosters(const ServerObject& reply) {
  if (reply.Has(ERROR_CODE)) {
    D::Log(fmt::format("OnGetCurrentBoosters {}", reply.GetInt(ERROR_CODE)));
    // The lists stay as they were, but what is over isn't sold any longer.
    auto isOver = [now = ServerExtension::instance().GetDate()](auto* booster) {
      return booster->endDate() && *booster->endDate() <= now;
    };
    bool changed = std::erase_if(activeBoosters, isOver) > 0;
    for (auto* booster : activeBoosters) AwaitEnd(*booster);
    if (changed) BOOSTER_CHANGED.Raise(nullptr);
    return;
  }
  activeBoosters = BoosterRef::listFromServerObjectActives(reply);
  for (auto* booster : activeBoosters) AwaitEnd(*booster);
  passiveBoosters = BoosterRef::listFromServerObjectPassives(reply);
  BOOSTER_CHANGED.Raise(nullptr);
}

// A booster keeps its first timer: if it was prolonged, the answer at that time tells so. One that has ended
// but is listed still is asked about once a second, not without a pause.
void CharacterBoosters::AwaitEnd(const BoosterRef& booster) {
  if (!booster.endDate() || endTimers.contains(booster.id)) return;
  int64_t left = (*booster.endDate() - ServerExtension::instance().GetDate()).count();
  auto& timer = endTimers[booster.id];
  if (auto* timers = CoroutineTimer::current())
    timer = timers->AddTimer(this, float(left > 0 ? left : 1000),
                             [this, &booster] { BoosterCoroutine(booster); });
}

void CharacterBoosters::BoosterCoroutine(const BoosterRef& ended) {
  endTimers.erase(ended.id);
  GetCurrentBoosters();
  BOOSTER_CHANGED.Raise(&ended);
}

CoroutineTimer::Handle CharacterBoosters::GetTimerForBoosterRef(const BoosterRef& booster) const {
  auto found = endTimers.find(booster.id);
  return found == endTimers.end() ? 0 : found->second;
}

}  // namespace stelmaran
