#include "items/model/armory/ArmoryEquipment.h"

#include "character/model/Character.h"
#include "companions/model/Mounts.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/equipment/EquipmentSetRef.h"
#include "net/areas/CharacterDALC.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

Equipment::Slots ReadSavedSlots(const std::vector<int>& ids) {
  Equipment::Slots slots;
  for (int slot = 0; slot < std::ssize(ids); ++slot)
    if (ids[slot] != 0) slots[slot] = EquipmentBook::Lookup(ids[slot]);
  return slots;
}

const ArmoryRef* CopyInSlot(const Equipment::Slots& slots, int slot) {
  auto found = slots.find(slot);
  return found == slots.end() ? nullptr : ArmoryRef::EquipmentRefToArmoryRef(found->second);
}

const ArmoryRef* CopyOfType(const Equipment::Slots& slots, int equipmentType) {
  for (auto [slot, item] : slots)
    if (item && item->equipmentType() == equipmentType) return item->GetArmoryRefFromEquipmentRef();
  return nullptr;
}

const Mounts* PlayersMounts() {
  auto* hero = Character::Playing();
  return hero ? hero->mounts().get() : nullptr;
}

}  // namespace

// ---- runes and enchants

std::shared_ptr<ArmoryRunes> ArmoryRunes::FromRecord(const ServerObject& params) {
  auto runes = std::make_shared<ArmoryRunes>();
  runes->id = params.GetInt(AE_ID);
  runes->Read(params);
  return runes;
}

std::shared_ptr<ArmoryRunes> ArmoryRunes::fromServerObject(const ServerObject& params) {
  if (params.Has(RUNE_SLOTS)) return FromRecord(params);
  auto* loadout = Armory::CurrentSet();
  return loadout ? loadout->runes : nullptr;
}

Runes::List ArmoryRunes::getRuneSlotMemory(int slot) const {
  auto* hero = Character::Playing();
  return hero && hero->runes ? hero->runes->getRuneSlotMemory(slot) : List();
}

bool ArmoryRunes::isRuneEquipped(const RuneRef* rune) const {
  return rune && std::ranges::any_of(runeSlots, [&](auto& slot) { return slot.second->id == rune->id; });
}

std::shared_ptr<ArmoryEnchants> ArmoryEnchants::fromServerObject(const ServerObject& params) {
  auto slotted = params.GetObject(ARMORY_ENCHANTS);
  return std::make_shared<ArmoryEnchants>(slotted.GetLongs(ARMORY_ENCHANT_SLOTS),
                                          EnchantData::listFromServerObject(slotted));
}

std::shared_ptr<EnchantData> ArmoryEnchants::getArmoryEnchant(int64_t uid) {
  auto* hero = Character::Playing();
  return uid != 0 && hero && hero->enchants ? hero->enchants->getEnchant(uid) : nullptr;
}

// ---- records and conversions

std::shared_ptr<ArmoryEquipment> ArmoryEquipment::FromServerObject(const ServerObject& params) {
  if (!params.Has(CHARACTER_ARMORY_EQUIPMENT)) return nullptr;
  auto set = std::make_shared<ArmoryEquipment>();
  set->id = params.GetInt(AE_ID);
  set->position = params.GetInt(AE_POSITION);
  set->name = params.GetText(AE_NAME);
  set->unlocked = params.GetBool(AE_UNLOCKED);
  set->pprivate = params.GetBool(AE_PRIVATE);
  set->battleType = params.GetInt(AE_BATTLE_TYPE);
  set->value = params.GetInt(AE_VALUE);
  set->requiredLevel = params.GetInt(AE_REQUIRED_LEVEL);
  set->currency = params.GetInt(AE_CURRENCY);
  set->mount = params.GetLong(AE_MOUNT);
  set->mountCosmetic = int(params.GetLong(AE_MOUNT_COSMETIC));
  set->armorySlots = ReadSavedSlots(params.GetInts(CHARACTER_ARMORY_EQUIPMENT));
  set->cosmeticSlots = ReadSavedSlots(params.GetInts(CHARACTER_ARMORY_COSMETICS));
  if (!set->unlocked) return set;
  set->runes = ArmoryRunes::FromRecord(params.GetObject(AE_RUNES));
  set->enchants = ArmoryEnchants::fromServerObject(params.GetObject(AE_ENCHANTS));
  return set;
}

ArmoryEquipment::List ArmoryEquipment::ListFromServerObject(const ServerObject& params) {
  List sets;
  for (const auto& record : params.GetObjects(CHARACTER_ARMORY))
    if (auto set = FromServerObject(record)) sets.push_back(std::move(set));
  return sets;
}

std::shared_ptr<Equipment> ArmoryEquipment::ArmoryEquipmentToEquipment(const ArmoryEquipment& loadout) {
  return std::make_shared<Equipment>(loadout.armorySlots, loadout.cosmeticSlots);
}

std::shared_ptr<ArmoryEquipment> ArmoryEquipment::equipmentToArmoryEquipment(const Equipment* equipment,
                                                                             const Runes* runes,
                                                                             const Mounts* mounts,
                                                                             const Enchants* enchants) {
  auto set = std::make_shared<ArmoryEquipment>();
  set->CopyLooks(equipment, mounts);
  set->CopyParts(equipment, runes, mounts, enchants);
  return set;
}

void ArmoryEquipment::CopyFrom(const Character& hero, bool withLooks) {
  if (withLooks) CopyLooks(hero.equipment.get(), hero.mounts().get());
  CopyParts(hero.equipment.get(), hero.runes().get(), hero.mounts().get(), hero.enchants().get());
}

void ArmoryEquipment::CopyLooks(const Equipment* worn, const Mounts* mounts) {
  cosmeticSlots = worn ? worn->cosmeticSlots() : Equipment::Slots();
  if (mounts && mounts->cosmetic()) mountCosmetic = mounts->cosmetic()->id;
}

void ArmoryEquipment::CopyParts(const Equipment* worn, const Runes* slotted, const Mounts* mounts,
                                const Enchants* owned) {
  armorySlots = worn ? worn->equipmentSlots() : Equipment::Slots();
  mount = mounts && mounts->getMountEquipped() ? mounts->getMountEquipped()->uid : 0;
  enchants = owned ? std::make_shared<ArmoryEnchants>(owned->slots, owned->enchants)
                   : std::make_shared<ArmoryEnchants>();
  auto copy = slotted ? std::make_shared<ArmoryRunes>(slotted->runeSlots, slotted->runeSlotsMemory)
                      : std::make_shared<ArmoryRunes>();
  if (runes) copy->id = runes->id;
  SetRunes(std::move(copy));
  OnChange.Raise();
}

GearLoadout ArmoryEquipment::toGearLoadout() const {
  GearLoadout saved{id, mount, mountCosmetic, position, battleType, name, unlocked, pprivate};
  for (int slot = 0; slot < SLOTS; ++slot) {
    if (auto* item = GetArmoryEquipmentSlot(slot)) saved.equipment[slot] = item->id;
    if (auto* look = GetCosmeticSlot(slot)) saved.cosmetics[slot] = look->id;
  }
  if (runes) saved.runesID = runes->id;
  for (int slot = 0; runes && slot < Runes::SLOTS; ++slot) saved.runes[slot] = runes->getRuneSlotID(slot);
  for (int slot = 0; enchants && slot < Enchants::SLOTS; ++slot)
    if (auto enchant = enchants->getSlot(slot)) saved.enchants[slot] = enchant->uid;
  return saved;
}

// ---- slots

const ArmoryRef* ArmoryEquipment::GetArmoryEquipmentSlot(int slot) const {
  return CopyInSlot(armorySlots, slot);
}
const ArmoryRef* ArmoryEquipment::GetCosmeticSlot(int slot) const { return CopyInSlot(cosmeticSlots, slot); }

const ArmoryRef* ArmoryEquipment::GetArmoryEquipmentSlotByArmoryType(int equipmentType) const {
  return CopyOfType(armorySlots, equipmentType);
}
const ArmoryRef* ArmoryEquipment::GetCosmeticSlotByArmoryType(int equipmentType) const {
  return CopyOfType(cosmeticSlots, equipmentType);
}

const ArmoryRef* ArmoryEquipment::GetDisplaySlot(int slot) const {
  return ArmoryRef::EquipmentRefToArmoryRef(gear().getDisplaySlot(slot));
}

int ArmoryEquipment::GetArmoryEquipmentCount(const ItemRef* item) const {
  return std::ranges::count_if(
      armorySlots, [&](auto& slot) { return item && slot.second && slot.second->id == item->id; });
}

bool ArmoryEquipment::Set(Equipment::Slots& slots, const EquipmentRef* item, int slot) {
  if (item && !Equipment::canEquipItem(*item)) return false;
  slots[slot] = ArmoryRef::Original(item);
  OnChange.Raise();
  return true;
}

bool ArmoryEquipment::SetArmoryEquipmentSlot(const EquipmentRef* item, int slot) {
  return Set(armorySlots, item, slot);
}
bool ArmoryEquipment::SetCosmeticSlot(const EquipmentRef* item, int slot) {
  return Set(cosmeticSlots, item, slot);
}

void ArmoryEquipment::EquipItem(const EquipmentRef* item) {
  if (item) SetArmoryEquipmentSlot(item, Equipment::getAvailableSlot(item->equipmentType()));
}

void ArmoryEquipment::ClearSlots() {
  armorySlots.clear(), cosmeticSlots.clear();
  OnChange.Raise();
}

void ArmoryEquipment::SetRunes(std::shared_ptr<ArmoryRunes> slotted) {
  runes = std::move(slotted);
  if (auto* hero = Character::Playing()) hero->Broadcast(ArmoryEvent::ARMORY_RUNE_CHANGE);
}

// ---- what it does for its hero

AbilityBook::Abilities ArmoryEquipment::GetAbilities() const {
  Equipment worn = gear();
  HeroBuild build;
  build.equipment = &worn, build.runes = runes.get(), build.mount = GetMountDataEquipped();
  return build.getGrantedAbilities();
}

MountData* ArmoryEquipment::GetMountDataEquipped() const {
  return PlayersMounts() ? PlayersMounts()->getMount(mount) : nullptr;
}

const MountRef* ArmoryEquipment::GetCosmeticMountEquipped() const {
  if (mountCosmetic <= 0 || !PlayersMounts()) return nullptr;
  for (const auto& owned : PlayersMounts()->mounts)
    if (owned->mountRef->id == mountCosmetic) return owned->mountRef;
  return nullptr;
}

MountData* ArmoryEquipment::GetCurrentArmoryMountData() {
  auto* loadout = Armory::CurrentSet();
  return loadout ? loadout->GetMountDataEquipped() : nullptr;
}

std::string ArmoryEquipment::GetArmorySlotCurrency(int currency) {
  if (currency == AE_CURRENCY_GOLD) return Language::GetString(LanguageLink::UI_ARMORY_GOLD);
  return currency == AE_CURRENCY_DIAMONDS ? Language::GetString(LanguageLink::UI_ARMORY_DIAMONDS) : "";
}

// ---- the server

void ArmoryEquipment::Save(bool broadcast) const {
  CharacterDALC::instance().doSaveArmory(toGearLoadout(), broadcast).Forget();
}

void ArmoryEquipment::SaveWhole() const {
  CharacterDALC::instance().updateArmoryRunes(toGearLoadout()).Forget();
  CharacterDALC::instance().updateArmoryEnchants(toGearLoadout()).Forget();
  Save();
}

// The server hears of the runes only.
bool ArmoryEquipment::CheckArmoryEquipmentState(const Character& hero) {
  size_t lost = std::erase_if(armorySlots, [&](const auto& slot) {
    return slot.second && !hero.inventory.getItem(slot.second->id, ItemRef::ITEM_TYPE_EQUIPMENT, 1);
  });
  if (!runes) return lost > 0;
  for (auto [slot, rune] : Runes::Slots(runes->runeSlots)) {
    if (hero.runes && hero.runes->hasSlotMemory(rune, slot)) continue;
    runes->runeSlots.erase(slot);
    CharacterDALC::instance().doArmoryRuneChange(0, slot, id).Forget();
    ++lost;
  }
  return lost > 0;
}

bool ArmoryEquipment::RemoveRuneIfEquipped(const RuneRef* rune, int slot) {
  if (!runes || !ItemRef::Same(runes->getRuneSlot(slot), rune)) return false;
  runes->runeSlots.erase(slot);
  return true;
}

}  // namespace stelmaran
