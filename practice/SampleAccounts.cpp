#include "practice/SampleAccounts.h"

#include "core/util/Codec.h"
#include "net/ServerConstants.h"
#include "practice/Hero.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

constexpr auto secretHex = "7c41e09b";  // as in the client's environment

struct SampleHero {
  const char* name;
  bool male;
  int hair, hairColor, skin, level, power, stamina, agility, zoneCompleted;
  std::vector<int> equipment;  // ids of EquipmentBook.xml, by slot
};
const SampleHero mara{"Mara", false, 5, 8, 0, 24, 12, 18, 36, 2, {12, 0, 32, 41, 51, 56, 60, 0}};
const SampleHero rowan{"Rowan", true, 3, 4, 1, 17, 28, 22, 8, 1, {9, 72, 70, 71, 50, 55, 60, 0}};
const SampleHero isolde{"Isolde", false, 14, 0, 4, 9, 20, 8, 10, 1, {13, 23, 34, 44, 51, 55, 62, 0}};
const SampleHero aldric{"Aldric", true, 2, 2, 0, 1, 6, 6, 6, 0, {1, 20, 0, 40, 0, 0, 0, 0}};

struct Sample {
  std::string_view email;
  std::vector<SampleHero> heroes;
  bool onTheWay;
};
const Sample samples[] = {{"mara@example.org", {mara, rowan, isolde}, false},
                          {"aldric@example.org", {aldric}, true}};

int MakeHero(World& world, int account, const SampleHero& hero) {
  auto record = NewHero(world, account,
                        {{CHARACTER_NAME, hero.name},
                         {CHARACTER_GENDER, hero.male},
                         {CHARACTER_HAIR, hero.hair},
                         {CHARACTER_HAIR_COLOR, hero.hairColor},
                         {CHARACTER_SKIN_COLOR, hero.skin}});
  record.Put(CHARACTER_LEVEL, hero.level)
      .Put(CHARACTER_POWER, hero.power)
      .Put(CHARACTER_STAMINA, hero.stamina)
      .Put(CHARACTER_AGILITY, hero.agility)
      .Put(CHARACTER_ZONE_COMPLETED, hero.zoneCompleted)
      .Put(CHARACTER_EQUIPMENT, hero.equipment);
  int id = record.GetInt(CHARACTER_ID);
  world.records.Put("hero/" + std::to_string(id), record);
  return id;
}

}  // namespace

ServerObject SampleAccount(World& world, const std::string& email) {
  auto sample = std::ranges::find(samples, email, &Sample::email);
  if (sample == std::end(samples)) return {};
  int player = world.records.NextId();
  std::vector<int> heroes;
  for (auto& hero : sample->heroes) heroes.push_back(MakeHero(world, player, hero));
  ServerObject account{{PLAYER_ID, player},
                       {PLAYER_PASSWORD, stelmaran::Util::MD5(std::string("lantern") + secretHex)},
                       {"heroes", heroes}};
  if (sample->onTheWay) account.Put("chosen", heroes.front());
  world.records.Put("account/" + email, account);
  return account;
}

}  // namespace practice
