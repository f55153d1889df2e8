#include "core/util/Interface.h"

#include <numbers>

#include "core/util/Format.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/system/SystemBrowser.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/PointerTrigger.h"

namespace stelmaran::Util {

using namespace engine;

namespace {

float AlphaOf(bool enabled) { return enabled ? 1 : 0.5f; }

template <class Visual>
void SetMaskMode(Object* root, MaskMode mode) {
  for (auto* visual : root->GetAllBelow<Visual>(true)) visual->maskMode = mode;
}

template <class Test>
Objects Children(const Object* parent, Test test) {
  Objects found;
  if (parent) std::ranges::copy_if(parent->children(), std::back_inserter(found), test);
  return found;
}

}  // namespace

void SetInteractable(Selectable* button, bool behaviorEnabled, bool colorEnabled, bool useInteractable) {
  if (!button) return;
  auto* image = button->Get<Image>();
  if (image && image->color.a > 0) image->color.a = AlphaOf(colorEnabled);  // a mere hit box stays unseen
  if (auto* label = button->object()->GetBelow<Text>(true)) label->color.a = AlphaOf(colorEnabled);
  useInteractable ? button->SetInteractable(behaviorEnabled) : button->SetEnabled(behaviorEnabled);
}

void SetButton(Selectable* button, bool enabled, bool useInteractable) {
  SetInteractable(button, enabled, enabled, useInteractable);
}

void SetTab(Selectable* tab, bool enabled, bool useInteractable) {
  SetInteractable(tab, !enabled, enabled, useInteractable);
}

void SetDropdown(Image* dropdown, bool enabled) {
  if (!dropdown) return;
  dropdown->color = {1, 1, 1, AlphaOf(enabled)};
  if (auto* label = dropdown->object()->GetBelow<Text>(true)) label->color.a = AlphaOf(enabled);
  if (auto* trigger = dropdown->Get<PointerTrigger>()) trigger->SetEnabled(enabled);
}

void SetRenderers(Object* object, bool enabled, bool checkDisabledChildren) {
  if (!object) return;
  for (auto* image : object->GetAllBelow<Image>(checkDisabledChildren)) image->color.a = AlphaOf(enabled);
  for (auto* label : object->GetAllBelow<Text>(checkDisabledChildren)) label->color.a = AlphaOf(enabled);
}

void SetImageAlpha(Image* image, bool dimmed) { SetImageAlpha(image, AlphaOf(!dimmed)); }

void SetImageAlpha(Image* image, float alpha) {
  if (image) image->color.a = alpha;
}

void adjustBrightness(Image* image, float value) {
  if (image) Material::Own(image->material).SetColor({value, value, value, 1});
}

void adjustBrightness(SpriteRenderer* sprite, float value) {
  if (sprite) Material::Own(sprite->material).SetColor("_RendererColor", {value, value, value, 1});
}

void ShowChange(Text* text, int value, int before) {
  constexpr Color BETTER{0.56f, 1, 0.42f, 1}, WORSE{1, 0.42f, 0.38f, 1};
  text->SetText(NumberFormat(value));
  if (value == before) return;
  text->color = value > before ? BETTER : WORSE;
  Tween::Color(text, {}, 1).Delay(2.5f);
}

void adjustTextSaturation(Text* text, float value) {
  if (!text) return;
  float grey = std::clamp(-value / 2, 0.f, 1.f);
  text->outlineColor = {grey, grey, grey, 1};

  // Hue and brightness stay: every channel keeps its part of the way from the brightest one.
  Color& color = text->color;
  float brightest = std::max({color.r, color.g, color.b}), darkest = std::min({color.r, color.g, color.b});
  if (brightest == darkest) return;
  float saturation = 1 - darkest / brightest;
  float change = std::clamp(saturation + value, 0.f, 1.f) / saturation;
  for (float* channel : {&color.r, &color.g, &color.b})
    *channel = brightest - (brightest - *channel) * change;
}

void AddGrayscale(Image* image, std::string_view grayscaleShader, float alpha) {
  if (!image) return;
  Material::Own(image->material).SetShader(grayscaleShader);
  image->color.a = alpha;
}

void ClearGrayscale(Image* image, float alpha) {
  if (!image) return;
  Material::Own(image->material).SetShader(Material().shader());
  image->color.a = alpha;
}

void ChangeLayer(Object* object, std::string_view layer) {
  if (object) object->SetRenderLayer(RenderLayer(layer));
}

void ChangeChildrenSpriteRendererMaskInteraction(Object* root, MaskMode mode) {
  SetMaskMode<SpriteRenderer>(root, mode);
}

void ChangeChildrenParticleSystemMaskInteraction(Object* root, MaskMode mode) {
  SetMaskMode<ParticleSystem>(root, mode);
}

Objects GetChildsWithTag(const Object* parent, std::string_view tag) {
  return Children(parent, [&](Object* child) { return child->tag == tag; });
}

Objects GetChildrenByName(const Object* parent, std::string_view name) {
  return Children(parent, [&](Object* child) { return child->name == name; });
}

void RotateChildrenByName(Object* parent, float degrees, std::string_view name) {
  for (auto* child : GetChildrenByName(parent, name)) child->SetLocalRotation({0, 0, degrees});
}

Objects GetObjectsUnderPoint(Vector2 point, const std::function<bool(Object&)>& test, size_t max,
                             Objects exclude) {
  Objects found;
  for (auto& hit : Camera::ObjectsAt(point)) {
    for (Object* object = hit.get(); object; object = object->parent()) {
      if (!test(*object) || std::ranges::find(exclude, object) != exclude.end()) continue;
      found.push_back(object);
      if (found.size() == max) return found;
      exclude.push_back(object);
    }
  }
  return found;
}

Vector2 GetCenter(const Object* object) {
  return Vector2(object->position()) + Vector2{0, object->localScale().y};
}

float GetDistance(float startX, float startY, float endX, float endY) {
  return Vector2::Distance({startX, startY}, {endX, endY});
}

float getRotation(float startX, float startY, float endX, float endY) {
  return std::atan2(startY - endY, startX - endX) * 180 / std::numbers::pi_v<float> - 90;
}

void OpenURL(const std::string& url) { SystemBrowser::Get().Open(url); }

}  // namespace stelmaran::Util
