#include "tests/samples/driver/Moves.h"

#include "battle/abilities/AbilityTile.h"
#include "battle/fighters/BattleEntity.h"
#include "tests/samples/driver/Hand.h"
#include "ui/framework/WindowsMain.h"

using namespace stelmaran;

namespace driver {

std::string Tap(Vector2 point) { return fmt::format("tap {} {}", int(point.x), int(point.y)); }

std::string TapOn(const Object* object) {
  auto point = object && TakesInput(*object) ? PointOn(*object) : std::nullopt;
  return point ? Tap(*point) : "";
}

std::string TapOn(std::string_view path) { return TapOn(Find(path)); }

// What has no close button goes with a tap beside it.
std::string Leave(WindowsMain& window) {
  if (!Hand::touches) return "key Escape";
  for (Button* button : window.object()->GetAllBelow<Button>())
    for (auto name : {"closeBtn", "closeWordBtn", "altCloseBtn", "noBtn", "acceptBtn"})
      if (button->running() && button->object()->name == name) return TapOn(button->object());
  return "tap 8 8";
}

std::string UseFirstAbility() {
  if (!Hand::touches) return "key 1";
  std::vector<Object*> tiles;
  for (Object* object : ActiveObjects())
    if (auto* tile = object->Get<AbilityTile>(); tile && tile->clickable()) tiles.push_back(object);
  return tiles.empty() ? ""
                       : TapOn(std::ranges::min(tiles, {}, [](Object* tile) { return ScreenBox(*tile).x; }));
}

std::string PickTarget(WindowsMain& picker) {
  if (!Hand::touches) return "key 1";
  for (Object* object : ActiveObjects())
    if (auto* fighter = object->Get<BattleEntity>(); fighter && fighter->classParent.get() == &picker)
      if (auto point = PointOn(*object)) return Tap(*point);
  return "";
}

}  // namespace driver
