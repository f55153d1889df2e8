#pragma once
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {

class Material;

struct Vertex {
  Vector2 position;  // in the world
  Vector2 texel;     // in pixels of the texture
  Color color;
};

// All that one camera sees, flattened in one order: sorting layer, order, nested groups, tree order. Drawn from the
// front of the list, picked from its back, so what you see on top is what you hit.
class DrawList {
 public:
  // From the world to the pixels of the picture (y upwards in both): text is drawn at its real size by it.
  Affine toPixels;

  // A drawable adds its shapes through these. Clip, masks, group alpha and its place in the order come from the
  // objects above it and are already known here.
  void AddQuad(const Affine& toWorld, Rect box, const std::shared_ptr<Texture>& texture, Rect texels, Color color,
               const Material* material = nullptr);
  void AddTriangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices,
                    std::span<const uint16_t> indices, const Material* material = nullptr);
  // Where the pointer meets the object, also when nothing is drawn.
  void AddHitBox(Object* object, Rect localBox);

 private:
  struct Shape {
    std::shared_ptr<Texture> texture;
    const Material* material;
    size_t firstIndex, indexCount;
  };
  struct HitBox {
    Object* object;
    Rect local;
  };
  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<Shape> shapes;
  std::vector<HitBox> hitBoxes;
};

// Whatever can be seen. Things of the interface lie in the tree order of their canvas; things of the world in their
// own sorting layer and order.
class Drawable : public Component {
 public:
  virtual void Draw(DrawList& list) = 0;
  virtual bool isInterface() const { return false; }
  std::string sortingLayer = "Default";  // "Background", "Default", "Battle", "Overall", "UI", "OverUI"
  int sortingOrder = 0;

  COMPONENT(Drawable, Component, sortingLayer, sortingOrder)
};

}  // namespace engine
