/*
 * Converts the raw familiar records into catalogue entries and, separately, collects the asset
 * paths of those marked for the intro. Both read the same raw book, which must still be loaded.
 */
#include "companions/FamiliarBook.h"

#include "core/util/Parse.h"
#include "data/FamiliarBookData.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/GameData.h"
#include "startup/assets/AssetURL.h"

namespace stelmaran {

FamiliarRef::FamiliarRef(int id, const AssetDisplayData& raw)
    : ItemRef(id, ITEM_TYPE_FAMILIAR), look(raw, AssetURL::NPC) {
  LoadDetails(raw);
}

engine::Routine FamiliarBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().familiarBook, &FamiliarBookData::lstFamiliar,
                 std::move(onUpdatedProgress));
}

void FamiliarBook::preloadFamiliarAssets() {
  std::vector<std::string> assets;
  for (const auto& raw : XMLBook::instance().familiarBook->lstFamiliar)
    if (Util::parseBoolean(raw.intro) && raw.asset)
      assets.push_back(AssetURL::GetPath(AssetURL::NPC, *raw.asset));
  GameData::instance().SAVE_STATE->SetFamiliarAssets(std::move(assets));
}

}  // namespace stelmaran
