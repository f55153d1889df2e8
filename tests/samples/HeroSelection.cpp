// Hero selection and its windows, with the answers that a server would give.
#include "character/profile/CharacterNFTNameChangeWindow.h"
#include "character/profile/CharacterPlatformLinkWindow.h"
#include "net/areas/PlayerDALC.h"
#include "practice/SampleAccounts.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "tests/samples/SampleServer.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

using HeroRecords = std::vector<ServerObject>;

// Returns the records account by account, in the order of the addresses and of each hero list. An
// empty list of addresses gives no records, which is how FirstHero shows a player without heroes.
HeroRecords HeroesOf(std::initializer_list<const char*> emails) {
  LoadSampleWorld();
  // Samples may be opened one after another, so a project that is already there is kept.
  if (!GameData::instance().PROJECT) GameData::instance().Init();
  return FromSampleServer([&](practice::World& world) {
    HeroRecords heroes;
    for (auto* email : emails)
      for (int id : practice::SampleAccount(world, email).GetInts("heroes"))
        heroes.push_back(world.HeroRecord(id));
    return heroes;
  });
}

// The list is taken by value, so the free place is added to a copy. It is added before selected is
// used: with no heroes, heroes[0] is the free place itself.
void ShowHeroes(WindowGenerator& windows, HeroRecords heroes, size_t selected = 0) {
  heroes.emplace_back();  // a free place
  windows.NewHeroSelectWindow(CharacterData::fromServerObject(heroes[selected]), true);
  PlayerDALC::instance().dispatch(PlayerDALC::GET_CHARACTER_LIST, {{PLAYER_CHARACTERS, heroes}});
}

void ShowLink(WindowGenerator& windows) {
  auto heroes = HeroesOf({"mara@example.org"});
  auto& playing = Current::project().character;
  // Mara's first hero plays while the window opens on her second, so her account needs two. The
  // former hero is put back afterwards and later samples find the project as it was.
  auto before = std::exchange(playing, Character::fromServerObject(heroes[0]));
  windows.NewCharacterPlatformLinkWindow(CharacterData::fromServerObject(heroes[1]), 4);
  playing = std::move(before);
}

// ManyHeroes selects place 4, the fifth, so the two accounts together need at least four heroes
// beside the free place.
const Sample heroSelection[] = {
    {"HeroSelectWindow", [](auto& windows) { ShowHeroes(windows, HeroesOf({"mara@example.org"})); }},
    {"FirstHero", [](auto& windows) { ShowHeroes(windows, HeroesOf({})); }},
    {"NFTHeroes", [](auto& windows) { ShowHeroes(windows, HeroesOf({"vesper@example.org"})); }},
    {"ManyHeroes",
     [](auto& windows) { ShowHeroes(windows, HeroesOf({"mara@example.org", "vesper@example.org"}), 4); }},
    {"CharacterNFTNameChangeWindow",
     [](auto& windows) {
       LoadSampleWorld();
       windows.NewCharacterNFTNameChangeWindow();
     }},
    {"CharacterPlatformLinkWindow", ShowLink},
};

}  // namespace
