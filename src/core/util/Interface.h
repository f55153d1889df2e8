#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Object.h"

namespace engine {
class Image;
class Selectable;
class SpriteRenderer;
class Text;
enum class MaskMode;
}  // namespace engine

// Looks of controls, searches among objects and a little geometry. A missing control is left alone. What an
// object finds by itself stays there: FindBelow, GetOrAdd, GetAbove.
namespace stelmaran::Util {

inline constexpr float SEARCHBOX_ACTION_DELAY = 0.5f;  // seconds from the last keystroke to the search

// What can't be used is drawn at half its alpha. With `useInteractable` it still catches the pointer.
void SetInteractable(engine::Selectable* button, bool behaviorEnabled, bool colorEnabled,
                     bool useInteractable);
void SetButton(engine::Selectable* button, bool enabled, bool useInteractable = false);
// The open tab takes no clicks.
void SetTab(engine::Selectable* tab, bool enabled, bool useInteractable = false);
void SetImageAlpha(engine::Image* image, bool dimmed);
void SetImageAlpha(engine::Image* image, float alpha);

// 1 is the normal look, more is brighter.
void adjustBrightness(engine::Image* image, float value);
void adjustBrightness(engine::SpriteRenderer* sprite, float value);
void adjustTextSaturation(engine::Text* text, float value);
void ShowChange(engine::Text* text, int value, int before);  // green or red for a while, if it is another
void AddGrayscale(engine::Image* image, std::string_view grayscaleShader, float alpha);
void ClearGrayscale(engine::Image* image, float alpha);

void ChangeLayer(engine::Object* object, std::string_view layer);  // with all below it
void ChangeChildrenSpriteRendererMaskInteraction(engine::Object* root, engine::MaskMode mode);

// Direct children only.
using Objects = std::vector<engine::Object*>;
Objects GetChildsWithTag(const engine::Object* parent, std::string_view tag);
Objects GetChildrenByName(const engine::Object* parent, std::string_view name);
void RotateChildrenByName(engine::Object* parent, float degrees, std::string_view name);

float getRotation(float startX, float startY, float endX, float endY);  // of the way back, 0 is upwards

// In the system's browser; only web pages open.
void OpenURL(const std::string& url);

// ---- The game's own interface names these too, but nobody in the game calls them.
void SetDropdown(engine::Image* dropdown, bool enabled);
void SetRenderers(engine::Object* object, bool enabled, bool checkDisabledChildren = false);
void ChangeChildrenParticleSystemMaskInteraction(engine::Object* root, engine::MaskMode mode);
engine::Vector2 GetCenter(const engine::Object* object);
float GetDistance(float startX, float startY, float endX, float endY);
// What lies under a point of the world, from the top down, each with the objects above it. Stops at `max`
// objects unless that is 0; those in `exclude` don't count.
Objects GetObjectsUnderPoint(engine::Vector2 point, const std::function<bool(engine::Object&)>& test,
                             size_t max, Objects exclude);
inline Objects GetObjectsUnderPointByName(engine::Vector2 point, std::string_view name, size_t max = 0,
                                          Objects exclude = {}) {
  return GetObjectsUnderPoint(
      point, [&](auto& object) { return object.name == name; }, max, std::move(exclude));
}
template <class T>
Objects GetObjectsUnderPointByClass(engine::Vector2 point, size_t max = 0, Objects exclude = {}) {
  return GetObjectsUnderPoint(
      point, [](auto& object) { return object.template Get<T>(); }, max, std::move(exclude));
}

}  // namespace stelmaran::Util
