#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

// The documents that come from the asset bundles instead of the server's reply. The server may name others at
// login; an empty list of its changes nothing.
class XMLDLCConfig {
 public:
  static void OverrideWhiteList(std::vector<std::string> names);
  static const std::vector<std::string>& GetWhitelist() { return whiteList; }
  static bool ContainsKey(std::string_view key);

  // A document of the bundles by its file name. While bundles are off, those packed with the game serve too.
  static std::optional<std::string> Load(std::string_view file, bool assetBundlesEnabled);
  static inline std::function<std::optional<std::string>(std::string_view file)> bundledText = [](auto) {
    return std::nullopt;
  };

 private:
  static inline std::vector<std::string> whiteList{"SoundBook.xml"};  // zone documents as "zones/Zone_…"
};

}  // namespace stelmaran
