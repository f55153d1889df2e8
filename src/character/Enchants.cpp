/*
 * Finds which owned enchants are in use and adds up what they give. Both totals build on
 * getEnchantsEquipped, so they follow any change to the slots or the list at the next call.
 */
#include "character/Enchants.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::shared_ptr<Enchants> Enchants::fromServerObject(const ServerObject& params) {
  // Only the slots are read here. The owned enchants start out empty, and until they are filled in
  // nothing counts as equipped.
  return std::make_shared<Enchants>(params.GetObject(ENCHANTS).GetLongs(ENCHANT_SLOTS));
}

Enchants::List Enchants::getEnchantsEquipped() const {
  List equipped;
  // A uid without an owned enchant is skipped, so the result can be shorter than the slots.
  for (int64_t uid : slots) {
    auto found = std::ranges::find(enchants, uid, &EnchantData::uid);
    if (found != enchants.end()) equipped.push_back(*found);
  }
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
    all.insert(all.end(), enchant->modifiers.begin(), enchant->modifiers.end());
  return all;
}

}  // namespace stelmaran
