/*
 * Sets names over heroes in the world so that they don't cover each other. Follow ties a plate to
 * its hero and Show gives it text and width; a plate with text must already have its hero, because
 * Arrange reads the hero's position. Arrange finds a lift for each plate in view, and GlideTo
 * moves lift and alpha part of the way there in every frame.
 */
#include "world/town/NamePlate.h"

#include "engine/motion/Clock.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float lineHeight = 18, sideRoom = 4;
constexpr float highestLift = 3.5f * lineHeight;  // any higher, and nobody could tell whose it is
constexpr float glideRate = 14;                   // a second

}  // namespace

void NamePlate::Follow(Object& hero) {
  this->hero = &hero;
  fade = object()->GetOrAdd<GroupAlpha>();
  object()->SetParent(hero.parent());
}

void NamePlate::Show(std::string name, float height) {
  SetText(std::move(name));
  this->height = height;
  width = std::min(Preferred(Axis::Width), object()->size().x) + 2 * sideRoom;
}

Rect NamePlate::home() const {
  Vector2 feet = hero->position();
  return {feet.x - width / 2, feet.y + height - lineHeight / 2, width, lineHeight};
}

Rect NamePlate::bounds() const {
  Rect place = home();
  place.y += lift;
  return place;
}

// From the front to the back, each takes the lowest place over its hero that is still free.
void NamePlate::Arrange(std::span<const Ref<NamePlate>> plates, Rect view) {
  std::vector<std::pair<Rect, NamePlate*>> seen;
  for (auto& plate : plates) {
    if (!plate) continue;
    // A lifted plate counts as in view while either its home or its present place is.
    bool shows = !plate->text.empty() && view.Overlaps(plate->home().Union(plate->bounds()));
    plate->object()->SetActive(shows);
    if (shows) seen.emplace_back(plate->home(), plate.get());
  }
  std::ranges::stable_sort(seen, {}, [](auto& one) { return one.first.y; });

  // Sorted from the bottom up, one pass is enough: a plate pushed up can only meet those further
  // up. Overlapping homes at 90, 95 and 100 end at 90, 108 and 126, the last with a lift of 26 of
  // the 63 allowed.
  std::vector<Rect> taken;  // from the bottom up
  for (auto& [home, plate] : seen) {
    Rect place = home;
    for (const Rect& other : taken)
      if (place.Overlaps(other)) place.y = other.Top();
    bool fits = place.y - home.y <= highestLift;
    if (fits) taken.insert(std::ranges::upper_bound(taken, place.y, {}, &Rect::y), place);
    // A plate without room keeps its present lift while it fades, and takes no place from others.
    plate->GlideTo(fits ? place.y - home.y : plate->lift, fits);
  }
}

void NamePlate::GlideTo(float wanted, bool shown) {
  // The share depends on the time passed, so the glide is equally fast at any frame rate: at 60
  // frames a second it covers about a fifth of what is left.
  float part = 1 - std::exp(-glideRate * Clock::RealDelta());
  auto approach = [part](float& value, float target, float enough) {
    value = std::abs(target - value) < enough ? target : std::lerp(value, target, part);
  };
  approach(fade->alpha, shown, 0.01f);
  approach(lift, wanted, 0.1f);
  object()->SetPosition(bounds().Center());
}

}  // namespace stelmaran
