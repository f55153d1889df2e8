#pragma once
#include "engine/input/Input.h"
#include "engine/text/InputField.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// Tab leads from field to field of a form, unless the player writes elsewhere or something lies above it.
inline void FollowTab(const WindowsMain& form, const std::vector<Ref<engine::InputField>>& fields) {
  if (form.disabled() || !engine::Input::IsKeyPressed("Tab")) return;
  const auto* field = engine::InputField::Selected();
  if (field ? !field->object()->IsBelow(form.object()) : Current::windows().IsCovered(form)) return;
  auto next = std::ranges::find_if(fields, [](auto& one) { return one->hasFocus(); });
  bool wasLast = next == fields.end() || ++next == fields.end();
  (wasLast ? fields.front() : *next)->Activate();
}

}  // namespace stelmaran
