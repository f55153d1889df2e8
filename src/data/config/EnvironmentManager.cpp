#include "data/config/EnvironmentManager.h"

#include "core/Lookups.h"
#include "core/util/Markup.h"
#include "engine/system/Resources.h"

namespace stelmaran {

using engine::Log;
using nlohmann::json;

namespace {

// "debug/gameserver/host"; the helpers below the start-up know no JSON.
const bool environmentKnown = (
    Lookups::Get().configText = [](std::string_view path) -> std::string {
      if (!EnvironmentManager::exists() || !EnvironmentManager::instance().initialized) return "";
      size_t end = std::min(path.find('/'), path.size());
      json value = EnvironmentManager::instance().GetConfigValue(path.substr(0, end));
      if (end < path.size()) {
        json::json_pointer rest{std::string(path.substr(end))};
        value = value.contains(rest) ? value[rest] : json();
      }
      return value.is_null() ? "" : value.is_string() ? value.get<std::string>() : value.dump();
    },
    true);

}  // namespace

void EnvironmentManager::Initialize() {
  if (initialized) return;
  auto text = engine::Resources::Instance().Read(engine::ResourceType::Text, "data/config/environment");
  text ? Read(*text) : Log::Error("Environment config is missing.");
}

void EnvironmentManager::Read(std::string_view text) {
  const char* server = std::getenv("STELMARAN_SERVER");
  config = json::parse(Util::ReplaceStringsWithString(std::string(text), "%server%",
                                                      server ? server : "http://localhost:7411"),
                       nullptr, false);
  initialized = config.is_object();
  if (config.is_null()) return Log::Warning("Cannot parse config");
  if (!initialized) Log::Error("Failed to parse environment config.");
}

void EnvironmentManager::forceInit() {
  initialized = false;
  Initialize();
}

json EnvironmentManager::GetConfigValue(std::string_view key) const {
  if (!initialized) {
    Log::Warning("EnvironmentManager is not initialized yet.");
    return {};
  }
  auto found = config.find(key);
  return found == config.end() ? json() : *found;
}

bool EnvironmentManager::GetFlag(std::string_view key) const { return GetConfigValue(key) == true; }

std::string EnvironmentManager::GetText(std::string_view key) const {
  json value = GetConfigValue(key);
  return value.is_string() ? value.get<std::string>() : "";
}

}  // namespace stelmaran
