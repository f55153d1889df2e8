#pragma once
#include <array>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Visual.h"

namespace engine {

class Drawable;

struct Vertex {
  Vector2 position;  // in the world
  Vector2 texel;     // in pixels of the texture
  Color color;
};

// All that one camera sees, from back to front. Drawn from its front, picked from its back, so what you see
// on top is what you hit.
class DrawList {
 public:
  // From the world to the pixels of the picture (y upwards in both): text is drawn at its real size by it.
  Affine toPixels;

  // A drawable adds its shapes through these. Clip, masks, group alpha and its place in the order come from
  // the objects above it and are already known here.
  void AddQuad(const Affine& toWorld, Rect box, const std::shared_ptr<Texture>& texture, Rect texels,
               Color color, const Material* material = nullptr);
  void AddTriangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices,
                    std::span<const uint16_t> indices, const Material* material = nullptr);
  // Of the world, what can show now; large drawables leave out the rest.
  Rect visible() const { return view.Intersection(around.clip); }
  // Where the pointer meets the object, also when nothing is drawn.
  void AddHitBox(Object* object, Rect localBox);

  // For the drawing order, which fills the list
  struct MaskTest {
    int shape;
    bool inside;
    friend bool operator==(const MaskTest&, const MaskTest&) = default;
  };
  void Begin(Rect view);
  void Enter(Drawable& drawable, const Surroundings& around, std::vector<MaskTest> masks);
  int AddShape(std::vector<Drawable*> drawables);  // the same for the same drawables

  // For the pointer: what lies at that point, from the top down. What was switched off since is not there any
  // more.
  struct Hit {
    Ref<Object> object;
    bool isInterface;
  };
  std::vector<Hit> HitsAt(Vector2 world) const;

  // For the renderer: triangles that are drawn at once
  static constexpr size_t maxTextures = 8, maxLooks = 32;
  struct Corner {
    Vector2 position, texel;
    Color color;
    Vector2 sharpness;
    uint8_t texture, look;
  };
  struct Batch {
    std::vector<std::shared_ptr<Texture>> textures;
    std::vector<Look> looks;  // none when all are plain; else the first is
    std::vector<MaskTest> masks;
    size_t first, count;  // indices
    bool exact = true;    // each pixel shows one texel, without blending
  };
  struct Shape {
    std::vector<Drawable*> drawables;
    std::vector<Batch> batches;
  };
  std::vector<Corner> corners;
  std::vector<uint32_t> indices;
  std::vector<Batch> batches;
  std::vector<Shape> shapes;  // of masks

 private:
  struct HitBox {
    Ref<Object> object;
    Ref<Drawable> drawable;  // that put it there
    Affine fromWorld;
    Rect box;
    Rect clip;
  };
  Batch& BatchFor(const std::shared_ptr<Texture>& texture, const std::optional<Look>& look, Corner& kind);
  void AddClipped(uint32_t a, uint32_t b, uint32_t c);

  std::vector<HitBox> hitBoxes;
  Rect view = everywhere;
  // Of the drawable that draws now
  Ref<Drawable> drawable;
  Surroundings around;
  std::vector<MaskTest> masks;
  Shape* shape = nullptr;  // being recorded
};

enum class MaskMode { Always, Inside, Outside };
constexpr std::string_view EnumNames(MaskMode) { return "always inside outside"; }

// Whatever can be seen. Things of the interface lie in the tree order of their canvas; things of the world in
// their own sorting layer and order.
class Drawable : public Visual {
 public:
  virtual void Draw(DrawList& list) = 0;
  virtual bool isInterface() const { return false; }
  SortingLayer sortingLayer;
  int sortingOrder = 0;
  // How masks treat it: sprite masks in the world, and in the interface the nearest shape mask above, of
  // which Outside cuts a hole.
  MaskMode maskMode = MaskMode::Always;

  void Join(DrawOrder& order, const Surroundings& around) override;

  COMPONENT(Drawable, Visual, sortingLayer, sortingOrder, maskMode)
};

}  // namespace engine
