/*
 * Turns layer names into indices and bits; an unknown name makes the readers return false.
 */
#include "engine/draw/Layers.h"

namespace engine {

namespace {

constexpr std::string_view renderLayers = "Default Mouse UI OVERUI";

}  // namespace

bool ReadValue(std::string_view text, SortingLayer& layer) {
  // An unknown name leaves the default layer here, though the result is false.
  layer = text;
  return FindInList(SortingLayer::names, text) >= 0;
}

int RenderLayer(std::string_view name) { return std::max(0, FindInList(renderLayers, name)); }

bool ReadValue(std::string_view names, RenderLayers& layers) {
  layers.bits = 0;
  while (!names.empty()) {
    auto end = std::min(names.find(' '), names.size());
    int layer = FindInList(renderLayers, names.substr(0, end));
    if (layer < 0) return false;
    // "Default Mouse" sets bits 0 and 1, which makes 3.
    layers.bits |= 1u << layer;
    names.remove_prefix(std::min(end + 1, names.size()));
  }
  return layers.bits != 0;
}

}  // namespace engine
