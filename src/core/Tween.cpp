#include "core/Tween.h"

#include "engine/motion/Clock.h"
#include "engine/motion/Routine.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Loop.h"

namespace stelmaran {

using engine::Object;
using engine::Vector2;

namespace {

constexpr float framesPerSecond = 60;  // speeds count in these, whatever the real frame rate is

struct Move {
  engine::Ref<Object> object;
  Vector2 target, current, velocity;
  Tween::Callback completed;
  bool local;
  float spare = 0;  // of the frame in which it ended
};
std::vector<Move> moves;
const Move* ending = nullptr;  // the one whose callback runs

// To two decimals and never slower, so that a move doesn't end late, however short its way.
float Speed(float distance, float frames) {
  float hundredths = std::max(std::ceil(std::abs(distance / frames) * 100 - 0.001f), 1.f);
  return std::copysign(hundredths / 100, distance);
}

float Step(float current, float target, float way) {
  return way > 0 ? std::min(current + way, target) : way < 0 ? std::max(current + way, target) : current;
}

void Place(Move& move, float frames) {
  auto needed = [](float way, float speed) { return speed == 0 ? 0 : way / speed; };
  move.spare = frames - std::max(needed(move.target.x - move.current.x, move.velocity.x),
                                 needed(move.target.y - move.current.y, move.velocity.y));
  move.current = {Step(move.current.x, move.target.x, move.velocity.x * frames),
                  Step(move.current.y, move.target.y, move.velocity.y * frames)};
  engine::Vector3 position = move.local ? move.object->localPosition() : move.object->position();
  position = {move.current, position.z};
  move.local ? move.object->SetLocalPosition(position) : move.object->SetPosition(position);
}

// Callbacks start and stop moves, so they come last.
void Advance() {
  for (auto& move : moves)
    if (move.object) Place(move, engine::Clock::RealDelta() * framesPerSecond);
  auto ended = std::stable_partition(
      moves.begin(), moves.end(), [](auto& move) { return move.object && !(move.current == move.target); });
  std::vector<Move> completed(std::make_move_iterator(ended), std::make_move_iterator(moves.end()));
  moves.erase(ended, moves.end());
  for (auto& move : completed) {
    ending = &move;
    if (move.object && move.completed) engine::Lifecycle::Guard(move.completed);
  }
  ending = nullptr;
}

engine::Routine CallLater(float seconds, std::function<void()> callback) {
  co_await engine::RealSeconds(seconds);
  callback();
}

}  // namespace

void Tween::Start(Object* object, Movement movement, bool isLocal) {
  if (!object) return;
  auto& [target, duration, completed, delay] = movement;
  Vector2 current = isLocal ? object->localPosition() : object->position();
  if (current == target) return;
  if (delay > 0) {
    auto start = [object, isLocal, later = Movement{target, duration, std::move(completed)}] {
      Start(object, later, isLocal);
    };
    return engine::Routines::Start(object, CallLater(delay, start)), void();
  }
  static const bool joined = (engine::Loop::Tweens().Add(&engine::forever, Advance), true);
  (void)joined;
  StopMovement(object);
  float frames = std::max(std::nearbyint(duration * framesPerSecond), 1.f);
  Vector2 velocity{Speed(target.x - current.x, frames), Speed(target.y - current.y, frames)};
  moves.push_back({object, target, current, velocity, std::move(completed), isLocal});
  // The next leg of a way begins within the frame, or every corner would be a small halt.
  if (ending && ending->object == object) Place(moves.back(), ending->spare);
}

void Tween::StopMovement(Object* object) {
  std::erase_if(moves, [&](const Move& move) { return move.object == object; });
}

bool Tween::ObjectIsMoving(const Object* object) {
  return object && std::any_of(moves.begin(), moves.end(), [&](auto& move) { return move.object == object; });
}

void Tween::ClearData() { moves.clear(); }

void DelayFunction::Delay(float seconds, std::function<void()> callback) {
  engine::Routines::Start(this, CallLater(seconds, std::move(callback)));
}

}  // namespace stelmaran
