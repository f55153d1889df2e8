/*
 * Builds asset paths from a type number and a name. The number is a position in the folder table,
 * so the table must keep the order of the enum in the header. Items come in through
 * GetAssetTypeByItemType, which yields such a number.
 */
#include "assets/AssetURL.h"

#include "core/D.h"
#include "core/Util.h"
#include "items/model/ItemKind.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

namespace {

const std::vector<std::string>& Folders() {
  // The "-" fills place 0 for ABILITY_EFFECT, so that ABILITY_ICON, 1, meets "ability_icon". The
  // literals are joined into one, so each line but the last needs its closing space.
  static const auto folders = Util::Split(
      "- ability_icon ability_projectile audio_music audio_sound augment augment_icon bait_icon battle "
      "battle_other bobber_icon consumable_icon currency_icon daily_icon dungeon dungeon_object "
      "dungeon_object_icon dungeon_overlay enchant_icon equipment equipment_icon familiar_icon fish_icon "
      "fusion_icon guild_hall_cosmetic_icon guild_item_icon guild_perk_icon instance instance_object "
      "material_icon mount mount_icon npc promo rune_icon service_icon zone zone_node promo_object bobber "
      "custom_ui offerwall_logo imx_skin imx_outfit imx_eyes imx_mask imx_hair imx_hat imx_halo imx_horn "
      "imx_background imx_frame",
      ' ');
  return folders;
}

}  // namespace

std::string AssetURL::GetPath(int type, std::string_view asset) {
  if (type < 1 || type >= std::ssize(Folders()) || Util::IsEmptyString(asset)) return "";
  return fmt::format("{}/{}", Folders()[type], GetUrlWithFixedSuffix(asset));
}

std::string AssetURL::GetZonePath(int zoneID) { return GetPath(ZONE, fmt::format("Zone{}.prefab", zoneID)); }

std::string AssetURL::GetUrlWithFixedSuffix(std::string_view asset) {
  std::string url(asset);
  if (!IsPrefab(url)) return url;
  // Ends because the replacement holds no ".swf" itself. Names with another ending, such as
  // "a.swf.png", have already left unchanged.
  for (size_t at; (at = url.find(SUFFIX_SWF)) != url.npos;) url.replace(at, SUFFIX_SWF.size(), SUFFIX_PREFAB);
  return url;
}

bool AssetURL::IsPrefab(std::string_view file) {
  return file.ends_with(SUFFIX_SWF) || file.ends_with(SUFFIX_PREFAB);
}

int AssetURL::GetAssetTypeByItemType(int itemType, bool icon) {
  const ItemKind& kind = ItemKind::Of(itemType);
  // A negative icon means that the kind isn't found, even when the drawing is asked for.
  if (kind.icon >= 0) return icon ? kind.icon : kind.drawing;
  D::LogError(D::ASSETS, fmt::format("AssetLoader::GetAssetType: {} not found", itemType), true);
  return -1;
}

int AssetURL::GetAssetType(const ItemRef* item, bool icon) {
  return item ? GetAssetTypeByItemType(item->itemType(), icon) : -1;
}

}  // namespace stelmaran
