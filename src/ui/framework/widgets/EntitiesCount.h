#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The text on its object says how many objects the holder has.
class EntitiesCount : public engine::Component {
 protected:
  void OnFrame() override;

 private:
  engine::Ref<engine::Object> holder;
  COMPONENT(EntitiesCount, Component, holder)
};

}  // namespace stelmaran
