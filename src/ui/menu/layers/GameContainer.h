#pragma once
#include <array>

#include "engine/scene/Object.h"

namespace stelmaran {

// In front something comes last on its layer, with the lowest order of the band; otherwise first, with the
// highest.
struct LayerPlace {
  bool front = true, center = true, resize = true;
};

// The screen's fifteen layers. Each owns a band of a thousand sorting orders: whatever lies on one is drawn
// above all below it.
class GameContainer {
 public:
  enum Layer : int {
    LAYER_BACKGROUND,
    MENU_LAYER_MENU,
    MENU_LAYER_INSTANCE,
    MENU_LAYER_DUNGEON,
    LAYER_PROJECT,
    LAYER_DIALOG,
    LAYER_UI,
    LAYER_TRANSITION,
    LAYER_CHAT_WINDOWS,
    LAYER_NOTIFICATION,
    LAYER_ERROR,
    LAYER_TOOLTIP,
    LAYER_TUTORIAL,
    LAYER_LOADING,
    LAYER_DEBUGGER,
    LAYER_COUNT,
  };
  static constexpr int ORDERS = 1000;

  explicit GameContainer(engine::Object* canvas);

  // An unknown layer leaves the object where it is.
  void AddToLayer(engine::Object* object, int layer, LayerPlace place = {});
  engine::Object* GetLayerGO(int layer) const;  // none for an unknown layer

 private:
  std::array<engine::Ref<engine::Object>, LAYER_COUNT> layers;
};

}  // namespace stelmaran
