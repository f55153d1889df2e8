/*
 * Reads a two-column table into a map and answers names by key, with log texts that use the
 * table's own words.
 */
#include "startup/assets/KeyTable.h"

#include "core/Util.h"

namespace stelmaran {

using engine::Log;

void KeyTable::LoadCSV(std::string_view text) {
  bool first = true;
  for (auto& line : Util::Split(text, '\n')) {
    if (Util::IsEmptyString(line)) continue;
    auto fields = Util::Split(Util::Trim(line), ',');
    // Only the first line that isn't blank decides: if its columns are wrong, the former rows
    // stay.
    if (std::exchange(first, false)) {
      if (fields.size() != 2) return;
      names.clear();
    }
    if (fields.size() != 2)
      Log::Warning(fmt::format("reading {} config, incorrect row size: {}", words.config, fields.size()));
    else if (!names.emplace(fields[0], fields[1]).second)
      Log::Warning(fmt::format("Duplicate key in {} file: {} - ignoring", words.file, fields[0]));
  }
}

std::optional<std::string> KeyTable::GetName(std::string_view key, bool suppressDebugLog) const {
  auto found = names.find(key);
  if (found == names.end()) {
    if (!suppressDebugLog) Log::Warning(fmt::format("{} key not found {}", words.asset, key));
    // None means an unknown key; a known key with an empty name answers "" below.
    return {};
  }
  if (found->second.empty() && !suppressDebugLog)
    Log::Warning(fmt::format("{} value is empty for {}", words.asset, key));
  return found->second;
}

}  // namespace stelmaran
