#pragma once
#include "engine/draw/DrawList.h"
#include "engine/text/TextMesh.h"

namespace engine {

// A text of the interface: fills the box of its object. Fields may be changed at any time; it is set anew
// when next drawn or measured.
class Text : public Drawable, public TextStyle, public TextLook {
 public:
  std::string text;
  void SetText(std::string value) { text = std::move(value); }

  // The text as it stands now, also before it was ever drawn.
  const TextLayout& layout();
  // What a layout group should give it.
  Vector2 PreferredSize(float width = std::numeric_limits<float>::infinity()) {
    return layout().Measure(width);
  }

  void Draw(DrawList& list) override;
  bool isInterface() const override { return true; }

 private:
  TextLayout placed;
  TextMesh mesh;

  COMPONENT(Text, Drawable, text, font, fontSize, bold, italic, richText, wrap, ellipsis, autoSize, minSize,
            maxSize, characterSpacing, lineSpacing, align, color, topColor, bottomColor, outline,
            outlineColor, shadowColor, shadowOffset, shadowBlur, SetText)
};

// A text among the sprites of the world, at a sorting layer and order of its own.
class WorldText : public Text {
 public:
  bool isInterface() const override { return false; }

  COMPONENT(WorldText, Text)
};

}  // namespace engine
