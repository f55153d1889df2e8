#include "device/HeroRecords.h"

#include <openssl/evp.h>

#include <algorithm>

#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

int heroID() { return Character::Playing()->id; }

std::string HeroRecords::Encode(std::string_view text) {
  std::string encoded((text.size() + 2) / 3 * 4 + 1, 0);  // and a zero that OpenSSL adds
  int size = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()),
                             reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
  encoded.resize(size_t(size));
  return encoded;
}
std::string HeroRecords::Decode(std::string_view text) {
  std::string decoded(text.size() / 4 * 3, 0);
  int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(decoded.data()),
                             reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
  if (size < 0) return "";
  decoded.resize(size_t(size) - (text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0));
  return decoded;
}

ArrayData HeroRecords::RetrieveArrayData(const std::string& key) {
  return ArrayData::Parse(Decode(DeviceStore::instance().GetString(key, "")));
}
void HeroRecords::Store(const std::string& key, const ArrayData& data) {
  DeviceStore::instance().SetString(key, Encode(data.Text()));
  DeviceStore::instance().Save();
}
void HeroRecords::Change(int charID, const std::function<void(ArrayData&)>& change) {
  ArrayData data = RetrieveArrayData(GetArrayDataString(charID));
  change(data);
  Store(GetArrayDataString(charID), data);
}

bool HeroRecords::IsOn(const Switches& switches, int id, bool otherwise) {
  auto found = id < 0 ? switches.end() : switches.find(id);
  return found == switches.end() ? otherwise : found->second;
}
static int IdOf(const RarityRef* rarity) { return rarity ? rarity->id : -1; }
bool HeroRecords::GetDeclineFamiliarRarity(const RarityRef* rarity, const Switches& rarities) {
  return IsOn(rarities, IdOf(rarity), true);
}
bool HeroRecords::GetDeclineMerchantsRarity(const RarityRef* rarity, const Switches& rarities) {
  return IsOn(rarities, IdOf(rarity), true);
}
bool HeroRecords::GetAutopersuadeGoldFamiliarRarity(const RarityRef* rarity, const Switches& rarities) {
  return IsOn(rarities, IdOf(rarity), true);
}
bool HeroRecords::GetAutopersuadeGemsFamiliarRarity(const RarityRef* rarity, const Switches& rarities) {
  return IsOn(rarities, IdOf(rarity), false);
}

bool HeroRecords::GetEquipOnResultsTypes(int charID, int battleType) const {
  if (!equipOnResults) return false;
  return IsOn(GetEquipOnResultsTypes(charID), BattleKind::Of(battleType).equipSwitch, true);
}

bool HeroRecords::GetDialogSeen(int charID, const std::string& dialog) const {
  std::string key = GetArrayDataString(charID);
  if (DeviceStore::instance().GetString(key, "").empty()) Store(key, {});
  auto seen = RetrieveArrayData(key).dialogsSeen;
  return std::find(seen.begin(), seen.end(), dialog) != seen.end();
}
void HeroRecords::SetDialogSeen(int charID, const std::string& dialog) {
  if (GetDialogSeen(charID, dialog)) return;
  Change(charID, [&](ArrayData& data) { data.dialogsSeen.push_back(dialog); });
}
void HeroRecords::ClearDialogsSeen(int charID) {
  Change(charID, [](ArrayData& data) { data.dialogsSeen.clear(); });
}

void HeroRecords::SetDungeonLoot(std::vector<ItemStack> loot, int dungeonType, int dungeonId) {
  DeviceStore::Burst together;
  dungeonLootType = dungeonType;
  dungeonLootID = dungeonId;
  Change(heroID(), [&](ArrayData& data) { data.dungeonLoot = std::move(loot); });
}
std::vector<ItemStack> HeroRecords::GetDungeonLoot(int dungeonType, int dungeonId) const {
  if (dungeonLootType != dungeonType || dungeonLootID != dungeonId) return {};
  return RetrieveArrayData(GetArrayDataString(heroID())).dungeonLoot;
}

std::vector<std::string> HeroRecords::familiarAssets() const {
  return RetrieveArrayData(GetArrayDataString(0)).familiarAssets;
}
void HeroRecords::SetFamiliarAssets(std::vector<std::string> assets) {
  Change(0, [&](ArrayData& data) { data.familiarAssets = std::move(assets); });
}

}  // namespace stelmaran
