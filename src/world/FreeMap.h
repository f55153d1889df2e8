#pragma once
#include "engine/draw/SpriteRenderer.h"

// What stands on a map without tiles. Walking there is still to come.
namespace stelmaran {

class WindowGenerator;

// Cuts the map into bands by height: what stands in a lower one is drawn in front.
class LayerAdjustment : public engine::Component {
 public:
  // By the height of `reference`; above the map nothing changes.
  void SmartChangeLayer(const std::vector<engine::SpriteRenderer*>& sprites,
                        const engine::Object& reference) const;
  void AdressableChangeLayer(const engine::Object& parent) const;  // the sprites of its children

 protected:
  void OnCreated() override;

 private:
  int parts = 1;
  float mapSizeY = 0;  // 0 lies in its middle
  COMPONENT(LayerAdjustment, engine::Component, parts, mapSizeY)
};

// A building that opens a window.
class MapMenu : public engine::Component {
 public:
  engine::Ref<WindowGenerator> windowGenerator;
  COMPONENT(MapMenu, engine::Component)
};

class MapDecoration : public engine::Component {
 public:
  void SetLayer(const LayerAdjustment& layers);

 private:
  bool onlyImage = false;  // its own sprite, instead of its children's
  COMPONENT(MapDecoration, engine::Component, onlyImage)
};

}  // namespace stelmaran
