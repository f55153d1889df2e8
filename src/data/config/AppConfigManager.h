#pragma once
#include <nlohmann/json.hpp>
#include <optional>

#include "engine/motion/Routine.h"

namespace stelmaran {

// Which set of assets belongs to this client: a document on a server, fetched anew before each asset check.
class AppConfigManager {
 public:
  static AppConfigManager& instance();

  // Without an answer, or with one that can't be read, the former document stays.
  engine::Routine Initialize();

  static std::string ClientKey();  // of this platform and version, as "DLC_Android_2_3_1"
  std::optional<std::string> GetDLCVersion(std::string_view clientKey) const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const nlohmann::json& GetAppConfig() const { return config; }  // null before the first answer

 private:
  nlohmann::json config;
};

// The addresses of a platform.
struct AppData {
  std::string versionUrl, serversUrl, contentUrl;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // What the running platform's entry leaves out comes from the entry without "types".
  static AppData fromXml(std::string xml);
};

}  // namespace stelmaran
