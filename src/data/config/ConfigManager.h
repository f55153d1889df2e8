#pragma once
#include <any>

#include "core/SingletonComponent.h"
#include "core/util/Json.h"

namespace stelmaran {

// Reads configuration documents, each once: JSON objects into records with a member table.
class ConfigManager : public BaseManager<ConfigManager> {
 public:
  // The document of that name, or without one of the record's own: a patch, else an asset, else a packed one
  // of that folder. None when there is none, or when it can't be read.
  template <class T>
  const T* GetConfig(const std::string& folder, std::string key, bool suppressError = false);
  static std::optional<std::string> GetPatchConfig(const std::string& /*key*/) { return {}; }  // we ship none

 private:
  static std::optional<std::string> Find(const std::string& folder, const std::string& key);
  static std::string RecordName(const std::type_info& type);
  std::map<std::string, std::map<std::string, std::any>> m_cache;  // by folder and key

  COMPONENT(ConfigManager, BaseManager<ConfigManager>)
};

template <class T>
const T* ConfigManager::GetConfig(const std::string& folder, std::string key, bool suppressError) {
  if (key.empty()) key = RecordName(typeid(T));
  std::any& known = m_cache[folder][key];
  if (known.has_value()) return &std::any_cast<const T&>(known);  // throws for another record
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
