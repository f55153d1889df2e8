/*
 * Looks for a document's text first under "data/" and then under the bare folder, and gives none
 * when neither path reads.
 */
#include "startup/ConfigManager.h"

#include "engine/system/Resources.h"

namespace stelmaran {

std::optional<std::string> ConfigManager::Find(const std::string& folder, const std::string& key) {
  for (const auto& path : {fmt::format("data/{}/{}", folder, key), fmt::format("{}/{}", folder, key)})
    if (auto text = engine::Resources::Instance().Read(engine::ResourceType::Text, path)) return text;
  return {};
}

}  // namespace stelmaran
