#pragma once
#include <deque>

#include "battle/model/BattleActionCodes.h"
#include "practice/battle/AbilityRules.h"
#include "practice/battle/Fights.h"

namespace practice {

// The rules of one fight, with luck of its own. It knows no players but as controllers: it plays on until one
// of theirs has the turn, and tells what has happened as actions.
class Combat {
 public:
  struct Tally {
    int64_t damage = 0, healing = 0;
    void Add(int health, int shield) {
      damage -= int64_t{std::min(health, 0)} + std::min(shield, 0);
      healing += std::max(health, 0);
    }
  };
  struct Unit : Fighter {
    int index = 0;
    bool attacker = false;
    int cooldown = 0, elapsed = 0;   // milliseconds
    int damageGained = 0, fury = 0;  // gathered; and spent, for its next blow
    bool frozen = false;             // it loses its next turn
    std::map<int, int> uses;         // by ability
    Tally given, received;
    int kills = 0;
  };

  Combat(Documents& books, const FightPlan& plan, unsigned seed);
  ServerObject Start();  // the keys that tell of its fighters and waves; then it plays on
  std::vector<ServerObject> TakeActions() { return std::exchange(actions, {}); }
  void Tell(stelmaran::BattleActionCode code, const Unit* unit = nullptr, ServerObject keys = {});

  // ---- The choices of whoever has the turn. False: that one is against the rules.
  Unit* turn() const { return current; }  // none once it is over
  bool Use(int ability, std::optional<int> target);
  void Auto(bool enrage);
  bool Enrage();
  bool Reorder(const std::vector<int>& indexes);
  std::vector<int> Formation() const;  // the indexes of all attackers, front first
  void Drink(Unit& unit, float percent, bool shieldToo);

  void GiveUp(bool attackers);
  void TakeOver(int controller);  // the server commands his fighters from now on

  std::optional<bool> attackersWon;  // once it is over
  Unit* captive = nullptr;           // felled by the last blow, and willing to listen
  Unit* Find(int index);
  const std::deque<Unit>& all() const { return units; }  // by index
  bool Chance(float percent) { return random.Fraction() * 100 < percent; }

 private:
  using Ability = AbilityRules::Ability;
  using Effect = AbilityRules::Effect;
  using Units = std::vector<Unit*>;

  // ---- Its course (Combat.cpp)
  std::vector<ServerObject> Join(const std::vector<Fighter>& fighters, bool attacker);
  ServerObject Pool() const;
  void PlayOn();
  void NextTurn();
  void EndTurn();
  void NextWave();
  void End(bool won);
  void ChooseCaptive();
  Units Side(bool attacker, bool dead = false) const;  // front first

  // ---- Abilities (CombatAbilities.cpp)
  bool CanPay(const Ability& ability) const;
  Units Targets(int type, bool dead = false, Unit* chosen = nullptr) const;
  void ActByItself();
  void Perform(const Ability& ability, Unit* chosen);
  void Cast(const Ability& ability, Unit* chosen, bool triggered = false);
  void Apply(const Effect& effect, Units targets);
  void Strike(const Effect& effect, const Unit& source, Unit& target);
  void Freeze(Unit& target, float percent);
  void Hit(Unit& target, float exact, ServerObject keys);
  struct Amounts {
    int health = 0, shield = 0, gain = 0;  // the last of damage
  };
  void Change(Unit& target, Amounts by, ServerObject keys = {});

  Documents& books;
  AbilityRules rules;
  Dice random;
  std::deque<Unit> units;
  Units lines[2];  // of the defenders and the attackers
  std::vector<Fighter> attackers;
  std::vector<std::vector<Fighter>> waves;
  size_t wave = 0;
  bool countsUp;  // an invasion tells how many waves have come, the others how many enemies are left
  int turns = 0;
  Unit* current = nullptr;
  Units felled;  // in this turn
  std::vector<ServerObject> actions;
};

}  // namespace practice
