#pragma once
#include "engine/core/Event.h"

namespace engine {
class Object;
}

namespace stelmaran {

struct EventArgs {
  std::string type;
  engine::Object* about = nullptr;  // what it happened to, if to anything
};

// The one bus of the whole application, on which the town map's walkers and buildings meet.
class EventUtil {
 public:
  template <class Owner, class Method>
  static void AddListener(const std::string& type, Owner* owner, Method method) {
    events[type].Add(owner, method);
  }
  // Ends the newest subscription of that method.
  template <class Owner, class Method>
  static void RemoveListener(const std::string& type, Owner* owner, Method method) {
    if (HasListener(type)) events[type].RemoveLast(owner, method);
  }
  static bool HasListener(const std::string& type) { return events.contains(type); }
  static void DispatchEvent(const std::string& type, engine::Object* about = nullptr) {
    if (HasListener(type)) events[type].Raise({type, about});
  }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // Whether that subscription is the only one.
  template <class Owner, class Method>
  static bool HandlerHasListener(const std::string& type, Owner* owner, Method method) {
    return HasListener(type) && events[type].HasOnly(owner, method);
  }
  static void Clear() { events.clear(); }

 private:
  static inline std::map<std::string, engine::Event<const EventArgs&>> events;
};

}  // namespace stelmaran
