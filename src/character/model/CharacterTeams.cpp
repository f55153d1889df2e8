// Whom the hero can take along.
#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "core/util/Saturating.h"
#include "core/util/Sort.h"

namespace stelmaran {

// Gathers candidates from each source the rules allow, then sorts them by total, highest first.
TeammateData::List Character::getTeammates(const TeamRules& rules) const {
  TeammateData::List candidates;
  auto addPlayer = [&](const UserData& user) {
    // A friend who is also a guildmate is listed once, and the hero itself not at all.
    if (user.id() != id && !TeammateData::listHasTeammate(candidates, user.id(), TeammateData::TYPE_PLAYER))
      candidates.emplace_back(user.id(), TeammateData::TYPE_PLAYER);
  };
  if (rules.allowFriends)
    for (const auto& known : friends()) addPlayer(*known);
  if (rules.allowGuildmates && guildData)
    for (const auto& member : guildData->members) addPlayer(*member);
  if (rules.allowFamiliars)
    for (const auto* stack : inventory.GetItemsByType(ItemRef::ITEM_TYPE_FAMILIAR)) {
      TeammateData familiar(stack->id(), TeammateData::TYPE_FAMILIAR);
      familiar.RecarculateStats();  // once for all its copies, of which a team holds only so many
      // Five copies and three slots give three entries. The lower bound of 0 matters because a
      // negative count would turn into a huge size.
      candidates.insert(candidates.end(), std::max(std::min(stack->qty(), rules.slots), 0), familiar);
    }
  for (const auto* lent : rules.familiarsAdded)
    candidates.emplace_back(lent->id, TeammateData::TYPE_FAMILIAR);
  return Util::SortVector(std::move(candidates), Util::ARRAY_DESCENDING, &TeammateData::total);
}

TeammateData::List Character::getAutoAssignedTeam(const TeamRules& rules) const {
  // Negated, so that among equal totals a descending sort puts lower stamina first.
  auto frailty = [](const TeammateData& member) { return -member.stamina(); };
  auto candidates =
      Util::SortVector(getTeammates(rules), Util::ARRAY_DESCENDING, &TeammateData::total, frailty);
  // Players go ahead of familiars, however strong; being stable, the step keeps the sorted order
  // within both groups.
  std::ranges::stable_partition(candidates,
                                [](auto& member) { return member.type == TeammateData::TYPE_PLAYER; });

  TeammateData::List team{{id, TeammateData::TYPE_PLAYER}};
  // Starts with the hero's own player, so that no second hero of any player joins. Candidates
  // without character data skip this check.
  std::set<int> players{playerID};
  for (const auto& candidate : candidates) {
    if (std::ssize(team) >= rules.slots) break;
    const auto& hero = candidate.characterData();
    if (!hero || players.insert(hero->playerID).second) team.push_back(candidate);
  }
  return team;
}

CharacterStats Character::getStatBalance(int ofPower, int ofStamina, int ofAgility) const {
  // The 64-bit sum cannot overflow, and the minimum of 1 prevents a division by zero.
  float factor =
      float(getTotalStats()) / float(std::max<int64_t>(int64_t(ofPower) + ofStamina + ofAgility, 1));
  // With a total of 100, weights 1, 1, 2 give a factor of 25 and shares 25, 25, 50. Rounding and
  // the minimum of 1 can move the sum off the total.
  auto share = [factor](int stat) { return std::max(Util::Rounded(factor * float(stat)), 1); };
  return {share(ofPower), share(ofStamina), share(ofAgility)};
}

// Counts kinds, not copies: three of one familiar add 1.
int Character::getFamiliarCount() const {
  auto held = [this](const FamiliarRef& familiar) {
    return familiar.obtainable && getItemQty(&familiar) > 0;
  };
  return int(FamiliarBook::Select(held).size());
}

}  // namespace stelmaran
