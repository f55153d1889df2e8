#pragma once
#include "engine/input/PointerHandler.h"

namespace stelmaran {

// An object standing on a map: a press on it is also one on the map, once it knows that.
class MapPointer : public engine::Component, public engine::PointerHandler {
 public:
  bool active = true;
  void SetGrid(engine::Component* map) { grid = map; }
  void SetHover(bool clickable) { this->clickable = clickable; }

  int Takes() const override { return Hover | (map() ? Press : 0); }
  void OnPointerDown(const engine::PointerEvent& event) override {
    if (map()) map()->OnPointerDown(event);
  }
  void OnPointerUp(const engine::PointerEvent& event) override {
    if (map()) map()->OnPointerUp(event);
  }

 protected:
  bool reacts() const { return active && clickable; }
  bool clickable = true;

 private:
  engine::PointerHandler* map() const { return dynamic_cast<engine::PointerHandler*>(grid.get()); }
  engine::Ref<engine::Component> grid;
  COMPONENT(MapPointer, Component, active)
};

}  // namespace stelmaran
