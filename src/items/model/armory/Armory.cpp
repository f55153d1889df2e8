#include "items/model/armory/Armory.h"

#include "character/model/Character.h"
#include "core/TellPlayer.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/CharacterDALC.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::shared_ptr<Armory> Armory::FromServerObject(const ServerObject& params) {
  auto armory = std::make_shared<Armory>();
  armory->armoryEquipmentSlots = ArmoryEquipment::ListFromServerObject(params.GetObject(CHARACTER_ARMORY));
  for (const auto& type : params.GetObject(ARMORY_BATTLE_TYPE).GetObjects(ARMORY_BATTLE_TYPE))
    armory->battleTypes.push_back({type.GetInt(AE_ID), type.GetInt(AE_POSITION), type.GetText(AE_NAME)});
  return armory;
}

// ---- finding sets

ArmoryEquipment* Armory::CurrentSet() {
  auto* hero = Character::Playing();
  return hero && hero->armory ? hero->armory->currentArmoryEquipmentSlot() : nullptr;
}

std::shared_ptr<ArmoryEquipment> Armory::currentSet() const {
  return current < armoryEquipmentSlots.size() ? armoryEquipmentSlots[current] : nullptr;
}

void Armory::SetCurrentArmoryEquipmentSlotByIdx(int index) {
  if (index >= 0 && index < std::ssize(armoryEquipmentSlots)) current = index;
}

void Armory::SetCurrentArmoryEquipmentSlotByID(int64_t id) {
  auto found = std::ranges::find(armoryEquipmentSlots, id, &ArmoryEquipment::id);
  SetCurrentArmoryEquipmentSlotByIdx(found - armoryEquipmentSlots.begin());
}

void Armory::SetCurrentArmoryEquipmentSlot(const ArmoryEquipment* set) {
  set ? SetCurrentArmoryEquipmentSlotByID(set->id) : SetCurrentArmoryEquipmentSlotByIdx(0);
}

std::shared_ptr<ArmoryEquipment> Armory::GetArmoryEquipmentByID(int64_t id) const {
  auto found = std::ranges::find(armoryEquipmentSlots, id, &ArmoryEquipment::id);
  return found == armoryEquipmentSlots.end() ? nullptr : *found;
}

void Armory::SetArmoryEquipmentByIndex(int index, std::shared_ptr<ArmoryEquipment> set) {
  if (index >= 0 && index < std::ssize(armoryEquipmentSlots)) armoryEquipmentSlots[index] = std::move(set);
}

const ArmoryBattleType* Armory::GetBattleType(int id) const {
  auto found = std::ranges::find(battleTypes, id, &ArmoryBattleType::id);
  return found == battleTypes.end() ? nullptr : &*found;
}

int Armory::GetEquipmentCount(const ItemRef* item) const {
  int count = 0;
  for (const auto& set : armoryEquipmentSlots) count += set->GetArmoryEquipmentCount(item);
  return count;
}

// ---- new sets

void Armory::Unlock(int index, const std::string& name, Unlocked then) {
  auto take = [this, index, then = std::move(then)](const ServerObject& reply) {
    Character& hero = *Character::Playing();
    if (reply.Has(CHARACTER_GOLD)) hero.gold = reply.GetInt(CHARACTER_GOLD);
    if (reply.Has(CHARACTER_CREDITS)) hero.credits = reply.GetInt(CHARACTER_CREDITS);
    PembroltAnalytics::updateCommonFields();
    // Its record may leave out what goes without saying: that it is unlocked.
    auto set = ArmoryEquipment::FromServerObject(ServerObject(reply).Put(AE_UNLOCKED, true));
    if (!set) return TellPlayer::refusal(0);
    SetArmoryEquipmentByIndex(index, set);
    SetCurrentArmoryEquipmentSlotByIdx(index);
    then();
  };
  CharacterDALC::instance().doCreateArmorySlot(index + 1, name).AwaitCovered(engine::WhileAlive(this, take));
}

void Armory::CloneEquipmentForIndex(int index, bool create, Unlocked then) {
  if (index < 0 || index >= std::ssize(armoryEquipmentSlots)) return;
  auto fill = [this, index, then] {
    UpdateArmoryEquipmentWithCharacterEquipment(*armoryEquipmentSlots[index]);
    if (then) then();
  };
  if (!create) return fill();
  Unlock(index, fmt::format("{} {}", Language::GetString(LanguageLink::UI_ARMORY_GENERIC_NAME), index + 1),
         fill);
}

void Armory::UpdateArmoryEquipmentWithCharacterEquipment(ArmoryEquipment& set) {
  set.CopyFrom(*Character::Playing(), false);
  set.SaveWhole();
}

// ---- following the hero's belongings

void Armory::updateArmorySlot(const ItemData::List& itemsAdded, const EquipmentRef& upgraded) {
  for (const auto& stack : itemsAdded) {
    auto* better = dynamic_cast<const EquipmentRef*>(stack.itemRef());
    if (!better) continue;
    for (const auto& set : armoryEquipmentSlots) {
      auto* held = set->GetArmoryEquipmentSlotByArmoryType(upgraded.equipmentType());
      if (!held || held->id != upgraded.id) continue;
      set->SetArmoryEquipmentSlot(better, Equipment::getAvailableSlot(upgraded.equipmentType()));
      set->Save();
    }
  }
}

void Armory::UpdateArmorySlotWithItemRef(const ItemData::List& itemsAdded, const ItemRef& reforged) {
  if (!dynamic_cast<const EquipmentRef*>(&reforged)) return;  // other types have the same ids
  for (const auto& stack : itemsAdded) {
    auto* made = dynamic_cast<const EquipmentRef*>(stack.itemRef());
    for (const auto& set : armoryEquipmentSlots)
      for (int slot = 0; slot < ArmoryEquipment::SLOTS; ++slot) {
        auto* held = set->GetArmoryEquipmentSlot(slot);
        if (!held || held->id != reforged.id) continue;
        set->SetArmoryEquipmentSlot(made && made->subtype() == reforged.subtype() ? made : nullptr, slot);
        set->Save();
      }
  }
}

void Armory::RemoveRuneFromArmoryIfEquipped(const RuneRef* rune, int slot) {
  for (const auto& set : armoryEquipmentSlots)
    if (set->RemoveRuneIfEquipped(rune, slot))
      CharacterDALC::instance().updateArmoryRunes(set->toGearLoadout()).Forget();
}

void Armory::RemoveEnchantFromArmoryIfEquipped(const EnchantData& enchant) {
  for (const auto& set : armoryEquipmentSlots)
    if (set->enchants) std::erase(set->enchants->enchants, set->enchants->getEnchant(enchant.uid));
}

void Armory::TakeOut(const ItemRef& equipment) {
  for (auto& set : armoryEquipmentSlots)
    lost |= std::erase_if(set->armorySlots,
                          [&](auto& slot) { return slot.second && slot.second->id == equipment.id; });
}

void Armory::TakeOutMount(int64_t uid) {
  for (auto& set : armoryEquipmentSlots)
    if (set->mount == uid) set->mount = 0;
}

bool Armory::CheckArmoryEquipmentSlotState(const Character& hero) {
  bool changed = std::exchange(lost, false);
  for (auto& loadout : armoryEquipmentSlots) changed |= loadout->CheckArmoryEquipmentState(hero);
  return changed;
}

}  // namespace stelmaran
