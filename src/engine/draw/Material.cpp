/*
 * Works out a Look from a shader's name and the properties set by name. Each change of either runs
 * Apply, which starts from the shader's own look and goes through the table of known properties,
 * so `current` is up to date whenever it is read.
 */
#include "engine/draw/Material.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace engine {

namespace {

struct Shader {
  std::string_view name;
  Look look;  // before any property is set
};

constexpr Shader shaders[] = {
    {"Sprites/Default", {}},
    {"UI/Default", {}},
    {"Sprites/GrayscaleSprites", {.grey = 1}},
    {"Shader/Grayscale", {.grey = 1}},
    {"UI/Grayscale", {.grey = 1}},
    {"Shader/SpriteBrightness", {}},
    {"Shader/SpriteGlowBrightness", {.white = 0.3f}},
    {"Shader/SpriteTintBlack", {.tint = {0, 0, 0, 1}}},
};

const Shader* FindShader(std::string_view name) {
  auto found = std::find_if(std::begin(shaders), std::end(shaders), [&](auto& s) { return s.name == name; });
  return found == std::end(shaders) ? nullptr : found;
}

// Twice the way to white, less white, is the negative: 2 - colour - 1.
void Negate(Look& look, Color amount) {
  look.white += 2 * amount.r;
  look.added = {look.added.r - amount.r, look.added.g - amount.r, look.added.b - amount.r, look.added.a};
}

struct ShaderValue {
  std::string_view name;
  std::string_view shader;  // the only one that knows it; none: all do
  void (*apply)(Look& look, Color value);
};

// Apply follows this order, so entries that assign must stand before those that add to the same
// field: _HSLAAdjust before _Hue, and the offset and brightness before _Negative.
constexpr ShaderValue shaderValues[] = {
    {"_Color", "", [](Look& look, Color value) { look.tint = look.tint * value; }},
    {"_RendererColor", "", [](Look& look, Color value) { look.tint = look.tint * value; }},
    {"_CustomColorOffset", "", [](Look& look, Color value) { look.added = value; }},
    {"_BrightnessAmount", "Shader/SpriteBrightness", [](Look& look, Color value) { look.white = value.r; }},
    {"Brightness", "Shader/SpriteGlowBrightness", [](Look& look, Color value) { look.white = value.r; }},
    {"_HSLAAdjust", "", [](Look& look, Color value) { look.hueSaturationLightness = value; }},
    {"_Hue", "", [](Look& look, Color value) { look.hueSaturationLightness.r += value.r; }},
    {"_Negative", "", Negate},
};

}  // namespace

Material& Material::Own(std::shared_ptr<Material>& material) {
  // A count of one means that the caller's pointer is the sole owner, so it can be changed in
  // place.
  if (!material || material.use_count() > 1)
    material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
  return *material;
}

void Material::SetShader(std::string_view shader) {
  name = shader;
  // An unknown name is kept all the same; Apply then starts from a plain look.
  if (!FindShader(name)) Log::Warning(fmt::format("no shader is called {}", name));
  Apply();
}

void Material::SetColor(std::string_view property, Color value) {
  auto same = [&](auto& p) { return p.first == property; };
  auto found = std::find_if(properties.begin(), properties.end(), same);
  if (found == properties.end()) found = properties.insert(found, {std::string(property), {}});
  found->second = value;
  Apply();
}

Color Material::GetColor(std::string_view property) const {
  for (auto& [name, value] : properties)
    if (name == property) return value;
  return {0, 0, 0, 0};
}

// Starts afresh each time, since several properties add or multiply and would pile up otherwise.
// The order in which properties were set doesn't matter: _Color and _RendererColor at 0.5 give a
// tint of 0.25 either way.
void Material::Apply() {
  auto* shader = FindShader(name);
  current = shader ? shader->look : Look{};
  for (auto& property : shaderValues)
    if (property.shader.empty() || property.shader == name)
      for (auto& [set, value] : properties)
        if (set == property.name) property.apply(current, value);
}

bool ReadValue(std::string_view shader, std::shared_ptr<Material>& material) {
  // The material is replaced even when the shader is unknown and the result is false.
  material = std::make_shared<Material>(shader);
  return FindShader(shader);
}

}  // namespace engine
