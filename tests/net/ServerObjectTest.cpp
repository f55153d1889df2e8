/*
 * Checks how ServerObject keeps typed values under ordered keys and carries them to bytes and
 * back. Encoded gives the bytes, Decode takes them and returns an empty optional for anything
 * malformed, and FromJson builds an object from text under similar rules. The typed getters report
 * no error: a key that is missing or holds an unsuitable kind reads as zero or empty. Most tests
 * share the constant hero, so one that changes something works on a copy.
 */
#include "net/ServerObject.h"

#include <gmock/gmock.h>

#include <random>

using stelmaran::ServerObject;
using testing::ElementsAre;
using testing::IsEmpty;
using namespace std::literals;
using namespace stelmaran::ServerConstants;

namespace {

// The s suffix keeps both bytes of "raw"; a plain literal would end at its first zero. The energy
// is more than an int can hold, so it is stored as a long. "none" leaves no field at all, since
// putting null stores nothing.
const ServerObject hero{{CHARACTER_ID, 12},
                        {CHARACTER_NAME, "Mára"},
                        {CHARACTER_ENERGY, 5'000'000'000},
                        {CHARACTER_AUTO_PILOT, true},
                        {"spd", 1.5f},
                        {"mult", 0.1},
                        {"raw", ServerObject::Value::Bytes("\0\xff"s)},
                        {"none", nullptr},
                        {"ids", std::vector{1, -2}},
                        {"uids", std::vector{int64_t{1} << 40}},
                        {"flags", std::vector{true, false}},
                        {"names", std::vector{"a"s, ""s, "жук"s}},
                        {CHARACTER_INVENTORY, std::vector{ServerObject{{ITEM_ID, 7}}, ServerObject{}}},
                        {"room", ServerObject{{"inner", ServerObject{{"deep", 3}}}}}};

TEST(ServerObjectTest, EveryKindSurvivesTheWire) {
  auto read = ServerObject::Decode(std::string(hero.Encoded()));
  ASSERT_TRUE(read);
  // Equality alone would miss a value already spoilt when hero was built, so the getters below
  // compare with the literals too.
  EXPECT_EQ(*read, hero);
  EXPECT_EQ(read->GetInt(CHARACTER_ID), 12);
  EXPECT_EQ(read->GetText(CHARACTER_NAME), "Mára");
  EXPECT_EQ(read->GetLong(CHARACTER_ENERGY), 5'000'000'000);
  EXPECT_TRUE(read->GetBool(CHARACTER_AUTO_PILOT));
  EXPECT_EQ(read->GetFloat("spd"), 1.5f);
  EXPECT_EQ(read->GetDouble("mult"), 0.1);
  EXPECT_EQ(read->GetBytes("raw"), "\0\xff"s);
  EXPECT_THAT(read->GetInts("ids"), ElementsAre(1, -2));
  EXPECT_THAT(read->GetLongs("uids"), ElementsAre(int64_t{1} << 40));
  EXPECT_THAT(read->GetBools("flags"), ElementsAre(true, false));
  EXPECT_THAT(read->GetTexts("names"), ElementsAre("a", "", "жук"));
  ASSERT_EQ(read->GetObjects(CHARACTER_INVENTORY).size(), 2);
  EXPECT_EQ(read->GetObjects(CHARACTER_INVENTORY)[0].GetInt(ITEM_ID), 7);
  EXPECT_EQ(read->GetObject("room").GetObject("inner").GetInt("deep"), 3);
}

TEST(ServerObjectTest, WhatIsAbsentOrOfAnotherKindReadsEmpty) {
  // Three ways to have no value: never put, put as null, and present as bytes, which even GetText
  // doesn't take for a text.
  for (auto key : {"absent", "none", "raw"}) {
    EXPECT_EQ(hero.GetInt(key), 0);
    EXPECT_EQ(hero.GetLong(key), 0);
    EXPECT_EQ(hero.GetDouble(key), 0);
    EXPECT_FALSE(hero.GetBool(key));
    EXPECT_EQ(hero.GetText(key), "");
    EXPECT_THAT(hero.GetInts(key), IsEmpty());
    EXPECT_THAT(hero.GetObjects(key), IsEmpty());
    EXPECT_TRUE(hero.GetObject(key).Empty());
  }
  EXPECT_FALSE(hero.Has("absent"));
  EXPECT_FALSE(hero.Has("none"));
  // A stored zero reads like an absent key, so only Has tells them apart. The round brackets keep
  // the macro from splitting the list at its comma.
  EXPECT_TRUE(ServerObject({{"zero", 0}}).Has("zero"));
}

TEST(ServerObjectTest, ANumberOfAnotherSizeCountsWhereItFits) {
  EXPECT_EQ(hero.GetLong(CHARACTER_ID), 12);
  EXPECT_EQ(hero.GetDouble(CHARACTER_ENERGY), 5e9);
  EXPECT_EQ(hero.GetDouble("spd"), 1.5);
  EXPECT_THAT(hero.GetLongs("ids"), ElementsAre(1, -2));
  ServerObject longs{{"id", int64_t{12}}, {"ids", std::vector{int64_t{1}, int64_t{-2}, int64_t{1} << 40}}};
  EXPECT_EQ(longs.GetInt("id"), 12);
  // What doesn't fit an int becomes 0 but keeps its place, so the indexes still match those of the
  // longs.
  EXPECT_THAT(longs.GetInts("ids"), ElementsAre(1, -2, 0));
  // Cutting 5'000'000'000 down to 32 bits would give 705032704, a believable wrong number; 0 is
  // returned instead.
  EXPECT_EQ(hero.GetInt(CHARACTER_ENERGY), 0);
}

TEST(ServerObjectTest, KeysKeepTheirOrderAndASecondPutReplaces) {
  ServerObject object{{"b", 1}, {"a", 2}, {"c", 3}};
  // Null removes "b", and "a" keeps its place although its value grows and changes kind. "c" comes
  // after it and must still read 3.
  object.Put("a", "longer than before").Put("b", nullptr).Put("d", 4);
  EXPECT_THAT(object.Keys(), ElementsAre("a", "c", "d"));
  EXPECT_EQ(object.GetText("a"), "longer than before");
  EXPECT_EQ(object.GetInt("c"), 3);
}

TEST(ServerObjectTest, AChangeStaysWithItsCopy) {
  ServerObject sent = hero, room = hero.GetObject("room");
  sent.Put(CHARACTER_ID, 13);
  room.Put("more", true);
  EXPECT_EQ(hero.GetInt(CHARACTER_ID), 12);
  EXPECT_FALSE(hero.GetObject("room").Has("more"));
  ServerObject moved = std::move(sent);
  EXPECT_EQ(moved.GetInt(CHARACTER_ID), 13);
  // The language promises little about an object that was moved from; this class promises that it
  // is empty.
  EXPECT_TRUE(sent.Empty());
}

TEST(ServerObjectTest, BuildsFromJson) {
  auto object =
      ServerObject::FromJson(R"({"i": 1, "l": 3000000000, "d": 0.5, "t": "x", "n": null, "b": [true],
    "li": [1, 3000000000], "o": {"a": [{"z": 1}, {}]}, "e": []})");
  ASSERT_TRUE(object);
  // 3000000000 is above 2147483647, so "l" becomes a long, and one such number makes longs of the
  // whole array "li". The null is dropped, and an empty array equals an empty array of ints.
  EXPECT_EQ(*object,
            (ServerObject{{"i", 1},
                          {"l", 3'000'000'000},
                          {"d", 0.5},
                          {"t", "x"},
                          {"b", std::vector{true}},
                          {"li", std::vector<int64_t>{1, 3'000'000'000}},
                          {"o", ServerObject{{"a", std::vector{ServerObject{{"z", 1}}, ServerObject{}}}}},
                          {"e", std::vector<int>{}}}));
  std::string deep = "{}";
  // Makes 41 objects inside one another, more than the 32 levels that Decode accepts.
  for (int i = 0; i < 40; ++i) deep = "{\"a\":" + deep + "}";
  for (auto wrong : {"", "{", "[1]", "7", R"({"a": [1, "b"]})", R"({"a": [0.5]})", deep.c_str()})
    EXPECT_FALSE(ServerObject::FromJson(wrong)) << wrong;
}

TEST(ServerObjectTest, MendsABadTextOfOurOwn) {
  // The first bad byte isn't followed by the rest of its letter, and the last one begins a letter
  // of two bytes that is cut off. Each becomes a question mark, because Decode would refuse the
  // whole message for either.
  ServerObject object{{"name", "M\xe1ra жу\xd0"}};
  EXPECT_EQ(object.GetText("name"), "M?ra жу?");
  EXPECT_TRUE(ServerObject::Decode(std::string(object.Encoded())));
}

// Fields written by hand: kind, size of the key, key, value.
TEST(ServerObjectTest, RefusesWhatIsWrongWithTheBytes) {
  auto nested = [](int depth) {
    ServerObject object;
    // The right side is complete before it is assigned, so the old object ends up inside the new
    // one. nested(1) is a single empty object, and nested(32) runs the loop 31 times.
    for (int i = 1; i < depth; ++i) object = {{"o", object}};
    return std::string(object.Encoded());
  };
  // These two lie just inside the limits, 32 levels and a key of 0x40 = 64 bytes; the table below
  // has 33 levels and 0x41 = 65 bytes.
  EXPECT_TRUE(ServerObject::Decode(nested(32)));
  EXPECT_TRUE(ServerObject::Decode("\x02\x40"s + std::string(64, 'k') + "1234"));
  // Sizes of values take four bytes, the lowest first. The bad texts are a slash in two bytes
  // where one is enough, half of a surrogate pair (U+D800) and U+110000, one past the last code
  // point. The literal with "12345" is split because \0 followed by 12 would be read as one octal
  // escape.
  for (const auto& [what, bytes] : std::initializer_list<std::pair<const char*, std::string>>{
           {"unknown kind", "\x0e\x01k\0\0\0\0"s},
           {"kind above 127", "\xff\x01k\0\0\0\0"s},
           {"cut after the kind", "\x02"s},
           {"cut key", "\x02\x05key"s},
           {"key too long", "\x02\x41"s + std::string(65, 'k') + "1234"},
           {"key not UTF-8", "\x01\x01\xff\x01"s},
           {"cut number", "\x02\x01k123"s},
           {"trailing byte", "\x02\x01k1234\x02"s},
           {"flag that is neither", "\x01\x01k\x02"s},
           {"text longer than the message", "\x06\x01k\xff\xff\xff\xffx"s},
           {"text not UTF-8", "\x06\x01k\x01\0\0\0\x80"s},
           {"overlong slash", "\x06\x01k\x02\0\0\0\xc0\xaf"s},
           {"half a pair", "\x06\x01k\x03\0\0\0\xed\xa0\x80"s},
           {"beyond the last letter", "\x06\x01k\x04\0\0\0\xf4\x90\x80\x80"s},
           {"ints of five bytes",
            "\x0a\x01k\x05\0\0\0"
            "12345"s},
           {"texts cut inside", "\x0c\x01k\x05\0\0\0\x02\0\0\0x"s},
           {"wrong object in an array", "\x0d\x01k\x05\0\0\0\x01\0\0\0x"s},
           {"too deep", nested(33)}})
    EXPECT_FALSE(ServerObject::Decode(bytes)) << what;
}

// Whatever the bytes, decoding neither crashes nor reads beyond them, and what it accepts can be read whole.
TEST(ServerObjectTest, SurvivesRandomDamage) {
  // A fixed seed and a generator defined by the standard give the same damage on each run, so a
  // failure can be repeated.
  std::minstd_rand random(7);
  for (int round = 0; round < 20000; ++round) {
    std::string bytes(hero.Encoded());
    // Changes one to four bytes; about a quarter of the rounds then also lose their end, down to
    // nothing at all.
    for (int i = random() % 4; i >= 0; --i) bytes[random() % bytes.size()] = char(random());
    if (random() % 4 == 0) bytes.resize(random() % bytes.size());
    auto object = ServerObject::Decode(bytes);
    if (!object) continue;
    for (const auto& key : object->Keys()) {
      // The results don't matter. Reading arrays walks through their inner sizes, where a wrong
      // one that Decode had let through would lead past the end.
      object->GetLongs(key);
      object->GetTexts(key);
      object->GetObjects(key);
      object->GetDouble(key);
    }
  }
}

}  // namespace
