#pragma once
#include "engine/core/Event.h"

namespace stelmaran {

// Announces its changes by name, without arguments: who listens reads the new state. The models derive from
// it.
class Messenger {
 public:
  template <class Owner, class Method>
  void AddListener(std::string_view name, Owner* owner, Method method) {
    eventTable[std::string(name)].Add(owner, method);
  }
  // Ends every subscription of that method.
  template <class Owner, class Method>
  void RemoveListener(std::string_view name, Owner* owner, Method method) {
    if (auto found = eventTable.find(name); found != eventTable.end()) found->second.Remove(owner, method);
  }
  void Broadcast(std::string_view name) const {
    if (auto found = eventTable.find(name); found != eventTable.end()) found->second.Raise();
  }

 private:
  std::map<std::string, engine::Event<>, std::less<>> eventTable;
};

}  // namespace stelmaran
