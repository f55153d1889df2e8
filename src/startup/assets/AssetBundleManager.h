#pragma once
#include <filesystem>

#include "engine/core/Event.h"
#include "engine/motion/Routine.h"

namespace stelmaran {

// Keeps this device's copy of the assets that the game's servers publish: a set of bundles for each version,
// listed in its manifest by their hashes. A new set is fetched beside the one in use and takes its place when
// it is whole; until then, and when that fails, the game goes on with what it has.
class AssetBundleManager {
 public:
  static AssetBundleManager& instance();
  // The folder holds the manifest of the set in use, and each bundle under its hash.
  explicit AssetBundleManager(std::filesystem::path folder) : folder(std::move(folder)) {}

  void PreInitialize();          // opens the set that the last run used
  engine::Routine Initialize();  // fetches the one for this client, when it is another

  engine::Event<float> onProgressUpdate;  // 0 to 1

 private:
  using Manifest = std::map<std::string, std::string>;  // hashes by bundle
  static std::optional<Manifest> ReadManifest(std::string_view text);
  bool LoadBundlesFromCache(const Manifest& manifest);
  engine::Routine CheckManifest(std::string rootUrl, std::string version);
  engine::Routine DownloadBundles(Manifest manifest, std::string rootUrl);
  void SaveCacheFieldsToPreferenceStore(const std::string& rootUrl, const std::string& manifestUrl,
                                        const std::string& version) const;

  const std::filesystem::path folder;
  bool loaded = false;
};

}  // namespace stelmaran
