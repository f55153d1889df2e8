#pragma once
#include "startup/assets/AssetManager.h"
#include "startup/assets/KeyTable.h"

namespace stelmaran {

// Layouts by name, and their names by key.
class PrefabManager : public engine::Mortal {
 public:
  static PrefabManager& instance();

  // Registers the shared pieces of "Prefabs/" under their bare names, and reads the packed key table.
  engine::Routine Initialize();
  void Restore() { initialized = false; }
  void LoadCSV(std::string_view text) { names.LoadCSV(text); }

  Prefab GetPrefab(std::string_view prefabName, std::string_view prefabPath = {},
                   bool suppressDebugLog = false) const;
  Prefab GetPrefabEditor(std::string_view prefabName) const;  // among the registered ones only
  std::optional<std::string> GetPrefabName(std::string_view key, bool suppressDebugLog = false) const {
    return names.GetName(key, suppressDebugLog);
  }
  engine::Object* AddChildPrefab(engine::Object* parent, std::string_view childPrefabName,
                                 bool worldPositionStays = false, bool suppressDebugLog = false) const;

 private:
  Prefab FindRegistered(std::string_view prefabName) const;
  void OnAssetsUpdated();

  std::map<std::string, std::string, std::less<>> prefabs;  // the paths of the registered ones
  KeyTable names{{.asset = "Prefab", .file = "prefab", .config = "prefab"}};
  bool initialized = false;
};

}  // namespace stelmaran
