/*
 * Plays queued actions one at a time, each through the handler registered for its code. Add and
 * Start set the queue going, Play waits for a handler's routine before it takes the next action,
 * and OnFrame cuts off one that runs past its deadline and starts Play again with the rest.
 */
#include "battle/replay/BattleReplay.h"

#include "core/D.h"
#include "engine/motion/Clock.h"
#include "net/ServerConstants.h"

namespace stelmaran {

using ServerConstants::ACTION_TYPE;

void BattleReplay::Add(std::vector<ServerObject> actions) {
  if (ended) return;
  std::ranges::move(actions, std::back_inserter(queue));
  // Before Start the actions only gather; while Play runs, its loop picks them up itself.
  if (started && !isMoving) RunQueue();
}

void BattleReplay::Start() {
  if (!std::exchange(started, true)) RunQueue();
}

void BattleReplay::End() {
  ended = true;
  queue.clear();
}

void BattleReplay::StopTimeoutTimer() { timeout.reset(); }

const ServerObject* BattleReplay::FindNext(int code) const {
  auto next = std::ranges::find(queue, code, [](auto& action) { return action.GetInt(ACTION_TYPE); });
  return next == queue.end() ? nullptr : &*next;
}

void BattleReplay::OnFrame() {
  if (!timeout || engine::Clock::Now() < *timeout) return;
  D::LogWarning(D::BATTLE, "An action of the battle took too long, and the next one follows");
  playing.Stop();
  RunQueue();
}

void BattleReplay::RunQueue() {
  isMoving = true;
  playing = StartRoutine(Play());
}

engine::Routine BattleReplay::Play() {
  while (!queue.empty()) {
    // Taken out first, since a handler may call End, which clears the queue.
    ServerObject action = std::move(queue.front());
    queue.pop_front();
    int code = action.GetInt(ACTION_TYPE);
    D::Log(fmt::format("------------- RunQueue Parsing {}", code));
    auto handler = handlers.find(code);
    if (handler == handlers.end()) {
      D::LogWarning(fmt::format("Nobody shows the action {} of the battle", code));
      continue;
    }
    timeout = engine::Clock::Now() + ACTION_SECONDS;
    if (auto showing = handler->second(std::move(action))) co_await std::move(*showing);
  }
  timeout.reset();
  if (ended) co_return;
  // Cleared before the event, so that a listener who adds actions sets the queue going again.
  isMoving = false;
  queueEmpty.Raise();
}

}  // namespace stelmaran
