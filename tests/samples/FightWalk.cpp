// "fight wolves" has the server push a battle against that encounter, for the hero and the familiars that he
// owns. Waves, a kind of battle and the enemies' strength may follow: "fight goblins,kobolds gauntlet 20".
#include "battle/Battle.h"
#include "battle/fighters/BattleEntity.h"
#include "character/model/Character.h"
#include "core/util/Parse.h"
#include "engine/input/Input.h"
#include "engine/system/Walk.h"
#include "practice/Ledger.h"
#include "practice/battle/Fights.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/Hand.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::BattleRecord;

namespace {

// Starts battles on the practice server and plays the hero's turns in them. PushFight turns the
// words into a FightPlan, with the party from WholeParty and one wave for each encounter, and
// starts it inside the practice world. From then on AwaitTurn and KeepStriking look at the battle
// that the game's project holds. The words answer with an empty string when they are content, and
// otherwise with the reason why not. A kind of battle must be written in lower case, as only the
// identifier is lowered before the two are compared.
int BattleTypeNamed(const std::string& name) {
  for (int type = BattleRecord::TYPE_ZONE; type <= BattleRecord::TYPE_GVE_EVENT; ++type)
    if (stelmaran::Util::ToLower(BattleRecord::GetTypeIdentifier(type)) == name) return type;
  throw std::invalid_argument("no kind of battle is called " + name);
}

// The hero comes first, because the familiars are made with party.front() as their owner. They
// follow in the order of the book until five stand there, so a hero with six familiars brings the
// first four.
std::vector<Fighter> WholeParty(Session& player) {
  constexpr size_t LARGEST = 5;
  std::vector party{Fighter::OfHero(player.world, player.hero, player.hero.GetInt(CHARACTER_ID))};
  for (auto record : player.world.books["FamiliarBook"].children("familiar")) {
    int id = record.attribute("id").as_int();
    if (party.size() < LARGEST && Ledger(player).Count(id, ItemRef::ITEM_TYPE_FAMILIAR) > 0)
      party.push_back(*Fighter::OfFamiliar(player.world, id, party.front()));
  }
  return party;
}

std::string PushFight(const std::vector<std::string>& words) {
  constexpr int RUNNING_EVENT = 2, HEALING_POTION = 2;
  auto* hero = stelmaran::Character::Playing();
  if (!hero) return "no hero plays";
  FightPlan plan{.type = BattleTypeNamed(words.size() > 2 ? words[2] : "zone"),
                 .keys = {{DUNGEON_ID, 0}, {EVENT_ID, RUNNING_EVENT}, {BRAWL_ID, 1}},
                 .rewards = {250, 120, ToList({{HEALING_POTION, ItemRef::ITEM_TYPE_CONSUMABLE}})}};
  plan.potions = plan.type == BattleRecord::TYPE_GAUNTLET_EVENT;
  // Without a fourth word the enemies are measured by the hero: total stats of 90 give a strength
  // of 10. A number in the walk is taken as it is.
  float strength = words.size() > 3 ? std::stof(words[3]) : float(hero->getTotalStats()) / 9;

  std::string failure;
  // The lambda fills plan and failure by reference, and failure is read as soon as the call
  // returns. Of the hero only the id crosses over; the practice world looks up its own record of
  // him.
  InPracticeWorld([&, id = hero->id](World& world) {
    plan.attackers = WholeParty(*world.FindHero(id));
    // "goblins,kobolds" makes two waves in that order. An unknown link leaves an empty wave and a
    // failure, which keeps the fight from being started.
    for (auto& link : stelmaran::Util::Split(words.at(1), ','))
      if (plan.waves.emplace_back(Fighter::OfEncounter(world, link, strength)).empty())
        failure = "no encounter " + link;
    if (failure.empty() && StartFight(world, plan)) failure = "he fights already";
  });
  return failure;
}

const engine::Walk::Word fightWord{"fight", PushFight};

// ---- the player's turns

stelmaran::Battle* RunningBattle() { return stelmaran::Current::project().battle.get(); }

// "turn": he has the word.
std::string AwaitTurn(const std::vector<std::string>&) {
  auto* battle = RunningBattle();
  return battle && battle->GetMyTurn() && !battle->GetLocked() ? "" : "it isn't his turn";
}

// "strike 1" presses that key in each of his turns, until a window or a lesson opens; or "until hurt", one of
// his side.
std::string KeepStriking(const std::vector<std::string>& words) {
  // Windows and lessons are looked for before the turn, since they may come when there is no turn
  // to wait for, or no battle at all.
  if (stelmaran::Current::windows().GetDialogCountWithout({"BattleUI", "DungeonUI"}) > 0) return "";
  if (stelmaran::TutorialManager::IsShowing()) return "";
  if (!AwaitTurn({}).empty()) return "the fight goes on";
  auto isHurt = [](auto& fighter) { return fighter->healthPerc() < 1; };
  // Reached only in his turn, so a wound is noticed when the word is his again. No key is pressed
  // then.
  if (words.back() == "hurt" && std::ranges::any_of(RunningBattle()->GetControlledEntities(), isHurt))
    return "";
  driver::Hand::RequireKey(words.at(1));
  engine::Input::Key(words.at(1));
  return "the fight goes on";
}

const engine::Walk::Word turnWord{"turn", AwaitTurn}, strikeWord{"strike", KeepStriking};

}  // namespace

}  // namespace practice
