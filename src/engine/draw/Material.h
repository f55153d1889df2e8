#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

// What the sprite shader does with a pixel, in this order; as it stands, nothing.
struct Look {
  Color hueSaturationLightness{0, 0, 0, 0};  // added; the last one to the alpha
  float grey = 0;                            // from 0 to 1
  float white = 0;                           // from 0 to 1: a full flash
  Color added{0, 0, 0, 0};
  Color tint;  // multiplies
  friend bool operator==(const Look&, const Look&) = default;
};

// How something is drawn: a shader's name, and its properties by name. Many may share one; who changes one
// for itself alone asks for its own:
//   Material::Own(sprite->material).SetFloat("_BrightnessAmount", 1);
class Material {
 public:
  explicit Material(std::string_view shader = "Sprites/Default") { SetShader(shader); }
  // Puts a copy in the place of one that is shared, and a plain one in the place of none.
  static Material& Own(std::shared_ptr<Material>& material);

  const std::string& shader() const { return name; }
  void SetShader(
      std::string_view shader);  // the properties stay, but only those that the shader knows take effect

  void SetColor(std::string_view property, Color value);
  void SetVector(std::string_view property, Color value) { SetColor(property, value); }
  void SetFloat(std::string_view property, float value) { SetColor(property, {value, 0, 0, 0}); }
  void SetInt(std::string_view property, int value) { SetFloat(property, float(value)); }
  Color GetColor(std::string_view property) const;  // 0 when it was never set
  float GetFloat(std::string_view property) const { return GetColor(property).r; }
  void SetColor(Color value) { SetColor("_Color", value); }  // the main one

  const Look& look() const { return current; }

 private:
  void Apply();

  std::string name;
  std::vector<std::pair<std::string, Color>> properties;
  Look current;
};

// A layout names the shader.
bool ReadValue(std::string_view shader, std::shared_ptr<Material>& material);

}  // namespace engine
