#include "data/XMLDLCConfig.h"

#include "core/D.h"
#include "core/Lookups.h"
#include "engine/system/Resources.h"

namespace stelmaran {

void XMLDLCConfig::OverrideWhiteList(std::vector<std::string> names) {
  if (names.empty()) return;
  D::Log(fmt::format("Overriding XML DLC Whitelist, previous count: {} - new count: {}", whiteList.size(),
                     names.size()));
  whiteList = std::move(names);
  for (auto& name : whiteList)
    if (name.starts_with("Zone_")) name.insert(0, "zones/");
}

bool XMLDLCConfig::ContainsKey(std::string_view key) {
  return std::ranges::find(whiteList, key) != whiteList.end();
}

std::optional<std::string> XMLDLCConfig::Load(std::string_view file, bool assetBundlesEnabled) {
  if (Lookups::Get().configText("LoadDLCFromBundledResources") != "true")
    if (auto text = bundledText(file); text || assetBundlesEnabled) return text;
  auto path = "xml-resources/" + std::string(file.substr(0, file.rfind('.')));
  return engine::Resources::Instance().Read(engine::ResourceType::Text, path);
}

}  // namespace stelmaran
