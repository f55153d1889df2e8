/*
 * Calls the request methods of the areas and compares what goes out with the area, action and keys
 * the server expects. SentRequests stands in for the line: By runs a call and returns what was
 * sent by it. The fixture gives each test a fresh hero, since several requests depend on him or
 * change him. Later tests also cover what happens around a request, such as the waiting of a
 * battle and the events raised when a loadout is saved.
 */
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
using namespace ServerConstants;
using enum ServerExtension::Area;

namespace {

using Objects = std::vector<ServerObject>;
using Ints = std::vector<int>;
using Bools = std::vector<bool>;

class RequestsTest : public testing::Test {
 protected:
  void SetUp() override {
    GameData::instance().Init();
    // A new hero each time, so that a flag or an armory set in one test does not reach the next.
    Current::project().character = std::make_unique<Character>();
  }
  // The number outlives a test, and -1 stands for no account.
  void TearDown() override { AppInfo::playerID = -1; }
  SentRequests sent;
  // Valid only after SetUp, which creates the hero.
  Character& hero() { return *Current::project().character; }
};

TEST_F(RequestsTest, EachAreaNamesItsKeys) {
  auto& guild = GuildDALC::instance();
  auto& friends = FriendDALC::instance();
  auto& merchant = MerchantDALC::instance();
  auto& brawl = BrawlDALC::instance();
  auto& character = CharacterDALC::instance();
  const std::vector<TeammateData> team{{7, TeammateData::TYPE_PLAYER}};
  // Built with the same method that the requests use, so this test shows that the team is sent and
  // under which key, but not that a single teammate is written correctly.
  const Objects teammates{team[0].toServerObject()};
  // Shared by the three events whose requests look alike. All the numbers differ, so a call that
  // swapped difficulty and bonus would be noticed.
  const ServerObject entered{{EVENT_DIFFICULTY, 2}, {CURRENCY_BONUS_ID, 4}, {TEAMMATES, teammates}};
  // Each case pairs a call with the request expected from it. The calls only run in the loop at
  // the end, one by one, so each is compared with its own request.
  const std::pair<std::function<void()>, Sent> cases[] = {
      {[&] { friends.doSendRequestByID(5).Forget(); },
       {FRIEND_DALC, FriendDALC::SEND_REQUEST, {{CHARACTER_ID, 5}}}},
      {[&] { friends.doSendRequestByName("Mara").Forget(); },
       {FRIEND_DALC, FriendDALC::SEND_REQUEST, {{CHARACTER_NAME, "Mara"}}}},
      {[&] { friends.doDenyAllRequests().Forget(); }, {FRIEND_DALC, FriendDALC::DENY_ALL_REQUESTS}},
      {[] { ChatDALC::instance().doPrivateMessage("hi", 5).Forget(); },
       {CHAT_DALC, ChatDALC::PRIVATE_MESSAGE, {{CHAT_MESSAGE, "hi"}, {CHARACTER_ID, 5}}}},
      {[&] { guild.doInviteSendByName("Mara").Forget(); },
       {GUILD_DALC, GuildDALC::INVITE_SEND, {{CHARACTER_NAME, "Mara"}}}},
      {[&] {
         // The order of the list is kept, as the 3 before the 1 shows.
         guild.doUpdateHallCosmetics({3, 1}).Forget();
       },
       {GUILD_DALC, GuildDALC::UPDATE_HALL_COSMETICS, {{GUILD_HALL_COSMETICS, Ints{3, 1}}}}},
      {[&] { guild.doOpen(true).Forget(); }, {GUILD_DALC, GuildDALC::OPEN, {{GUILD_OPEN, true}}}},
      {[&] {
         // The braces hold item 1 of type 2, five times. Then come currency 3 and the cost of 4.
         merchant.doItemPurchase({1, 2, 5}, 3, 4).Forget();
       },
       {MERCHANT_DALC,
        MerchantDALC::ITEM_PURCHASE,
        {{ITEM_ID, 1}, {ITEM_TYPE, 2}, {ITEM_QTY, 5}, {CURRENCY_ID, 3}, {CURRENCY_COST, 4}}}},
      {[&] {
         // A list with a single item. It goes out as a list of objects under ITEM_LIST, not as
         // flat keys as in a purchase.
         merchant.doItemExchange({{1, 2, 3}}).Forget();
       },
       {MERCHANT_DALC,
        MerchantDALC::ITEM_EXCHANGE,
        {{ITEM_LIST, Objects{{{ITEM_ID, 1}, {ITEM_TYPE, 2}, {ITEM_QTY, 3}}}}}}},
      {[] { EventSalesDALC::instance().doEventRemainingPurchases(6).Forget(); },
       {EVENT_SALES_DALC, EventSalesDALC::EVENT_REMAINING_PURCHASES, {{EVENT_ID, 6}}}},
      {[&] { brawl.doInvite(5).Forget(); }, {BRAWL_DALC, BrawlDALC::INVITE, {{CHARACTER_ID, 5}}}},
      {[&] { brawl.doRejoin().Forget(); }, {BRAWL_DALC, BrawlDALC::REJOIN}},
      {[&] { RiftDALC::instance().doEventEnter(2, 4, team).Forget(); },
       {RIFT_DALC, RiftDALC::EVENT_ENTER, entered}},
      {[&] { GauntletDALC::instance().doEventEnter(2, 4, team).Forget(); },
       {GAUNTLET_DALC, GauntletDALC::EVENT_ENTER, entered}},
      {[&] { InvasionDALC::instance().doEventEnter(2, 4, team).Forget(); },
       {INVASION_DALC, InvasionDALC::EVENT_ENTER, entered}},
      {[&] {
         // Node 9, difficulty 2, bonus 4 and the confirmation, in this order. The team is handed
         // over separately.
         GvEDALC::instance().doEventEnter({9, 2, 4, true}, team).Forget();
       },
       {GVE_DALC,
        GvEDALC::EVENT_ENTER,
        {{ZONE_NODE_ID, 9},
         {EVENT_DIFFICULTY, 2},
         {CURRENCY_BONUS_ID, 4},
         {ACTION_CONFIRM, true},
         {TEAMMATES, teammates}}}},
      {[] { GvGDALC::instance().doEventEnter(4, false).Forget(); },
       {GVG_DALC, GvGDALC::EVENT_ENTER, {{CURRENCY_BONUS_ID, 4}, {ACTION_CONFIRM, false}}}},
      {[] { GvGDALC::instance().doEventLootCheck().Forget(); }, {GVG_DALC, GvGDALC::EVENT_LOOT_CHECK}},
      {[] { PvPDALC::instance().doEventLootCheck().Forget(); }, {PVP_DALC, PvPDALC::EVENT_LOOT_CHECK}},
      {[] { PvPDALC::instance().doDuelSend(5, true).Forget(); },
       {PVP_DALC, PvPDALC::DUEL_SEND, {{CHARACTER_ID, 5}, {USER_ONLINE, true}}}},
      {[] { FishingDALC::instance().doEventLootItems(6).Forget(); },
       {FISHING_DALC, FishingDALC::EVENT_LOOT_ITEMS, {{EVENT_ID, 6}}}},
      {[] { LeaderboardDALC::instance().doGetEvent(1, 2, LeaderboardDALC::TYPE_GUILDS, true).Forget(); },
       {LEADERBOARD_DALC,
        LeaderboardDALC::GET_EVENT,
        {{EVENT_TYPE, 1}, {EVENT_ID, 2}, {LEADERBOARD_TYPE, 1}, {LEADERBOARD_VALUE, true}}}},
      {[] { PlayerVotingDALC::instance().doUnvote(1, 2, 3).Forget(); },
       {PLAYER_VOTING_DALC,
        PlayerVotingDALC::REMOVE_VOTE,
        {{PV_VOTING_ID, 1}, {PV_POSITION_ID, 2}, {PV_CANDIDATE_ID, 3}}}},
      {[&] { character.doGetProfile(5).Forget(); },
       {CHARACTER_DALC, CharacterDALC::GET_PROFILE, {{CHARACTER_ID, 5}}}},
      {[&] {
         // The steps come as numbers with a flag but go out as a plain list, whose position is the
         // number of the step. It reaches up to the highest step given and fills the gaps with
         // false: 0 and 3 make four entries. With no steps at all an empty list is still sent.
         character.doSaveTutorial({{0, true}, {3, true}}).Forget();
       },
       {CHARACTER_DALC,
        CharacterDALC::SAVE_TUTORIAL,
        {{CHARACTER_TUTORIAL, Bools{true, false, false, true}}}}},
      {[&] { character.doSaveTutorial({}).Forget(); },
       {CHARACTER_DALC, CharacterDALC::SAVE_TUTORIAL, {{CHARACTER_TUTORIAL, Bools{}}}}},
      {[&] { character.doSaveTeam({}).Forget(); }, {}},
      {[&] { character.doEnchantEquip(2, -1).Forget(); },
       {CHARACTER_DALC, CharacterDALC::ENCHANT_EQUIP, {{ENCHANT_SLOT, 2}, {ENCHANT_UID, int64_t{-1}}}}},
      {[&] {
         // Sent in the order given, not sorted.
         character.doCharacterAchievementsMultipleLoot({4, 2}).Forget();
       },
       {CHARACTER_DALC,
        CharacterDALC::CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT,
        {{CHAR_ACHIEVEMENT_MULTIPLE_IDS, Ints{4, 2}}}}},
  };
  // An expected {} means that nothing was sent at all, as for an empty team. This differs from a
  // request without keys, which still names its area and action.
  for (auto& [call, expected] : cases) EXPECT_EQ(sent.By(call), expected);
}

TEST_F(RequestsTest, AnAccountTellsWhoAsks) {
  auto& player = PlayerDALC::instance();
  auto& device = Current::device();
  // The number is still -1 here, so the key is left out altogether.
  EXPECT_FALSE(sent.By([&] { player.doGetCharacterList().Forget(); }).keys.Has(PLAYER_ID));
  // 0 already counts as an account, so a test for "greater than zero" would be wrong here.
  AppInfo::playerID = 0;
  auto list = sent.By([&] { player.doGetCharacterList().Forget(); }).keys;
  EXPECT_TRUE(list.Has(PLAYER_ID));
  EXPECT_TRUE(list.Has(PLAYER_IP_ADDRESS));
  EXPECT_FALSE(list.Has(PLAYER_PEMB_TOKEN)) << "there is no token";
  EXPECT_EQ(list.GetText(PLAYER_ANON_ID), device.uid());

  auto create = [&] {
    return sent.By([&] { player.doCreateCharacter({"Mara", false, 1, 2, 3}).Forget(); }).keys;
  };
  device.email = "mara@example.org";
  // An address without a password is not sent. Both have to be there.
  EXPECT_FALSE(create().Has(CHARACTER_EMAIL));
  device.password = std::string(32, 'a');
  EXPECT_EQ(create().GetText(CHARACTER_EMAIL), "mara@example.org");
  // The stored password goes out unchanged, whereas the typed one further down is hashed first.
  // Hashing the stored one as well would give a different text.
  EXPECT_EQ(create().GetText(PLAYER_PASSWORD), std::string(32, 'a'));
  DeviceStore::Open("");

  auto typed = sent.By([&] { player.doCreateEmail("mara@example.org", "open sesame").Forget(); }).keys;
  EXPECT_EQ(typed.GetText(PLAYER_PASSWORD), ServerExtension::GenerateHash("open sesame"));
  EXPECT_TRUE(
      sent.By([] { UserDALC::instance().doLogout().Forget(); }).keys.GetText(USER_READY).ends_with(":l#0"));
}

TEST_F(RequestsTest, AnAdFreeHeroFillsTheBoosterAtOnce) {
  auto use = [] { CharacterDALC::instance().doUseAdGorConsumableModifier(8, 2).Forget(); };
  EXPECT_EQ(sent.By(use), Sent(CHARACTER_DALC, CharacterDALC::USE_ADGOR_CONSUMABLE_MODIFIER,
                               {{ITEM_ID, 8}, {ITEM_QTY, 1}, {ADGOR_STEP, 2}}));
  // From now on the same call with step 2 goes out as step 5 and says why with CHARACTER_AD_FREE.
  // The key is missing for other heroes, not sent as false.
  hero().nftIsAdFree = true;
  EXPECT_EQ(sent.By(use), Sent(CHARACTER_DALC, CharacterDALC::USE_ADGOR_CONSUMABLE_MODIFIER,
                               {{ITEM_ID, 8}, {ITEM_QTY, 1}, {CHARACTER_AD_FREE, true}, {ADGOR_STEP, 5}}));
}

TEST_F(RequestsTest, ABattleWaitsForEachAnswer) {
  auto& battle = BattleDALC::instance();
  std::string states;
  engine::Mortal scene;
  // The listener writes into states, which is declared before scene and so outlives it.
  battle.waitingChanged.Add(&scene, [&](bool waiting) { states += waiting ? "+" : "-"; });
  auto choose = [&] {
    battle.doAbility(3).Forget();
    // Asked inside the call, so the battle has to be waiting as soon as the request is made.
    EXPECT_TRUE(battle.waiting());
  };
  EXPECT_EQ(sent.By(choose), Sent(BATTLE_DALC, BattleDALC::ABILITY, {{BATTLE_ABILITY_ID, 3}}));
  // The request for an ability goes without the client version, unlike the plain request in
  // RequestAreaTest.
  EXPECT_FALSE(sent.versionTold);
  // Any sign from the battle will do here: the ability is answered by a QUEUE message, and that
  // ends the wait.
  battle.parse({{ACTION_TYPE, BattleDALC::QUEUE}});
  EXPECT_FALSE(battle.waiting());
  battle.doResults().Forget();
  // Losing the client has to end the wait too, or the battle would stay blocked for good.
  ServerExtension::instance().ClearClient();
  EXPECT_FALSE(battle.waiting() || battle.doingResult) << "nobody will answer any more";
  // One plus and one minus for each of the two requests, so no change is told twice.
  EXPECT_EQ(states, "+-+-");
}

// ---- gear

TEST_F(RequestsTest, SavesTheWholeGear) {
  WornGear gear;
  // The second number is the slot the piece is made for, counted from 1, while the index is the
  // place it is worn in, counted from 0. Index 0 and slot 1 are therefore the same place.
  gear.equipment[0] = {100, 1};
  gear.equipment[1] = {300, 3};  // a helmet held in the hand
  gear.cosmetics[4] = {500, 5};
  gear.runes[8] = 9;
  gear.enchants[1] = 77;
  auto save = [&] {
    return sent.By([&] { CharacterDALC::instance().doCharacterEquipmentGlobalSave(gear).Forget(); }).keys;
  };
  auto keys = save();
  // The helmet is made for slot 3, which is index 2. As that place is empty, it is sent there as
  // well as at index 1, where it is held. Empty places are sent as 0, so the list always has eight
  // entries here.
  EXPECT_EQ(keys.GetInts(CHARACTER_EQUIPMENT), (Ints{100, 300, 300, 0, 0, 0, 0, 0}));
  EXPECT_EQ(keys.GetInts(CHARACTER_COSMETICS), (Ints{0, 0, 0, 0, 500, 0, 0, 0}));
  EXPECT_EQ(keys.GetInt("run_slot_8"), 9);
  // What is empty is told in different ways: a rune slot has no key at all, while an enchantment
  // and the mount are sent as -1.
  EXPECT_FALSE(keys.Has("run_slot_0"));
  EXPECT_EQ(keys.GetLong("ench_slot_0"), -1);
  EXPECT_EQ(keys.GetLong("ench_slot_1"), 77);
  EXPECT_EQ(keys.GetLong(MOUNT_UID), -1);
  gear.equipment[2] = {301, 3};
  EXPECT_EQ(save().GetInts(CHARACTER_EQUIPMENT), (Ints{100, 300, 301, 0, 0, 0, 0, 0}))
      << "two for one slot stay where they are";
}

TEST_F(RequestsTest, SavesLoadoutsAndTellsOfIt) {
  auto& character = CharacterDALC::instance();
  struct Listener : engine::Mortal {
    int heard = 0, changed = 0;
    // Adds up the numbers of the loadouts, so the sum tells both how often and for which loadout
    // the event came: 12 after one save, 24 after two.
    void OnSaved(const DALCEvent& event) { heard += event.serverObject.GetInt("id"); }
    void OnChange() { ++changed; }
  } listener;
  character.AddEventListener(CharacterDALC::UPDATE_ARMORY, &listener, &Listener::OnSaved);
  // The hero raises an event of his own besides that of the area, and both are expected from one
  // save.
  hero().AddListener(ArmoryEvent::ARMORY_EQUIPMENT_CHANGE, &listener, &Listener::OnChange);

  GearLoadout loadout{.id = 12, .name = "Boss"};
  loadout.runes = {1, 2, 3, 4, 5, 6, 7, 8, 9};
  loadout.enchants[5] = 66;
  EXPECT_EQ(sent.By([&] { character.doSaveArmory(loadout, true).Forget(); }).keys.GetText("name"), "Boss");
  EXPECT_EQ(listener.heard, 12);
  EXPECT_EQ(listener.changed, 1);
  auto runes = sent.By([&] { character.updateArmoryRunes(loadout).Forget(); }).keys;
  // Runes are sent under names. Index 7 holds 8 and is the relic, index 8 holds 9 and is the
  // artifact.
  EXPECT_EQ(runes.GetInt("Relic"), 8);
  EXPECT_EQ(runes.GetInt("Artifact"), 9);
  // The keys do not follow the order of the indices: the relic comes last, although the artifact
  // has the higher index.
  EXPECT_EQ(runes.Keys().back(), "Relic");
  // Enchantments are named by letter, so index 5 becomes "slotf".
  EXPECT_EQ(sent.By([&] { character.updateArmoryEnchants(loadout).Forget(); }).keys.GetInt("slotf"), 66);

  hero().armory = std::make_shared<Armory>();
  // The reference is to the loadout itself and not to the pointer in the list, so changes made by
  // the requests can be read from it.
  auto& current = *hero().armory->armoryEquipmentSlots.emplace_back(std::make_shared<ArmoryEquipment>());
  current.id = 12, current.runes = std::make_shared<ArmoryRunes>();
  // The call names no loadout. The request has to take the 12 from the hero's armory, which is why
  // one was set up above.
  EXPECT_EQ(sent.By([&] { character.doArmoryRuneChange(40, 7, -1).Forget(); })
                .keys.GetInt(CHARACTER_ARMORY_EQUIPMENT),
            12);
  EXPECT_EQ(
      sent.By([&] { character.doArmoryRuneUse(40, 7).Forget(); }).keys.GetInt(CHARACTER_ARMORY_EQUIPMENT),
      12);
  EXPECT_EQ(sent.By([&] { character.doArmoryRuneExchange(41, 8).Forget(); }).keys.GetInt(ITEM_ID), 41);
  // There is no Forget here as with the other calls. The new mount is also entered into the
  // loadout at once, and the event is raised again with its number.
  EXPECT_EQ(sent.By([&] { character.doArmoryMountEquip(9); }).keys.GetInt("mount"), 9);
  EXPECT_EQ(current.mount, 9);
  EXPECT_EQ(listener.heard, 24);

  // The shift comes before the |, so the value is 7 times 2^32 plus 5, or 30064771077. These
  // requests send 32 bits, and the lower half is the 5.
  loadout.mount = loadout.enchants[5] = int64_t{7} << 32 | 5;
  EXPECT_EQ(sent.By([&] { character.doSaveArmory(loadout, true).Forget(); }).keys.GetInt("mount"), 5);
  EXPECT_EQ(sent.By([&] { character.updateArmoryEnchants(loadout).Forget(); }).keys.GetInt("slotf"), 5);
  loadout.id = int64_t{1} << 31;
  // 2^31 is one more than an int can hold. It wraps round to the smallest int and is neither
  // capped nor refused.
  EXPECT_EQ(sent.By([&] { character.updateArmoryRunes(loadout).Forget(); }).keys.GetInt("id"), INT32_MIN);
}

}  // namespace
