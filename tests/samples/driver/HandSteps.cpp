// The steps of a walk that use the pointer and the keys.
#include <SDL.h>

#include "engine/input/Input.h"
#include "engine/system/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "tests/samples/driver/Hand.h"
#include "tests/samples/driver/Sight.h"
#include "tests/samples/driver/WalkPlayer.h"

using namespace engine;

namespace driver {

namespace {

// A row that is looked for by what it shows may be anywhere in its list, which is then leafed through.
void LeafThrough(const std::string& path) {
  size_t shown = path.find("/=");
  Object* around = shown == path.npos ? nullptr : Find(path.substr(0, shown));
  auto* list = around ? around->GetBelow<ScrollView>() : nullptr;
  if (!list || !TakesInput(*around) || WalkPlayer::Waited() < 1) return;
  Vector2 offset = list->offset(), range = list->range(), page = list->view()->size() / 2;
  bool atEnd = offset.x >= range.x - 1 && offset.y >= range.y - 1;
  Vector2 next{std::min(offset.x + page.x, range.x), std::min(offset.y + page.y, range.y)};
  list->SetOffset(atEnd ? Vector2() : next);
}

// What moves is given a second to come to rest.
bool Rests(Vector2 point) {
  static Vector2 before;
  float moved = Vector2::Distance(std::exchange(before, point), point);
  return WalkPlayer::Waited() > 0 && (moved < Screen::StageScale() || WalkPlayer::Waited() > 1);
}

std::string CanPointAt(const Words& words) {
  const std::string& path = words.at(1);
  Object* object = Find(path);
  if (!object || !ClipOf(*object).Contains(ScreenBox(*object).Center())) LeafThrough(path);
  if (!object) return path + " is not there";
  if (!TakesInput(*object)) return path + " lies in a window that takes no input";
  if (auto point = PointOn(*object)) return Rests(*point) ? "" : path + " moves";
  Object* top = TopAt(ScreenBox(*object).Center());
  return top ? path + " lies under " + PathOf(*top) : path + " doesn't take the pointer";
}

std::string CanClick(const Words& words) {
  if (auto complaint = CanPointAt(words); !complaint.empty()) return complaint;
  auto* control = Find(words[1])->Get<Selectable>();
  return control && !control->usable() ? words[1] + " can't be used" : "";
}

std::string CanDrag(const Words& words) {
  return Find(words.at(2)) ? CanClick(words) : words[2] + " is not there";
}

Vector2 Aim(const Words& words) { return PointOn(*Find(words.at(1))).value(); }
Vector2 PointIn(const Words& words, size_t at) {
  return {std::stof(words.at(at)), std::stof(words.at(at + 1))};
}
double SecondsIn(const Words& words, size_t at) { return at < words.size() ? std::stod(words[at]) : 0; }

Routine ClickOn(Words words) { return Hand::Stroke(Aim(words), Aim(words)); }
Routine DragTo(Words words) {
  return Hand::Stroke(Aim(words), ScreenBox(*Find(words[2])).Center(), SecondsIn(words, 3));
}
Routine TapAt(Words words) { return Hand::Stroke(PointIn(words, 1), PointIn(words, 1), SecondsIn(words, 3)); }
Routine SwipeAlong(Words words) {
  return Hand::Stroke(PointIn(words, 1), PointIn(words, 3), SecondsIn(words, 5));
}

Routine HoverOver(Words words) {
  Hand::RequireMouse();
  Hand::MoveTo(Aim(words));
  co_await NextFrame();
}

// Without a time, until "release".
Routine HoldDown(Words words) {
  if (words.size() > 2) co_return co_await Hand::Stroke(Aim(words), Aim(words), SecondsIn(words, 2));
  Hand::Press(Aim(words));
  co_await NextFrame();
}

Routine LetGo(Words) {
  Hand::Lift();
  co_await NextFrame();
}

Routine TurnWheel(Words words) {
  Hand::RequireMouse();
  Input::MoveTo(Aim(words));
  Input::Wheel({0, -std::stof(words.at(2))});
  co_await NextFrame();
}

Routine WriteText(Words words) {
  Input::Type(words.back());
  co_await NextFrame();
}

Routine EraseText(Words) {
  constexpr int letters = 80;
  Hand::RequireKey("Backspace");
  Input::Key("End");
  for (int i = 0; i < letters; ++i) Input::Key("Backspace");
  co_await NextFrame();
}

Routine TypeInto(Words words) {
  if (words.size() != 3) throw std::invalid_argument("it takes a field and one text");
  co_await ClickOn(words);
  co_await WriteText(words);
}

Routine StrikeKey(Words words) {
  if (SDL_GetKeyFromName(words.at(1).c_str()) == SDLK_UNKNOWN) throw std::invalid_argument("no such key");
  Hand::RequireKey(words[1]);
  Input::KeyDown(words[1]);
  if (words.size() > 2) co_await RealSeconds(SecondsIn(words, 2));
  Input::KeyUp(words[1]);
  co_await NextFrame();
}

const Deed handDeeds[] = {
    {"click", CanClick, ClickOn}, {"hover", CanPointAt, HoverOver}, {"hold", CanPointAt, HoldDown},
    {"release", AtOnce, LetGo},   {"drag", CanDrag, DragTo},        {"scroll", CanPointAt, TurnWheel},
    {"tap", AtOnce, TapAt},       {"swipe", AtOnce, SwipeAlong},    {"type", CanClick, TypeInto},
    {"write", AtOnce, WriteText}, {"key", AtOnce, StrikeKey},       {"erase", AtOnce, EraseText},
};

}  // namespace

}  // namespace driver
