/*
 * Holds a team while it is put together, as a row of slots that may be empty. The saved team
 * passes through MayStay into Fill, which sets the number of slots, and later edits work on that
 * row in place. Fill, Clear and Put reset everybody's loadout, so SetLoadout has to come after
 * them. Character::Playing() must exist before a lineup is made.
 */
#include "dungeon/model/TeamLineup.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "items/model/armory/Armory.h"

namespace stelmaran {

namespace {

int CopiesOf(const TeammateData& member, const TeammateData::List& list) {
  return int(std::ranges::count_if(list, [&](const auto& other) { return member.Is(other); }));
}

bool IsTaken(const std::optional<TeammateData>& slot) { return slot.has_value(); }

}  // namespace

TeamLineup::TeamLineup(int type, TeamRules rules) : team{type, std::move(rules), {}} {
  TeammateData::List kept;
  for (const auto& member : Character::Playing()->teams.getTeammates(type, team.teamRules))
    if (MayStay(member, kept)) kept.push_back(member);
  kept.empty() ? Clear() : Fill(kept);
}

bool TeamLineup::MayStay(const TeammateData& member, const TeammateData::List& kept) const {
  constexpr int lentCopies = 2;
  const Character& hero = *Character::Playing();
  if (auto* familiar = member.familiarRef()) {
    int owned = rules().allowFamiliars ? hero.getItemQty(familiar) : 0;
    // With one owned, the first of three saved copies passes (0 < 1) and the second fails (1 < 1).
    // A familiar that the rules add passes twice, owned or not.
    return CopiesOf(member, kept) < (rules().hasFamiliarAdded(*familiar) ? lentCopies : owned);
  }
  if (!member.exists()) return false;
  return member.isOwnHero() || (rules().allowGuildmates && hero.getGuildMember(member.id)) ||
         (rules().allowFriends && hero.getFriendData(member.id));
}

// A, empty, B has a gap; A, B, empty has none.
bool TeamLineup::hasGaps() const { return !std::ranges::is_partitioned(slots(), IsTaken); }

int TeamLineup::total() const {
  int sum = 0;
  for (const auto& member : slots())
    if (member) sum += member->statsUnder(rules()).total();
  return sum;
}

// ---- changes

void TeamLineup::Fill(const TeammateData::List& members) {
  team.teammates.assign(members.begin(), members.end());
  // Cuts off members beyond the last slot or adds empty slots behind them. A negative number of
  // slots counts as 0.
  team.teammates.resize(std::max(rules().slots, 0));
  ResetLoadouts();
}

void TeamLineup::Clear() { Fill({{Character::Playing()->id, TeammateData::TYPE_PLAYER}}); }

void TeamLineup::Put(int slot, const TeammateData& member) {
  team.teammates.at(slot) = member;
  ResetLoadouts();
}

void TeamLineup::Swap(int slot, int other) {
  if (std::min(slot, other) >= 0 && std::max(slot, other) < size())
    std::swap(team.teammates[slot], team.teammates[other]);
}

// The partition is stable, so A, empty, B becomes A, B, empty and nobody overtakes another.
void TeamLineup::CloseGaps() { std::ranges::stable_partition(team.teammates, IsTaken); }

void TeamLineup::SetLoadout(int slot, int64_t loadoutID) {
  auto& member = team.teammates.at(slot);
  if (!member) return;
  member->SetArmoryID(loadoutID);
  if (auto& armory = Character::Playing()->armory; armory && member->isOwnHero())
    armory->battleArmorySelected = loadoutID > 0;
}

void TeamLineup::ResetLoadouts() {
  for (auto& member : team.teammates) {
    if (!member) continue;
    member->SetArmoryID(-1);
    if (type() != TeamData::TYPE_NONE) member->SetBattleType(type());
  }
}

TeammateData::List TeamLineup::Joinable(const TeammateData::List& candidates, const TeammateData::List& used,
                                        const TeamRules& rules) {
  using Kind = std::pair<int, int>;
  std::map<Kind, int> copiesLeft;
  std::set<int> playersIn;
  for (const auto& candidate : candidates) ++copiesLeft[{candidate.type, candidate.id}];
  for (const auto& member : used) {
    --copiesLeft[{member.type, member.id}];
    // Unless the rules allow several heroes of one player, a hero in the team also keeps out that
    // player's other heroes.
    if (const auto& hero = member.characterData(); hero && !rules.allowPlayerMultiHero)
      playersIn.insert(hero->playerID);
  }
  TeammateData::List joinable;
  for (const auto& candidate : candidates) {
    const auto& hero = candidate.characterData();
    // Taking the count sets it to 0, so a later candidate of the same kind is not listed again.
    // Three copies with one in use leave 2 and are listed once; two copies with both in use leave
    // 0 and are not listed.
    bool isLeft = std::exchange(copiesLeft[{candidate.type, candidate.id}], 0) > 0;
    if (isLeft && !(hero && playersIn.contains(hero->playerID))) joinable.push_back(candidate);
  }
  return joinable;
}

}  // namespace stelmaran
