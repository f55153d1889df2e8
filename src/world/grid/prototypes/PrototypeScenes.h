#pragma once
#include "engine/input/PointerHandler.h"
#include "engine/scene/Scene.h"

namespace stelmaran {

class LoadingWindow;

// A splash before the scene "Login", about a second long.
class SceneLoader : public engine::Component {
 protected:
  void OnFirstFrame() override { StartRoutine(Load()); }

 private:
  engine::Routine Load();
  engine::Ref<LoadingWindow> loadingWindow;
  COMPONENT(SceneLoader, engine::Component, loadingWindow)
};

// Leads to another scene when it is pressed.
class SceneChanger : public engine::Component, public engine::PointerHandler {
 public:
  enum SCENES { MAIN, FISHING };
  int Takes() const override { return Press; }
  void OnPointerDown(const engine::PointerEvent&) override;

 private:
  int goToScene = MAIN;
  COMPONENT(SceneChanger, engine::Component, goToScene)
};

// Puts the pieces of a free map in their places, each at the depth of its foot.
class GameController : public engine::Component {
 protected:
  void OnFirstFrame() override;

 private:
  engine::Ref<engine::Object> mapParent;    // has a LayerAdjustment and a MapChildSetter
  engine::Ref<engine::Object> adressables;  // the pieces are its children
  COMPONENT(GameController, engine::Component, mapParent, adressables)
};

// Gives the buildings and decorations below it what they need of the game.
class MapChildSetter : public engine::Component {
 public:
  void SetChildren();
  COMPONENT(MapChildSetter, engine::Component)
};

// Scales an object with the screen, from its scale at the reference resolution.
class ScaleAdjustment : public engine::Component {
 public:
  void ChangeResolution();

 protected:
  void OnFirstFrame() override;
  void OnFrame() override { ChangeResolution(); }

 private:
  void Rescale();

  engine::Ref<engine::Object> objectToScale;
  engine::Vector2 referenceResolution{800, 480}, originalSize;  // the latter was seen last
  float referenceScale = 1;
  COMPONENT(ScaleAdjustment, engine::Component, objectToScale, referenceResolution)
};

}  // namespace stelmaran
