/*
 * On the frame in which the key is released, passes an empty click to the button on its object,
 * provided that the button is usable and that a required field, if set, is usable and selected.
 */
#include "ui/framework/widgets/forms/KeyTriggersButton.h"

#include "engine/input/Pointers.h"

namespace stelmaran {

using namespace engine;

void KeyTriggersButton::OnFrame() {
  if (key.empty() || !Input::IsKeyReleased(key)) return;
  auto* button = Get<Button>();
  if (!button || !button->usable()) return;
  auto* field = requiredInputText.get();
  if (field && (!field->usable() || Pointers::Selected() != field->object())) return;
  button->OnPointerClick({});
  Log::Info(field ? fmt::format("{} was trigger by {}requiring {} to be focused/selected", object()->name,
                                key, field->object()->name)
                  : fmt::format("{} was trigger by {}", object()->name, key));
}

}  // namespace stelmaran
