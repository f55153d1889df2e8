#pragma once
#include "core/SingletonComponent.h"
#include "core/util/Json.h"

namespace stelmaran {

// Reads configuration documents, each once: JSON objects for records with a member table.
class ConfigManager : public BaseManager<ConfigManager> {
 public:
  // The document of that name, or without one of the record's own: a patch, else an asset, else a packed one
  // of that folder. None when there is none, or when it can't be read.
  template <class T>
  std::optional<T> GetConfig(const std::string& folder, std::string key, bool suppressError = false);
  static std::optional<std::string> GetPatchConfig(const std::string& /*key*/) { return {}; }  // we ship none

 private:
  static std::optional<std::string> Find(const std::string& folder, const std::string& key);
  const Json* Read(const std::string& folder, const std::string& key, bool suppressError);
  static std::string RecordName(const std::type_info& type);
  std::map<std::string, std::map<std::string, Json>> m_cache;  // by folder and key

  COMPONENT(ConfigManager, BaseManager<ConfigManager>)
};

template <class T>
std::optional<T> ConfigManager::GetConfig(const std::string& folder, std::string key, bool suppressError) {
  if (key.empty()) key = RecordName(typeid(T));
  try {
    const Json* document = Read(folder, key, suppressError);
    if (!document) return {};
    T config;
    FromJson(*document, config);
    return config;
  } catch (const Json::exception& error) {
    engine::Log::Error(fmt::format("Failed to deserialize config {}: {}", key, error.what()));
    return {};
  }
}

}  // namespace stelmaran
