/*
 * Turns a display record into a figure. The constructor resolves the record once, into a path,
 * equipment and mounts. getAsset then follows the path if there is one, else tries a hero, else
 * the item, and a familiar's item may lead on to the getAsset of its own display.
 */
#include "assets/AssetDisplayRef.h"

#include "assets/AssetLoader.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/Mounts.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/records/RecordValues.h"
#include "items/model/ItemBook.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentBook.h"

namespace stelmaran {

using engine::Object;

AssetDisplayRef::AssetDisplayRef(const AssetDisplayData& raw, int assetType)
    : itemID(raw.itemID()),
      itemType(Util::IsEmptyString(raw.itemType) ? -1 : ItemRef::getItemType(raw.itemType)),
      definition(raw.definition.value_or("")),
      scale(Util::GetFloatFromStringProperty(raw.scale, 1)),
      point(RecordValues::WholeOffset(raw.point)),
      position(RecordValues::WholeOffset(raw.position)),
      flipped(Util::parseBoolean(raw.flipped)),
      hair(raw.hair),
      hairColor(raw.hairColor),
      skinColor(raw.skinColor),
      gender(raw.gender.value_or("")) {
  if (!raw.lstEquipment.empty()) equipment = std::make_shared<Equipment>();
  // Unknown ids are skipped, but equipment stays set, so IsEmpty is false even when nothing could
  // be equipped.
  for (auto& worn : raw.lstEquipment)
    if (auto* item = EquipmentBook::Lookup(worn.id)) equipment->equipItem(item);
  // Each known mount replaces the one before, so the last one in the record counts.
  for (auto& ridden : raw.lstMount)
    if (auto mount = MountData::fromXML(ridden.id))
      mounts = std::make_shared<Mounts>(mount->uid, nullptr, Mounts::List{mount});
  if (Util::IsEmptyString(raw.asset)) return;
  if (assetType == -1 && itemType != -1) assetType = AssetURL::GetAssetTypeByItemType(itemType, false);
  if (assetType == -1)
    D::LogError(D::ALL,
                fmt::format("AssetDisplayRef::Constructor cannot get asset for {} asset type is not defined",
                            *raw.asset),
                true);
  // When the type is still -1, GetPath answers an empty path, and getAsset goes on to the hero or
  // the item.
  asset = AssetURL::GetPath(assetType, *raw.asset);
}

Object* AssetDisplayRef::getAsset(bool center, float scale, Object* parent) const {
  // The parameter hides the member: 2 asked of a record with 0.5 gives 1. A familiar's own display
  // receives this product and multiplies it by its own scale again.
  scale *= this->scale;
  Object* figure = asset.empty() ? getHero(scale) : AssetLoader::GetGameObjectAsset(asset);
  // A path that leads to nothing ends here. Only a record without a path falls back to its item.
  if (!figure) return asset.empty() ? getItem(center, scale, parent) : nullptr;
  figure->SetParent(parent);
  if (center) figure->SetLocalPosition({});
  if (!asset.empty()) figure->SetLocalScale({scale, scale, 1});  // a hero scales itself
  return figure;
}

Object* AssetDisplayRef::getItem(bool center, float scale, Object* parent) const {
  auto* item = getItemRef();
  if (!item) return nullptr;
  if (auto* mount = dynamic_cast<const MountRef*>(item))
    return AssetLoader::GetGameObjectAsset(AssetURL::MOUNT, mount->asset, parent);
  // A familiar that is drawn as a familiar could be drawn as itself.
  auto* familiar = dynamic_cast<const FamiliarRef*>(item);
  auto* look = familiar ? familiar->displayRef() : nullptr;
  if (look && (!look->asset.empty() || look->itemType != ItemRef::ITEM_TYPE_FAMILIAR))
    return look->getAsset(center, scale, parent);
  // Familiars come here too when their display has no path and names a familiar again, because
  // following it could recurse without end.
  return AssetLoader::GetGameObjectAsset(AssetURL::GetAssetType(item, true), item->icon(), parent);
}

void AssetDisplayRef::loadAssets() const {
  if (!asset.empty()) AssetLoader::GetPrefabAsset(asset);
}

const ItemRef* AssetDisplayRef::getItemRef() const {
  return itemID >= 0 && itemType >= 0 ? ItemBook::Lookup(itemID, itemType) : nullptr;
}

}  // namespace stelmaran
