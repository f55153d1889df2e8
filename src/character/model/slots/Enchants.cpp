#include "character/model/slots/Enchants.h"

#include "character/model/Character.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// ---- one enchant

std::shared_ptr<EnchantData> EnchantData::fromServerObject(const ServerObject& params) {
  if (!params.Has(ENCHANT_UID)) return nullptr;
  auto* kind = EnchantBook::Lookup(params.GetInt(ENCHANT_ID));
  if (!kind) {
    D::LogWarning(fmt::format("There is no enchant {}", params.GetInt(ENCHANT_ID)));
    return nullptr;
  }
  CharacterStats stats{Plausible(params.GetInt(ENCHANT_POWER)), Plausible(params.GetInt(ENCHANT_STAMINA)),
                       Plausible(params.GetInt(ENCHANT_AGILITY))};
  auto enchant =
      std::make_shared<EnchantData>(params.GetLong(ENCHANT_UID), kind, stats,
                                    EnchantBook::lookupModifiers(params.GetInts(ENCHANT_MODIFIERS)));
  enchant->rerolls = params.GetInt(ENCHANT_REROLLS);
  return enchant;
}

EnchantData::List EnchantData::listFromServerObject(const ServerObject& params) {
  List list;
  for (const auto& record : params.GetObjects(ENCHANT_LIST))
    if (auto enchant = fromServerObject(record)) list.push_back(std::move(enchant));
  return list;
}

void EnchantData::copyData(const EnchantData& rolled) {
  stats = rolled.stats;
  modifiers = rolled.modifiers;
  rerolls = rolled.rerolls;
  OnChange.Raise();
}

GameModifiers EnchantData::getGameModifiers() const {
  GameModifiers all;
  for (auto* bundle : modifiers) std::ranges::copy(bundle->modifiers, std::back_inserter(all));
  return all;
}

// ---- all of a hero's

std::shared_ptr<Enchants> Enchants::fromServerObject(const ServerObject& params) {
  auto owned = params.GetObject(ENCHANTS);
  return std::make_shared<Enchants>(owned.GetLongs(ENCHANT_SLOTS), EnchantData::listFromServerObject(owned));
}

std::shared_ptr<EnchantData> Enchants::getEnchant(int64_t uid) const {
  auto found = std::ranges::find(enchants, uid, &EnchantData::uid);
  return found == enchants.end() ? nullptr : *found;
}

int Enchants::getEnchantSlot(const EnchantData* enchant) const {
  return getEnchantEquipped(enchant) ? std::ranges::find(slots, enchant->uid) - slots.begin() : -1;
}

bool Enchants::slotListHasEnchant(const Slots& slots, const EnchantData* enchant) {
  return enchant && std::ranges::count(slots, enchant->uid) > 0;
}

bool Enchants::getSlotUnlocked(const Character& hero, int slot) {
  auto* slotRef = EnchantBook::LookupSlot(slot);
  return slotRef && hero.level() >= slotRef->levelReq;
}

Enchants::List Enchants::getEnchantsEquipped() const {
  List equipped;
  for (int slot = 0; slot < std::ssize(slots); ++slot)
    if (auto enchant = getSlot(slot)) equipped.push_back(std::move(enchant));
  return equipped;
}

int Enchants::getStatTotal(int stat) const {
  int total = 0;
  for (const auto& enchant : getEnchantsEquipped()) total += enchant->stats.get(stat);
  return total;
}

GameModifiers Enchants::getGameModifiers() const {
  GameModifiers all;
  for (const auto& enchant : getEnchantsEquipped())
    std::ranges::copy(enchant->getGameModifiers(), std::back_inserter(all));
  return all;
}

bool Enchants::hasAnyEnchantEquipped() const {
  for (int slot = 0; slot < SLOTS; ++slot)
    if (getSlot(slot)) return true;
  return false;
}

void Enchants::setEnchantSlots(Slots uids) {
  slots = std::move(uids);
  OnChange.Raise();
}

void Enchants::addEnchant(std::shared_ptr<EnchantData> enchant) {
  if (!enchant || getEnchant(enchant->uid)) return;
  enchants.push_back(std::move(enchant));
  OnChange.Raise();
}

void Enchants::removeEnchant(int64_t uid) {
  if (std::erase(enchants, getEnchant(uid))) OnChange.Raise();
}

void Enchants::updateEnchant(const EnchantData& rolled) {
  auto owned = getEnchant(rolled.uid);
  if (!owned) return;
  owned->copyData(rolled);
  OnChange.Raise();
}

void Enchants::clearEnchantSlots() {
  enchants.clear();
  std::ranges::fill(slots, 0);
}

}  // namespace stelmaran
