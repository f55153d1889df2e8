#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class Instance;

// What lies over the map of a town: the tiles that lead to the game's features, which are still to come.
class InstanceInterface : public engine::Component {
 public:
  static constexpr std::string_view LAYOUT = "ui/instance/InstanceInterface";

  void LoadDetails(Instance* instance = nullptr);
  void UpdateUIButtons() {}
  bool CheckTutorial() { return false; }  // whether it shows a step
  // The tile of the publisher's account goes above a story dialog, and with none comes back.
  void ReassignPembroltTile(engine::Object* parent) {
    if (pembroltTile) pembroltTile->SetParent(parent ? parent : object(), true);
  }

 private:
  engine::Ref<engine::Object> pembroltTile;
  engine::Ref<Instance> instance;  // none where it lies over no map

  COMPONENT(InstanceInterface, engine::Component, (pembroltTile, "pembroltTile?"))
};

}  // namespace stelmaran
