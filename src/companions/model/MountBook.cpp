/*
 * Holds the mounts together with their rarities and modifiers. A mount keeps a pointer to its
 * rarity, and the rarity holds the table of stats by rank and tier from which the mount takes its
 * shares. Init therefore fills the rarities before it converts the mounts. The two smaller tables
 * live in this file and are emptied along with the mounts.
 */
#include "companions/model/MountBook.h"

#include "core/Util.h"
#include "crafting/model/CraftBook.h"
#include "data/RarityBook.h"
#include "items/model/AssetAudit.h"

namespace stelmaran {

namespace {

// Found by link, whereas the modifiers are found by number.
Catalogue<MountRarityRef, std::string> rarities;
Catalogue<MountModifierRef> mountModifiers;

}  // namespace

MountRarityRef::MountRarityRef(const MountBookData::Rarity& raw)
    : modsMin(raw.modsMin),
      modsMax(raw.modsMax),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
  for (const auto& rank : raw.lstRank) {
    // The first entry of a rank wins. If a rank is listed twice, the upgrade and all the tiers of
    // the second are ignored.
    upgradeLinks.try_emplace(rank.id, rank.upgrade.value_or(""));
    if (auto [tiers, added] = stats.try_emplace(rank.id); added)
      for (const auto& tier : rank.lstTier) tiers->second.try_emplace(tier.id, tier.stats);
  }
}

const CraftUpgradeRef* MountRarityRef::getUpgradeRef(int rank) const {
  // An unlisted rank gives null without asking the CraftBook.
  auto found = upgradeLinks.find(rank);
  return found == upgradeLinks.end() ? nullptr : CraftBook::LookupUpgradeLink(found->second);
}

int MountRarityRef::getStats(int rank, int tier) const {
  // Looks up with find, so asking for an unlisted rank or tier gives 0 and adds nothing to the
  // table.
  auto tiers = stats.find(rank);
  if (tiers == stats.end()) return 0;
  auto found = tiers->second.find(tier);
  return found == tiers->second.end() ? 0 : found->second;
}

// The table is sorted by rank, so its last key is the highest. An empty table gives 0, and so do
// ranks below zero.
int MountRarityRef::rankMax() const { return stats.empty() ? 0 : std::max(0, stats.rbegin()->first); }

MountModifierRef::MountModifierRef(int id, const MountBookData::Modifier& raw)
    : BaseRef(id), rarityRef(RarityBook::Lookup(raw.rarity)) {
  if (raw.modifier) modifiers.push_back(std::make_shared<GameModifier>(*raw.modifier));
  LoadDetails(raw);
}

MountRef::MountRef(int id, const MountBookData::Mount& raw)
    : ItemRef(id, ITEM_TYPE_MOUNT),
      asset(raw.asset.value_or("")),
      hideFoot(Util::GetBoolFromStringProperty(raw.hideFoot, true)),
      rerollable(Util::GetBoolFromStringProperty(raw.rerollable, true)),
      abilities(AbilityBook::LookupAbilities(raw.abilities)),
      mountRarityRef(MountBook::LookupRarity(raw.rarity.value_or(""))) {
  if (raw.modifier) baseModifiers.push_back(std::make_shared<GameModifier>(*raw.modifier));
  for (const auto& modifier : raw.modifiers)
    baseModifiers.push_back(std::make_shared<GameModifier>(modifier));
  // The shares count only if all three are given. Otherwise statShares stays empty and
  // getFixedStats returns empty stats.
  if (raw.power && raw.stamina && raw.agility)
    statShares = {Util::GetFloatFromStringProperty(raw.power), Util::GetFloatFromStringProperty(raw.stamina),
                  Util::GetFloatFromStringProperty(raw.agility)};
  LoadDetails(raw);
}

CharacterStats MountRef::getFixedStats(int tier) const {
  if (!statShares || !mountRarityRef) return {};
  auto share = [&](int stat) {
    // Takes rank 0 of the table and rounds to the nearest whole number, where the familiars cut
    // off. In the usual rounding mode a half goes to the even neighbour: a share of 0.5 makes 2 of
    // 5 and 4 of 7.
    return int(std::nearbyint((*statShares)[stat] * float(mountRarityRef->getStats(0, tier))));
  };
  return {share(0), share(1), share(2)};
}

GameModifiers MountRef::getGameModifiers() const {
  GameModifiers all;
  // The rarity's modifiers come first, then the mount's own. The list is a copy, so adding to it
  // leaves the rarity unchanged.
  if (mountRarityRef) all = mountRarityRef->modifiers;
  all.insert(all.end(), baseModifiers.begin(), baseModifiers.end());
  return all;
}

void MountBook::Clear() {
  // The mounts go first because they point into the rarities.
  ItemCatalogue::Clear();
  rarities.clear();
  mountModifiers.clear();
}

engine::Routine MountBook::Init(XMLBook::Progress onUpdatedProgress) {
  const auto& book = *XMLBook::instance().mountBook;
  // Without this a second Init would add to the tables of the first.
  Clear();
  for (const auto& raw : book.lstRarity) rarities.Add(std::string(raw.link.value_or("")), raw);
  // The id is given twice, as the key of the table and as the first argument of the constructor.
  for (const auto& raw : book.lstModifier) mountModifiers.Add(raw.id, raw.id, raw);
  return Convert(XMLBook::instance().mountBook, &MountBookData::lstMount, std::move(onUpdatedProgress));
}

const MountRarityRef* MountBook::LookupRarity(std::string_view link) {
  return std::as_const(rarities).Find(link);
}
const MountModifierRef* MountBook::LookupModifier(int id) { return std::as_const(mountModifiers).Find(id); }

MountBook::Modifiers MountBook::LookupModifiers(const std::vector<int>& ids) {
  Modifiers found;
  for (int id : ids)
    if (auto* modifier = LookupModifier(id)) found.push_back(modifier);
  return found;
}

MountBook::Modifiers MountBook::GetRarityModifiers(const RarityRef* rarity) {
  Modifiers found;
  for (const auto& modifier : mountModifiers)
    if (rarity && modifier.rarityRef == rarity) found.push_back(&modifier);
  return found;
}

std::vector<std::string> MountBook::CheckAsset() {
  AssetAudit audit;
  // Mounts without an asset name, or with a blank one, are checked for neither asset nor icon.
  auto drawn = Select([](const MountRef& mount) { return !Util::Trim(mount.asset).empty(); });
  for (auto* mount : drawn) audit.Check(AssetURL::MOUNT, mount->asset, "Missing Mount Asset {} ({})", *mount);
  // A second pass, so the missing assets are all reported ahead of the missing icons.
  for (auto* mount : drawn)
    audit.Check(AssetURL::MOUNT_ICON, mount->icon(), "Missing Mount Icon {} ({})", *mount);
  return audit.missing;
}

}  // namespace stelmaran
