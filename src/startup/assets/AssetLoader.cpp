/*
 * Finds sprites, layouts, sounds and texts by path and makes objects of them. For sprites and
 * layouts, Find tries several places through GetAsset, which strips the file ending and asks the
 * engine. An object is copied from a layout if there is one, otherwise from a template that
 * ShowSprite builds around the sprite. shownSprites keeps such templates for GetPrefabAsset until
 * Forget, and IsNews remembers which messages were already logged.
 */
#include "startup/assets/AssetLoader.h"

#include "core/D.h"
#include "data/AppInfo.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Layout.h"
#include "engine/system/Resources.h"

namespace stelmaran {

using namespace engine;

namespace {

// Layouts that only show a sprite, by its path.
std::map<std::string, std::unique_ptr<Object>, std::less<>> shownSprites;

// True the first time only: lists ask for the same pictures in every row.
bool IsNews(const std::string& text) {
  static std::set<std::string> told;
  return told.insert(text).second;
}

void ReportMissing(std::string_view kind, std::string_view url) {
  std::string text = fmt::format("[MISSING] Asset - {} - Not Found: {}", kind, url);
  if (IsNews(text)) D::LogWarning(text);
}

template <class T>
T Find(std::string_view url) {
  std::string_view name = url.substr(url.rfind('/') + 1);
  // The first hit wins, so "assets/" goes before the path itself. "intro/" takes only the last
  // part: "ui/hero/face" is looked for as "intro/face". When the app is live, the testing folder
  // is left out.
  const std::string places[] = {fmt::format("_testing-dlc/{}", url), fmt::format("assets/{}", url),
                                std::string(url), fmt::format("intro/{}", name)};
  for (auto& place : places | std::views::drop(AppInfo::live() ? 1 : 0))
    if (T found = AssetLoader::GetAsset<T>(place)) return found;
  return {};
}

// Game data may call a layout by its bare name.
Prefab FindLayout(std::string_view url) {
  // GetPrefab logs a missing layout, Find doesn't: a bare name is searched quietly because the
  // callers go on to try a sprite. A path with another ending, such as ".png", can't be a layout
  // and skips the search.
  if (AssetURL::IsPrefab(url)) return AssetLoader::GetPrefab(url);
  return AssetLoader::GetCleanURL(url) == url ? Find<Prefab>(url) : nullptr;
}

// An object with that sprite. A folder whose sprites move has a layout "_figure", whose node "picture" shows
// them.
std::unique_ptr<Object> ShowSprite(std::string_view url) {
  SpriteRef sprite = AssetURL::IsPrefab(url) ? nullptr : AssetLoader::GetSprite(url);
  if (!sprite) return nullptr;
  size_t slash = url.rfind('/') + 1;
  // For "npc/wolf.png" this is "npc/_figure", so one layout serves the whole folder.
  Prefab figure = Find<Prefab>(fmt::format("{}_figure", url.substr(0, slash)));
  auto object = figure ? figure->CopyTemplate() : Object::NewTemplate();
  object->name = AssetLoader::GetCleanURL(url.substr(slash));
  Object* picture = object->FindBelow("picture");
  (picture ? picture : object.get())->GetOrAdd<SpriteRenderer>()->sprite = std::move(sprite);
  return object;
}

}  // namespace

template <>
Prefab AssetLoader::GetAsset(std::string_view url) {
  try {
    return Layout::Find(GetCleanURL(url));
  } catch (const LayoutError& error) {
    // A faulty layout counts as missing, so that callers get null instead of an exception.
    if (IsNews(error.what())) Log::Error(error.what());
    return nullptr;
  }
}
template <>
SpriteRef AssetLoader::GetAsset(std::string_view url) {
  return FindSprite(GetCleanURL(url));
}
template <>
AudioClipRef AssetLoader::GetAsset(std::string_view url) {
  return AudioClip::Load(GetCleanURL(url));
}
template <>
std::optional<std::string> AssetLoader::GetAsset(std::string_view url) {
  return Resources::Instance().Read(ResourceType::Text, GetCleanURL(url));
}

SpriteRef AssetLoader::GetSpriteAsset(int assetType, std::string_view asset) {
  return GetSprite(AssetURL::GetPath(assetType, asset));
}

SpriteRef AssetLoader::GetSprite(std::string_view url) {
  if (url.empty()) return nullptr;
  auto sprite = Find<SpriteRef>(url);
  if (!sprite) ReportMissing("Sprite", url);
  return sprite;
}

Object* AssetLoader::GetGameObjectAsset(int assetType, std::string_view asset, Object* parent) {
  return GetGameObjectAsset(AssetURL::GetPath(assetType, asset), parent);
}
Object* AssetLoader::GetGameObjectAsset(std::string_view url, Object* parent) {
  if (Prefab layout = FindLayout(url)) return layout->Copy(parent);
  // This template goes when the call ends; only the copy stays.
  auto shown = ShowSprite(url);
  return shown ? shown->Copy(parent) : nullptr;
}

Prefab AssetLoader::GetPrefabAsset(int assetType, std::string_view asset) {
  return GetPrefabAsset(AssetURL::GetPath(assetType, asset));
}
Prefab AssetLoader::GetPrefabAsset(std::string_view url) {
  if (Prefab layout = FindLayout(url)) return layout;
  auto known = shownSprites.find(url);
  // A null for a missing sprite is kept, too, so the search isn't repeated until Forget. The map
  // owns the object, and the caller gets only a pointer.
  if (known == shownSprites.end()) known = shownSprites.emplace(url, ShowSprite(url)).first;
  return known->second.get();
}

Prefab AssetLoader::GetGameObjectPrefabAsset(int assetType, std::string_view asset) {
  std::string_view ending = asset.empty() || asset.ends_with(".prefab") ? "" : ".prefab";
  return GetPrefab(AssetURL::GetPath(assetType, fmt::format("{}{}", asset, ending)));
}

Prefab AssetLoader::GetPrefab(std::string_view url) {
  if (url.empty()) return nullptr;
  Prefab prefab = Find<Prefab>(url);
  if (!prefab) ReportMissing("Prefab", url);
  return prefab;
}

AudioClipRef AssetLoader::GetAudioClip(std::string_view url) {
  if (url.empty()) return nullptr;
  // Sounds are looked for in "assets/" only, not in the other places that Find tries.
  auto clip = GetAsset<AudioClipRef>(fmt::format("assets/{}", url));
  std::string text = fmt::format("[MISSING] AssetLoader::GetAudioClip {} not found", url);
  if (!clip && IsNews(text)) D::LogError(text);
  return clip;
}

// Destroys the templates that GetPrefabAsset handed out for sprites, so pointers kept from before
// are invalid afterwards.
void AssetLoader::Forget() { shownSprites.clear(); }

std::string AssetLoader::GetCleanURL(std::string_view url) {
  size_t end = url.size();
  // Cuts at the earliest ending found anywhere in the path: "wolf.png.json" gives "wolf". An
  // ending that is absent gives npos, which min passes over.
  for (std::string_view ending : {".mp3", ".prefab", ".png", ".jpg", ".swf", ".json"})
    end = std::min(end, url.find(ending));
  return std::string(url.substr(0, end));
}

Object* AssetLoader::GetSpriteLoaderPlaceholder(const Object* root, int index) {
  if (!root) return nullptr;
  auto places = root->GetAllBelow<SpriteLoaderPlaceholder>();
  return index >= 0 && index < std::ssize(places) ? places[index]->object() : nullptr;
}

}  // namespace stelmaran
