#pragma once
#include "engine/ui/Selectable.h"

namespace engine {

// Of the toggles that name it, one is on.
class ToggleGroup : public Component {
 public:
  bool mayBeNone = false;  // the one that is on can be switched off

  COMPONENT(ToggleGroup, Component, mayBeNone)
};

// A check box or a tab.
class Toggle : public Selectable {
 public:
  Event<bool> changed;
  Handler change;    // gets the new state
  Ref<Object> mark;  // shown while on
  Ref<ToggleGroup> group;

  bool isOn() const { return on; }
  void Set(bool on);
  void SetSilently(bool on);  // nobody hears of it

  int Takes() const override { return Selectable::Takes() | Click; }
  void OnPointerClick(const PointerEvent& event) override;

 protected:
  void OnEnabled() override;

 private:
  void Show(bool on);
  std::vector<Ref<Toggle>> Others() const;  // of its group, also those that are hidden
  bool on = false;
  COMPONENT(Toggle, Selectable, on, change, (mark, "mark?"), (group, "group?"))
};

}  // namespace engine
