#include "data/config/ConfigManager.h"

#include <cxxabi.h>

#include "engine/system/Resources.h"

namespace stelmaran {

std::optional<std::string> ConfigManager::Find(const std::string& folder, const std::string& key) {
  if (auto patch = GetPatchConfig(key)) return patch;
  for (const auto& path :
       {"assets/" + key, fmt::format("data/{}/{}", folder, key), fmt::format("{}/{}", folder, key)})
    if (auto text = engine::Resources::Instance().Read(engine::ResourceType::Text, path)) return text;
  return {};
}

const Json* ConfigManager::Read(const std::string& folder, const std::string& key, bool suppressError) {
  auto& documents = m_cache[folder];
  if (auto known = documents.find(key); known != documents.end()) return &known->second;
  auto text = Find(folder, key);
  if (text) return &(documents[key] = Json::parse(*text));
  if (!suppressError) engine::Log::Error("Failed to load config " + key);
  return nullptr;
}

std::string ConfigManager::RecordName(const std::type_info& type) {
  std::unique_ptr<char, decltype(&std::free)> full(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
  std::string name = full ? full.get() : type.name();
  return name.substr(name.rfind(':') + 1);
}

}  // namespace stelmaran
