#include "practice/SampleAccounts.h"

#include "character/IMXG0Data.h"
#include "core/util/Codec.h"
#include "net/ServerConstants.h"
#include "practice/Campaign.h"
#include "practice/Hero.h"

using namespace stelmaran::ServerConstants;
using stelmaran::NFTState;

namespace practice {

namespace {

constexpr auto secretHex = "7c41e09b";  // as in the client's environment
constexpr int publisher = 4;            // as a platform

struct SampleHero {
  const char* name;
  bool male;
  int hair, hairColor, skin, level, power, stamina, agility, zoneCompleted;
  std::vector<int> equipment;  // ids of EquipmentBook.xml, by slot
  const char* nft = nullptr;
  NFTState state = NFTState::basicHero;
};
const SampleHero mara{"Mara", false, 5, 8, 0, 24, 12, 18, 36, 2, {12, 0, 32, 41, 51, 56, 60, 0}};
const SampleHero rowan{"Rowan", true, 3, 4, 1, 17, 28, 22, 8, 1, {9, 72, 70, 71, 50, 55, 60, 0}};
const SampleHero isolde{"Isolde", false, 14, 0, 4, 9, 20, 8, 10, 1, {13, 23, 34, 44, 51, 55, 62, 0}};
const SampleHero aldric{"Aldric", true, 2, 2, 0, 1, 6, 6, 6, 0, {1, 20, 0, 40, 0, 0, 0, 0}};
const SampleHero tamsin{"Tamsin", false, 12, 2, 2, 6, 10, 9, 8, 0, {6, 0, 0, 41, 0, 0, 0, 0}};
const SampleHero corvin{"Corvin", true, 16, 10, 1, 21, 30, 24, 12, 2, {9, 21, 70, 71, 50, 55, 60, 0}};

// Their parts are those of the folders "assets/imx_…".
constexpr auto emberLooks = R"({"name": "Emberwing 7", "rarity": "mythic",
  "puppet": {"skin": "ember", "outfit": "cinder", "eyes": "amber", "hair": "raven", "horn": "ram"},
  "card": {"gen": 1, "frame": "ruby", "background": "embers"}})";
constexpr auto dawnLooks = R"({"name": "Dawnborn 112", "rarity": "legendary",
  "puppet": {"skin": "fair", "outfit": "seraph", "eyes": "azure", "hair": "golden", "halo": "ring"},
  "card": {"gen": 2, "frame": "gold", "background": "dawn"}})";
constexpr auto frostLooks = R"({"name": "Nightveil 48", "rarity": "epic",
  "puppet": {"skin": "pale", "outfit": "night", "eyes": "azure", "mask": "veil", "hair": "silver", "hat": "crown"},
  "card": {"gen": 3, "frame": "silver", "background": "moonlit"}})";
// clang-format off
const SampleHero vesper{"Vesper", true, 1, 0, 0, 31, 44, 26, 20, 2, {14, 0, 0, 0, 51, 56, 0, 0},
                        emberLooks, NFTState::dravolumHero};
const SampleHero unnamed{"", false, 1, 0, 0, 1, 6, 6, 6, 0, {25, 0, 0, 0, 0, 0, 0, 0},
                         dawnLooks, NFTState::dravolumAvatar};
const SampleHero sable{"Sable", false, 1, 0, 4, 14, 18, 14, 22, 1, {16, 24, 0, 0, 50, 55, 0, 0},
                       frostLooks, NFTState::dravolumHeroFrozen};
// clang-format on

struct Sample {
  std::string_view email;
  std::vector<SampleHero> heroes;
  bool onTheWay;
  const SampleHero* rival = nullptr;  // of the publisher's account that was linked to it
};
const Sample samples[] = {{"mara@example.org", {mara, rowan, isolde}, false},
                          {"aldric@example.org", {aldric}, true},
                          {"vesper@example.org", {vesper, unnamed, sable}, false},
                          {"tamsin@example.org", {tamsin}, true, &corvin}};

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
      .Put(CHARACTER_EQUIPMENT, hero.equipment);
  Campaign::Advance(world, record, hero.zoneCompleted, std::min(hero.level / 2, 6));
  // They have seen the whole tutorial, and have had the gift for those who come back.
  constexpr int steps = 133, welcomeBasket = 90, consumable = 4;
  std::vector<ServerObject> inventory = record.GetObjects(CHARACTER_INVENTORY);
  inventory.push_back({{ITEM_ID, welcomeBasket}, {ITEM_TYPE, consumable}, {ITEM_QTY, 0}});
  record.Put(CHARACTER_TUTORIAL, std::vector<bool>(steps, true)).Put(CHARACTER_INVENTORY, inventory);
  int id = record.GetInt(CHARACTER_ID);
  if (hero.nft)
    record.Put(NFT_CHARACTER_RAW_DATA, hero.nft)
        .Put(NFT_CHARACTER_TOKEN, "token-" + std::to_string(id))
        .Put(NFT_CHARACTER_STATE, int(hero.state));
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
  if (sample->rival)
    account.Put("rival", ServerObject{{USER_PLATFORM, publisher},
                                      {USER_ID, email},
                                      {CHARACTER_ID, MakeHero(world, world.records.NextId(), *sample->rival)},
                                      {LINKAGE_PLAYER_CONFLICT, true}});
  world.records.Put("account/" + email, account);
  return account;
}

}  // namespace practice
