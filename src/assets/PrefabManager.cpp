/*
 * Finds prefabs by name in up to three places and can put a copy under a parent. The base class
 * holds the folder's registered names, and AssetManager does the loading. Callers share one
 * manager, whose Initialize has to run before registered names are found.
 */
#include "assets/PrefabManager.h"

#include "assets/AssetLoader.h"
#include "engine/scene/Layout.h"

namespace stelmaran {

using namespace engine;

static void TellOfMissingPrefab(std::string_view name, std::string_view notFound) {
  Log::Warning(name.empty() ? "Cannot get prefab; prefab name is null or empty."
                            : fmt::format("{} {}", notFound, name));
}

PrefabManager& PrefabManager::instance() {
  static PrefabManager manager;
  return manager;
}

PrefabManager::PrefabManager()
    : NamedAssets({.type = ResourceType::Layout,
                   .folder = "Prefabs",
                   .table = "data/Prefabs",
                   .title = "Prefab",
                   .word = "prefab",
                   .file = "prefab"}) {}

// Called through assetsUpdatedEvent, to which the base class subscribes it in Initialize.
void PrefabManager::OnAssetsUpdated() {
  Layout::Forget(AssetURL::RESOURCES_PREFIX);
  AssetLoader::Forget();
}

Prefab PrefabManager::GetPrefab(std::string_view prefabName, std::string_view prefabPath,
                                bool suppressDebugLog) const {
  // An asset that AssetManager finds by this name comes before a registered one, so it can take
  // the place of a packed prefab.
  Prefab prefab = prefabName.empty() ? nullptr : AssetManager::LoadAsset<Prefab>(prefabName);
  if (!prefab) prefab = FindRegistered<Prefab>(prefabName);
  if (prefab) return prefab;
  if (!suppressDebugLog) TellOfMissingPrefab(prefabName, "Prefab not found");
  // The last attempt needs both a name and a path; with either one empty the search ends here.
  if (prefabName.empty() || prefabPath.empty()) return nullptr;
  return AssetManager::LoadAsset<Prefab>(prefabName, prefabPath);
}

Prefab PrefabManager::GetPrefabEditor(std::string_view prefabName) const {
  Prefab prefab = FindRegistered<Prefab>(prefabName);
  if (!prefab) TellOfMissingPrefab(prefabName, "Prefab not found:");
  return prefab;
}

Object* PrefabManager::AddChildPrefab(Object* parent, std::string_view childPrefabName,
                                      bool worldPositionStays, bool suppressDebugLog) const {
  // No path is given, so only the first two places are searched.
  Prefab prefab = GetPrefab(childPrefabName, {}, suppressDebugLog);
  if (!prefab) return nullptr;
  Object* child = prefab->Copy(parent);
  // The position is read from the prefab, not from the copy, which already has its parent.
  if (worldPositionStays) child->SetPosition(prefab->localPosition());
  return child;
}

}  // namespace stelmaran
