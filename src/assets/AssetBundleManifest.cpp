/*
 * Parses a manifest strictly: one bad line, a repeated name, no names or more than 4096 of them,
 * and the result is none.
 */
#include "assets/AssetBundleManifest.h"

#include "core/Util.h"

namespace stelmaran {

std::optional<AssetBundleManifest> AssetBundleManifest::Read(std::string text) {
  constexpr size_t hashLength = 64, mostBundles = 4096;
  AssetBundleManifest manifest;
  for (auto& line : Util::Split(text, '\n')) {
    if (line.empty()) continue;
    // The name starts at position 66, after 64 hash characters and two more. A shorter line would
    // make substr throw; the min gives an empty name instead, which IsPlainName refuses.
    std::string hash = line.substr(0, hashLength), name = line.substr(std::min(hashLength + 2, line.size()));
    if (hash.find_first_not_of("0123456789abcdef") != hash.npos || !IsPlainName(name)) return {};
    if (!manifest.hashes.emplace(name, hash).second) return {};
    manifest.names.push_back(name);
    if (manifest.names.size() > mostBundles) return {};
  }
  if (manifest.names.empty()) return {};
  manifest.source = std::move(text);
  return manifest;
}

bool AssetBundleManifest::IsPlainName(std::string_view name) {
  auto isPlain = [](unsigned char c) {
    return std::isalnum(c) || c == '.' || c == '_' || c == '-' || c == '/';
  };
  return !name.empty() && name.front() != '/' && name.find("..") == name.npos &&
         std::ranges::all_of(name, isPlain);
}

}  // namespace stelmaran
