#pragma once
#include "engine/text/InputField.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// The message that has just opened is about a text field: once it is read, the cursor is back there.
inline void LeadBackTo(const engine::Ref<engine::InputField>& field) {
  auto* message = Current::windows().GetLastDialog();
  if (!message || !field || field->object()->IsBelow(message->object())) return;
  message->SCROLL_OUT_START.Add(field.get(), [field](WindowsMain*) { field->Activate(); });
}

}  // namespace stelmaran
