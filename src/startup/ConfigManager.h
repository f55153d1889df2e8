#pragma once
#include <any>

#include "core/util/Json.h"
#include "startup/SingletonComponent.h"

namespace stelmaran {

// Reads configuration documents, each once: JSON objects into records with a member table.
class ConfigManager : public BaseManager<ConfigManager> {
 public:
  // The document of that name, from the assets or else from the packed folder "data"; none without one, or
  // when it can't be read.
  template <class T>
  const T* GetConfig(const std::string& folder, const std::string& key, bool suppressError = false);

 private:
  static std::optional<std::string> Find(const std::string& folder, const std::string& key);
  std::map<std::string, std::map<std::string, std::any>> m_cache;  // by folder and key

  COMPONENT(ConfigManager, BaseManager<ConfigManager>)
};

template <class T>
const T* ConfigManager::GetConfig(const std::string& folder, const std::string& key, bool suppressError) {
  std::any& known = m_cache[folder][key];
  if (known.has_value()) return std::any_cast<T>(&known);
  auto text = Find(folder, key);
  if (!text) {
    if (!suppressError) engine::Log::Error("Failed to load config " + key);
    return nullptr;
  }
  try {
    T config;
    FromJson(Json::parse(*text), config);
    return &known.emplace<T>(std::move(config));
  } catch (const Json::exception& error) {
    engine::Log::Error(fmt::format("Failed to deserialize config {}: {}", key, error.what()));
    return nullptr;
  }
}

}  // namespace stelmaran
