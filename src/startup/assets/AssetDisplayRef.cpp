/*
 * Turns a raw display entry of the game data into a figure in the scene. The constructor settles
 * the path of the asset once; getAsset then builds from that path, or from the item's icon when
 * the entry names no asset.
 */
#include "startup/assets/AssetDisplayRef.h"

#include "core/D.h"
#include "core/Util.h"
#include "items/ItemBook.h"
#include "items/ItemRef.h"
#include "startup/assets/AssetLoader.h"

namespace stelmaran {

using engine::Object;

AssetDisplayRef::AssetDisplayRef(const AssetDisplayData& raw, int assetType)
    : itemID(raw.itemID()),
      itemType(Util::IsEmptyString(raw.itemType) ? -1 : ItemRef::getItemType(raw.itemType)),
      definition(raw.definition.value_or("")),
      scale(Util::GetFloatFromStringProperty(raw.scale, 1)),
      point(Util::pointFromString(raw.point)),
      position(Util::pointFromString(raw.position)),
      flipped(Util::parseBoolean(raw.flipped)) {
  if (Util::IsEmptyString(raw.asset)) return;
  // A type given by the caller wins; only -1 lets the item's type decide.
  if (assetType == -1 && itemType != -1) assetType = AssetURL::GetAssetTypeByItemType(itemType, false);
  if (assetType == -1)
    D::LogError(D::ALL,
                fmt::format("AssetDisplayRef::Constructor cannot get asset for {} asset type is not defined",
                            *raw.asset),
                true);
  asset = AssetURL::GetPath(assetType, *raw.asset);
}

Object* AssetDisplayRef::getAsset(bool center, float scale, Object* parent) const {
  Object* figure = nullptr;
  if (!asset.empty()) {
    // A path that finds nothing leads to null: the item's icon is no second choice for it.
    figure = AssetLoader::GetGameObjectAsset(asset, parent);
  } else if (auto* item = getItemRef()) {
    figure = AssetLoader::GetGameObjectAsset(AssetURL::GetAssetType(item, true), item->icon(), parent);
  }
  if (!figure) return nullptr;
  if (center) figure->SetLocalPosition({});
  // The caller's factor and the entry's own multiply: 2 and 0.5 give 1.
  scale *= this->scale;
  figure->SetLocalScale({scale, scale, 1});
  return figure;
}

void AssetDisplayRef::loadAssets() const {
  if (!asset.empty()) AssetLoader::GetPrefabAsset(asset);
}

const ItemRef* AssetDisplayRef::getItemRef() const {
  // -1 stands for no item type, so such an entry has no item to look up.
  return itemID >= 0 && itemType >= 0 ? ItemBook::Lookup(itemID, itemType) : nullptr;
}

}  // namespace stelmaran
