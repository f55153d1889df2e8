#include "engine/scene/Component.h"

#include "engine/scene/Lifecycle.h"

namespace engine {

const ComponentClass& Component::StaticClass() {
  static const ComponentClass type{.name = "Component"};
  return type;
}

void Component::SetEnabled(bool enabled) {
  on = enabled;
  if (!owner || !owner->active() || gone) return;
  if (on) {
    Lifecycle::Start(*this);
  } else {
    Lifecycle::Stop(*this);
  }
}

void Component::Destroy() {
  if (gone) return;
  gone = true;
  Lifecycle::Stop(*this);
  Lifecycle::End(*this);
  auto& parts = owner->parts;
  auto self = std::find_if(parts.begin(), parts.end(), [this](auto& part) { return part.get() == this; });
  auto taken = std::move(*self);
  parts.erase(self);
  Lifecycle::FreeLater(std::move(taken));
}

void Component::Call(std::string_view operation, const Argument& argument) {
  if (!CallIfKnown(operation, argument))
    Log::Broken(fmt::format("{} has no operation '{}'", type().name, operation));
}
bool Component::CallIfKnown(std::string_view operation, const Argument& argument) {
  auto* found = type().FindOperation(operation);
  if (found) found->call(*this, argument);
  return found;
}

RoutineHandle Component::StartRoutine(Routine routine) { return Routines::Start(this, std::move(routine)); }
void Component::StopRoutines() { Routines::StopAll(this); }

void Component::CallLater(std::string_view operation, float seconds, float repeatEvery) {
  auto* found = type().FindOperation(operation);
  assert(found && "no operation of that name");
  Routines::CallLater(this, operation, {seconds, repeatEvery}, [this, found] { found->call(*this, {}); });
}
void Component::CancelCalls(std::string_view operation) { Routines::CancelCalls(this, operation); }
bool Component::IsCallPending(std::string_view operation) const {
  return Routines::IsCallPending(this, operation);
}

Component* detail::TwinOf(Component* component) {
  return component && component->twin ? component->twin : component;
}

}  // namespace engine
