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
  struct Fill {
    const std::shared_ptr<Texture>& texture;
    Rect texels;
    Color color = {};
    const Material* material = nullptr;
  };
  void AddQuad(const Affine& toWorld, Rect box, const Fill& fill);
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
  void Finish();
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
  struct Corner {
    Vector2 position, texel;
    Color color;
    Vector2 sharpness;
  };
  struct Paint {
    std::shared_ptr<Texture> texture;
    std::optional<Look> look;
    std::vector<MaskTest> masks;
  };
  struct Batch {
    size_t paint;
    bool exact;                   // each pixel shows one texel, without blending
    bool opaque;                  // hides what was drawn before
    Rect place;                   // around it, in the world
    size_t first = 0, count = 0;  // indices
  };
  // Something that shows, from back to front. Its looks lie in its paint and some corners.
  struct Patch {
    Rect place;
    uint32_t paint, firstCorner, corners;
  };
  struct Shape {
    std::vector<Drawable*> drawables;
    std::vector<Batch> batches;
    std::vector<Patch> patches;
  };
  std::vector<Corner> corners;
  std::vector<uint32_t> indices;
  std::vector<Paint> paints;
  std::vector<Batch> batches;
  std::vector<Shape> shapes;  // of masks
  std::vector<Patch> patches;

 private:
  struct HitBox {
    Ref<Object> object;
    Ref<Drawable> drawable;  // that put it there
    Affine fromWorld;
    Rect box;
    Rect clip;
  };
  // What was added at once.
  struct Piece {
    Rect place;  // around it, in the world
    uint32_t paint;
    uint32_t firstCorner, corners;  // as they were added
    uint32_t first, count;          // of `drawn`
    bool exact, opaque = false;
    bool large = false;  // a box whose four corners follow each other, of which parts can be left out
    uint32_t batch = 0;
  };
  struct Shade {
    uint32_t paint;
    Color tint;
  };
  Shade ShadeOf(const std::shared_ptr<Texture>& texture, const Material* material);
  bool IsLarge(const Vertex& from, const Vertex& to) const;
  void AddLarge(const Vertex& from, const Vertex& to, const std::shared_ptr<Texture>& texture,
                const Material* material);
  void PutBox(const Rect& place, const Corner& from, const Corner& to);
  void AddClipped(uint32_t a, uint32_t b, uint32_t c);
  void LeaveOutWhatIsHidden();
  std::vector<Batch> Gather();
  void TellPatches(std::vector<Patch>& patches) const;

  std::vector<Piece> pieces;
  std::vector<uint32_t> drawn;  // the indices of the pieces, in their order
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
