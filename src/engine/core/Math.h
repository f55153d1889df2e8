/*
 * Plain values for places, colors, boxes and flat transforms. They build on one another: Rect
 * answers in Vector2, while Affine maps points and, through Bounds, whole boxes, which come back
 * as an upright Rect. Operators return new values, apart from += and -=. Rect takes Right and Top
 * for the larger edges, so its width and height must not be negative.
 */
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

struct Vector2 {
  float x = 0, y = 0;
  friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
  friend constexpr Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
  friend constexpr Vector2 operator/(Vector2 a, float s) { return {a.x / s, a.y / s}; }
  constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
  constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }
  constexpr Vector2 operator-() const { return {-x, -y}; }
  friend constexpr bool operator==(Vector2, Vector2) = default;
  float Length() const { return std::hypot(x, y); }
  static float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
};

struct Vector3 {
  float x = 0, y = 0, z = 0;
  constexpr Vector3() = default;
  constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  // Drops the depth without a cast. Since a Vector2 also turns into a Vector3 by itself, adding
  // one of each is ambiguous and needs an explicit conversion.
  constexpr operator Vector2() const { return {x, y}; }
  friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend constexpr Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
  friend constexpr Vector3 operator/(Vector3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
  friend constexpr bool operator==(Vector3, Vector3) = default;
  float Length() const { return std::hypot(x, y, z); }
  static float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }
};

// Components from 0 to 1; above 1 brightens.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  friend constexpr Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
  friend constexpr bool operator==(Color, Color) = default;
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  // Red sits in the top byte, alpha in the lowest: 0xFF8000FF gives r 1, g 128/255, b 0 and a 1.
  static constexpr Color FromBytes(uint32_t rgba) {
    return {float(rgba >> 24 & 255) / 255, float(rgba >> 16 & 255) / 255, float(rgba >> 8 & 255) / 255,
            float(rgba & 255) / 255};
  }
  // "#rgb", "#rrggbb", "#rrggbbaa", the same without "#", or one of the plain colour names of rich text.
  static std::optional<Color> Parse(std::string_view text);
};

// A box from its lower left corner (y grows upwards).
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;
  constexpr float Right() const { return x + width; }
  constexpr float Top() const { return y + height; }
  constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  constexpr Vector2 Size() const { return {width, height}; }
  constexpr Vector2 Min() const { return {x, y}; }
  // The left and lower edges belong to the box, the right and upper ones don't, so a point on the
  // edge between two neighbours lies in just one of them.
  constexpr bool Contains(Vector2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
  constexpr bool Overlaps(const Rect& o) const {
    return x < o.Right() && o.x < Right() && y < o.Top() && o.y < Top();
  }
  static constexpr Rect Between(Vector2 min, Vector2 max) {
    return {min.x, min.y, max.x - min.x, max.y - min.y};
  }
  // Boxes that lie apart give a size of 0, not a negative one: for 0 to 10 and 20 to 30 the left
  // edge is 20, and 10 - 20 becomes 0.
  constexpr Rect Intersection(const Rect& o) const {
    float l = std::max(x, o.x), b = std::max(y, o.y);
    return {l, b, std::max(0.f, std::min(Right(), o.Right()) - l),
            std::max(0.f, std::min(Top(), o.Top()) - b)};
  }
  constexpr Rect Union(const Rect& o) const {
    return Between({std::min(x, o.x), std::min(y, o.y)},
                   {std::max(Right(), o.Right()), std::max(Top(), o.Top())});
  }
  friend constexpr bool operator==(const Rect&, const Rect&) = default;
};

// Where something lies in a larger box.
enum class Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
// The words must keep the order of the enumerators, which RoomBefore reads as rows of three: Right
// is 5, so 5 % 3 / 2 = 1 across and 5 / 3 / 2 = 0.5 down.
constexpr std::string_view EnumNames(Align) {
  return "top-left top top-right left center right bottom-left bottom bottom-right";
}
// How much of the free room lies left of it and above it: 0, a half or all.
constexpr Vector2 RoomBefore(Align align) { return {float(int(align) % 3) / 2, float(int(align) / 3) / 2}; }

// From local to outer space in the plane: x' = a x + c y + tx, y' = b x + d y + ty; depth travels beside it.
struct Affine {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0, tz = 0;
  friend constexpr bool operator==(const Affine&, const Affine&) = default;
  constexpr Vector2 operator()(Vector2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  // First `inner`, then this.
  constexpr Affine operator*(const Affine& inner) const {
    // This transform also acts on the shift of `inner`: a scale of 2 applied to a shift of 5 ends
    // with tx = 10.
    return {a * inner.a + c * inner.b,
            b * inner.a + d * inner.b,
            a * inner.c + c * inner.d,
            b * inner.c + d * inner.d,
            a * inner.tx + c * inner.ty + tx,
            b * inner.tx + d * inner.ty + ty,
            tz + inner.tz};
  }
  constexpr float Determinant() const { return a * d - b * c; }
  constexpr Affine Inverse() const {
    float det = Determinant();
    // A flattened transform has no way back, so every point goes to the origin instead of being
    // divided by zero.
    if (det == 0) return {0, 0, 0, 0, 0, 0, -tz};
    float i = 1 / det;
    // For a = d = 2 and tx = 10, i is 1/4, a becomes 0.5 and tx becomes -20 / 4 = -5: 3 maps to
    // 16, and 16 back to 3.
    return {d * i, -b * i, -c * i, a * i, (c * ty - d * tx) * i, (b * tx - a * ty) * i, -tz};
  }
  Rect Bounds(const Rect& r) const {
    Vector2 p[] = {(*this)({r.x, r.y}), (*this)({r.Right(), r.y}), (*this)({r.Right(), r.Top()}),
                   (*this)({r.x, r.Top()})};
    auto [x0, x1] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
    auto [y0, y1] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
    return Rect::Between({x0, y0}, {x1, y1});
  }
};

template <class T>
constexpr T Lerp(const T& from, const T& to, float t) {
  // t isn't clamped: between 10 and 20, 0.25 gives 12.5 and 1.5 gives 25.
  return from + (to - from) * t;
}
constexpr Color Lerp(Color a, Color b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

}  // namespace engine
