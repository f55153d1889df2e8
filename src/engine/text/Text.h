#pragma once
#include "engine/draw/DrawList.h"
#include "engine/text/TextMesh.h"
#include "engine/ui/Arranger.h"

namespace engine {

// A text of the interface: fills the box of its object. Fields may be changed at any time; it is set anew
// when next drawn or measured.
class Text : public Drawable, public Sized, public TextStyle, public TextLook {
 public:
  std::string text;
  float alphaMax = 1;  // less while its control doesn't react
  void SetText(std::string value) { text = std::move(value); }

  const TextLayout& layout() const;  // of the text as it is now, drawn or not
  const std::string* LinkAt(Vector2 world) const { return layout().LinkAt(object()->ToLocal(world)); }

  // The width without wrapping, and the height at the width that it has.
  float Preferred(Axis axis) const override;
  float Min(Axis axis) const override { return axis == Axis::Width && wrap ? 0 : Preferred(axis); }
  void Draw(DrawList& list) override;
  bool isInterface() const override { return true; }

 private:
  mutable TextLayout placed;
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
