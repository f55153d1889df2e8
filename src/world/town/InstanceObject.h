#pragma once
#include "world/grid/GridObject.h"
#include "world/model/InstanceObjectRef.h"

namespace stelmaran {

class CharacterDisplay;
class GuildHallCosmeticRef;
class Instance;

// Whatever stands in a town. Some go about their business all day: they wait, walk and play animations.
class InstanceObject : public GridObject {
 public:
  void CreateInstanceObject(Instance& instance, const InstanceObjectRef& ref);
  // With a picture that is there already: furniture, out of the art of a guild's hall.
  void SetGlobalData(Instance& instance, const InstanceObjectRef& ref, engine::Object& picture);
  virtual void LoadAssets();  // its picture, anew

  void DoUpdate();  // after the hall's data or the hero's armory have changed
  // A part of a guild's hall shows the look that the guild has chosen and brings in its furniture, or takes
  // that away again.
  void UpdateObjectLinks(bool add);

  void RepositionGuildObject(int depth) { setPosition(depth); }  // for good, unless it stands on a tile

  std::string identifier() const;  // two objects with the same one are the same target
  void AddCollidersAndHover() override;

  const InstanceObjectRef* objectRef = nullptr;  // none for heroes

 protected:
  void OnEnabled() override;
  void OnAnimationEnd() override { animates = false; }
  void SetFigure(CharacterDisplay* figure);  // a hero as its picture

  engine::Ref<Instance> instance;

 private:
  void SetUp(Instance& instance, const InstanceObjectRef& ref);
  void LoadDisplay();
  const GuildHallCosmeticRef* ChosenCosmetic() const;
  engine::Routine CheckActions();
  engine::Until Resting() const;

  int actionIndex = 0;
  bool animates = false;

  COMPONENT(InstanceObject, GridObject)
};

}  // namespace stelmaran
