#pragma once
#include "assets/AssetManager.h"
#include "assets/AssetURL.h"

namespace stelmaran {

enum class ButtonSquareColor {
  Default = -1,
  Green = 0,
  Red = 3,
  Orange = 6,
  Blue = 9,
  DarkBlue = 12,
  Purple = 15
};
enum class ButtonSquareState { Up, Down, Over };

// Everything that is shown or heard comes through here, by type and name from the game data, or by path. It
// looks in the test folder (unless the build is live), asks the managers, and looks below "assets/". What is
// nowhere is logged once and answers none; for a picture there is the placeholder.
//   icon->sprite = AssetLoader::GetSpriteAsset(AssetURL::ABILITY_ICON, "fireball");
//   Object* wolf = AssetLoader::GetGameObjectAsset(AssetURL::NPC, "wolf", placeholder);
class AssetLoader {
 public:
  static engine::SpriteRef GetSpriteAsset(int assetType, std::string_view asset);
  static engine::SpriteRef GetSprite(std::string_view url);
  // For icons that may be layouts: those answer none, and say so.
  static engine::SpriteRef GetSpriteAsset(int assetType, std::string_view asset, bool& isPrefab);
  static engine::SpriteRef GetSprite(std::string_view url, bool& isPrefab);

  // A new object below the parent: a copy of the layout, or one that shows the sprite. A name without an
  // ending may be either, and gets no placeholder.
  static engine::Object* GetGameObjectAsset(int assetType, std::string_view asset,
                                            engine::Object* parent = nullptr);
  static engine::Object* GetGameObjectAsset(std::string_view url, engine::Object* parent = nullptr);
  // An object is its own transform.
  static engine::Object* GetTransformAsset(auto&&... what) { return GetGameObjectAsset(what...); }

  // The same, not instantiated. A sprite's stays in memory: ask for small ones only.
  static Prefab GetPrefabAsset(int assetType, std::string_view asset);
  static Prefab GetPrefabAsset(std::string_view url);
  // Always the layout, whether or not its name ends in ".prefab".
  static Prefab GetGameObjectPrefabAsset(int assetType, std::string_view asset);
  static Prefab GetPrefab(std::string_view url);
  static bool HasAsset(int assetType, std::string_view asset);  // a layout or a picture of its own

  static engine::AudioClipRef GetAudioClip(std::string_view url);
  static engine::SpriteRef GetButtonSprite(ButtonSquareColor color, ButtonSquareState state);

  // A resource that comes with the game, by its own path: GetAsset<Prefab>("ui/item/ItemIcon").
  template <class T>
  static T GetAsset(std::string_view url) {
    return url.empty() ? T() : AssetManager::LoadResource<T>(GetCleanURL(url));
  }
  template <class T>
  static T GetAsset(std::string_view path, std::string_view url) {
    return GetAsset<T>(std::string(path).append(url));
  }

  static std::string GetCleanURL(std::string_view url);  // without the file's ending
  static bool UrlIsSWF(std::string_view url) { return url.find(AssetURL::SUFFIX_SWF) != url.npos; }
  static bool UrlIsPrefab(std::string_view url) { return url.find(AssetURL::SUFFIX_PREFAB) != url.npos; }

  static void Forget();  // other assets have come

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // The place for the icon's sprite in an item's layout.
  static engine::Object* GetSpriteLoaderPlaceholder(const engine::Object* root, int index);
};

// Marks the places for sprites in the layouts of icons.
class SpriteLoaderPlaceholder : public engine::Component {
  int index = 0;
  COMPONENT(SpriteLoaderPlaceholder, engine::Component, index)
};

}  // namespace stelmaran
