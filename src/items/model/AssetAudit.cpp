#include "items/model/AssetAudit.h"

#include "assets/AssetLoader.h"
#include "core/Util.h"

namespace stelmaran {

void AssetAudit::Check(int assetType, std::string_view asset, std::string_view text, const ItemRef& item) {
  if (Util::Trim(asset).empty() || AssetLoader::HasAsset(assetType, asset)) return;
  std::string line = fmt::format(fmt::runtime(text), asset, item.name());
  if (!std::ranges::count(missing, line)) missing.push_back(std::move(line));
}

}  // namespace stelmaran
