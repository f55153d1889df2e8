#pragma once
#include <memory>
#include <vector>

#include "engine/draw/DrawList.h"

namespace engine {

// Sees the part of the world around its object. Cameras draw over each other by depth; one with a target
// draws into that texture, before all others.
class Camera : public Component {
 public:
  float halfHeight = 240;  // of the world that it shows
  int depth = 0;
  Color background{0, 0, 0, 0};  // transparent: leaves what the cameras before it drew
  RenderLayers layers;
  float nearClip = -100000, farClip = 100000;  // nothing beyond is drawn or hit
  std::shared_ptr<Texture> target;

  Vector2 WorldToScreen(Vector2 world) const { return toPixels()(world); }
  Vector2 ScreenToWorld(Vector2 pixel) const { return toPixels().Inverse()(pixel); }
  Affine toPixels() const;  // from the lower left corner of the screen or target
  Rect view() const;        // of the world

  // Takes a picture now, whatever the frame does; for a camera with a target that is otherwise switched off.
  void Render();

  static std::vector<Camera*> All();  // running, in the order in which they draw
  static Camera* Main();              // the rearmost on the screen

  // What was drawn there last, from the top down: at a point of the screen, or of the world without its
  // interface.
  struct Hit {
    Ref<Object> object;
    Ref<Camera> camera;
  };
  static std::vector<Hit> HitsAt(Vector2 pixel);
  static std::vector<Ref<Object>> ObjectsAt(Vector2 world);

  const DrawList& seen() const { return list; }
  static void LookAll();  // each frame

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Vector2 pixels() const;
  DrawList list;

  COMPONENT(Camera, Component, halfHeight, depth, background, layers, nearClip, farClip, target)
};

}  // namespace engine
