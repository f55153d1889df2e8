#pragma once
#include <list>
#include <unordered_set>

#include "assets/AssetBundleManifest.h"
#include "assets/AssetBundleRequestEntry.h"

namespace stelmaran {

// The bundles of a manifest on their way into a folder, each under its hash, a few at a time. Those that the
// folder has already aren't asked for. Destroying it ends the downloads.
class AssetBundleDownloads {
 public:
  static constexpr int DEFAULT_CONCURRENT_LIMIT = 3;

  AssetBundleDownloads(AssetBundleManifest manifest, std::string rootUrl, std::filesystem::path folder)
      : manifest(std::move(manifest)), rootUrl(std::move(rootUrl)), folder(std::move(folder)) {}

  void StartDownload();                             // of all
  bool TryDownloadBundle(const std::string& name);  // false when it is on its way, or there
  void Step();                                      // once a frame

  std::string GetBundleUrl(const std::string& name) const { return rootUrl + "/" + name; }
  const AssetBundleRequestEntry* GetQueuedRequestEntry(const std::string& name) const {
    return Find(queued, name);
  }
  const AssetBundleRequestEntry* GetSentRequestEntry(const std::string& name) const {
    return Find(sent, name);
  }
  bool IsRequestQueued(const std::string& name) const { return GetQueuedRequestEntry(name); }
  bool IsRequestSent(const std::string& name) const { return GetSentRequestEntry(name); }

  float GetDownloadProgress() const;  // of the whole set; 1 only when nothing is on its way
  bool HasFailed() const;             // one of them

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool IsDownloadingBundle(const std::string& name) const {
    return IsRequestQueued(name) || IsRequestSent(name);
  }

 private:
  using Entries = std::list<AssetBundleRequestEntry>;
  const AssetBundleRequestEntry* Find(const Entries& entries, const std::string& name) const;

  const AssetBundleManifest manifest;
  const std::string rootUrl;
  const std::filesystem::path folder;
  Entries queued, sent;
  std::unordered_set<std::string> asked;  // their hashes, also of those that have come
};

}  // namespace stelmaran
