#include "ui/framework/HudOverlays.h"

#include "ui/menu/GameNotification.h"
#include "ui/menu/MenuInterface.h"

namespace stelmaran {

namespace {

template <class Overlay>
Overlay* Make(const char* name) {
  return engine::Object::New(name, engine::Scene::FindObject("Canvas", true))->Add<Overlay>();
}

}  // namespace

GameNotification* HudOverlays::AddNotificationObject() { return Make<GameNotification>("GameNotification"); }
MenuInterface* HudOverlays::AddMenuInterface() { return Make<MenuInterface>("MenuInterface"); }

}  // namespace stelmaran
