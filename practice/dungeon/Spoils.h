#pragma once
#include "practice/battle/Fights.h"

namespace practice {

class Ledger;

// What there is to find where enemies are so strong: more of it, and rarer, the stronger they are.
class Spoils {
 public:
  static constexpr float PLAIN = 1, LUCKY = 3;  // times the odds of each rarity above the one before
  Spoils(Documents& books, Dice& random, float strength) : books(books), random(random), strength(strength) {}

  Stack Coins();
  // From common to legendary, for which a merchant has a price. Only who has all else is offered what is
  // common, what he has already, or what waits for him in a place of the campaign.
  Stack Gear(float luck, const Ledger* buyer = nullptr);
  Stacks Samples();  // of that gear, to show what is possible
  Stacks Chest(bool precious);
  // Out of the wishing well ("adItem") or the wishing chest ("adChestItem"), by the odds that their windows
  // tell.
  Stacks Wish(const char* table, const ServerObject& hero);
  FightPlan::Rewards Battle(const std::vector<Fighter>& enemies, bool boss,
                            const Modifiers& bonuses = Modifiers());

 private:
  Stack Supplies();

  Documents& books;
  Dice& random;
  float strength;
};

}  // namespace practice
