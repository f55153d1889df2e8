#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class SWFAsset;
class WindowGenerator;

// The title: the gates of the town, before which familiars that the player knows walk by.
class GameBackground : public engine::Component {
 public:
  static GameBackground* New(WindowGenerator& windows);
  void LoadDetails();
  void StartFamiliarsParade();

 protected:
  void OnDestroyed() override;

 private:
  int index = 0;  // of the last who set out
  void DoCheckFamiliar();
  void CheckTitle();
  void Walk(SWFAsset& familiar);

  std::vector<engine::Ref<SWFAsset>> _assets;  // those that walk
  engine::Ref<engine::Object> title;
  engine::Ref<engine::Object> _holder;         // beside the windows, not in them

  COMPONENT(GameBackground, engine::Component, title, DoCheckFamiliar)
};

// Marks one who walks past, with its running number.
class GameBackgroundFamiliar : public engine::Component {
 public:
  int index = 0;
  COMPONENT(GameBackgroundFamiliar, engine::Component)
};

}  // namespace stelmaran
