#pragma once
#include "engine/core/Ref.h"

namespace stelmaran {

class Instance;
class InstanceObjectRef;
class WindowsMain;

// What the things of a place do when the hero uses them: first their gift or their story, then their feature.
class InstanceDoors : public engine::Mortal {
 public:
  explicit InstanceDoors(Instance& place) : place(place) {}
  void ExecuteObjectRef(const InstanceObjectRef& object);

 private:
  void Open(const InstanceObjectRef& object);
  void Travel(const InstanceObjectRef& portal);
  void TellOfArmory();

  Instance& place;
  const InstanceObjectRef* objectRefEnterInstance = nullptr;  // while the server hasn't refused the journey
  engine::Ref<WindowsMain> armoryMessage;
};

}  // namespace stelmaran
