#include "engine/scene/Lifecycle.h"

namespace engine {

namespace {

// Components that take part in a phase, in the order in which they began. Who leaves, leaves a gap.
class Participants {
 public:
  void Join(Component* c) {
    if (visits == 0 && places.size() < members.size() / 2) CloseGaps();
    places[c] = members.size();
    members.push_back(c);
  }
  void Leave(Component* c) {
    auto place = places.find(c);
    if (place == places.end()) return;
    members[place->second] = nullptr;
    places.erase(place);
  }
  // Who joins meanwhile takes part only when `late` says so.
  template <class Callback>
  void ForEach(bool late, Callback callback) {
    size_t end = members.size();
    ++visits;
    for (size_t i = 0; i < (late ? members.size() : end); ++i)
      if (Component* c = members[i]) Lifecycle::Guard([&] { callback(*c); });
    --visits;
  }

 private:
  void CloseGaps() {
    std::erase(members, nullptr);
    for (size_t i = 0; i < members.size(); ++i) places[members[i]] = i;
  }
  std::vector<Component*> members;
  std::unordered_map<Component*, size_t> places;
  int visits = 0;  // going on, one inside another
};

Participants newcomers, everyFrame, everyLateFrame, running;
std::vector<std::unique_ptr<Object>> deadObjects;
std::vector<std::unique_ptr<Component>> deadComponents;

}  // namespace

void Lifecycle::Create(Component& c) {
  if (c.created || c.gone) return;
  c.created = true;
  Guard([&] { c.OnCreated(); });
}

void Lifecycle::Start(Component& c) {
  if (c.live || !c.on || c.gone) return;
  Create(c);
  if (c.live || !c.on || c.gone || !c.owner->active()) return;  // its own creation may have decided otherwise
  c.live = true;
  running.Join(&c);
  if (!c.hadFirstFrame) newcomers.Join(&c);
  if (c.type().hasFrame) everyFrame.Join(&c);
  if (c.type().hasLateFrame) everyLateFrame.Join(&c);
  Guard([&] { c.OnEnabled(); });
}

void Lifecycle::Stop(Component& c) {
  if (!c.live) return;
  c.live = false;
  running.Leave(&c);
  newcomers.Leave(&c);
  if (c.type().hasFrame) everyFrame.Leave(&c);
  if (c.type().hasLateFrame) everyLateFrame.Leave(&c);
  c.StopRoutines();
  Guard([&] { c.OnDisabled(); });
}

void Lifecycle::End(Component& c) {
  if (c.created) Guard([&] { c.OnDestroyed(); });
  c.Perish();
}

void Lifecycle::FirstFrames() {
  newcomers.ForEach(true, [](Component& c) {
    newcomers.Leave(&c);
    c.hadFirstFrame = true;
    c.OnFirstFrame();
  });
}
void Lifecycle::Frames() {
  everyFrame.ForEach(false, [](Component& c) {
    if (c.hadFirstFrame) c.OnFrame();
  });
}
void Lifecycle::LateFrames() {
  everyLateFrame.ForEach(false, [](Component& c) {
    if (c.hadFirstFrame) c.OnLateFrame();
  });
}
void Lifecycle::FocusChanged(bool focused) {
  running.ForEach(false, [&](Component& c) { c.OnFocusChanged(focused); });
}
void Lifecycle::PauseChanged(bool paused) {
  running.ForEach(false, [&](Component& c) { c.OnPauseChanged(paused); });
}
void Lifecycle::Quit() {
  running.ForEach(false, [](Component& c) { c.OnQuit(); });
}

void Lifecycle::FreeLater(std::unique_ptr<Object> object) { deadObjects.push_back(std::move(object)); }
void Lifecycle::FreeLater(std::unique_ptr<Component> component) {
  deadComponents.push_back(std::move(component));
}
void Lifecycle::FreeDestroyed() {
  // Destructors may destroy others.
  while (!deadObjects.empty() || !deadComponents.empty()) {
    auto objects = std::exchange(deadObjects, {});
    auto components = std::exchange(deadComponents, {});
  }
}

}  // namespace engine
