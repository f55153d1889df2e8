#pragma once
#include "engine/draw/Sprite.h"
#include "engine/sound/AudioClip.h"
#include "startup/assets/AssetURL.h"

namespace stelmaran {

// The shared tree of a layout. Nobody changes it: prefab->Copy(parent) brings one to life.
using Prefab = const engine::Object*;

// Everything that is shown or heard comes through here, by type and name from the game data, or by path.
// What is missing answers none and is logged once.
//   icon->sprite = AssetLoader::GetSpriteAsset(AssetURL::ABILITY_ICON, "fireball");
//   Object* wolf = AssetLoader::GetGameObjectAsset(AssetURL::NPC, "wolf", placeholder);
class AssetLoader {
 public:
  static engine::SpriteRef GetSpriteAsset(int assetType, std::string_view asset);
  static engine::SpriteRef GetSprite(std::string_view url);

  // A new object below the parent: a copy of the layout, or one that shows the sprite.
  static engine::Object* GetGameObjectAsset(int assetType, std::string_view asset,
                                            engine::Object* parent = nullptr);
  static engine::Object* GetGameObjectAsset(std::string_view url, engine::Object* parent = nullptr);

  // The same, not instantiated. A sprite's stays in memory: ask for small ones only.
  static Prefab GetPrefabAsset(int assetType, std::string_view asset);
  static Prefab GetPrefabAsset(std::string_view url);
  // Always the layout, whether or not its name ends in ".prefab".
  static Prefab GetGameObjectPrefabAsset(int assetType, std::string_view asset);
  static Prefab GetPrefab(std::string_view url);

  static engine::AudioClipRef GetAudioClip(std::string_view url);

  // A resource that comes with the game, by its own path: GetAsset<Prefab>("ui/item/ItemIcon"). T is Prefab,
  // engine::SpriteRef, engine::AudioClipRef, or std::optional<std::string> for a text.
  template <class T>
  static T GetAsset(std::string_view url);

  static std::string GetCleanURL(std::string_view url);  // without the file's ending
  static bool UrlIsSWF(std::string_view url) { return url.find(".swf") != url.npos; }
  static bool UrlIsPrefab(std::string_view url) { return url.find(".prefab") != url.npos; }

  static void Forget();  // other assets have come

  // The place for the icon's sprite in an item's layout.
  static engine::Object* GetSpriteLoaderPlaceholder(const engine::Object* root, int index);
};
template <>
Prefab AssetLoader::GetAsset(std::string_view url);
template <>
engine::SpriteRef AssetLoader::GetAsset(std::string_view url);
template <>
engine::AudioClipRef AssetLoader::GetAsset(std::string_view url);
template <>
std::optional<std::string> AssetLoader::GetAsset(std::string_view url);

// Marks the places for sprites in the layouts of icons.
class SpriteLoaderPlaceholder : public engine::Component {
  int index = 0;
  COMPONENT(SpriteLoaderPlaceholder, engine::Component, index)
};

}  // namespace stelmaran
