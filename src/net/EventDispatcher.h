#pragma once
#include "engine/core/Event.h"
#include "net/CustomServerEvent.h"

namespace stelmaran {

// Listeners by event type. Who listens twice hears twice, and each removal ends one of the two.
template <class EventType = CustomServerEvent>
class EventDispatcher {
 public:
  template <class Owner, class Method>
  void AddEventListener(const std::string& type, Owner* owner, Method method) {
    events[type].Add(owner, method);
  }
  template <class Owner, class Method>
  void RemoveEventListener(const std::string& type, Owner* owner, Method method) {
    if (auto found = events.find(type); found != events.end()) found->second.RemoveLast(owner, method);
  }
  void DispatchEvent(const EventType& event) const {
    if (auto found = events.find(event.eventType); found != events.end()) found->second.Raise(event);
  }

 private:
  std::map<std::string, engine::Event<const EventType&>> events;
};

}  // namespace stelmaran
