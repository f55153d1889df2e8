#include "tests/samples/driver/Reach.h"

#include "engine/draw/HitBox.h"
#include "engine/text/InputField.h"
#include "items/icon/ItemIcon.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/InstanceObjectRef.h"
#include "world/town/InstanceObject.h"

using namespace engine;

namespace driver {

namespace {

constexpr int answering =
    PointerHandler::Press | PointerHandler::Click | PointerHandler::Drag | PointerHandler::Drop;

// The things of the world are known by their pictures; those of a town also by their tile.
std::string NameToRemember(const Object& object) {
  auto* thing = object.GetAbove<stelmaran::GridObject>();
  if (!thing || !thing->asset) return PathOf(object);
  auto* placed = dynamic_cast<stelmaran::InstanceObject*>(thing);
  bool stands = placed && placed->objectRef && placed->objectRef->actions.empty() && thing->tile;
  return fmt::format("world/{} {}", thing->asset->name, stands ? std::to_string(thing->tile->id) : "");
}

std::string KindOf(const Object& object) {
  if (auto* icon = object.GetAbove<stelmaran::ItemIcon>(); icon && icon->itemRef())
    return fmt::format("{} {}", icon->itemRef()->itemType(), icon->itemRef()->id);
  auto* label = object.GetBelow<Text>();
  std::string words = label ? label->text : "";
  std::erase_if(words, [](unsigned char c) { return std::isdigit(c); });
  return words;
}

// Anywhere on it: a map or a slider isn't the same all over.
std::optional<Vector2> AnyPointOn(const Object& object, std::mt19937& luck) {
  bool isMap = !object.hasBox() && !object.GetAbove<stelmaran::GridObject>();
  Rect box =
      isMap ? WholeScreen() : ScreenBox(object).Intersection(ClipOf(object)).Intersection(WholeScreen());
  auto part = [&] { return 0.1f + float(luck() % 800) / 1000; };
  for (int tries = 0; tries < 6 && box.width > 0 && box.height > 0; ++tries) {
    Vector2 point{std::floor(box.x + box.width * part()), std::floor(box.y + box.height * part())};
    if (Object* top = TopAt(point + Vector2(0.5f, 0.5f)); top && top->IsBelow(&object)) return point;
  }
  return {};
}

}  // namespace

int KindsTakenBy(const Object& object) {
  int kinds = 0;
  for (Component* part : object.components()) {
    auto* control = dynamic_cast<Selectable*>(part);
    auto* handler = dynamic_cast<PointerHandler*>(part);
    if (handler && part->running() && (!control || control->usable())) kinds |= handler->Takes();
  }
  return kinds;
}

stelmaran::WindowsMain* WindowOnTop() {
  auto& windows = stelmaran::GameData::instance().windowGenerator;
  return windows ? windows->GetLastDialog() : nullptr;
}

std::vector<Reachable> WithinReach(std::mt19937& luck) {
  std::vector<Reachable> all;
  auto* top = WindowOnTop();
  for (Object* object : ActiveObjects()) {
    int takes = KindsTakenBy(*object);
    if (!(takes & answering) || !TakesInput(*object)) continue;
    auto point = AnyPointOn(*object, luck);
    if (!point) continue;
    bool isWayOut =
        stelmaran::Util::ToLower(object->name).ends_with("closebtn") || object->name == "closeWordBtn";
    all.push_back({NameToRemember(*object), *point, takes, object->Get<InputField>() != nullptr, isWayOut,
                   top && object->GetAbove<stelmaran::WindowsMain>() != top, KindOf(*object)});
  }
  return all;
}

}  // namespace driver
