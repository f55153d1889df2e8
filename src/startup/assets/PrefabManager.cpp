/*
 * Answers prefabs by name and puts copies of them into the scene. Initialize registers the packed
 * layouts by their bare names and listens for new assets; GetPrefab asks AssetManager before it
 * turns to that register. When the assets change, cached layouts are dropped, while the registered
 * paths stay and are loaded again on the next request.
 */
#include "startup/assets/PrefabManager.h"

#include "engine/scene/Layout.h"
#include "engine/system/Resources.h"
#include "startup/assets/AssetLoader.h"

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

Routine PrefabManager::Initialize() {
  if (initialized) co_return Log::Warning("PrefabManager is already initialized.");
  prefabs.clear();
  // "Prefabs/ui/Button" is registered as "Button". If two folders hold the same name, the path
  // listed first stays.
  for (auto& path : Resources::Instance().List(ResourceType::Layout, "Prefabs"))
    if (std::string name = path.substr(path.rfind('/') + 1); !prefabs.emplace(name, path).second)
      Log::Warning("Duplicate prefab " + name);
  auto table = AssetManager::LoadResource<TextAsset>("data/Prefabs");
  table ? LoadCSV(*table) : Log::Error("prefabs CSV is empty.");

  auto& updated = AssetManager::instance().assetsUpdatedEvent;
  updated.RemoveAll(this);
  updated.Add(this, &PrefabManager::OnAssetsUpdated);
  // Set before the wait, so that a second call during that frame is turned away.
  initialized = true;
  co_await NextFrame();
}

void PrefabManager::OnAssetsUpdated() {
  Layout::Forget(AssetURL::RESOURCES_PREFIX);
  AssetLoader::Forget();
}

Prefab PrefabManager::FindRegistered(std::string_view prefabName) const {
  auto registered = prefabs.find(prefabName);
  return registered == prefabs.end() ? nullptr : AssetManager::LoadResource<Prefab>(registered->second);
}

Prefab PrefabManager::GetPrefab(std::string_view prefabName, std::string_view prefabPath,
                                bool suppressDebugLog) const {
  Prefab prefab = prefabName.empty() ? nullptr : AssetManager::LoadAsset<Prefab>(prefabName);
  if (!prefab) prefab = FindRegistered(prefabName);
  if (prefab) return prefab;
  // The warning comes before the last attempt, so it can appear even when the caller's path still
  // finds the prefab.
  if (!suppressDebugLog) TellOfMissingPrefab(prefabName, "Prefab not found");
  if (prefabName.empty() || prefabPath.empty()) return nullptr;
  return AssetManager::LoadAsset<Prefab>(prefabName, prefabPath);
}

// Sees only what is registered, without the AssetManager lookup that GetPrefab does first.
Prefab PrefabManager::GetPrefabEditor(std::string_view prefabName) const {
  Prefab prefab = FindRegistered(prefabName);
  if (!prefab) TellOfMissingPrefab(prefabName, "Prefab not found:");
  return prefab;
}

Object* PrefabManager::AddChildPrefab(Object* parent, std::string_view childPrefabName,
                                      bool worldPositionStays, bool suppressDebugLog) const {
  Prefab prefab = GetPrefab(childPrefabName, {}, suppressDebugLog);
  if (!prefab) return nullptr;
  Object* child = prefab->Copy(parent);
  // The layout's own local position is used here as the child's position itself, not as one
  // relative to the parent.
  if (worldPositionStays) child->SetPosition(prefab->localPosition());
  return child;
}

}  // namespace stelmaran
