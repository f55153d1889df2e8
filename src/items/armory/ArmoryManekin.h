#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class CharacterDisplay;
class InstanceObject;

// Shows the hero of an armory in one of his saved sets of gear: that which its object's value names. The
// plinth of a set that is missing, locked, or another's secret stays empty.
class ArmoryManekin : public engine::Component {
 public:
  void LoadDetails(InstanceObject& instanceObject);
  void Create();  // the figure, anew

  // ---- The game's own interface names these too, but nobody in the game calls them.
  CharacterDisplay* GetDisplay() const { return display.get(); }

 private:
  engine::Ref<engine::Object> placeholderFirst;
  engine::Ref<InstanceObject> instanceObject;
  engine::Ref<CharacterDisplay> display;

  COMPONENT(ArmoryManekin, Component, placeholderFirst)
};

}  // namespace stelmaran
