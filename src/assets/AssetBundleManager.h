#pragma once
#include <filesystem>

#include "assets/AssetBundleManifest.h"
#include "engine/core/Event.h"
#include "engine/motion/Routine.h"
#include "engine/system/AssetBundle.h"

namespace stelmaran {

struct AssetBundleEntry {
  std::string name, hash;
  std::shared_ptr<const engine::AssetBundle> assetBundle;
};

// Keeps this device's copy of the assets that the game's servers publish: a set of bundles for each version,
// listed in its manifest by their hashes. A new set is fetched beside the one in use and takes its place when
// it is whole; until then, and when that fails, the game goes on with what it has.
class AssetBundleManager {
 public:
  static AssetBundleManager& instance();
  // The folder holds the manifest of the set in use, and each bundle under its hash.
  explicit AssetBundleManager(std::filesystem::path folder) : folder(std::move(folder)) {}

  engine::Routine PreInitialize();         // opens the set that the last run used, if it is still whole
  engine::Routine Initialize();            // fetches the one for this client, when it is another
  void Restore() { initialized = false; }  // the next Initialize looks for a new set again
  void RemoveOldBundles();                 // once nobody reads them any more

  // The set in use, in the order of its manifest.
  const std::vector<AssetBundleEntry>& loadedAssetBundleEntries() const { return loaded; }
  const AssetBundleEntry* GetLoadedBundleEntry(std::string_view name) const;
  bool AreAllBundlesLoaded() const;  // also when the build has no bundles

  // An update itself needs none of these: the old set serves until the new one is whole.
  void UnloadAssetBundles() { loaded.clear(); }
  void ClearManifest() { manifest.reset(); }
  void PrepareForUpdate();  // both, and the progress is back at 0

  const std::string& CachedVersion() const { return cachedDLCVersion; }  // of the set in use
  static std::string GetDLCVersion();  // that is pinned for this client; empty without one
  bool IsNewDLCVersionAvailable() const;

  engine::Event<float> onProgressUpdate;  // 0 to 1

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void Reset();             // as before the first PreInitialize
  void ResetCacheFields();  // the device forgets which set it keeps
  bool IsBundleLoaded(std::string_view name) const { return GetLoadedBundleEntry(name); }
  bool IsManifestLoaded() const { return manifest.has_value(); }
  // A file of that very bundle, also where an earlier one has the same: "npc/Wolf.png", in any letter case.
  std::optional<std::string> LoadAsset(std::string_view bundleName, std::string_view assetFileName) const;

 private:
  bool CanLoadBundlesFromCache() const;
  bool LoadBundlesFromCache(const AssetBundleManifest& set);
  engine::Routine CheckManifest();
  engine::Routine DownloadBundles(AssetBundleManifest set, std::string rootUrl);
  void SaveManifest() const;

  void LoadCacheFieldsFromPreferenceStore();
  void SaveCacheFieldsToPreferenceStore() const;

  const std::filesystem::path folder;
  std::optional<AssetBundleManifest> manifest;  // of the set in use
  std::vector<AssetBundleEntry> loaded;
  bool initialized = false;
  // Of the set that the folder holds.
  std::string cachedRootUrl, cachedManifestUrl, cachedDLCVersion, cachedClientVersion;
  int cachedManifestVersion = 0;
};

}  // namespace stelmaran
