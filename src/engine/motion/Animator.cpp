/*
 * Plays clips by writing sampled track values into an object's placement and into members of
 * components. Step lets the controller's changes choose a clip, advances the time, fires the
 * events passed on the way and then shows the pose. A Binding finds a track's target once and
 * remembers the value it had, which Unbind puts back before the next clip is bound. Event handlers
 * may stop, restart or replace the clip while it advances, so the state is checked again after
 * each event.
 */
#include "engine/motion/Animator.h"

#include "engine/motion/Clock.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

// How a number of an object's placement is read and written.
struct Access {
  float (*get)(const Object& object);
  void (*set)(Object& object, float value);
};
// An object takes its vectors whole, so one axis is written by reading all three, changing one and
// setting them back. Tracks of the other axes are left alone.
template <Vector3 (Object::*Get)() const, void (Object::*Set)(Vector3), float Vector3::* axis>
constexpr Access Part{[](const Object& object) { return (object.*Get)().*axis; },
                      [](Object& object, float value) {
                        Vector3 changed = (object.*Get)();
                        changed.*axis = value;
                        (object.*Set)(changed);
                      }};
template <float Vector2::* axis>
constexpr Access Anchored{[](const Object& object) { return object.box().anchoredPosition.*axis; },
                          [](Object& object, float value) {
                            Vector2 changed = object.box().anchoredPosition;
                            changed.*axis = value;
                            object.SetAnchoredPosition(changed);
                          }};

// With a box, X and Y move the anchored position, not the local one. Null sends Bind to the
// components instead.
const Access* FindAccess(const Object& object, Property property) {
  static constexpr Access activity{[](const Object& o) { return float(o.activeSelf()); },
                                   [](Object& o, float active) { o.SetActive(active != 0); }};
  using O = Object;
  switch (property) {
    case Property::X:
      return object.hasBox() ? &Anchored<&Vector2::x>
                             : &Part<&O::localPosition, &O::SetLocalPosition, &Vector3::x>;
    case Property::Y:
      return object.hasBox() ? &Anchored<&Vector2::y>
                             : &Part<&O::localPosition, &O::SetLocalPosition, &Vector3::y>;
    case Property::Z:
      return &Part<&O::localPosition, &O::SetLocalPosition, &Vector3::z>;
    case Property::TurnX:
      return &Part<&O::localRotation, &O::SetLocalRotation, &Vector3::x>;
    case Property::TurnY:
      return &Part<&O::localRotation, &O::SetLocalRotation, &Vector3::y>;
    case Property::Turn:
      return &Part<&O::localRotation, &O::SetLocalRotation, &Vector3::z>;
    case Property::ScaleX:
      return &Part<&O::localScale, &O::SetLocalScale, &Vector3::x>;
    case Property::ScaleY:
      return &Part<&O::localScale, &O::SetLocalScale, &Vector3::y>;
    case Property::Active:
      return &activity;
    default:
      return nullptr;
  }
}

// Whatever is not alpha, red or green comes out as blue, so places and sprites must be sorted out
// before. The pointer is good only while the component lives.
float* FindNumber(Component& component, Property property) {
  if (property == Property::Alpha) return FindAlpha(component);
  auto* color = component.FindMember<Color>("color");
  if (!color) return nullptr;
  return property == Property::Red ? &color->r : property == Property::Green ? &color->g : &color->b;
}

}  // namespace

struct Animator::Binding {
  const Track* track;
  Object* node;
  Ref<Mortal> owner;               // of what moves: the node or one of its components
  const Access* access = nullptr;  // or one of the two members
  float* number = nullptr;
  SpriteRef* sprite = nullptr;
  float rest = 0;
  SpriteRef restSprite;

  void Show(float time) const {
    // Without its owner, node, number and sprite would point at what is gone.
    if (!owner) return;
    float value = track->At(time);
    if (access) return access->set(*node, value);
    if (number) *number = value;
    if (sprite) *sprite = track->sprites[size_t(value)];
  }
  // Must not read track: Start replaces the playing clip before Bind gets here, so the clip that
  // track points into may be gone.
  void Restore() const {
    if (!owner) return;
    if (access) return access->set(*node, rest);
    if (number) *number = rest;
    if (sprite) *sprite = restSprite;
  }
};

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::OnEnabled() {
  Loop::Animators().Add(this, &Animator::Step);
  // An animator that was disabled in the middle of a clip goes on from there; the first clip
  // starts only when none was playing.
  if (!playing && control && !control->clips.empty()) Start(control->clips[0], 0);
}
void Animator::OnDisabled() { Loop::Animators().Remove(this, &Animator::Step); }

void Animator::ReadElement(const pugi::xml_node& element) { control = AnimatorController::Read(element); }

void Animator::SetController(AnimatorControllerRef controller) {
  // Comes first, so that the values from before the old clip are back when the new one remembers
  // its own. Parameters are kept.
  Unbind();
  playing = nullptr;
  control = std::move(controller);
  if (running() && control && !control->clips.empty()) Start(control->clips[0], 0);
}

// ---- what plays

bool Animator::Play(std::string_view name, float normalisedTime) {
  ClipRef clip = control ? control->Find(name) : nullptr;
  if (!clip) return false;
  Start(std::move(clip), normalisedTime);
  return true;
}

void Animator::Start(ClipRef clip, float normalisedTime) {
  // Starting the same clip again keeps its bindings if all owners still live. Otherwise the old
  // pose stays until ShowPose binds anew, so nothing jumps back in between.
  bound = bound && clip == playing &&
          std::all_of(bindings.begin(), bindings.end(), [](auto& b) { return bool(b.owner); });
  playing = std::move(clip);
  // A loop keeps the fraction: 1.25 becomes 0.25 and -0.25 becomes 0.75, which in a clip of 2
  // seconds is 0.5 and 1.5. Others are held within 0 and 1.
  time = playing->loop ? normalisedTime - std::floor(normalisedTime) : std::clamp(normalisedTime, 0.f, 1.f);
  time *= playing->length;
  shown = -1;
  auto& events = playing->events;
  // An event exactly at the starting time is still to come.
  nextEvent = std::find_if(events.begin(), events.end(), [&](auto& event) { return event.time >= time; }) -
              events.begin();
  startedIn = Clock::Frame();
  // Also counts a restart of the same clip, which comparing clips would miss.
  ++starts;
}

void Animator::SetFloat(std::string_view name, float value) {
  parameters.insert_or_assign(std::string(name), Parameter{value});
}
void Animator::SetTrigger(std::string_view name) {
  parameters.insert_or_assign(std::string(name), Parameter{1, true});
}
float Animator::GetFloat(std::string_view name, float otherwise) const {
  auto found = parameters.find(name);
  return found == parameters.end() ? otherwise : found->second.value;
}

void Animator::FollowChanges() {
  for (auto& change : control->changes) {
    if (!change.from.empty() && change.from != playing->name) continue;
    // Without conditions a change waits for the end, which a loop does not have.
    if (change.when.empty() && (playing->loop || time < playing->length)) continue;
    auto holds = [&](auto& condition) { return GetBool(condition.name) == condition.set; };
    if (!std::all_of(change.when.begin(), change.when.end(), holds)) continue;
    bool triggered = false;
    // A condition that must be set has just held, so its parameter is in the map and p may be
    // read. A trigger named with "!" is not used up.
    for (auto& condition : change.when)
      if (auto p = parameters.find(condition.name); condition.set && p->second.trigger) {
        triggered = true;
        parameters.erase(p);
      }
    // Otherwise a bool that stays set would restart its clip in each frame. A trigger may restart
    // it.
    if (!triggered && change.to == playing->name) continue;  // it is there
    return Start(control->Find(change.to), 0);
  }
}

// ---- a frame

// What another animator's event has opened or started is never drawn without its pose.
void Animator::OnLateFrame() {
  if (shown < 0) ShowPose();
}

void Animator::Step() {
  if (!running() || !playing) return;
  if (speed > 0) {
    FollowChanges();
    float pace = speed * GetFloat(playing->speedBy, 1);
    // The frame of the start advances by 0, so the clip is seen from its beginning; events at that
    // very time fire nevertheless.
    Advance(startedIn == Clock::Frame() ? 0 : Clock::Delta() * pace);
  }
  ShowPose();
}

void Animator::ShowPose() {
  if (!playing) return;
  // With a rate of 10, a time of 0.37 shows the pose of 0.3, and nothing is written again until
  // 0.4.
  float pose = playing->rate > 0 ? std::floor(time * playing->rate) / playing->rate : time;
  if (pose == shown) return;
  if (!bound) Bind();
  // Set before anything is written: if switching an object on starts another clip, the -1 from
  // Start must survive for OnLateFrame.
  shown = pose;
  // Who is switched on or off by it may give this animator something else to do.
  for (size_t i = 0; i < bindings.size(); ++i) bindings[i].Show(pose);
}

void Animator::Advance(float seconds) {
  ClipRef clip = playing;  // a handler may give another controller
  int start = starts;
  // Until may pass the end. With a length of 1, 0.3 seconds from 0.9 give 1.2: the events left
  // fire, until becomes 0.2, and those up to 0.2 fire in the next round. A long frame goes round
  // several times.
  for (float until = time + seconds;;) {
    while (nextEvent < clip->events.size() && clip->events[nextEvent].time <= until) {
      auto& event = clip->events[nextEvent++];
      time = event.time;
      Fire(event);
      // The time stays at the event when its handler stops the animator, and a clip it started is
      // not advanced with the old one's remainder.
      if (!running() || speed <= 0 || start != starts) return;
    }
    time = std::min(until, clip->length);
    if (!clip->loop || until < clip->length || clip->length <= 0) return;
    until -= clip->length;
    nextEvent = 0;
  }
}

void Animator::Fire(const ClipEvent& event) {
  std::vector<Ref<Component>> receivers;
  for (Component* component : object()->components())
    if (component->type().FindOperation(event.operation)) receivers.push_back(component);
  for (auto& receiver : receivers)
    if (receiver) Lifecycle::Guard([&] { receiver->CallIfKnown(event.operation, event.argument); });
}

void Animator::Bind() {
  // Before the rest values are read, else the last clip's pose would be taken for the state to
  // return to.
  Unbind();
  bound = true;
  for (const Track& track : playing->tracks) {
    Object* node = track.node.empty() ? object() : object()->child(track.node);
    if (!node) node = object()->FindBelow(track.node);
    if (!node) continue;  // a hero without a hat
    Binding binding{&track, node, node, FindAccess(*node, track.property)};
    if (binding.access) {
      binding.rest = binding.access->get(*node);
    } else {
      // The first component with a fitting member is taken and becomes the owner. If none has one,
      // the binding stays but moves nothing.
      for (Component* component : node->components()) {
        if (track.property == Property::Sprite)
          binding.sprite = component->FindMember<SpriteRef>("sprite");
        else
          binding.number = FindNumber(*component, track.property);
        binding.owner = component;
        if (binding.sprite || binding.number) break;
      }
      if (binding.sprite) binding.restSprite = *binding.sprite;
      if (binding.number) binding.rest = *binding.number;
    }
    bindings.push_back(std::move(binding));
  }
}

void Animator::Unbind() {
  bound = false;
  // The list is emptied first, because restoring may switch objects on or off and lead back here.
  for (auto& binding : std::exchange(bindings, {})) binding.Restore();
}

}  // namespace engine
