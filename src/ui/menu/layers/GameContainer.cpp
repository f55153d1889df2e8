/*
 * Builds one stretched object per layer under the canvas and moves other objects onto them,
 * setting parent, place among siblings and sorting order together.
 */
#include "ui/menu/layers/GameContainer.h"

#include "engine/draw/Canvas.h"

namespace stelmaran {

using namespace engine;

namespace {

// In the order of the Layer enum, since the constructor reads both with one counter; a new layer
// must go to the same place in each.
constexpr const char* layersNames[GameContainer::LAYER_COUNT] = {
    "LAYER_BACKGROUND", "MENU_LAYER_MENU", "MENU_LAYER_INSTANCE", "MENU_LAYER_DUNGEON", "LAYER_PROJECT",
    "LAYER_DIALOG",     "LAYER_UI",        "LAYER_TRANSITION",    "LAYER_CHAT_WINDOWS", "LAYER_NOTIFICATION",
    "LAYER_ERROR",      "LAYER_TOOLTIP",   "LAYER_TUTORIAL",      "LAYER_LOADING",      "LAYER_DEBUGGER",
};

}  // namespace

GameContainer::GameContainer(Object* canvas) {
  for (int i = 0; i < LAYER_COUNT; ++i) {
    layers[i] = Object::New(layersNames[i], canvas);
    layers[i]->SetBox({.anchorMin = {0, 0}, .anchorMax = {1, 1}});
  }
}

void GameContainer::AddToLayer(Object* object, int layer, LayerPlace place) {
  for (auto& root : layers)  // whatever else the canvas got meanwhile lies below
    if (root) root->SetLast();
  Object* root = GetLayerGO(layer);
  if (!root) return;
  object->SetParent(root);
  if (place.center) object->SetLocalPosition({});
  if (place.resize) {
    object->SetSizeDelta({1, 1});
    object->SetLocalScale(1);
  }
  auto* canvas = object->GetOrAdd<Canvas>();
  canvas->overrideSorting = true;
  canvas->sortingLayer = "UI";
  // On layer 6 the front gets 6000 and the back 6999, so both stay inside the layer's band.
  canvas->sortingOrder = layer * ORDERS + (place.front ? 0 : ORDERS - 1);
  object->SetSiblingIndex(place.front ? root->childCount() : 0);
}

Object* GameContainer::GetLayerGO(int layer) const {
  // LAYER_COUNT is a value of the enum too, and without the check it would read past the array.
  return layer >= 0 && layer < LAYER_COUNT ? layers[layer].get() : nullptr;
}

}  // namespace stelmaran
