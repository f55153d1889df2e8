// Whole fights between the practice server and the real replay, over a real line.
#include <gmock/gmock.h>

#include "battle/Battle.h"
#include "battle/capture/BattleCaptureWindow.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/AbilityTarget.h"
#include "character/model/others/CharacterData.h"
#include "items/model/equipment/Equipment.h"
#include "net/ServerConstants.h"
#include "net/areas/BattleDALC.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/PracticeServer.h"
#include "practice/battle/Fights.h"
#include "tests/core/LogRecord.h"
#include "tests/support/MenuStage.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using practice::Fighter;
using practice::FightPlan;
using practice::World;

namespace {

// The other player of a duel. He sits at the server, and lets it choose for him.
struct Duellist : practice::Session {
  using Session::Session;
  // Gives the session a request directly, with the same keys as one that comes over the line.
  void Ask(int action) {
    Handle(ServerExtension::SERVER_EXTENSION,
           {{DALC_ID, ServerExtension::BATTLE_DALC}, {ACTION_TYPE, action}});
  }
};

// Its parameter seeds both the server's luck and the player's choices.
class SeededFightsTest : public MenuStage,
                         public testing::WithParamInterface<unsigned>,
                         public engine::Mortal {
 protected:
  static constexpr int SWORD = 14, BOW = 15, STAFF = 16;  // those with the most abilities
  static constexpr int POTION = 2;

  // The line has to be open before the server has a session that can be given a hero. The record
  // is made at the server and read on both sides, so that client and server begin with the same
  // hero.
  void SetUp() override {
    MenuStage::SetUp();
    auto& line = ServerExtension::instance();
    line.Init();
    line.Connect({.host = "localhost", .port = server.Port(), .useSSL = false});
    ServerObject record;
    ASSERT_TRUE(Wait([&] {
      server.Do([&](World& world) {
        // Leaves the record empty while nobody has arrived, and the wait around it then tries
        // again.
        if (world.sessions.empty()) return;
        // Seed 1 takes the bow, 2 the staff and 3 the sword.
        world.sessions.front()->hero = Armed(world, "Ann", std::array{SWORD, BOW, STAFF}[GetParam() % 3]);
        record = practice::Ledger(*world.sessions.front()).WholeRecord();
      });
      return !record.Empty();
    }));
    ASSERT_TRUE(Wait([&] { return line.client()->IsConnected(); }));
    project().character = Character::fromServerObject(record);
    heroID = hero().id;
    // Walks through the codes from the first request to the last, so that a refusal of any of them
    // reaches OnReply().
    for (int request = BattleDALC::ABILITY; request <= BattleDALC::USE_DAMAGE_GAIN; ++request)
      BattleDALC::instance().AddEventListener(request, this, &SeededFightsTest::OnReply);
  }
  void TearDown() override {
    server.Do([this](World& world) {
      // The world keeps a plain pointer to the rival, and he is destroyed before the server
      // because he is declared after it. The world must let go of him first.
      if (rival) world.Forget(*rival);
    });
    ServerExtension::instance().ClearClient();
    MenuStage::TearDown();
  }

  static ServerObject Armed(World& world, const char* name, int weapon) {
    auto record = practice::NewHero(world, world.records.NextId(), {{CHARACTER_NAME, name}});
    practice::Ledger(world, record)
        .Give({{weapon, ItemRef::ITEM_TYPE_EQUIPMENT}, {POTION, ItemRef::ITEM_TYPE_CONSUMABLE, 20}});
    return record.Put(CHARACTER_EQUIPMENT, std::vector{weapon, 0, 0, 0, 0, 0, 0, 0})
        .Put(CHARACTER_STAMINA, 10)
        .Put(CHARACTER_TUTORIAL, std::vector<bool>(Tutorial::TOTAL_STEPS, true));
  }
  std::vector<Fighter> Party(World& world, std::initializer_list<int> familiars) const {
    // The hero comes first, because each familiar is made with him as its leader.
    std::vector party{Fighter::OfHero(world, world.HeroRecord(heroID), heroID)};
    for (int familiar : familiars) party.push_back(*Fighter::OfFamiliar(world, familiar, party.front()));
    return party;
  }

  // Plays it to its end, and tells whether the attackers have won.
  bool Fight(const std::function<FightPlan(World&)>& plan) {
    server.Do([&](World& world) {
      FightPlan fight = plan(world);
      // The plan is moved into StartFight() further down, so what the client needs of it is taken
      // out before.
      potions = fight.potions;
      fight.onEnd = [this](const FightPlan::Outcome& outcome) {
        // The outcome is written before the end is announced, since the loop reads it as soon as
        // it sees the end.
        won = outcome.won;
        ended = true;
      };
      EXPECT_EQ(practice::StartFight(world, std::move(fight)), 0);
    });
    // Each round waits for the end, an offer or a turn to take, and answers it. The failures of
    // the helpers stop the loop too, because their ASSERTs leave only themselves.
    while (!HasFailure()) {
      if (!Wait([this] { return ended || Offer() || Prompted(); }))
        ADD_FAILURE() << "the battle stands still";
      if (ended || HasFailure()) break;
      if (auto* offer = Offer()) {
        Decline(*offer);
      } else {
        Compare();
        Choose();
      }
    }
    // The last reply may still be on its way. It has to arrive before the hero's gold and
    // experience are compared with the server's.
    EXPECT_TRUE(Wait([] { return !BattleDALC::instance().waiting(); }));
    // Keeps a fight that ended almost at once from passing without having been compared.
    EXPECT_GT(prompts, 1);
    for (auto& entry : log.entries) EXPECT_THAT(entry.text, Not(testing::HasSubstr("took too long")));
    server.Do([this](World& world) {
      auto record = world.HeroRecord(heroID);
      EXPECT_EQ(hero().exp(), record.GetLong(CHARACTER_EXP));
      EXPECT_EQ(hero().gold(), record.GetInt(CHARACTER_GOLD));
    });
    return won;
  }

  practice::PracticeServer server{{.seed = GetParam()}};
  std::unique_ptr<Duellist> rival;
  int heroID = 0;

 private:
  static Battle& battle() { return *project().battle; }
  static BattleCaptureWindow* Offer() { return engine::Scene::FindComponent<BattleCaptureWindow>(); }
  // The battle is tested first, because battle() dereferences it.
  bool Prompted() const { return project().battle && !battle().GetLocked() && battle().stage->currentEntity; }
  // The client chooses among moves that its own rules allow, so a refusal means that the two sides
  // disagree about the rules.
  void OnReply(const DALCEvent& event) {
    EXPECT_FALSE(event.serverObject.Has(ERROR_CODE))
        << "request " << event.serverObject.GetInt(ACTION_TYPE) << " was refused";
  }

  static void Decline(BattleCaptureWindow& offer) {
    auto fallen = battle().GetTeam(false);
    auto creature = std::ranges::find_if(fallen, [](auto& one) { return one->captureFamiliarRef; });
    ASSERT_NE(creature, fallen.end());
    // Sends the refusal directly and takes the window away by hand, instead of going through its
    // buttons and their question.
    BattleDALC::instance().doCaptureDecline((*creature)->index).Forget();
    offer.DoDestroy();
    Frame();
  }

  // Takes a copy of the server's fighters and compares it while the player has the word, when the
  // replay has caught up.
  void Compare() {
    std::map<int, Fighter> truth;
    server.Do([&](World& world) { truth = practice::FightersAround(world, heroID); });
    SCOPED_TRACE(fmt::format("prompt {}", ++prompts));
    for (auto& [index, fighter] : truth) {
      SCOPED_TRACE(fmt::format("fighter {}", index));
      BattleEntity* shown = battle().GetEntity(index);
      // A fighter who is dead at the server may be missing on the stage, so a null counts as dead
      // here. His numbers aren't compared.
      ASSERT_EQ(shown && shown->isAlive(), fighter.alive());
      if (!fighter.alive()) continue;
      EXPECT_EQ(shown->healthCurrent(), fighter.health);
      EXPECT_EQ(shown->shieldCurrent(), fighter.shield);
      EXPECT_EQ(shown->meter(), fighter.meter);
    }
    // The other direction: nobody may stand alive on the stage whom the server doesn't know.
    for (auto& shown : battle().entities()) EXPECT_TRUE(shown->isDead() || truth.contains(shown->index));
  }

  // Anything that the controls would let a player do.
  void Choose() {
    auto& area = BattleDALC::instance();
    BattleEntity& actor = *battle().stage->currentEntity;
    if (!actor.isMine()) return LetRivalAct();
    // The draw is made only if there is damage to use. A change in the order of these conditions
    // changes the sequence of draws, and with it the fight that a seed stands for.
    if (actor.damageGained > 0 && OneIn(2)) return area.doUseDamageGain().Forget();
    if (potions && actor.consumables > 0 && actor.healthPerc() < 0.6f)
      return area.doConsumable(actor.index, POTION).Forget();
    if (OneIn(8)) return area.doAuto(true).Forget();

    std::vector<int> order;
    // Inserting at the front turns the side round, so 0, 1, 2 becomes 2, 1, 0.
    for (auto& mate : battle().GetTeam(actor.attacker)) order.insert(order.begin(), mate->index);
    if (order.size() > 1 && OneIn(8)) return area.doOrder(order).Forget();

    // Each pair is one move, so an ability with three targets is chosen three times as often as
    // one without a target.
    std::vector<std::pair<int, std::optional<int>>> moves;  // ability and target
    for (auto* ability : actor.abilities) {
      if (!battle().controls->AllowAbility(actor, *ability)) continue;
      if (ability->select == AbilityTarget::TYPE_NONE) moves.emplace_back(ability->id, std::nullopt);
      for (auto& target :
           battle().controls->GetTargets(ability->select, actor, ability->selectDead, ability->selectAlive))
        moves.emplace_back(ability->id, target->index);
    }
    ASSERT_FALSE(moves.empty());
    auto [ability, target] = moves[whim() % moves.size()];
    area.doAbility(ability, target).Forget();
  }
  void LetRivalAct() {
    ASSERT_TRUE(rival) << "nobody is there to take this turn";
    server.Do([this](World&) { rival->Ask(BattleDALC::AUTO); });
    // Waits until the controls are locked, or the loop would take the same turn for a new one and
    // let him act twice.
    EXPECT_TRUE(Wait([] { return battle().GetLocked(); }));
  }
  // True once in so many draws on average. The number must not be 0, as it divides.
  bool OneIn(unsigned chances) { return whim() % chances == 0; }

  std::mt19937 whim{GetParam()};
  LogRecord log;
  int prompts = 0;
  bool potions = false;
  // Written by the server's callback and read by the loop of the test, hence atomic.
  std::atomic<bool> ended = false, won = false;
};

TEST_P(SeededFightsTest, ATeamMeetsWaveAfterWave) {
  constexpr int wolf = 3, spider = 6;
  EXPECT_TRUE(Fight([&](World& world) {
    FightPlan plan{.type = Battle::TYPE_GAUNTLET_EVENT, .attackers = Party(world, {wolf, spider})};
    for (auto encounter : {"spiders", "orc_camp", "kobolds"})
      plan.waves.push_back(Fighter::OfEncounter(world, encounter, 6));
    plan.potions = true;
    plan.rewards = {.exp = 600, .gold = 75};
    return plan;
  }));
  // The experience is compared with the server's in Fight(). Here it must also have been enough
  // for a new level.
  EXPECT_GT(hero().level(), 1);
}

TEST_P(SeededFightsTest, AHeroAloneIsOverrunWhateverSheHasChosenToWear) {
  EXPECT_FALSE(Fight([&](World& world) {
    // A reference to the server's own record, so the level and the set of gear stay with the hero.
    auto& record = world.FindHero(heroID)->hero.Put(CHARACTER_LEVEL, 25);  // who has sets of gear
    int loadout =
        practice::GearSets::Unlock(record, 1, {"Staff", {STAFF, 0, 0, 0, 0, 0, 0, 0}}).GetInt(AE_ID);
    return FightPlan{.keys = {{DUNGEON_ID, 0}},
                     .attackers = {Fighter::OfHero(world, record, heroID, loadout)},
                     .waves = {Fighter::OfEncounter(world, "vessna", 22)},
                     .rewards = {.exp = 600}};
  }));
  // With seeds 1 and 3 she was armed with another weapon, so the staff in her first slot shows
  // that the client has drawn the chosen set and not what she wore before.
  EXPECT_TRUE(project().battle->defeated());
  EXPECT_EQ(project().battle->stage->GetPlayerEntity()->characterData->equipment()->getEquipmentSlot(0)->id,
            STAFF);
}

// With an even seed the client is the one who is challenged.
TEST_P(SeededFightsTest, TwoPlayersDuel) {
  // Who wins depends on the seed, so the result isn't checked. The comparisons at each turn are
  // the test.
  Fight([&](World& world) {
    rival = std::make_unique<Duellist>(world);
    rival->hero = Armed(world, "Bo", STAFF);
    world.sessions.push_back(rival.get());
    std::vector own = Party(world, {});
    std::vector other{Fighter::OfHero(world, rival->hero, rival->hero.GetInt(CHARACTER_ID))};
    // With seed 2 the client's hero goes into the wave and defends, and with 1 and 3 she attacks.
    if (GetParam() % 2 == 0) own.swap(other);
    return FightPlan{.type = Battle::TYPE_PVP_DUEL, .attackers = own, .waves = {other}};
  });
  EXPECT_TRUE(project().battle->record.realtime);
}

// Three seeds in a row cover the three weapons and both sides of the duel.
INSTANTIATE_TEST_SUITE_P(Seeds, SeededFightsTest, testing::Values(1, 2, 3));

}  // namespace
