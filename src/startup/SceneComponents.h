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

// Scales an object with the screen, from its scale at the reference resolution.
class ScaleAdjustment : public engine::Component {
 protected:
  void OnFirstFrame() override;
  void OnFrame() override { ChangeResolution(); }

 private:
  void ChangeResolution();
  void Rescale();

  engine::Ref<engine::Object> objectToScale;
  engine::Vector2 referenceResolution{800, 480}, originalSize;  // the latter was seen last
  float referenceScale = 1;
  COMPONENT(ScaleAdjustment, engine::Component, objectToScale, referenceResolution)
};

}  // namespace stelmaran
