#pragma once
#include <string>
#include <string_view>

namespace stelmaran {

class ItemRef;

// The kinds of assets that game data names, and the paths that lead to them: "equipment_icon/sword.png".
// Names that end in ".prefab" are layouts, and so are those in ".swf", as older data calls them. All others
// are sprites.
class AssetURL {
 public:
  enum : int {
    ABILITY_EFFECT,  // has no folder
    ABILITY_ICON,
    ABILITY_PROJECTILE,
    AUDIO_MUSIC,
    AUDIO_SOUND,
    AUGMENT,
    AUGMENT_ICON,
    BAIT_ICON,
    BATTLE,
    BATTLE_OTHER,
    BOBBER_ICON,
    CONSUMABLE_ICON,
    CURRENCY_ICON,
    DAILY_ICON,
    DUNGEON,
    DUNGEON_OBJECT,
    DUNGEON_OBJECT_ICON,
    DUNGEON_OVERLAY,
    ENCHANT_ICON,
    EQUIPMENT,
    EQUIPMENT_ICON,
    FAMILIAR_ICON,
    FISH_ICON,
    FUSION_ICON,
    GUILD_HALL_COSMETIC_ICON,
    GUILD_ITEM_ICON,
    GUILD_PERK_ICON,
    INSTANCE,
    INSTANCE_OBJECT,
    MATERIAL_ICON,
    MOUNT,
    MOUNT_ICON,
    NPC,
    PROMO,
    RUNE_ICON,
    SERVICE_ICON,
    ZONE,
    ZONE_NODE,
    PROMO_OBJECT,
    BOBBER,
    CUSTOM_UI,
    OFFERWALL_LOGO,
    IMX_SKIN,
    IMX_OUTFIT,
    IMX_EYES,
    IMX_MASK,
    IMX_HAIR,
    IMX_HAT,
    IMX_HALO,
    IMX_HORN,
    IMX_BACKGROUND,
    IMX_FRAME,
  };

  enum : int { ASSET_TYPE_AUTO = -1, ASSET_TYPE_PREFAB = 1, ASSET_TYPE_SPRITE, ASSET_TYPE_UI_SPRITE };

  static constexpr std::string_view SUFFIX_SWF = ".swf", SUFFIX_PREFAB = ".prefab", SUFFIX_PNG = ".png",
                                    SUFFIX_JPG = ".jpg";
  // The packed folders of the assets, and of those that a test build tries out.
  static constexpr std::string_view RESOURCES_PREFIX = "assets/", RESOURCES_TEMP_PREFIX = "_testing-dlc/";

  // Empty for a type without a folder and for an empty name.
  static std::string GetPath(int type, std::string_view asset);
  static std::string GetZonePath(int zoneID);
  static std::string GetUrlWithFixedSuffix(std::string_view asset);  // ".swf" becomes ".prefab"
  static bool IsPrefab(std::string_view file);

  // The folder of an item's icon or drawing; -1 for items that have neither.
  static int GetAssetTypeByItemType(int itemType, bool icon);
  static int GetAssetType(const ItemRef* item, bool icon);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static int GetAssetFileType(std::string_view file) {
    return IsPrefab(file) ? ASSET_TYPE_PREFAB : ASSET_TYPE_SPRITE;
  }
};

}  // namespace stelmaran
