#include "engine/ui/Toggle.h"

namespace engine {

void Toggle::OnEnabled() {
  Selectable::OnEnabled();
  if (group) group->members.push_back(this);
  Show(on);
}
void Toggle::OnDisabled() {
  Selectable::OnDisabled();
  if (group) std::erase_if(group->members, [this](auto& toggle) { return !toggle || toggle == this; });
}

void Toggle::Set(bool now) {
  if (now == on) return;
  Show(now);
  Ref<Toggle> self = this;
  // The others go off first, so that whoever hears of this one finds it alone.
  for (auto& other : Others())
    if (other && now) other->Set(false);
  if (!self || on != now) return;
  changed.Raise(now);
  if (self) change(now);
}

void Toggle::SetSilently(bool now) {
  Show(now);
  for (auto& other : Others())
    if (now) other->Show(false);
}

void Toggle::Show(bool now) {
  on = now;
  if (mark) mark->SetActive(on);
}

std::vector<Ref<Toggle>> Toggle::Others() const {
  if (!group) return {};
  auto others = group->members;
  std::erase_if(others, [this](auto& other) { return !other || other == this; });
  return others;
}

void Toggle::OnPointerClick(const PointerEvent& event) {
  if (event.button != PointerButton::Left || !usable()) return;
  if (on && group && !group->mayBeNone) return;
  Set(!on);
}

}  // namespace engine
