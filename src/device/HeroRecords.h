#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "device/ArrayData.h"
#include "device/Setting.h"

namespace stelmaran {

class RarityRef;

int heroID();  // of the hero who plays

// What the device remembers of each hero beyond single values. Every operation reads or writes the hero's
// record whole, so a window that decides many entries fetches its switches once.
class HeroRecords {
 public:
  static std::string GetArrayDataString(int charID) { return "ARRAY_DATA_" + std::to_string(charID); }
  static ArrayData RetrieveArrayData(const std::string& key);
  static void Store(const std::string& key, const ArrayData& data);
  static void Change(int charID, const std::function<void(ArrayData&)>& change);
  static std::string Encode(std::string_view text);  // Base64
  static std::string Decode(std::string_view text);  // "" for what isn't

#define IN_RECORD(Type, Name, member)                                                               \
  Type Get##Name(int charID) const { return RetrieveArrayData(GetArrayDataString(charID)).member; } \
  void Set##Name(int charID, Type value) {                                                          \
    Change(charID, [&](ArrayData& data) { data.member = std::move(value); });                       \
  }

  IN_RECORD(Switches, AnimationsTypes, animationTypes)
  IN_RECORD(Switches, EquipOnResultsTypes, equipOnResultsTypes)
  IN_RECORD(Switches, DeclineFamiliarRarities, familiarRarities)
  IN_RECORD(Switches, DeclineMerchantsRarities, merchantRarities)
  IN_RECORD(Switches, AutopersuadeFamiliarsGoldRarities, persuadeFamiliarsGoldRarities)
  IN_RECORD(Switches, AutopersuadeFamiliarsGemsRarities, persuadeFamiliarsGemsRarities)
  IN_RECORD(Switches, SeenSchematics, seenSchematics)
  IN_RECORD(Switches, SeenRecipes, seenRecipes)
  IN_RECORD(Switches, SeenFamiliars, seenFamiliars)
  IN_RECORD(std::vector<std::string>, BoosterBadge, boosterBadge)
  using Counters = std::map<int, int>;
  IN_RECORD(Counters, Analytics, analytics)
#undef IN_RECORD

  enum {
    ANIMATION_TYPE_FUSION = 0,
    ANIMATION_TYPE_VICTORY = 1,
    ANIMATION_TYPE_BATTLE = 2,
    EQUIP_ON_RESULTS_DUNGEONS = 3,
    EQUIP_ON_RESULTS_PVP = 4,
    EQUIP_ON_RESULTS_RAID = 5,
    EQUIP_ON_RESULTS_RIFT = 6,
    EQUIP_ON_RESULTS_GAUNTLET = 7,
    EQUIP_ON_RESULTS_GVG = 8,
    EQUIP_ON_RESULTS_INVASION = 9,
    EQUIP_ON_RESULTS_BRAWL = 10,
    EQUIP_ON_RESULTS_GVE = 11,
  };

  // One switch of those fetched. Gems are spent only where the player switched it on; everything else is on.
  static bool GetAnimationsType(int type, const Switches& types) { return IsOn(types, type, true); }
  static bool GetDeclineFamiliarRarity(const RarityRef* rarity, const Switches& rarities);
  static bool GetDeclineMerchantsRarity(const RarityRef* rarity, const Switches& rarities);
  static bool GetAutopersuadeGoldFamiliarRarity(const RarityRef* rarity, const Switches& rarities);
  static bool GetAutopersuadeGemsFamiliarRarity(const RarityRef* rarity, const Switches& rarities);
  Setting<bool> equipOnResults{"EQUIP_ON_RESULTS", true};  // off: never, whatever the mode's switch says
  // Whether the results of a battle of that type offer to equip what it brought.
  bool GetEquipOnResultsTypes(int charID, int battleType) const;

  bool GetDialogSeen(int charID, const std::string& dialog) const;
  void SetDialogSeen(int charID, const std::string& dialog);
  void ClearDialogsSeen(int charID);

  // What the current dungeon run brought the hero who plays; empty for any other dungeon.
  void SetDungeonLoot(std::vector<ItemStack> loot, int dungeonType, int dungeonId);
  std::vector<ItemStack> GetDungeonLoot(int dungeonType, int dungeonId) const;

  // Figures that the title picture loads ahead; the same for all heroes.
  std::vector<std::string> familiarAssets() const;
  void SetFamiliarAssets(std::vector<std::string> assets);

 private:
  static bool IsOn(const Switches& switches, int id, bool otherwise);

  Setting<int> dungeonLootType{"DUNGEON_LOOT_TYPE", -1}, dungeonLootID{"DUNGEON_LOOT_ID", -1};
};

}  // namespace stelmaran
