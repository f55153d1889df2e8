#pragma once
#include "engine/draw/Sprite.h"
#include "engine/sound/AudioClip.h"

namespace stelmaran {

class AssetBundleManager;

// The shared tree of a layout. Nobody changes it: prefab->Copy(parent) brings one to life.
using Prefab = const engine::Object*;
using TextAsset = std::optional<std::string>;

// Any asset by its name: from the downloaded bundles, else from the resources packed with the game. T is
// Prefab, engine::SpriteRef, engine::AudioClipRef or TextAsset. What is missing answers none, in silence.
class AssetManager {
 public:
  static constexpr std::string_view PATH_INTRO = "intro/";

  static AssetManager& instance();

  // In a bundle the name is a path in any letter case, with or without an ending: "npc/Wolf.png".
  template <class T>
  static T LoadAsset(std::string_view assetName, std::string_view assetPath = {});
  // Packed paths have no ending, so a name with one is found among the intro's assets only.
  template <class T>
  static T LoadAssetFromResources(std::string_view assetName, std::string_view assetPath = {});
  // At exactly that path; below "assets/" the bundles lie over what is packed.
  template <class T>
  static T LoadResource(std::string_view path);

  // From now on the assets are those of the manager's bundles, and so are the key tables that they bring.
  void UpdateAssets(const AssetBundleManager& bundles);
  bool IsAssetUpdateRequired(const AssetBundleManager& bundles) const;
  engine::Event<> assetsUpdatedEvent;  // when they are other bundles than before

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static engine::Object* InstantiateAsset(std::string_view assetPath, engine::Vector3 position);
  static std::string GetAssetName(std::string_view assetPath);  // "npc/Wolf.png" is "wolf"

 private:
  std::vector<std::string> bundleVersions;  // their hashes
};

}  // namespace stelmaran
