#pragma once
#include "engine/input/PointerHandler.h"
#include "engine/ui/Image.h"

namespace engine {

// The base of everything to press, drag or type into. It has two switches: disabled, it isn't there for the
// pointer; not interactable, it is, but doesn't react. Its look follows its state: another sprite, a tint or
// both; its label fades with it.
class Selectable : public Component, public PointerHandler {
 public:
  bool interactable() const { return reacts; }
  void SetInteractable(bool interactable);
  // The player can use it now: both, active, and in no group that is closed.
  bool usable() const;

  Ref<Image> graphic;  // else the image on the same object
  SpriteRef hoverSprite, pressedSprite, selectedSprite, disabledSprite;
  Color hoverTint, pressedTint, selectedTint, disabledTint;
  void RefreshLook();  // after a change of these

  int Takes() const override { return Hover | Press | (reacts ? Selection : 0); }
  void OnPointerEnter(const PointerEvent&) override;
  void OnPointerExit(const PointerEvent&) override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent&) override;
  void OnSelect() override { RefreshLook(); }
  void OnDeselect() override { RefreshLook(); }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void FadeLabel();

  bool reacts = true, hovered = false, pressed = false;
  COMPONENT(Selectable, Component, (reacts, "interactable"), (graphic, "graphic?"), hoverSprite,
            pressedSprite, selectedSprite, disabledSprite, hoverTint, pressedTint, selectedTint, disabledTint)
};

}  // namespace engine
