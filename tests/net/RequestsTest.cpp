#include <gtest/gtest.h>

#include "core/EventNames.h"
#include "core/util/Codec.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "items/model/armory/Armory.h"
#include "net/areas/BattleDALC.h"
#include "net/areas/BrawlDALC.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/GuildDALC.h"
#include "net/areas/LeaderboardDALC.h"
#include "net/areas/MerchantDALC.h"
#include "net/areas/PlayerDALC.h"
#include "net/areas/UserDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;

namespace {

using Objects = std::vector<ServerObject>;
using Ints = std::vector<int>;
using Bools = std::vector<bool>;

class RequestsTest : public testing::Test {
 protected:
  void SetUp() override {
    GameData::instance().Init();
    Current::project().character = std::make_unique<Character>();
  }
  void TearDown() override { AppInfo::playerID = -1; }
  SentRequests sent;
  Character& hero() { return *Current::project().character; }
};

TEST_F(RequestsTest, EachAreaNamesItsKeys) {
  auto& guild = GuildDALC::instance();
  auto& friends = FriendDALC::instance();
  auto& merchant = MerchantDALC::instance();
  auto& brawl = BrawlDALC::instance();
  auto& character = CharacterDALC::instance();
  const std::vector<TeammateData> team{{7, TeammateData::TYPE_PLAYER}};
  const Objects teammates{team[0].toServerObject()};
  const ServerObject entered{{"eve11", 2}, {"curr3", 4}, {"tmts0", teammates}};
  const std::pair<std::function<void()>, Sent> cases[] = {
      {[&] { friends.doSendRequestByID(5).Forget(); }, {3, 1, {{"cha1", 5}}}},
      {[&] { friends.doSendRequestByName("Mara").Forget(); }, {3, 1, {{"cha2", "Mara"}}}},
      {[&] { friends.doDenyAllRequests().Forget(); }, {3, 9}},
      {[] { ChatDALC::instance().doPrivateMessage("hi", 5).Forget(); },
       {8, 2, {{"chat0", "hi"}, {"cha1", 5}}}},
      {[&] { guild.doInviteSendByName("Mara").Forget(); }, {9, 8, {{"cha2", "Mara"}}}},
      {[&] {
         guild.doUpdateHallCosmetics({3, 1}).Forget();
       },
       {9, 34, {{"gui12", Ints{3, 1}}}}},
      {[&] { guild.doOpen(true).Forget(); }, {9, 39, {{"gui20", true}}}},
      {[&] {
         merchant.doItemPurchase({1, 2, 5}, 3, 4).Forget();
       },
       {7, 1, {{"ite0", 1}, {"ite1", 2}, {"ite2", 5}, {"curr0", 3}, {"curr2", 4}}}},
      {[&] {
         merchant.doItemExchange({{1, 2, 3}}).Forget();
       },
       {7, 5, {{"ite3", Objects{{{"ite0", 1}, {"ite1", 2}, {"ite2", 3}}}}}}},
      {[] { EventSalesDALC::instance().doEventRemainingPurchases(6).Forget(); }, {19, 1, {{"eve0", 6}}}},
      {[&] { brawl.doInvite(5).Forget(); }, {15, 12, {{"cha1", 5}}}},
      {[&] { brawl.doRejoin().Forget(); }, {15, 14}},
      {[&] { RiftDALC::instance().doEventEnter(2, 4, team).Forget(); }, {11, 0, entered}},
      {[&] { GauntletDALC::instance().doEventEnter(2, 4, team).Forget(); }, {12, 0, entered}},
      {[&] { InvasionDALC::instance().doEventEnter(2, 4, team).Forget(); }, {14, 0, entered}},
      {[&] {
         GvEDALC::instance().doEventEnter({9, 2, 4, true}, team).Forget();
       },
       {17, 0, {{"zon1", 9}, {"eve11", 2}, {"curr3", 4}, {"act7", true}, {"tmts0", teammates}}}},
      {[] { GvGDALC::instance().doEventEnter(4, false).Forget(); }, {13, 0, {{"curr3", 4}, {"act7", false}}}},
      {[] { GvGDALC::instance().doEventLootCheck().Forget(); }, {13, 4}},
      {[] { PvPDALC::instance().doEventLootCheck().Forget(); }, {5, 5}},
      {[] { PvPDALC::instance().doDuelSend(5, true).Forget(); }, {5, 8, {{"cha1", 5}, {"use5", true}}}},
      {[] { FishingDALC::instance().doEventLootItems(6).Forget(); }, {16, 2, {{"eve0", 6}}}},
      {[] { LeaderboardDALC::instance().doGetEvent(1, 2, LeaderboardDALC::TYPE_GUILDS, true).Forget(); },
       {6, 2, {{"eve9", 1}, {"eve0", 2}, {"lea1", 1}, {"lea3", true}}}},
      {[] { PlayerVotingDALC::instance().doUnvote(1, 2, 3).Forget(); },
       {18, 3, {{"vot0", 1}, {"vot1", 2}, {"vot2", 3}}}},
      {[&] { character.doGetProfile(5).Forget(); }, {1, 9, {{"cha1", 5}}}},
      {[&] {
         character.doSaveTutorial({{0, true}, {3, true}}).Forget();
       },
       {1, 2, {{"cha11", Bools{true, false, false, true}}}}},
      {[&] { character.doSaveTutorial({}).Forget(); }, {1, 2, {{"cha11", Bools{}}}}},
      {[&] { character.doSaveTeam({}).Forget(); }, {}},
      {[&] { character.doEnchantEquip(2, -1).Forget(); }, {1, 30, {{"ench9", 2}, {"ench1", int64_t{-1}}}}},
      {[&] {
         character.doCharacterAchievementsMultipleLoot({4, 2}).Forget();
       },
       {1, 74, {{"achive5", Ints{4, 2}}}}},
  };
  for (auto& [call, expected] : cases) EXPECT_EQ(sent.By(call), expected);
}

TEST_F(RequestsTest, AnAccountTellsWhoAsks) {
  auto& player = PlayerDALC::instance();
  auto& device = Current::device();
  EXPECT_FALSE(sent.By([&] { player.doGetCharacterList().Forget(); }).keys.Has("pla3"));
  AppInfo::playerID = 0;
  auto list = sent.By([&] { player.doGetCharacterList().Forget(); }).keys;
  EXPECT_TRUE(list.Has("pla3"));
  EXPECT_TRUE(list.Has("pla6"));
  EXPECT_FALSE(list.Has("pla9")) << "there is no token";
  EXPECT_EQ(list.GetText("pla12"), device.uid());

  auto create = [&] {
    return sent.By([&] { player.doCreateCharacter({"Mara", false, 1, 2, 3}).Forget(); }).keys;
  };
  device.email = "mara@example.org";
  EXPECT_FALSE(create().Has("cha3"));
  device.password = std::string(32, 'a');
  EXPECT_EQ(create().GetText("cha3"), "mara@example.org");
  EXPECT_EQ(create().GetText("pla1"), std::string(32, 'a'));
  DeviceStore::Open("");

  auto typed = sent.By([&] { player.doCreateEmail("mara@example.org", "open sesame").Forget(); }).keys;
  EXPECT_EQ(typed.GetText("pla1"), ServerExtension::GenerateHash("open sesame"));
  EXPECT_TRUE(
      sent.By([] { UserDALC::instance().doLogout().Forget(); }).keys.GetText("use15").ends_with(":l#0"));
}

TEST_F(RequestsTest, AnAdFreeHeroFillsTheBoosterAtOnce) {
  auto use = [] { CharacterDALC::instance().doUseAdGorConsumableModifier(8, 2).Forget(); };
  EXPECT_EQ(sent.By(use), Sent(1, 62, {{"ite0", 8}, {"ite2", 1}, {"adgor01", 2}}));
  hero().nftIsAdFree = true;
  EXPECT_EQ(sent.By(use), Sent(1, 62, {{"ite0", 8}, {"ite2", 1}, {"cha130", true}, {"adgor01", 5}}));
}

TEST_F(RequestsTest, ABattleWaitsForEachAnswer) {
  auto& battle = BattleDALC::instance();
  std::string states;
  engine::Mortal scene;
  battle.waitingChanged.Add(&scene, [&](bool waiting) { states += waiting ? "+" : "-"; });
  auto choose = [&] {
    battle.doAbility(3).Forget();
    EXPECT_TRUE(battle.waiting());
  };
  EXPECT_EQ(sent.By(choose), Sent(10, 2, {{"bat22", 3}}));
  EXPECT_FALSE(sent.versionTold);
  battle.parse({{"act0", 1}});
  EXPECT_FALSE(battle.waiting());
  battle.doResults().Forget();
  ServerExtension::instance().ClearClient();
  EXPECT_FALSE(battle.waiting() || battle.doingResult) << "nobody will answer any more";
  EXPECT_EQ(states, "+-+-");
}

// ---- gear

TEST_F(RequestsTest, SavesTheWholeGear) {
  WornGear gear;
  gear.equipment[0] = {100, 1};
  gear.equipment[1] = {300, 3};  // a helmet held in the hand
  gear.cosmetics[4] = {500, 5};
  gear.runes[8] = 9;
  gear.enchants[1] = 77;
  auto save = [&] {
    return sent.By([&] { CharacterDALC::instance().doCharacterEquipmentGlobalSave(gear).Forget(); }).keys;
  };
  auto keys = save();
  EXPECT_EQ(keys.GetInts("cha17"), (Ints{100, 300, 300, 0, 0, 0, 0, 0}));
  EXPECT_EQ(keys.GetInts("cha64"), (Ints{0, 0, 0, 0, 500, 0, 0, 0}));
  EXPECT_EQ(keys.GetInt("run_slot_8"), 9);
  EXPECT_FALSE(keys.Has("run_slot_0"));
  EXPECT_EQ(keys.GetLong("ench_slot_0"), -1);
  EXPECT_EQ(keys.GetLong("ench_slot_1"), 77);
  EXPECT_EQ(keys.GetLong("moun1"), -1);
  gear.equipment[2] = {301, 3};
  EXPECT_EQ(save().GetInts("cha17"), (Ints{100, 300, 301, 0, 0, 0, 0, 0}))
      << "two for one slot stay where they are";
}

TEST_F(RequestsTest, SavesLoadoutsAndTellsOfIt) {
  auto& character = CharacterDALC::instance();
  struct Listener : engine::Mortal {
    int heard = 0, changed = 0;
    void OnSaved(const DALCEvent& event) { heard += event.serverObject.GetInt("id"); }
    void OnChange() { ++changed; }
  } listener;
  character.AddEventListener(CharacterDALC::UPDATE_ARMORY, &listener, &Listener::OnSaved);
  hero().AddListener(ArmoryEvent::ARMORY_EQUIPMENT_CHANGE, &listener, &Listener::OnChange);

  GearLoadout loadout{.id = 12, .name = "Boss"};
  loadout.runes = {1, 2, 3, 4, 5, 6, 7, 8, 9};
  loadout.enchants[5] = 66;
  EXPECT_EQ(sent.By([&] { character.doSaveArmory(loadout, true).Forget(); }).keys.GetText("name"), "Boss");
  EXPECT_EQ(listener.heard, 12);
  EXPECT_EQ(listener.changed, 1);
  auto runes = sent.By([&] { character.updateArmoryRunes(loadout).Forget(); }).keys;
  EXPECT_EQ(runes.GetInt("Relic"), 8);
  EXPECT_EQ(runes.GetInt("Artifact"), 9);
  EXPECT_EQ(runes.Keys().back(), "Relic");
  EXPECT_EQ(sent.By([&] { character.updateArmoryEnchants(loadout).Forget(); }).keys.GetInt("slotf"), 66);

  hero().armory = std::make_shared<Armory>();
  auto& current = *hero().armory->armoryEquipmentSlots.emplace_back(std::make_shared<ArmoryEquipment>());
  current.id = 12, current.runes = std::make_shared<ArmoryRunes>();
  EXPECT_EQ(sent.By([&] { character.doArmoryRuneChange(40, 7, -1).Forget(); }).keys.GetInt("cha103"), 12);
  EXPECT_EQ(sent.By([&] { character.doArmoryRuneUse(40, 7).Forget(); }).keys.GetInt("cha103"), 12);
  EXPECT_EQ(sent.By([&] { character.doArmoryRuneExchange(41, 8).Forget(); }).keys.GetInt("ite0"), 41);
  EXPECT_EQ(sent.By([&] { character.doArmoryMountEquip(9); }).keys.GetInt("mount"), 9);
  EXPECT_EQ(current.mount, 9);
  EXPECT_EQ(std::exchange(listener.heard, 12), 24);

  // Cut to the 32 bits of the message these would name something else.
  loadout.enchants[5] = int64_t{1} << 32 | 5;
  EXPECT_EQ(sent.By([&] { character.updateArmoryEnchants(loadout).Forget(); }), Sent());
  loadout.id = int64_t{1} << 31;
  EXPECT_EQ(sent.By([&] { character.doSaveArmory(loadout, true).Forget(); }), Sent());
  EXPECT_EQ(sent.By([&] { character.doArmoryRuneChange(4, 0, loadout.id).Forget(); }), Sent());
  EXPECT_EQ(listener.heard, 12);
}

}  // namespace
