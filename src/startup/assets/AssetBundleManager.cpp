/*
 * Decides which set of asset bundles is in use and replaces it when the configuration names
 * another version. PreInitialize opens the cached set from the manifest on disk. Initialize works
 * out the address for CheckManifest, which fetches the manifest, lets DownloadBundles bring the
 * missing files and opens the set through LoadBundlesFromCache. Only then are the manifest and the
 * preferences rewritten and unused files removed. PreInitialize runs first, so that an unchanged
 * version needs no request.
 */
#include "startup/assets/AssetBundleManager.h"

#include <SDL_filesystem.h>

#include <fstream>

#include "core/D.h"
#include "core/TimeUtil.h"
#include "core/Util.h"
#include "engine/system/Http.h"
#include "net/store/PrefsHelper.h"
#include "startup/AppConfigManager.h"
#include "startup/EnvironmentManager.h"
#include "startup/PlatformUtil.h"
#include "startup/SystemInfoHelper.h"
#include "startup/assets/AssetBundleRequestEntry.h"
#include "startup/assets/AssetManager.h"

namespace fs = std::filesystem;

namespace stelmaran {

using engine::Log;

namespace {

constexpr int DEFAULT_CONCURRENT_LIMIT = 3, manifestTries = 3;

bool AssetBundlesEnabled() { return EnvironmentManager::instance().GetFlag("EnableAssetBundles"); }

// As a part of an address. Nothing in it leads elsewhere.
bool IsPlainName(std::string_view name) {
  return !name.empty() && name.front() != '/' && name.find("..") == name.npos &&
         std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c) || strchr("._-/", c); });
}

// What others could change on its way is worth nothing.
bool IsSafe(std::string_view url) {
  // Plain http passes only for this machine. The character after the host has to be ':' or '/', so
  // a longer host name that merely begins with "localhost" is refused.
  for (std::string_view here : {"http://localhost", "http://127.0.0.1", "http://[::1]"})
    if (url.starts_with(here) && strchr(":/", url[std::min(here.size(), url.size() - 1)])) return true;
  return url.starts_with("https://");
}

// "v1_20240105T101500Z" is as old as its last piece says.
std::optional<int> ManifestVersion(std::string_view version) {
  int year, month, day, hour, minute, second, end = 0;
  std::string stamp(version.substr(version.rfind('_') + 1));
  std::sscanf(stamp.c_str(), "%4d%2d%2dT%2d%2d%2dZ%n", &year, &month, &day, &hour, &minute, &second, &end);
  // %n stores the count of characters read only when the whole pattern matched: 8 digits, T, 6
  // digits and Z make 16. Testing the size as well refuses anything after the Z.
  if (end != 16 || stamp.size() != 16) return {};
  using namespace std::chrono;
  sys_days date = std::chrono::year(year) / month / day;
  return TimeUtil::ToUnixTimestamp(date + hours(hour) + minutes(minute) + seconds(second));
}

}  // namespace

AssetBundleManager& AssetBundleManager::instance() {
  static AssetBundleManager manager([] {
    // SDL allocates the path, so SDL_free has to release it. If SDL has none, the folder is
    // "bundles" below the working directory.
    std::unique_ptr<char, decltype(&SDL_free)> home(SDL_GetPrefPath("Quorvat", "Stelmaran"), SDL_free);
    return fs::path(home ? home.get() : "") / "bundles";
  }());
  return manager;
}

// ---- the set in use

void AssetBundleManager::PreInitialize() {
  if (!AssetBundlesEnabled() || loaded) return;
  if (PrefsHelper::GetString("LastCachedClientVersion") != SystemInfoHelper::bundleVersion()) return;
  std::ifstream in(folder / "manifest");
  if (auto manifest = ReadManifest(std::string(std::istreambuf_iterator<char>(in), {})))
    LoadBundlesFromCache(*manifest);
}

// All of them or none.
bool AssetBundleManager::LoadBundlesFromCache(const Manifest& manifest) {
  std::vector<std::shared_ptr<const engine::AssetBundle>> bundles;
  for (auto& [name, hash] : manifest) {
    if (!fs::exists(folder / hash)) return false;
    bundles.push_back(engine::AssetBundle::Open(folder / hash));
    if (!bundles.back()) {
      fs::remove(folder / hash);  // to be fetched again
      return false;
    }
  }
  // Reached only when each bundle is open, so a partial set doesn't get to AssetManager.
  AssetManager::instance().UpdateAssets(std::move(bundles));
  return loaded = true;
}

// ---- the next one

engine::Routine AssetBundleManager::Initialize() {
  auto& environment = EnvironmentManager::instance();
  if (!AssetBundlesEnabled() || (environment.GetFlag("DisableFirstSessionDLC") && PlatformUtil::isIPhone()))
    co_return;
  std::string key = AppConfigManager::ClientKey();
  std::string version = AppConfigManager::instance().GetDLCVersion(key).value_or("");
  D::Log(fmt::format("Get DLC Version :: for {}{}", key, version));
  // The same version ends here only if its set is open. Otherwise the manifest is fetched again,
  // and DownloadBundles asks for just the missing files.
  if (version.empty() || (loaded && version == PrefsHelper::GetString("DLCVersion"))) co_return;

  std::string platform(NameOf(PlatformUtil::GetBuildPlatform()));
  auto urls = environment.GetConfigValue("downloadUrls");
  std::string base = urls.is_object() ? urls.value(platform, "") : "";
  // SaveCacheFieldsToPreferenceStore dereferences ManifestVersion without a test, so a version
  // whose stamp can't be read has to stop here.
  if (!IsSafe(base) || !IsPlainName(version) || !ManifestVersion(version))
    co_return Log::Error(fmt::format("No assets can come from {}/{}", base, version));
  co_await CheckManifest(fmt::format("{}/{}/{}", base, version, platform), version);
}

engine::Routine AssetBundleManager::CheckManifest(std::string rootUrl, std::string version) {
  std::string url = fmt::format("{}/{}.brelvix", rootUrl, NameOf(PlatformUtil::GetBuildPlatform())), text;
  std::optional<Manifest> manifest;
  // left runs 2, 1, 0, which makes three requests. An answer that isn't a manifest costs a try
  // just like a failed request.
  for (int left = manifestTries - 1; !manifest; --left) {
    auto request = engine::Http::Instance().Get(url);
    co_await Answered(request);
    text = request->Text();
    if (request->Error().empty()) manifest = ReadManifest(text);
    if (manifest) break;
    Log::Error(fmt::format("AssetBundleManager WWW Error ({}): {}  Retries: {} remain", url,
                           request->Error().empty() ? "this is no manifest" : request->Error(), left));
    co_await engine::RealSeconds{2};
    if (left == 0) co_return;
  }

  // DownloadBundles doesn't say whether it failed. The next line finds out, as it needs a file for
  // each hash, and returning there leaves the old manifest in place.
  co_await DownloadBundles(*manifest, rootUrl);
  if (!LoadBundlesFromCache(*manifest)) co_return;
  // The stream is a temporary and closes before the rename. Writing beside the old manifest keeps
  // that one whole if the writing stops midway.
  std::ofstream(folder / "manifest.new") << text;
  fs::rename(folder / "manifest.new", folder / "manifest");
  SaveCacheFieldsToPreferenceStore(rootUrl, url, version);
  // Files may go only now: until the rename, the old manifest still listed its own hashes.
  std::set<std::string> used{"manifest"};
  for (auto& [name, hash] : *manifest) used.insert(hash);
  for (auto& file : fs::directory_iterator(folder))
    if (!used.contains(file.path().filename())) fs::remove(file);
}

engine::Routine AssetBundleManager::DownloadBundles(Manifest manifest, std::string rootUrl) {
  fs::create_directories(folder);
  std::vector<std::unique_ptr<AssetBundleRequestEntry>> missing;
  for (auto& [name, hash] : manifest)
    if (!fs::exists(folder / hash))
      missing.push_back(
          std::make_unique<AssetBundleRequestEntry>(fmt::format("{}/{}", rootUrl, name), hash, folder));

  while (!missing.empty()) {
    // Finished bundles count 1 each, and up to three running ones add their part. With 10 bundles,
    // 4 of them missing and three half done, that is 6 + 1.5 = 7.5, reported as 0.75.
    float done = float(manifest.size() - missing.size());
    for (auto& entry : missing | std::views::take(DEFAULT_CONCURRENT_LIMIT)) {
      entry->Step();
      done += entry->Progress();
      if (entry->HasFailed()) co_return;
    }
    std::erase_if(missing, [](auto& entry) { return entry->IsDone(); });
    onProgressUpdate.Raise(missing.empty() ? 1 : std::min(done / float(manifest.size()), 0.99f));
    co_await engine::NextFrame();
  }
}

// As sha256sum writes it: a line for each, the hash, two blanks and the name.
std::optional<AssetBundleManager::Manifest> AssetBundleManager::ReadManifest(std::string_view text) {
  constexpr size_t hashLength = 64;
  Manifest manifest;
  for (auto& line : Util::Split(text, '\n')) {
    if (line.empty()) continue;
    std::string hash = line.substr(0, hashLength), name = line.substr(std::min(hashLength + 2, line.size()));
    // One bad line refuses the whole manifest. A line that is too short ends up with an empty
    // name, which IsPlainName refuses.
    if (hash.size() != hashLength || hash.find_first_not_of("0123456789abcdef") != hash.npos ||
        !IsPlainName(name))
      return {};
    manifest[name] = hash;
  }
  return manifest.empty() ? std::nullopt : std::optional(manifest);
}

// Called after the manifest is renamed. If the run ends in between, the old DLCVersion makes the
// next Initialize check again.
void AssetBundleManager::SaveCacheFieldsToPreferenceStore(const std::string& rootUrl,
                                                          const std::string& manifestUrl,
                                                          const std::string& version) const {
  DeviceStore::Burst together;
  PrefsHelper::SetString("CachedRootUrl", rootUrl, false);
  PrefsHelper::SetString("ManifestUrl", manifestUrl, false);
  PrefsHelper::SetInt("ManifestVersion", *ManifestVersion(version), false);
  PrefsHelper::SetString("DLCVersion", version, false);
  PrefsHelper::SetString("LastCachedClientVersion", SystemInfoHelper::bundleVersion(), false);
}

}  // namespace stelmaran
