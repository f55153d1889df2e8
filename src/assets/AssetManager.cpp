/*
 * Loads assets by name and exchanges the set of bundles they come from. LoadAsset tries the
 * bundles and then LoadAssetFromResources, and both end in LoadResource, which picks the loader by
 * type. UpdateAssets installs the opened bundles and reads the key tables through that same path,
 * so its steps depend on their order. bundleVersions remembers which set was installed last.
 */
#include "assets/AssetManager.h"

#include "assets/AssetBundleManager.h"
#include "assets/AssetURL.h"
#include "assets/PrefabManager.h"
#include "assets/SpriteManager.h"
#include "core/Util.h"
#include "data/XMLDLCConfig.h"
#include "engine/scene/Layout.h"
#include "engine/system/Resources.h"

namespace stelmaran {

using namespace engine;

namespace {

// Any type other than the first three counts as text.
template <class T>
constexpr ResourceType resourceType = std::is_same_v<T, Prefab>         ? ResourceType::Layout
                                      : std::is_same_v<T, SpriteRef>    ? ResourceType::Picture
                                      : std::is_same_v<T, AudioClipRef> ? ResourceType::Sound
                                                                        : ResourceType::Text;

std::string_view FileName(std::string_view path) { return path.substr(path.rfind('/') + 1); }

std::string_view WithoutEnding(std::string_view path) {
  // Searching for both characters keeps a dot in a folder's name from being taken for an ending:
  // "v1.2/wolf" stays whole, "npc/Wolf.png" becomes "npc/Wolf".
  size_t dot = path.find_last_of("./");
  return dot != path.npos && path[dot] == '.' ? path.substr(0, dot) : path;
}

Prefab FindUnbrokenLayout(std::string_view path) {
  // A broken layout is turned into a missing one, so that callers go on to their next source
  // instead of being unwound by the exception.
  try {
    return Layout::Find(path);
  } catch (const LayoutError& error) {
    static std::set<std::string> told;  // lists ask for the same one in every row
    if (told.insert(error.what()).second) Log::Error(error.what());
    return nullptr;
  }
}

std::vector<std::string> HashesOf(const AssetBundleManager& bundles) {
  std::vector<std::string> hashes;
  for (auto& entry : bundles.loadedAssetBundleEntries()) hashes.push_back(entry.hash);
  return hashes;
}

}  // namespace

AssetManager& AssetManager::instance() {
  static AssetManager manager;
  return manager;
}

// ---- by name

template <class T>
T AssetManager::LoadResource(std::string_view path) {
  if constexpr (std::is_same_v<T, Prefab>) return FindUnbrokenLayout(path);
  if constexpr (std::is_same_v<T, SpriteRef>) return FindSprite(path);
  if constexpr (std::is_same_v<T, AudioClipRef>) return AudioClip::Load(path);
  if constexpr (std::is_same_v<T, TextAsset>) return Resources::Instance().Read(ResourceType::Text, path);
}

template <class T>
T AssetManager::LoadAsset(std::string_view assetName, std::string_view assetPath) {
  if (assetName.empty()) {
    Log::Warning("Cannot load asset; assetPath is null or empty.");
    return {};
  }
  std::string bundled = fmt::format("{}{}", AssetURL::RESOURCES_PREFIX, WithoutEnding(assetName));
  // LoadResource would also find a packed file at this path. Asking IsBundled first limits this
  // step to the bundles, here with "assets/npc/Wolf" for "npc/Wolf.png".
  if (Resources::Instance().IsBundled(resourceType<T>, bundled))
    if (T asset = LoadResource<T>(bundled)) return asset;
  return LoadAssetFromResources<T>(assetName, assetPath);
}

template <class T>
T AssetManager::LoadAssetFromResources(std::string_view assetName, std::string_view assetPath) {
  // For the name "npc/wolf.png" and the path "ui/" the tries are "ui/npc/wolf.png", "intro/wolf"
  // and "npc/wolf.png". With an empty path the first try was already the bare name, so the last is
  // left out.
  if (T asset = LoadResource<T>(fmt::format("{}{}", assetPath, assetName))) return asset;
  if (T asset = LoadResource<T>(fmt::format("{}{}", PATH_INTRO, WithoutEnding(FileName(assetName)))))
    return asset;
  return assetPath.empty() ? T() : LoadResource<T>(assetName);
}

// The template bodies are visible in this file only, so a type that isn't listed here fails to
// link when another file asks for it.
#define ASSETS_OF_TYPE(T)                                                 \
  template T AssetManager::LoadResource(std::string_view);                \
  template T AssetManager::LoadAsset(std::string_view, std::string_view); \
  template T AssetManager::LoadAssetFromResources(std::string_view, std::string_view);
ASSETS_OF_TYPE(Prefab)
ASSETS_OF_TYPE(SpriteRef)
ASSETS_OF_TYPE(AudioClipRef)
ASSETS_OF_TYPE(TextAsset)
#undef ASSETS_OF_TYPE

static const bool bundledTextsKnown =
    (XMLDLCConfig::bundledText = [](std::string_view file) { return AssetManager::LoadAsset<TextAsset>(file); }, true);

Object* AssetManager::InstantiateAsset(std::string_view assetPath, Vector3 position) {
  Prefab prefab = LoadAsset<Prefab>(assetPath);
  if (!prefab) return nullptr;
  Object* copy = prefab->Copy(nullptr);
  copy->name = FileName(assetPath);
  copy->SetLocalPosition(position);
  copy->SetLocalRotation({});
  return copy;
}

std::string AssetManager::GetAssetName(std::string_view assetPath) {
  return Util::ToLower(WithoutEnding(FileName(assetPath)));
}

// ---- another set of bundles

bool AssetManager::IsAssetUpdateRequired(const AssetBundleManager& bundles) const {
  // Vectors compare element by element, so the same bundles in another order also count as an
  // update.
  return HashesOf(bundles) != bundleVersions;
}

void AssetManager::UpdateAssets(const AssetBundleManager& bundles) {
  // Has to be asked before bundleVersions is overwritten, or the answer would always be no.
  bool areOthers = IsAssetUpdateRequired(bundles);
  bundleVersions = HashesOf(bundles);
  std::vector<std::shared_ptr<const AssetBundle>> opened;
  for (auto& entry : bundles.loadedAssetBundleEntries()) opened.push_back(entry.assetBundle);
  Resources::Instance().SetBundles(std::move(opened));
  // The new bundles must be set by now, because the tables are looked up in them. When a table
  // isn't found, its manager is left as it was.
  if (auto table = LoadAsset<TextAsset>("Sprites")) SpriteManager::instance().LoadCSV(*table);
  if (auto table = LoadAsset<TextAsset>("Prefabs")) PrefabManager::instance().LoadCSV(*table);
  // Comes last, so that listeners find the new bundles and tables in place. A first call without
  // any bundles compares empty with empty and raises nothing.
  if (areOthers) assetsUpdatedEvent.Raise();
}

}  // namespace stelmaran
