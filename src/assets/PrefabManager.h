#pragma once
#include "assets/NamedAssets.h"

namespace stelmaran {

// Layouts by name, and their names by key. The shared pieces of "Prefabs/" are known by their bare names.
class PrefabManager : public NamedAssets {
 public:
  static PrefabManager& instance();
  PrefabManager();

  Prefab GetPrefab(std::string_view prefabName, std::string_view prefabPath = {},
                   bool suppressDebugLog = false) const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Prefab GetPrefabEditor(std::string_view prefabName) const;  // among the registered ones only
  std::optional<std::string> GetPrefabName(std::string_view key, bool suppressDebugLog = false) const {
    return GetName(key, suppressDebugLog);
  }
  engine::Object* AddChildPrefab(engine::Object* parent, std::string_view childPrefabName,
                                 bool worldPositionStays = false, bool suppressDebugLog = false) const;

 private:
  void OnAssetsUpdated() override;
};

}  // namespace stelmaran
