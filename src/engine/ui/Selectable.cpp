/*
 * Keeps the hover, press and interactable state of a control and derives its look from it.
 * Whatever changes the state calls RefreshLook afterwards, which picks sprite and tint anew from
 * all of it, so no look has to be undone. Whether the control can be used is worked out at each
 * call.
 */
#include "engine/ui/Selectable.h"

#include "engine/draw/Canvas.h"
#include "engine/input/Pointers.h"
#include "engine/text/Text.h"

namespace engine {

void Selectable::SetInteractable(bool interactable) {
  reacts = interactable;
  RefreshLook();
  FadeLabel();
}

void Selectable::FadeLabel() {
  if (auto* label = object()->GetBelow<Text>(true)) label->alphaMax = reacts ? 1 : disabledTint.a;
}

void Selectable::OnEnabled() {
  RefreshLook();
  if (!reacts) FadeLabel();  // as its layout has it
}

bool Selectable::usable() const {
  if (!reacts || !running()) return false;
  // Starts at the object itself, so a group on the control counts too; one closed group anywhere
  // above is enough.
  for (Object* around = object(); around; around = around->parent())
    if (auto* group = around->Get<GroupAlpha>(); group && group->enabled() && !group->interactable)
      return false;
  return true;
}

void Selectable::RefreshLook() {
  Image* image = graphic ? graphic.get() : Get<Image>();
  if (!image) return;
  struct Look {
    bool applies;
    SpriteRef sprite;
    Color tint;
  } looks[] = {
      {!reacts, disabledSprite, disabledTint},
      {selectedSprite && running() && Pointers::Selected() == object(), selectedSprite, selectedTint},
      {pressed && hovered, pressedSprite, pressedTint},
      {hovered, hoverSprite, hoverTint},
      {true}};
  // The first that applies wins, so disabled beats selected, and selected beats pressed. The last
  // entry applies always, so the search can't run off the end.
  auto& look = *std::find_if(std::begin(looks), std::end(looks), [](auto& l) { return l.applies; });
  image->overrideSprite = look.sprite;
  image->tint = look.tint;
}

void Selectable::OnPointerEnter(const PointerEvent&) {
  hovered = true;
  RefreshLook();
}
void Selectable::OnPointerExit(const PointerEvent&) {
  hovered = false;
  RefreshLook();
}
void Selectable::OnPointerDown(const PointerEvent& event) {
  pressed = event.button == PointerButton::Left;
  RefreshLook();
}
void Selectable::OnPointerUp(const PointerEvent&) {
  pressed = false;
  RefreshLook();
}
void Selectable::OnDisabled() {
  // Otherwise it would come back with the hover or press it had when it went.
  hovered = pressed = false;
  RefreshLook();
}

}  // namespace engine
