#pragma once
#include <optional>
#include <string>
#include <vector>

namespace stelmaran {

// The bundles of one set, as sha256sum lists them: a line for each, the hash, two blanks and the name. Of
// bundles that hold the same file, the one named first counts.
class AssetBundleManifest {
 public:
  // None unless every line is sound, and there is one at all but not more than any set needs.
  static std::optional<AssetBundleManifest> Read(std::string text);
  // As a part of an address: nothing in it leads elsewhere.
  static bool IsPlainName(std::string_view name);

  const std::vector<std::string>& GetManifestBundleNames() const { return names; }
  bool DoesManifestContainBundle(const std::string& name) const { return hashes.contains(name); }
  const std::string& GetHash(const std::string& name) const { return hashes.at(name); }
  const std::string& text() const { return source; }

 private:
  AssetBundleManifest() = default;

  std::string source;
  std::vector<std::string> names;
  std::map<std::string, std::string> hashes;
};

}  // namespace stelmaran
