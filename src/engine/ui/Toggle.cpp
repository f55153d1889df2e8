/*
 * Holds an on or off state, shows it by a mark, and switches off the rest of its group when it
 * goes on. Clicks go through Set, which tells listeners; SetSilently changes the same state
 * without them.
 */
#include "engine/ui/Toggle.h"

#include "engine/input/Pointers.h"

namespace engine {

void Toggle::OnEnabled() {
  Selectable::OnEnabled();
  Show(on);
}

void Toggle::Set(bool now) {
  if (now == on) return;
  Show(now);
  Ref<Toggle> self = this;
  // The others go off first, so that whoever hears of this one finds it alone.
  for (auto& other : Others())
    if (other && now) other->Set(false);
  // A listener of another toggle may have destroyed this one or switched it back, and then this
  // news is out of date.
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
  std::vector<Ref<Toggle>> others;
  if (!group) return others;
  for (Toggle* toggle : group->object()->root()->GetAllBelow<Toggle>(true))
    if (toggle != this && toggle->group == group) others.push_back(toggle);
  return others;
}

void Toggle::OnPointerClick(const PointerEvent& event) {
  if (event.button != PointerButton::Left || !usable()) return;
  if (on && group && !group->mayBeNone) return;
  Set(!on);
  Pointers::Used().Raise();
}

}  // namespace engine
