#pragma once
#include "world/grid/GridObject.h"
#include "world/town/InstanceObjectRef.h"

namespace stelmaran {

class Instance;

// Whatever stands in a town. Some go about their business all day: they wait, walk and play animations.
class InstanceObject : public GridObject {
 public:
  void CreateInstanceObject(Instance& instance, const InstanceObjectRef& ref);
  virtual void LoadAssets();  // its picture, anew

  const InstanceObjectRef* objectRef = nullptr;  // none for heroes

 protected:
  void OnEnabled() override;
  void OnAnimationEnd(SWFAsset*) override { animates = false; }
  void AddCollidersAndHover() override;
  engine::Ref<Instance> instance;

 private:
  engine::Routine CheckActions();
  engine::Until Resting() const;
  int actionIndex = 0;
  bool animates = false;

  COMPONENT(InstanceObject, GridObject)
};

}  // namespace stelmaran
