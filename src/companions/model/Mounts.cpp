#include "companions/model/Mounts.h"

#include "character/model/Character.h"
#include "core/util/Saturating.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

int HeroTier() {
  auto* hero = Character::Playing();
  return hero ? hero->tier() : Character::getTier(0);
}

}  // namespace

MountData::MountData(int64_t uid, const MountRef* mountRef, MountRoll roll)
    : MountRoll(std::move(roll)), uid(uid), mountRef(mountRef) {}

std::shared_ptr<MountData> MountData::fromServerObject(const ServerObject& params) {
  auto* ref = params.Has(MOUNT_UID) ? MountBook::Lookup(params.GetInt(MOUNT_ID)) : nullptr;
  if (!ref) return nullptr;
  MountRoll roll{.powerMult = params.GetFloat(MOUNT_POWER_MULT),
                 .staminaMult = params.GetFloat(MOUNT_STAMINA_MULT),
                 .agilityMult = params.GetFloat(MOUNT_AGILITY_MULT),
                 .modifiers = MountBook::LookupModifiers(params.GetInts(MOUNT_MODIFIERS)),
                 .rank = params.GetInt(MOUNT_RANK),
                 .rerolls = params.GetInt(MOUNT_REROLLS)};
  return std::make_shared<MountData>(params.GetLong(MOUNT_UID), ref, std::move(roll));
}

std::shared_ptr<MountData> MountData::fromXML(int id) {
  auto* ref = MountBook::Lookup(id);
  return ref ? std::make_shared<MountData>(-1, ref) : nullptr;
}

CharacterStats MountData::getStats(int tier) const {
  int budget = mountRef->mountRarityRef ? mountRef->mountRarityRef->getStats(rank, tier) : 0;
  auto share = [&](float mult) { return Plausible(Util::Rounded(mult * float(budget))); };
  CharacterStats stats{share(powerMult), share(staminaMult), share(agilityMult)};
  stats.balance(budget);
  return stats;
}

GameModifiers MountData::getGameModifiers() const {
  GameModifiers all = mountRef->getGameModifiers();
  for (auto* rolled : modifiers) all.insert(all.end(), rolled->modifiers.begin(), rolled->modifiers.end());
  return all;
}

int MountData::rankMax() const { return mountRef->mountRarityRef ? mountRef->mountRarityRef->rankMax() : 0; }

const CraftUpgradeRef* MountData::getUpgradeRef() const {
  return mountRef->mountRarityRef ? mountRef->mountRarityRef->getUpgradeRef(rank) : nullptr;
}

void MountData::copyData(const MountData& other) {
  static_cast<MountRoll&>(*this) = other;
  CHANGE.Raise();
}

int MountData::power() const { return getStats(HeroTier()).power; }
int MountData::stamina() const { return getStats(HeroTier()).stamina; }
int MountData::agility() const { return getStats(HeroTier()).agility; }

// ---- Mounts

std::shared_ptr<Mounts> Mounts::fromServerObject(const ServerObject& params) {
  if (!params.Has(MOUNTS)) return nullptr;
  auto all = params.GetObject(MOUNTS);
  List list;
  for (const auto& one : all.GetObjects(MOUNT_LIST))
    if (auto mount = MountData::fromServerObject(one)) list.push_back(std::move(mount));
  return std::make_shared<Mounts>(all.GetLong(MOUNT_EQUIPPED), MountBook::Lookup(all.GetInt(MOUNT_COSMETIC)),
                                  std::move(list));
}

MountData* Mounts::getMount(int64_t uid) const {
  auto found = std::ranges::find(mounts, uid, [](const auto& mount) { return mount->uid; });
  return found == mounts.end() ? nullptr : found->get();
}

int64_t Mounts::getMountEquippedUID() const {
  auto* mount = getMountEquipped();
  return mount ? mount->uid : 0;
}

const MountRef* Mounts::getCosmeticMount(int id) const {
  for (const auto& mount : mounts)
    if (mount->mountRef->id == id) return mount->mountRef;
  auto* known = MountBook::Lookup(id);
  return known && known->cosmetic ? known : nullptr;
}

GameModifiers Mounts::getGameModifiers() const {
  auto* mount = getMountEquipped();
  return mount ? mount->getGameModifiers() : GameModifiers();
}

void Mounts::setEquipped(const MountData* mount, bool doDispatch) {
  equipped = mount ? mount->uid : 0;
  if (doDispatch) OnChange.Raise();
}

void Mounts::setCosmetic(const MountRef* mount) {
  cosmeticRef = mount;
  OnCosmeticChange.Raise();
}

void Mounts::addMount(std::shared_ptr<MountData> mount) {
  if (!mount || getMount(mount->uid)) return;
  mounts.push_back(std::move(mount));
  OnChange.Raise();
}

void Mounts::removeMount(int64_t uid) {
  auto found = std::ranges::find(mounts, uid, [](const auto& mount) { return mount->uid; });
  if (found == mounts.end()) return;
  mounts.erase(found);
  OnChange.Raise();
}

void Mounts::updateMount(const MountData& rolled) {
  auto* mount = getMount(rolled.uid);
  if (!mount) return;
  mount->copyData(rolled);
  OnChange.Raise();
}

}  // namespace stelmaran
