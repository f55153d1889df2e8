#pragma once
#include <cstdint>
#include <string_view>

#include "engine/scene/Component.h"

namespace engine {

// Drawn from the first to the last; within one, orders decide. Written and read by name: sprite->sortingLayer
// = "UI".
class SortingLayer {
 public:
  static constexpr std::string_view names = "Background Default Battle Overall UI OverUI";
  constexpr SortingLayer() = default;
  SortingLayer(std::string_view name) : place(FindInList(names, name)) {
    if (place < 0) *this = {};
  }
  SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}
  int index() const { return place; }
  friend bool operator==(SortingLayer, SortingLayer) = default;

 private:
  int place = 1;
};
bool ReadValue(std::string_view text, SortingLayer& layer);

// Which cameras see an object: the number behind a name, for Object::SetRenderLayer.
int RenderLayer(std::string_view name);  // "Default", "Mouse", "UI", "OVERUI"

// The render layers that a camera sees, by their names: "Default Mouse".
class RenderLayers {
 public:
  constexpr RenderLayers() = default;  // all
  RenderLayers(const char* names) { ReadValue(names, *this); }
  bool Has(int layer) const { return bits >> layer & 1; }
  friend bool ReadValue(std::string_view names, RenderLayers& layers);

 private:
  uint32_t bits = ~0u;
};

}  // namespace engine
