// Words for walks through the town:
//   go 11 7           # taps that tile of the town's plan, and waits until the hero stands there
//   steer S 11 2.5    # that key, until he is there
//   use guild_house   # walks until that object is in sight and taps it: by its link, or its picture's name
//   in guild          # the hero stands in a place of that type
//   meet              # taps whoever passes by, until that hero's card shows
//   name Wanda        # taps that name in the chat
#include "character/profile/CharacterProfileWindow.h"
#include "engine/draw/Camera.h"
#include "engine/draw/HitBox.h"
#include "engine/input/Input.h"
#include "engine/system/Screen.h"
#include "engine/system/Walk.h"
#include "session/Project.h"
#include "social/chat/ChatStream.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/samples/driver/Hand.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;
using driver::Hand;
using engine::Input;
using engine::Vector2;

namespace {

Instance* Town() {
  auto& project = GameData::instance().PROJECT;
  return project && project->instance && project->instance->focus ? project->instance.get() : nullptr;
}

// Of the plan's letters, which are two tiles wide and high.
Tile* Place(const std::string& x, const std::string& y) {
  return Town()->getTileByPosition(int(2 * std::stof(x)), int(2 * std::stof(y)) + 1);
}

// Presses there if the point is on the screen, and the pointer would meet that object or something in it.
bool PressOn(const engine::Object* object, Vector2 world) {
  auto point = engine::Camera::Main()->WorldToScreen(world);
  if (!engine::Rect::Between({}, engine::Screen::Size()).Contains(point)) return false;
  for (float slip : {-1.f, 1.f})  // the pointer lands on a whole pixel, which may be a tile's of the menu
    if (auto hits = engine::Camera::HitsAt(point + Vector2(slip, slip));
        hits.empty() || !hits.front().object->IsBelow(object))
      return false;
  Hand::Press(point);
  return true;
}

bool PressOn(const Tile& tile) {  // beside whoever stands there
  for (Vector2 part : {Vector2(0, 0), {-20, -20}, {20, -20}, {-20, 20}, {20, 20}})
    if (PressOn(Town()->object()->child("ground"), tile.GetPosition() + part)) return true;
  return false;
}

std::string Go(const std::vector<std::string>& words) {
  if (!Town()) return "the hero isn't in the town";
  if (Hand::IsDown()) return Hand::Lift(), "on the way";
  Tile* tile = Place(words.at(1), words.at(2));
  if (!tile) return "there is no such tile";
  GridObject& hero = *Town()->focus;
  if (hero.moving()) return "on the way";
  if (hero.tile == tile) return "";
  return PressOn(*tile) ? "on the way" : "something is in the way, or it is out of sight";
}

InstanceObject* Named(const std::string& name) {
  for (auto& object : Town()->objects) {
    auto* one = dynamic_cast<InstanceObject*>(object.get());
    if (!one || !one->objectRef || !one->objectRef->getClickable() || !one->asset) continue;
    if (name == one->objectRef->link || name == one->objectRef->definition || name == one->asset->name)
      return one;
  }
  return nullptr;
}

std::string Use(const std::vector<std::string>& words) {
  if (!Town()) return "the hero isn't in the town";
  if (Hand::IsDown()) return Hand::Lift(), "on the way";
  InstanceObject* object = Named(words.at(1));
  if (!object) return "there is no such thing here";
  if (Town()->obj == object) return Town()->obj = nullptr, "";
  if (Town()->focus->moving()) return "on the way";
  // Somebody has walked under the pointer, and was met instead.
  if (auto* card = engine::Scene::FindComponent<CharacterProfileWindow>(); card && !card->disabled())
    return card->OnClose(), "on the way";
  for (auto* box : object->object()->GetAllBelow<engine::HitBox>())
    for (engine::Rect at = box->bounds(); float height : {0.2f, 0.5f, 0.8f})
      if (PressOn(object->object(), {at.Center().x, at.y + height * at.height})) return "on the way";
  auto way = Town()->GeneratePath(*Town()->focus, Town()->GetNearestWalkableTile(*object->tile));
  for (const Tile* tile : way | std::views::reverse)
    if (PressOn(*tile)) return "on the way";
  return "something is in the way";
}

std::string InPlace(const std::vector<std::string>& words) {
  if (!Town() || !Town()->focus->asset) return "the hero stands nowhere";
  return Town()->instanceRef->typeName == words.at(1) ? "" : "he is in the " + Town()->instanceRef->typeName;
}

std::string Steer(const std::vector<std::string>& words) {
  if (!Town()) return "the hero isn't in the town";
  Hand::RequireKey(words.at(1));
  GridObject& hero = *Town()->focus;
  bool arrived = hero.tile == Place(words.at(2), words.at(3));
  arrived ? Input::KeyUp(words[1]) : Input::KeyDown(words[1]);
  return arrived && !hero.moving() ? "" : "on the way";
}

std::string Meet(const std::vector<std::string>&) {
  if (!Town()) return "the hero isn't in the town";
  if (Hand::IsDown()) return Hand::Lift(), "on the way";
  if (Current::windows().HasDialogByClass("CharacterProfileWindow")) return "";
  for (auto& player : Town()->players) {
    if (!player || player->isMe()) continue;
    for (auto* box : player->object()->GetAllBelow<engine::HitBox>())
      if (PressOn(player->object(), box->bounds().Center())) return "on the way";
  }
  return "nobody is in sight";
}

std::string TapName(const std::vector<std::string>& words) {
  if (Hand::IsDown()) return Hand::Lift(), "";
  for (auto* line : Current::windows().canvas->GetAllBelow<ChatLine>()) {
    size_t at = line->text.find(words.at(1) + "</color>");
    if (at == std::string::npos) continue;
    Vector2 letter = line->layout().CaretAt(at + 1).Center();
    if (PressOn(line->object()->GetAbove<ChatStream>()->object(), line->object()->ToWorld(letter)))
      return "pressing";
  }
  return "no line in view has that name";
}

const bool known = [] {
  auto& words = engine::Walk::Words();
  words["go"] = Go;
  words["use"] = Use;
  words["in"] = InPlace;
  words["steer"] = Steer;
  words["meet"] = Meet;
  words["name"] = TapName;
  return true;
}();

}  // namespace
