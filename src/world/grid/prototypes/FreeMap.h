#pragma once
#include "core/EventUtil.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/PointerHandler.h"

// What stands on a map without tiles: a prototype outside the game's flow (./play --open FreeMap).
namespace stelmaran {

class WindowGenerator;

// Cuts the map into bands by height: what stands in a lower one is drawn in front.
class LayerAdjustment : public engine::Component {
 public:
  // By the height of `reference`; above the map nothing changes.
  void SmartChangeLayer(const std::vector<engine::SpriteRenderer*>& sprites,
                        const engine::Object& reference) const;
  void AdressableChangeLayer(const engine::Object& parent) const;  // the sprites of its children
  engine::Rect bounds() const;                                     // of the map, in the world

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // The older rule: the bands lie one part higher, and in the lowest part nothing changes.
  void ChangeLayer(const std::vector<engine::SpriteRenderer*>& sprites, const engine::Object& parent) const;

 protected:
  void OnCreated() override;

 private:
  int parts = 1;
  float mapSizeX = 0, mapSizeY = 0;  // of its picture, if it has one; 0 lies in the middle
  COMPONENT(LayerAdjustment, engine::Component, parts, mapSizeX, mapSizeY)
};

class MapDecoration : public engine::Component {
 public:
  void SetLayer(const LayerAdjustment& layers);

 private:
  bool onlyImage = false;  // its own sprite, instead of its children's
  COMPONENT(MapDecoration, engine::Component, onlyImage)
};

// Lights up under the pointer, and a tap sends the hero there. It is his goal until he arrives or is sent
// elsewhere.
class MapDestination : public engine::Component, public engine::PointerHandler {
 public:
  int Takes() const override { return Hover | Press; }
  void OnPointerEnter(const engine::PointerEvent&) override { Tint(lightness()); }
  void OnPointerExit(const engine::PointerEvent&) override { Tint(1); }
  void OnPointerDown(const engine::PointerEvent& event) override;

  bool isDestination = false;

 private:
  virtual float lightness() const = 0;
  void Tint(float light);
  void IsNotDestination(const EventArgs& walk);
  void PlayerNearInstance(const EventArgs&);
  void Disarm();

  COMPONENT(MapDestination, engine::Component)
};

// A building. It has no window to open yet.
class MapMenu : public MapDestination {
 public:
  engine::Ref<WindowGenerator> windowGenerator;

 private:
  float lightness() const override { return 1.4f; }
  COMPONENT(MapMenu, MapDestination)
};

// The ground: the hero walks to where it is pressed, and follows a drag.
class MapClick : public engine::Component, public engine::PointerHandler {
 public:
  int Takes() const override { return Press | Drag; }
  void OnPointerDown(const engine::PointerEvent& event) override;
  void OnDrag(const engine::PointerEvent& event) override;

 private:
  bool mapClicked = false;
  COMPONENT(MapClick, engine::Component)
};

}  // namespace stelmaran
