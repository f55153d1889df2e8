#pragma once
#include "engine/draw/DrawList.h"
#include "engine/text/TextLayout.h"

namespace engine {

// What letters look like wherever they stand. The text's alpha fades all of it, also letters that have a
// colour of their own.
struct TextLook {
  Color color;
  Color topColor, bottomColor;  // tint the upper and the lower end of capitals
  float outline = 0;            // width
  Color outlineColor{0, 0, 0, 1};
  Color shadowColor{0, 0, 0, 0};
  Vector2 shadowOffset{0, -1};
  float shadowBlur = 0;
  friend bool operator==(const TextLook&, const TextLook&) = default;
};

// The shapes of a text, kept from frame to frame. Letters are drawn at their real size in pixels: at rest
// they stand exactly on the pixels, and while the text moves or grows its last pictures serve.
class TextMesh {
 public:
  void Draw(DrawList& list, const TextLayout& layout, const TextLook& look, const Affine& toWorld);

 private:
  enum class Layer { Shadow, Outline, Fill };
  struct Quad {
    Rect box;  // in pixels, from the text's origin
    Rect texels;
    Layer layer;
    const TextLayout::Glyph* glyph;
  };
  void Build(const TextLayout& layout, const TextLook& look, float scale);
  void AddLayer(const TextLayout& layout, const TextLook& look, Layer layer);
  struct Lines {
    size_t from = 0, to = 0;
    friend bool operator==(const Lines&, const Lines&) = default;
  };
  static Lines VisibleLines(const TextLayout& layout, const Rect& visible);
  void Paint(const TextLayout& layout, const TextLook& look, const Affine& pixelsToWorld);

  std::vector<Quad> quads;
  std::vector<Vertex> vertices;
  float scale = 0;  // pixels a unit
  int revision = 0, generation = 0;
  std::optional<Affine> lastPlace, painted;
  Lines lines;  // that were painted
  TextLook lastLook;
};

}  // namespace engine
