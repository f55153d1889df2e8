// The keys stand here as the server spells them, so that a slip in the constants shows too.
#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/Augments.h"
#include "companions/model/Mounts.h"
#include "data/records/MaterialBookData.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/MaterialBook.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;

namespace {

// A key, and how to see its value in what was read.
template <class Hero, class Value>
struct WireKey {
  const char* key;
  // A plain function pointer, so the lambda that READS makes can't capture anything. It names the
  // test's local value just inside decltype, which needs no capture.
  Value (*read)(const Hero&);
};
// Needs a local variable called value where it is used, since what was read is converted to that
// variable's type. The conversion lets wrapped values such as gold or exp be compared with plain
// ones. The second argument is pasted behind "hero.", so a field, a call and a path like
// extraInfo.seals all work, and auto& lets the same macro serve Character and CharacterData.
#define READS(key, what) {key, [](auto& hero) { return decltype(value)(hero.what); }}

// Each key alone brings the value, and without it there is another.
template <class Hero, class Value>
void ExpectKeys(Value value, std::initializer_list<WireKey<Hero, std::type_identity_t<Value>>> keys) {
  // Value is deduced from the first argument alone, because type_identity_t keeps the list out of
  // it; Hero has to be named by the caller.
  for (auto [key, read] : keys) {
    // Id and level are enough for both classes to give a hero, which matters as the result is
    // dereferenced unchecked. The record is built anew for each key, so one key can't lend its
    // value to the next.
    ServerObject least{{"cha1", 1}, {"cha4", 1}};
    // Without this check a value that happens to equal the default would pass even if its key were
    // never read.
    EXPECT_NE(read(*Hero::fromServerObject(least)), value) << key;
    EXPECT_EQ(read(*Hero::fromServerObject(least.Put(key, value))), value) << key;
  }
}

TEST(CharacterRecordTest, ReadsItsNumbers) {
  // Differs from the 1 that id and level have in the smallest record, so those two keys can be
  // tested like the others.
  int value = 42;
  ExpectKeys<Character>(value, {READS("cha1", id),
                                READS("pla3", playerID),
                                READS("cha20", hairID),
                                READS("cha21", hairColorID),
                                READS("cha22", skinColorID),
                                READS("cha4", level),
                                READS("cha9", gold),
                                READS("cha10", credits),
                                READS("cha19", points),
                                READS("cha6", power),
                                READS("cha7", stamina),
                                READS("cha8", agility),
                                READS("cha24", zoneID),
                                READS("cha25", dailyID),
                                READS("cha41", shopRotationID),
                                READS("cha36", chatChannel),
                                READS("cha27", energy),
                                READS("cha29", tickets),
                                READS("cha67", shards),
                                READS("cha71", tokens),
                                READS("cha83", badges),
                                READS("cha122", extraInfo.seals),
                                READS("pvp1", pvpEventLootID),
                                READS("rif1", riftEventLootID),
                                READS("gau1", gauntletEventLootID),
                                READS("gvg1", gvgEventLootID),
                                READS("inv1", invasionEventLootID),
                                READS("fise1", fishingEventLootID),
                                READS("gve1", gveEventLootID)});
  // The snapshot takes these values from the same keys as the hero, apart from cha94, which isn't
  // in the list above. Its looks are reached through functions, hence the parentheses.
  ExpectKeys<CharacterData>(
      value, {READS("cha1", charID), READS("pla3", playerID), READS("cha4", level), READS("cha6", power),
              READS("cha7", stamina), READS("cha8", agility), READS("cha94", zoneCompleted),
              READS("cha20", hairID()), READS("cha21", hairColorID()), READS("cha22", skinColorID())});
}

TEST(CharacterRecordTest, ReadsItsLongNumbers) {
  // Too large for 32 bits: squeezed through an int it would come back as -705,032,704, so a narrow
  // read on the way shows. The minus sign shows that values below zero are kept as they are.
  int64_t value = -5'000'000'000;
  ExpectKeys<Character>(
      value, {READS("cha91", updateMilliseconds), READS("cha112", changenameCooldown),
              READS("cha42", shopRotationMilliseconds()), READS("cha65", adMilliseconds()),
              READS("cha28", energy.milliseconds()), READS("cha97", energy.cooldown),
              READS("cha30", tickets.milliseconds()), READS("cha98", tickets.cooldown),
              READS("cha68", shards.milliseconds()), READS("cha101", shards.cooldown),
              READS("cha72", tokens.milliseconds()), READS("cha99", tokens.cooldown),
              READS("cha84", badges.milliseconds()), READS("cha100", badges.cooldown),
              READS("cha123", extraInfo.seals.milliseconds()), READS("cha124", extraInfo.seals.cooldown)});
  value = -value;  // experience is never below zero
  // 5,000,000,000 is still beyond 32 bits, so the width of exp is tested as well.
  ExpectKeys<Character>(value, {READS("cha5", exp)});
}

TEST(CharacterRecordTest, ReadsItsSwitches) {
  // As each switch must first read as something other than true, this also settles that it is off
  // when its key is missing, showHelm and showMount included.
  bool value = true;
  ExpectKeys<Character>(
      value,
      {READS("cha115", nameHasChanged), READS("cha15", admin), READS("cha34", moderator),
       READS("cha32", autoPilot()), READS("cha35", chatEnabled()), READS("cha40", friendRequestsEnabled),
       READS("cha82", duelRequestsEnabled), READS("cha48", showHelm()), READS("cha93", showMount()),
       READS("cha133", showBody()), READS("cha134", showAccessory())});
  // Here hasVipgor is a key spelled out in words, without the usual prefix and number.
  ExpectKeys<CharacterData>(
      value, {READS("cha115", nameHasChanged), READS("hasVipgor", hasVipgor), READS("cha48", showHelm()),
              READS("cha93", showMount()), READS("cha133", showBody()), READS("cha134", showAccessory())});
}

TEST(CharacterRecordTest, ReadsItsTexts) {
  // One text has to serve names, tag, token and gender alike, and none of them may have it by
  // default.
  std::string value = "F";
  ExpectKeys<Character>(value, {READS("cha2", name()), READS("cha109", herotag), READS("cha12", gender()),
                                READS("nft2", nftToken)});
  // Mind the key char107: it has an r that the other keys lack, and the record is read under that
  // spelling.
  ExpectKeys<CharacterData>(value,
                            {READS("cha2", name), READS("cha109", herotag), READS("char107", customconsum)});
}

TEST(CharacterRecordTest, ReadsItsDatesAndLists) {
  // Both books must be filled before the record is read. Id 3 stands in each of them, because the
  // same object is sent below as an item and as a consumable modifier.
  Convert<&Books::materialBook>(MaterialBook::Init, "<data><material id='3'/></data>");
  Convert<&Books::consumableBook>(ConsumableBook::Init, "<data><consumable id='3' type='modifiers'/></data>");
  using Objects = std::vector<ServerObject>;
  // The fields of an item are its id, its type and its quantity, so ore is 5 of material 3.
  // Material 4 isn't in the book, which makes lost an item that can't be looked up.
  const ServerObject ore{{"ite0", 3}, {"ite1", 2}, {"ite2", 5}}, lost{{"ite0", 4}, {"ite1", 2}},
      other{{"cha1", 8}, {"cha4", 2}, {"cha2", "Bo"}};
  auto hero = Character::fromServerObject({{"cha1", 1},
                                           {"cha26", "2031-01-01 00:00:00"},
                                           {"cha96", "2031-01-02 00:00:00"},
                                           {"cha75", "2031-01-03T02:00:00+02:00"},
                                           {"cha66", ore},
                                           {"cha16", Objects{ore, {}, lost}},
                                           {"cha95", Objects{lost, ore}},
                                           {"cha108", std::vector{6}},
                                           {"cha74", std::vector{7}},
                                           {"cha11", std::vector{false, true}},
                                           {"cha13", Objects{other}},
                                           {"cha14", Objects{other, other}},
                                           {"cha37", Objects{other}},
                                           {"cha33", Objects{ore}},
                                           {"cha62", Objects{{{"team0", 2}}}},
                                           {"achive0", Objects(3)},
                                           {"gui0", 9},
                                           {"cha17", std::vector<int>(8)},
                                           {"run0", std::vector<int>(9)},
                                           {"moun0", ServerObject{{"moun6", int64_t{0}}}}});

  using namespace std::chrono;
  EXPECT_EQ(hero->dailyDate, sys_days(2031y / 1 / 1));
  EXPECT_EQ(hero->dailyFishingDate(), sys_days(2031y / 1 / 2));
  // The text says 02:00 at an offset of two hours, which is midnight in UTC. If the offset were
  // ignored, the result would be two hours late.
  EXPECT_EQ(hero->nbpDate(), sys_days(2031y / 1 / 3));
  auto* item = MaterialBook::Lookup(3);
  EXPECT_TRUE(hero->adItem->Equals({item, 5}));
  EXPECT_EQ(hero->inventory.items.size(), 2) << "an unknown item has a stack, an entry without one hasn't";
  EXPECT_EQ(hero->getItemQty(item), 5);
  // The list of locked items starts with the unknown one, which must not keep ore from being
  // found. Asking about null is allowed and answers false.
  EXPECT_TRUE(hero->getItemLocked(item) && !hero->getItemLocked(nullptr));
  EXPECT_THAT(hero->eventsWon, testing::ElementsAre(6));
  EXPECT_TRUE(hero->hasPlatform(7));
  // The place in the list is the number of the state: the record has false at 0 and true at 1.
  EXPECT_TRUE(hero->tutorial.GetState(1) && !hero->tutorial.GetState(0));
  EXPECT_EQ(hero->friends->size(), 1);
  // The same hero was sent twice, and requests keeps both entries.
  EXPECT_EQ(hero->requests->size(), 2);
  EXPECT_TRUE(hero->getChatIgnore(8));
  EXPECT_EQ(hero->chatIgnores()[0].name, "Bo");
  EXPECT_EQ(hero->consumableModifiers->size(), 1);
  EXPECT_TRUE(hero->teams.getTeam(2, TeamRules()));
  // Three empty objects still count as three achievements; none is dropped for having no content.
  EXPECT_EQ(hero->characterAchievements.achievements.size(), 3);
  EXPECT_EQ(hero->guildData->id, 9);
  // Lists of zeros and a mount record with a single number are enough for these objects to be
  // made.
  EXPECT_TRUE(hero->equipment && hero->runes() && hero->mounts());
}

TEST(CharacterRecordTest, AnnouncesEachValueUnderItsName) {
// Assigns a default-made value of the type that the getter returns. For gold that writes 0 over
// the 0 a new hero has, and the event is still expected, so a setter must announce even when
// nothing changes.
#define WRITES(what) [](Character& hero) { hero.what = std::decay_t<decltype(hero.what())>(); }
  // Maps an event's name to the writes that must raise it. A new property belongs in the row of
  // its event, or in a row of its own if it brings a new name.
  const std::map<std::string, std::vector<void (*)(Character&)>> writings{
      {"NAME_CHANGE", {WRITES(name)}},
      {"APPEARANCE_CHANGE",
       {WRITES(gender), WRITES(hairID), WRITES(hairColorID), WRITES(skinColorID), WRITES(showHelm),
        WRITES(showMount), WRITES(showBody), WRITES(showAccessory), WRITES(customconsum)}},
      {"LEVEL_CHANGE", {WRITES(level)}},
      {"EXP_CHANGE", {WRITES(exp)}},
      {"CURRENCY_CHANGE", {WRITES(gold), WRITES(credits)}},
      {"POINTS_CHANGE", {WRITES(points)}},
      {"STATS_CHANGE", {WRITES(power), WRITES(stamina), WRITES(agility)}},
      {"ENERGY_CHANGE", {WRITES(energy)}},
      {"TICKETS_CHANGE", {WRITES(tickets)}},
      {"SHARDS_CHANGE", {WRITES(shards)}},
      {"TOKENS_CHANGE", {WRITES(tokens)}},
      {"BADGES_CHANGE", {WRITES(badges)}},
      {"SEALS_CHANGE", {WRITES(extraInfo.seals)}},
      {"CHANGENAME_CHANGE", {WRITES(changename)}},
      {"DAILY_FISHING_DATE_CHANGE", {WRITES(dailyFishingDate)}},
      {"AD_MILLISECONDS_CHANGE", {[](Character& hero) { hero.setAdMilliseconds(-1); }}},
      {"NBP_DATE_CHANGE", {WRITES(nbpDate)}},
      {"AUTO_PILOT_CHANGE", {WRITES(autoPilot)}},
      {"CHAT_CHANGE", {WRITES(chatEnabled), WRITES(chatChannel), WRITES(chatIgnores)}},
      {"LOCKED_ITEMS_CHANGE", {WRITES(lockedItems)}},
      {"RUNES_CHANGE", {WRITES(runes)}},
      {"ENCHANTS_CHANGE", {WRITES(enchants)}},
      {"AUGMENTS_CHANGE", {WRITES(augments)}},
      {"MOUNTS_CHANGE", {WRITES(mounts)}},
      {"DAILY_QUEST_CHANGE", {WRITES(dailyQuests)}},
      {"FAMILIAR_STABLE_CHANGE", {WRITES(familiarStable)}},
      {"FRIEND_CHANGE", {WRITES(friends)}},
      {"REQUEST_CHANGE", {WRITES(requests)}},
      {"CONSUMABLE_MODIFIER_CHANGE", {WRITES(consumableModifiers)}},
      {"GUILD_CHANGE", {WRITES(guildData)}}};
  for (const auto& [event, writes] : writings)
    for (auto write : writes) {
      // A new hero for each write, so that listeners and values of one case don't reach into the
      // next.
      Character hero;
      // Makes the later write of a default level a real change from 1 to 0. It comes before the
      // listeners are added, so it isn't heard itself.
      hero.level = 1;
      // Names are strung together in the order they are heard, so the comparison fails on a
      // missing event, on a second one from the table and on a repeat: gold announced twice would
      // give CURRENCY_CHANGECURRENCY_CHANGE.
      std::string heard;
      // Listens to the whole table and not just to the expected event. The lambda refers to a key
      // of writings, which lives on after the turn of the loop that added the listener.
      for (const auto& name : writings | std::views::keys)
        hero.AddListener(name, &hero, [&] { heard += name; });
      write(hero);
      EXPECT_EQ(heard, event);
    }
}

}  // namespace
