/*
 * Fetches the bundles of a manifest into a folder, each distinct hash once. StartDownload fills
 * the queue, and each Step moves entries from queued to sent, drives those and drops the finished
 * ones. Step must therefore be called repeatedly, or nothing advances.
 */
#include "assets/AssetBundleDownloads.h"

namespace stelmaran {

void AssetBundleDownloads::StartDownload() {
  std::filesystem::create_directories(folder);
  for (auto& name : manifest.GetManifestBundleNames()) TryDownloadBundle(name);
}

bool AssetBundleDownloads::TryDownloadBundle(const std::string& name) {
  if (!manifest.DoesManifestContainBundle(name)) {
    engine::Log::Error(fmt::format("Cannot download bundle [{}]. It's not in the bundle manifest.", name));
    return false;
  }
  const std::string& hash = manifest.GetHash(name);
  // The hash is remembered even when the file is there already, so a second name for the same
  // content is turned away too.
  if (!asked.insert(hash).second || std::filesystem::exists(folder / hash)) return false;
  queued.emplace_back(GetBundleUrl(name), hash, folder);
  return true;
}

void AssetBundleDownloads::Step() {
  while (!queued.empty() && std::ssize(sent) < DEFAULT_CONCURRENT_LIMIT)
    sent.splice(sent.end(), queued, queued.begin());
  for (auto& entry : sent) entry.Step();
  sent.remove_if([](auto& entry) { return entry.IsDone(); });
}

float AssetBundleDownloads::GetDownloadProgress() const {
  if (queued.empty() && sent.empty()) return 1;
  size_t all = manifest.GetManifestBundleNames().size();
  // Whatever isn't queued or sent counts as done. With 10 names, 4 queued and 2 sent at one half
  // each, that is (10 - 6 + 1) / 10 = 0.5.
  float done = float(all - queued.size() - sent.size());
  for (auto& entry : sent) done += entry.Progress();
  return std::min(done / float(all), 0.99f);
}

bool AssetBundleDownloads::HasFailed() const {
  return std::ranges::any_of(sent, &AssetBundleRequestEntry::HasFailed);
}

// Two names of the same content are one download.
const AssetBundleRequestEntry* AssetBundleDownloads::Find(const Entries& entries,
                                                          const std::string& name) const {
  if (!manifest.DoesManifestContainBundle(name)) return nullptr;
  auto found = std::ranges::find(entries, manifest.GetHash(name), &AssetBundleRequestEntry::hash);
  return found == entries.end() ? nullptr : &*found;
}

}  // namespace stelmaran
