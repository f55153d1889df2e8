/*
 * Makes accounts and their heroes from the text files of the cast, when they are first asked for.
 * An account's line has its email and then its roles; other lines begin with a role, or "*" for
 * everybody, and go on with a SetUp word and its arguments. SampleAccount stores what it made, and
 * the searches by name or for the whole cast go through it.
 */
#include "practice/SampleAccounts.h"

#include <fstream>
#include <iterator>
#include <sstream>
#include "core/util/Codec.h"
#include "net/ServerConstants.h"
#include "practice/Hero.h"
#include "practice/SetUp.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

constexpr auto secretHex = "7c41e09b";  // as in the client's environment
constexpr int publisher = 4;            // as a platform

using CastLine = std::vector<std::string>;

// The lines of all files, by the files' names; those for everybody come first.
std::vector<CastLine> ReadCast(const World& world) {
  std::error_code none;
  // The set sorts the paths, as a folder is listed in no particular order. A missing folder gives
  // no files instead of an exception, because the error goes into none.
  std::set<std::filesystem::path> files(std::filesystem::directory_iterator(world.root / "cast", none), {});
  std::vector<CastLine> lines;
  for (const auto& path : files) {
    std::ifstream file(path);
    for (std::string text; std::getline(file, text);) {
      std::istringstream words(text.substr(0, text.find(" # ")));
      CastLine line(std::istream_iterator<std::string>(words), {});
      // At least two words remain in a line, which makes line[1] and the subspans elsewhere valid.
      if (line.size() > 1 && line.front() != "#") lines.push_back(std::move(line));
    }
  }
  // Stable, so lines keep their order within both parts, and a role's own lines can override those
  // for everybody.
  std::ranges::stable_partition(lines, [](auto& line) { return line.front() == "*"; });
  return lines;
}

bool IsAccount(const CastLine& line) { return line.front() == "account"; }

// "Corvin" and "Corvin/2" have one name. An avatar has none yet.
int MakeHero(World& world, const std::vector<CastLine>& cast, int account, const std::string& role) {
  auto hero = NewHero(world, account, {{CHARACTER_NAME, role.substr(0, role.find('/'))}});
  for (const auto& line : cast)
    if (line.front() == role || line.front() == "*") SetUp::Apply(world, hero, std::span(line).subspan(1));
  world.records.Put(HeroName(hero.GetInt(CHARACTER_ID)), hero);
  return hero.GetInt(CHARACTER_ID);
}

// "nft 2 {…}": its state, and its looks as JSON.
const SetUp nft{"nft", [](World&, ServerObject& hero, SetUp::Words words) {
                  hero.Put(NFT_CHARACTER_STATE, std::stoi(words.front()))
                      .Put(NFT_CHARACTER_RAW_DATA, fmt::to_string(fmt::join(words.subspan(1), " ")))
                      .Put(NFT_CHARACTER_TOKEN, fmt::format("token-{}", hero.GetInt(CHARACTER_ID)));
                }};

}  // namespace

std::string Digest(const std::string& password) { return stelmaran::Util::MD5(password + secretHex); }

ServerObject SampleAccount(World& world, const std::string& email) {
  // A stored account wins: later edits of the cast don't reach it.
  if (auto made = world.records.Get("account/" + email); !made.Empty()) return made;
  auto cast = ReadCast(world);
  auto line = std::ranges::find_if(cast, [&](auto& line) { return IsAccount(line) && line[1] == email; });
  if (line == cast.end()) return {};

  int player = world.records.NextId();
  ServerObject account{{PLAYER_ID, player}, {PLAYER_PASSWORD, Digest("lantern")}};
  std::vector<int> heroes;
  for (const auto& role : std::span(*line).subspan(2)) {
    // A role with "+" belongs to another player id. It isn't among the account's heroes but is
    // kept as the rival, a conflict of linkage.
    if (role.starts_with('+')) {
      int rival = MakeHero(world, cast, world.records.NextId(), role.substr(1));
      account.Put("rival", ServerObject{{USER_PLATFORM, publisher},
                                        {USER_ID, email},
                                        {CHARACTER_ID, rival},
                                        {LINKAGE_PLAYER_CONFLICT, true}});
    } else {
      heroes.push_back(MakeHero(world, cast, player, role));
    }
  }
  // With several heroes, or none, nothing is chosen yet.
  if (heroes.size() == 1) account.Put("chosen", heroes.front());
  // Written after the heroes: if a line of the cast throws, no account record remains and the next
  // request starts again.
  world.records.Put("account/" + email, account.Put("heroes", heroes));
  return account;
}

void MakeWholeCast(World& world) {
  for (const auto& line : ReadCast(world))
    if (IsAccount(line)) SampleAccount(world, line[1]);
}

// Makes the accounts that have this name as a word of their line, then searches the stored heroes
// in the text order of their records.
int HeroNamed(World& world, const std::string& name) {
  for (const auto& line : ReadCast(world))
    if (IsAccount(line) && std::ranges::count(line, name)) SampleAccount(world, line[1]);
  for (const auto& record : world.records.Names("hero/"))
    if (auto hero = world.records.Get(record); hero.GetText(CHARACTER_NAME) == name)
      return hero.GetInt(CHARACTER_ID);
  return 0;
}

}  // namespace practice
