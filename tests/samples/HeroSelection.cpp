// Hero selection with the answer that a server would give.
#include "net/PlayerDALC.h"
#include "practice/SampleAccounts.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

void ShowHeroes(WindowGenerator& windows, size_t count) {
  LoadSampleWorld();
  practice::World world("", "", 1);
  std::vector<ServerObject> heroes;
  for (int id : practice::SampleAccount(world, "mara@example.org").GetInts("heroes"))
    heroes.push_back(world.records.Get(fmt::format("hero/{}", id)));
  heroes.resize(count);
  heroes.emplace_back();  // a free place
  windows.NewHeroSelectWindow(nullptr, true);
  PlayerDALC::instance().dispatch(PlayerDALC::GET_CHARACTER_LIST, {{"pla14", heroes}});
}

const Sample heroSelection[] = {
    {"HeroSelectWindow", [](auto& windows) { ShowHeroes(windows, 3); }},
    {"FirstHero", [](auto& windows) { ShowHeroes(windows, 0); }},
};

}  // namespace
