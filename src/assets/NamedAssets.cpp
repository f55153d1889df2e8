/*
 * Registers the packed assets of one folder by bare name and reads a table that leads from keys to
 * names. Initialize fills both maps, which FindRegistered and GetName then only read. The derived
 * class supplies folder, table and log words through Kind, and hears of updated assets through
 * OnAssetsUpdated.
 */
#include "assets/NamedAssets.h"

#include "core/Util.h"

namespace stelmaran {

using engine::Log;

engine::Routine NamedAssets::Initialize() {
  if (initialized) co_return Log::Warning(fmt::format("{}Manager is already initialized.", kind.title));
  registered.clear();
  // The name is what follows the last slash, so "Prefabs/a/Box" is registered as "Box". Of two
  // paths with the same name the first one listed stays.
  for (auto& path : engine::Resources::Instance().List(kind.type, kind.folder))
    if (std::string name = path.substr(path.rfind('/') + 1); !registered.emplace(name, path).second)
      Log::Warning(fmt::format("Duplicate {} {}", kind.word, name));
  auto table = AssetManager::LoadResource<TextAsset>(kind.table);
  table ? LoadCSV(*table) : Log::Error(fmt::format("{}s CSV is empty.", kind.word));

  auto& updated = AssetManager::instance().assetsUpdatedEvent;
  // Initialize runs again after Restore, so the former handler is removed first to keep a single
  // one.
  updated.RemoveAll(this);
  updated.Add(this, &NamedAssets::OnAssetsUpdated);
  initialized = true;
  co_await engine::NextFrame();
}

void NamedAssets::LoadCSV(std::string_view text) {
  bool first = true;
  for (auto& line : Util::Split(text, '\n')) {
    if (Util::IsEmptyString(line)) continue;
    auto fields = Util::Split(Util::Trim(line), ',');
    if (std::exchange(first, false)) {
      // This comes before names is cleared, so a rejected text leaves the former rows in place.
      if (fields.size() != 2) return;
      names.clear();
    }
    if (fields.size() != 2)
      Log::Warning(fmt::format("reading {} config, incorrect row size: {}", kind.word, fields.size()));
    else if (!names.emplace(fields[0], fields[1]).second)
      Log::Warning(fmt::format("Duplicate key in {} file: {} - ignoring", kind.file, fields[0]));
  }
}

std::optional<std::string> NamedAssets::GetName(std::string_view key, bool suppressDebugLog) const {
  auto found = names.find(key);
  if (found == names.end()) {
    if (!suppressDebugLog) Log::Warning(fmt::format("{} key not found {}", kind.title, key));
    return {};
  }
  // An empty value still counts as found; only a missing key gives none.
  if (found->second.empty() && !suppressDebugLog)
    Log::Warning(fmt::format("{} value is empty for {}", kind.title, key));
  return found->second;
}

}  // namespace stelmaran
