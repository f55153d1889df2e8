#pragma once
#include "engine/scene/Component.h"

namespace engine {

enum class Axis { Width, Height };
constexpr float Along(const Vector2& v, Axis axis) { return axis == Axis::Width ? v.x : v.y; }
constexpr float& Along(Vector2& v, Axis axis) { return axis == Axis::Width ? v.x : v.y; }

// For components that know how large their object would like to be, like texts and groups. They are asked for
// the width first, so that a text can answer the height for the width that it got.
class Sized {
 public:
  virtual ~Sized() = default;
  virtual float Preferred(Axis axis) const = 0;
  virtual float Min(Axis axis) const { return Preferred(axis); }
};

// Whoever sets sizes and places of its object or of those below it. Called every frame before drawing, outer
// ones first, all widths before the heights; it writes only what differs.
class Arranger : public Component {
 public:
  virtual void Arrange(Axis axis) = 0;
  virtual bool sizesItsObject() const { return false; }  // those come first on an object

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

  COMPONENT(Arranger, Component)
};

class Layouts {
 public:
  // For code that measures or places by the result in the same frame.
  static void RebuildNow(Object* object);

  // Along one axis, and only if it differs. `start` is the lower or left side in the parent's space.
  static void Resize(Object* object, Axis axis, float length);
  static void Put(Object* object, Axis axis, float start, float length);
};

}  // namespace engine
