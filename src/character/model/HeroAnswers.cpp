// What the shared helpers and the game's rules ask of the hero who plays.
#include "character/model/Character.h"
#include "core/Lookups.h"
#include "core/analytics/AnalyticsSources.h"
#include "data/HeroFacts.h"

namespace stelmaran {

namespace {

// Copies the values out, so what is returned does not follow later changes to the hero.
AnalyticsHero Describe(Character& hero) {
  AnalyticsHero told;
  told.id = hero.id;
  told.name = hero.name;
  told.herotag = hero.herotag;
  told.heroType = hero.heroType();
  // An id of 0 stands for no guild.
  told.guildId = hero.guildData ? hero.guildData->id : 0;
  told.gold = hero.gold, told.credits = hero.credits, told.level = hero.level;
  told.energy = hero.energy, told.energyMax = hero.energy.max();
  told.tickets = hero.tickets, told.ticketsMax = hero.tickets.max();
  told.power = hero.getTotalPower(), told.stamina = hero.getTotalStamina(),
  told.agility = hero.getTotalAgility();
  // Adds the three totals just taken; getTotalStats would work each of them out again.
  told.totalStats = told.power + told.stamina + told.agility;
  told.admin = hero.admin, told.autoPilot = hero.autoPilot;
  // The index of a counter is also the id it is asked for by.
  for (size_t i = 0; i < told.counters.size(); ++i) told.counters[i] = hero.analytics().getValue(int(i));
  return told;
}

// The answer of the hero who plays; without one, nothing.
template <class Answer, class... Args>
auto Ask(Answer (*answer)(Character&, Args...)) {
  // Looks for the hero at each call, not when the function is stored, so the answer follows
  // whoever plays at that moment. Answer() is 0 for numbers, false for a bool and empty for an
  // optional.
  return [answer](Args... args) {
    auto* hero = Character::Playing();
    return hero ? answer(*hero, args...) : Answer();
  };
}

// Exists for its side effect: initialising it registers the functions below. No hero is needed at
// that time.
const bool answered = [] {
  auto& facts = HeroFacts::Get();
  facts.exists = [] { return Character::Playing() != nullptr; };
  // The plus turns the lambda into a plain function pointer, from which Ask can deduce its types.
  facts.level = Ask(+[](Character& hero) { return hero.level(); });
  facts.isNFT = Ask(+[](Character& hero) { return hero.imxG0Data.has_value(); });
  facts.itemQty = Ask(+[](Character& hero, int type) { return hero.inventory.getItemTypeQty(type); });

  auto& lookups = Lookups::Get();
  lookups.heroModifierTotal =
      Ask(+[](Character& hero, int type) { return hero.getGameModifierValueTotal(type); });
  lookups.guildMemberLimit = Ask(+[](Character& hero) { return hero.getGuildMemberLimit(); });
  lookups.changenameCooldown = Ask(+[](Character& hero) { return hero.changenameCooldown; });

  auto& events = AnalyticsSources::Get();
  // The optional lets a caller tell "no hero" from a hero whose values are all 0.
  events.hero = Ask(+[](Character& hero) { return std::optional(Describe(hero)); });
  events.adjustCounter = [](AnalyticsHero::Counter counter, int amount) {
    // Without a hero the change is dropped, not kept for later.
    if (auto* hero = Character::Playing()) hero->analytics().adjustValue(counter, amount, false);
  };
  return true;
}();

}  // namespace

}  // namespace stelmaran
