#pragma once
#include "engine/ui/Arranger.h"

namespace engine {

// Distances from the sides; a layout gives one number for all, or left, bottom, right and top.
struct Sides {
  float left = 0, bottom = 0, right = 0, top = 0;
  Rect Inside(Rect box) const {
    return Rect::Between({box.x + left, box.y + bottom}, {box.Right() - right, box.Top() - top});
  }
};
bool ReadValue(std::string_view text, Sides& sides);

// What an object asks of the group that holds it, instead of what its other components would.
class LayoutElement : public Component {
 public:
  float preferredWidth = -1, preferredHeight = -1, minWidth = -1, minHeight = -1;  // below 0: no wish
  float grow = 0;        // its share of the room that is left
  bool ignored = false;  // the group leaves it alone

  COMPONENT(LayoutElement, Component, (preferredWidth, "width"), (preferredHeight, "height"), minWidth,
            minHeight, grow, ignored)
};

// Lines up the children of its object. Those that know no better size keep theirs.
class LayoutGroup : public Arranger, public Sized {
 public:
  Sides padding;
  Align align = Align::TopLeft;

  COMPONENT(LayoutGroup, Arranger, padding, align)

 protected:
  std::vector<Object*> Content() const;
};

class LineGroup : public LayoutGroup {
 public:
  float spacing = 0;
  bool stretch = false;  // children fill the group across its line

  void Arrange(Axis axis) override;
  float Preferred(Axis axis) const override;
  float Min(Axis axis) const override;

  COMPONENT(LineGroup, LayoutGroup, spacing, stretch)

 protected:
  virtual Axis line() const = 0;

 private:
  float Total(Axis axis, bool min) const;
};

class HorizontalGroup : public LineGroup {
  Axis line() const override { return Axis::Width; }
  COMPONENT(HorizontalGroup, LineGroup)
};
class VerticalGroup : public LineGroup {
  Axis line() const override { return Axis::Height; }
  COMPONENT(VerticalGroup, LineGroup)
};

// Rows of equal cells.
class GridGroup : public LayoutGroup {
 public:
  Vector2 cell{100, 100}, spacing;
  int columns = 0;  // 0: as many as fit

  void Arrange(Axis axis) override;
  float Preferred(Axis axis) const override;

  COMPONENT(GridGroup, LayoutGroup, cell, spacing, columns)

 private:
  int ColumnsFor(float width) const;
};

enum class Fit { None, Min, Preferred };
constexpr std::string_view EnumNames(Fit) { return "none min preferred"; }

// Gives its object the size that its content asks for.
class SizeFitter : public Arranger {
 public:
  Fit width = Fit::None, height = Fit::None;

  void Arrange(Axis axis) override;
  bool sizesItsObject() const override { return true; }

  COMPONENT(SizeFitter, Arranger, (width, "fitWidth"), (height, "fitHeight"))
};
}  // namespace engine
