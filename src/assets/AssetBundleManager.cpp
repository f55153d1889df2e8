/*
 * Opens the kept set of asset bundles and replaces it when another version is pinned for this
 * client. PreInitialize checks the files on disk, reads the remembered fields and opens the set
 * from its manifest. Initialize then compares versions, fetches the next manifest, downloads what
 * the folder lacks and switches over only if every bundle opens. Both ways meet in
 * LoadBundlesFromCache, the one place that fills loaded and manifest. The cached fields describe
 * the set in the folder and are written after its manifest.
 */
#include "assets/AssetBundleManager.h"

#include <fstream>
#include <future>

#include "assets/AssetBundleDownloads.h"
#include "assets/GameManager.h"
#include "core/D.h"
#include "core/TimeUtil.h"
#include "core/Util.h"
#include "core/util/Codec.h"
#include "data/config/AppConfigManager.h"
#include "data/config/EnvironmentManager.h"
#include "data/platform/PlatformUtil.h"
#include "data/platform/SystemInfoHelper.h"
#include "device/PrefsHelper.h"
#include "engine/system/Application.h"
#include "engine/system/Http.h"
#include "engine/system/WallClock.h"

namespace fs = std::filesystem;

namespace stelmaran {

using engine::Log;

namespace {

constexpr int manifestTries = 3;

// "v1_20240105T101500Z" is as old as its last piece says.
std::optional<int> ManifestVersion(std::string_view version) {
  // Without an underscore the whole version is taken as the stamp. "20240105T101500Z" has 16
  // characters, and %n sets end only when everything before it matched, so end stays 0 for a
  // broken stamp. Testing both lengths also refuses trailing text, and the numbers aren't read
  // unless they have been set.
  int year, month, day, hour, minute, second, end = 0;
  std::string stamp(version.substr(version.rfind('_') + 1));
  std::sscanf(stamp.c_str(), "%4d%2d%2dT%2d%2d%2dZ%n", &year, &month, &day, &hour, &minute, &second, &end);
  if (end != 16 || stamp.size() != 16) return {};
  using namespace std::chrono;
  sys_days date = std::chrono::year(year) / month / day;
  return TimeUtil::ToUnixTimestamp(date + hours(hour) + minutes(minute) + seconds(second));
}

std::string GetManifestUrl(const std::string& rootUrl) {
  return fmt::format("{}/{}.brelvix", rootUrl, NameOf(PlatformUtil::GetBuildPlatform()));
}

// A bundle is named by its hash. One that has gone bad on the disk would otherwise be kept, and fail every
// login, until the next set is published.
void RemoveDamagedBundles(const fs::path& folder) {
  // With an error code, a folder that doesn't exist yet gives an empty loop and not an exception.
  std::error_code none;
  for (const fs::path& file : fs::directory_iterator(folder, none)) {
    // Only bundles have a bare hash as their name. The manifest, and files with an extension such
    // as manifest.new, would never match their own hash and be removed.
    if (file.has_extension() || file.filename() == "manifest") continue;
    if (std::ifstream in(file, std::ios::binary); Util::SHA256(in) == file.filename()) continue;
    Log::Error(fmt::format("{} is damaged", file.string()));
    fs::remove(file, none);
  }
}

// It stays none when all tries fail.
engine::Routine FetchManifest(std::string url, std::optional<AssetBundleManifest>* manifest) {
  // The url is taken by value since the routine outlives the call that starts it, and the target
  // must live until it ends; CheckManifest awaits it with its own local. Text that isn't a
  // manifest counts as a failed try, just like an error of the request. The log counts down 2, 1,
  // 0.
  for (int left = manifestTries - 1; left >= 0; --left) {
    auto request = engine::Http::Instance().Get(url);
    co_await Answered(request);
    if (request->Error().empty()) *manifest = AssetBundleManifest::Read(request->Text());
    if (*manifest) co_return;
    Log::Error(fmt::format("AssetBundleManager WWW Error ({}): {}  Retries: {} remain", url,
                           request->Error().empty() ? "this is no manifest" : request->Error(), left));
    co_await engine::RealSeconds{2};
  }
}

}  // namespace

AssetBundleManager& AssetBundleManager::instance() {
  static AssetBundleManager manager(engine::Application::DataFolder() / "bundles");
  return manager;
}

// ---- the set in use

engine::Routine AssetBundleManager::PreInitialize() {
  if (!GameManager::DLCEnabled() || !loaded.empty()) co_return;
  // Hashing every file takes time, so it runs on a thread of its own while frames go on. The get
  // below passes on an exception from that thread.
  auto check = std::async(std::launch::async, RemoveDamagedBundles, folder);
  while (!engine::IsFinished(check)) co_await engine::NextFrame();
  check.get();

  // CanLoadBundlesFromCache judges by these fields, so they have to be read before it is asked.
  LoadCacheFieldsFromPreferenceStore();
  if (!CanLoadBundlesFromCache()) co_return;
  std::ifstream in(folder / "manifest");
  auto kept = AssetBundleManifest::Read({std::istreambuf_iterator<char>(in), {}});
  if (!kept) co_return Log::Warning("Manifest is not loaded.");
  LoadBundlesFromCache(*kept);
}

// What an earlier release of the client fetched wasn't made for this one.
bool AssetBundleManager::CanLoadBundlesFromCache() const {
  return !cachedDLCVersion.empty() && cachedClientVersion == SystemInfoHelper::bundleVersion();
}

// All of them or none.
bool AssetBundleManager::LoadBundlesFromCache(const AssetBundleManifest& set) {
  // Gathered aside, so that a failure leaves the set in use untouched. A missing or unreadable
  // bundle doesn't end the loop: the rest are still tried, and each that won't open is removed so
  // that a later download doesn't take it for present. With 4 of 5 open the result is false and
  // nothing changes.
  std::vector<AssetBundleEntry> entries;
  for (auto& name : set.GetManifestBundleNames()) {
    const std::string& hash = set.GetHash(name);
    if (!fs::exists(folder / hash)) continue;
    if (auto bundle = engine::AssetBundle::Open(folder / hash))
      entries.push_back({name, hash, std::move(bundle)});
    else
      fs::remove(folder / hash);  // to be fetched again
  }
  if (entries.size() < set.GetManifestBundleNames().size()) return false;
  manifest = set;
  loaded = std::move(entries);
  return true;
}

const AssetBundleEntry* AssetBundleManager::GetLoadedBundleEntry(std::string_view name) const {
  auto found = std::ranges::find(loaded, name, &AssetBundleEntry::name);
  return found == loaded.end() ? nullptr : &*found;
}

// Since loaded is only ever filled with a whole set, it is enough that it isn't empty.
bool AssetBundleManager::AreAllBundlesLoaded() const { return !GameManager::DLCEnabled() || !loaded.empty(); }

// Compares the full path within the bundle, both sides in lower case, and reads the first part
// that matches. An unknown bundle or path gives none.
std::optional<std::string> AssetBundleManager::LoadAsset(std::string_view bundleName,
                                                         std::string_view assetFileName) const {
  auto* entry = GetLoadedBundleEntry(bundleName);
  if (!entry) return {};
  for (auto& [path, part] : entry->assetBundle->parts())
    if (Util::ToLower(path) == Util::ToLower(assetFileName)) return entry->assetBundle->Read(part);
  return {};
}

void AssetBundleManager::PrepareForUpdate() {
  onProgressUpdate.Raise(0);
  UnloadAssetBundles();
  ClearManifest();
}

// The files and the cached fields stay. With loaded empty, PreInitialize can open the kept set
// again, and Restore lets Initialize run once more.
void AssetBundleManager::Reset() {
  PrepareForUpdate();
  Restore();
}

// While a new set is due, what has come of it stays for the next try.
void AssetBundleManager::RemoveOldBundles() {
  // With nothing loaded, the list of used files would hold only the manifest, and every bundle
  // would be deleted.
  if (loaded.empty() || GetDLCVersion() != cachedDLCVersion) return;
  std::set<fs::path> used{"manifest"};
  for (auto& entry : loaded) used.insert(entry.hash);
  std::error_code stays;
  for (auto& file : fs::directory_iterator(folder, stays))
    if (!used.contains(file.path().filename())) fs::remove(file, stays);
}

// ---- the next one

engine::Routine AssetBundleManager::Initialize() {
  if (initialized) co_return;
  bool withheld =
      EnvironmentManager::instance().GetFlag("DisableFirstSessionDLC") && PlatformUtil::isIPhone();
  if (GameManager::DLCEnabled() && !withheld) co_await CheckManifest();
  // Set even when the fetch came to nothing, so another try needs Restore first.
  initialized = true;
}

std::string AssetBundleManager::GetDLCVersion() {
  return AppConfigManager::instance().GetDLCVersion(AppConfigManager::ClientKey()).value_or("");
}

bool AssetBundleManager::IsNewDLCVersionAvailable() const {
  std::string version = GetDLCVersion();
  return !version.empty() && version != cachedDLCVersion;
}

engine::Routine AssetBundleManager::CheckManifest() {
  std::string version = GetDLCVersion();
  D::Log(fmt::format("Get DLC Version :: for {}{}", AppConfigManager::ClientKey(), version));
  // The same version is fetched again when no set is loaded, for example after a damaged bundle
  // was removed; only the missing files are then downloaded.
  if (version.empty() || (AreAllBundlesLoaded() && !IsNewDLCVersionAvailable())) co_return;

  std::string platform(NameOf(PlatformUtil::GetBuildPlatform()));
  auto urls = EnvironmentManager::instance().GetConfigValue("downloadUrls");
  std::string base = urls.is_object() ? urls.value(platform, "") : "";
  auto stamp = ManifestVersion(version);
  // All three must hold before an address is built from them, and the stamp is dereferenced
  // further down without another test.
  if (!engine::Http::IsSafe(base) || !AssetBundleManifest::IsPlainName(version) || !stamp)
    co_return Log::Error(fmt::format("No assets can come from {}/{}", base, version));
  std::string rootUrl = fmt::format("{}/{}/{}", base, version, platform);

  onProgressUpdate.Raise(0);
  std::optional<AssetBundleManifest> next;
  co_await FetchManifest(GetManifestUrl(rootUrl), &next);
  if (!next) co_return;
  co_await DownloadBundles(*next, rootUrl);
  // DownloadBundles doesn't tell whether it succeeded; this decides it by opening every bundle.
  // After a failure the files that did come stay in the folder for the next try.
  if (!LoadBundlesFromCache(*next)) co_return;

  // Comes before the fields are stored. If writing throws, the preferences go on naming the former
  // version rather than one whose manifest isn't there.
  SaveManifest();
  cachedRootUrl = rootUrl;
  cachedManifestUrl = GetManifestUrl(rootUrl);
  cachedManifestVersion = *stamp;
  cachedDLCVersion = version;
  cachedClientVersion = SystemInfoHelper::bundleVersion();
  SaveCacheFieldsToPreferenceStore();
}

// The downloads live in this routine, so leaving the loop ends them. Progress reaches 1 only when
// nothing is queued or sent; if all files were there already, that is so on the first pass.
engine::Routine AssetBundleManager::DownloadBundles(AssetBundleManifest set, std::string rootUrl) {
  AssetBundleDownloads downloads(std::move(set), std::move(rootUrl), folder);
  downloads.StartDownload();
  for (float progress = 0; progress < 1 && !downloads.HasFailed();) {
    downloads.Step();
    onProgressUpdate.Raise(progress = downloads.GetDownloadProgress());
    co_await engine::NextFrame();
  }
}

// ---- what the device remembers of it

// A manifest cut short by a full disk would pass for that of a smaller set.
void AssetBundleManager::SaveManifest() const {
  // Written beside the old manifest and closed before the test, since the last of the data may
  // fail only then. The rename puts it in place once it is complete.
  std::ofstream out(folder / "manifest.new");
  out << manifest->text();
  out.close();
  if (!out) throw std::runtime_error("the manifest can't be written");
  fs::rename(folder / "manifest.new", folder / "manifest");
}

void AssetBundleManager::LoadCacheFieldsFromPreferenceStore() {
  cachedRootUrl = PrefsHelper::GetString("CachedRootUrl");
  cachedManifestUrl = PrefsHelper::GetString("ManifestUrl");
  cachedManifestVersion = PrefsHelper::GetInt("ManifestVersion");
  cachedDLCVersion = PrefsHelper::GetString("DLCVersion");
  cachedClientVersion = PrefsHelper::GetString("LastCachedClientVersion");
}

void AssetBundleManager::SaveCacheFieldsToPreferenceStore() const {
  DeviceStore::Burst together;
  PrefsHelper::SetString("CachedRootUrl", cachedRootUrl, false);
  PrefsHelper::SetString("ManifestUrl", cachedManifestUrl, false);
  PrefsHelper::SetInt("ManifestVersion", cachedManifestVersion, false);
  PrefsHelper::SetString("DLCVersion", cachedDLCVersion, false);
  PrefsHelper::SetString("LastCachedClientVersion", cachedClientVersion, false);
}

// These are the same five keys that are loaded and saved above, so a new field has to be added in
// all three places. Loading afterwards brings the members in line with the emptied store.
void AssetBundleManager::ResetCacheFields() {
  DeviceStore::Burst together;
  for (auto* key :
       {"CachedRootUrl", "ManifestUrl", "ManifestVersion", "DLCVersion", "LastCachedClientVersion"})
    DeviceStore::instance().DeleteKey(key);
  LoadCacheFieldsFromPreferenceStore();
}

}  // namespace stelmaran
