/*
 * Turns a team's rules into server messages and back, tells whether two sets are the same, and
 * answers what an event changes for familiars. Reading, writing and comparing cover the same seven
 * fields, so a new field has to go into all three. The familiar modifiers stay out of them and
 * come in through setModifiers.
 */
#include "character/model/teams/TeamRules.h"

#include "companions/model/FamiliarBook.h"
#include "net/ServerConstants.h"
#include "net/ServerObject.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// The modifiers keep their defaults here: a factor of 1 and two empty lists.
TeamRules TeamRules::fromServerObject(const ServerObject& params) {
  return {.slots = params.GetInt(TEAM_SLOTS),
          .size = params.GetInt(TEAM_SIZE),
          .allowFamiliars = params.GetBool(TEAM_ALLOW_FAMILIARS),
          .allowFriends = params.GetBool(TEAM_ALLOW_FRIENDS),
          .allowGuildmates = params.GetBool(TEAM_ALLOW_GUILDMATES),
          .statBalance = params.GetBool(TEAM_STAT_BALANCE),
          .allowPlayerMultiHero = params.GetBool(TEAM_ALLOW_PLAYER_MULTIHERO)};
}

ServerObject& TeamRules::toServerObject(ServerObject& params) const {
  return params.Put(TEAM_SLOTS, slots)
      .Put(TEAM_SIZE, size)
      .Put(TEAM_ALLOW_FAMILIARS, allowFamiliars)
      .Put(TEAM_ALLOW_FRIENDS, allowFriends)
      .Put(TEAM_ALLOW_GUILDMATES, allowGuildmates)
      .Put(TEAM_STAT_BALANCE, statBalance)
      .Put(TEAM_ALLOW_PLAYER_MULTIHERO, allowPlayerMultiHero);
}

bool TeamRules::matches(const TeamRules& other) const {
  auto sent = [](const TeamRules& rules) {
    // A tuple of references, so nothing is copied for the comparison.
    return std::tie(rules.slots, rules.size, rules.allowFamiliars, rules.allowFriends, rules.allowGuildmates,
                    rules.statBalance, rules.allowPlayerMultiHero);
  };
  return sent(*this) == sent(other);
}

void TeamRules::setModifiers(float mult, std::vector<const RarityRef*> rarities,
                             std::vector<const FamiliarRef*> added) {
  familiarMult = mult;
  familiarRarities = std::move(rarities);
  familiarsAdded = std::move(added);
}

bool TeamRules::hasFamiliarAdded(const FamiliarRef& familiar) const {
  // Found by id, not by pointer.
  return std::ranges::count(familiarsAdded, familiar.id, &FamiliarRef::id) > 0;
}

float TeamRules::getFamiliarMult(const FamiliarRef& familiar) const {
  // With a factor of 1.5 and one rarity listed, a familiar of that rarity gets 1.5 and one of
  // another gets 1.
  bool counts = familiarRarities.empty() || std::ranges::count(familiarRarities, familiar.rarityRef()) > 0;
  return counts ? familiarMult : 1;
}

}  // namespace stelmaran
