// "cross pier": whatever the server has to say to a hero who is there, he can go on. He comes from the town,
// hears one thing, does what a beginner would, and is free again: he walks, and the server answers. "cross
// pier fight" is one of them. Both tables are steps of walks, with two words of their own:
//   summon 2     # the server puts the hero into that place of the book
//   hangup       # it ends his session
#include "net/areas/GameDALC.h"
#include "practice/Scenes.h"
#include "practice/dungeon/Run.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/Sight.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;

namespace driver {

namespace {

// One row of a table: the name that is typed after "cross", and the steps that are taken in order.
// In the first table they bring the hero from the town to a place, in the second they let
// something happen to him. A place without steps is the town itself.
struct Steps {
  std::string_view name;
  std::vector<std::string> steps;
};

// clang-format off
const Steps places[] = {
    {"town", {}},
    {"question", {"key Escape", "see DialogWindow"}},
    {"gates", {"use guild_house", "see TransitionScreen"}},
    {"hall", {"use guild_house", "in guild", "gone TransitionScreen"}},
    {"editor", {"use guild_house", "in guild", "click editBtn", "see InstanceGuildHallInterface"}},
    {"lake", {"use boat", "in fishing", "gone TransitionScreen"}},
    {"pier", {"use boat", "in fishing", "gone TransitionScreen", "wait 2", "explore until town", "click fishingTile", "explore until FishingWindow/playBtn", "click FishingWindow/playBtn", "within 30 see startBtn"}},
    {"cast", {"click fishingTile", "wait 2", "explore until FishingWindow/playBtn", "click FishingWindow/playBtn", "within 30 click startBtn", "wait 0.8", "click castBtn"}},
    {"catch", {"hero Mara bite 2", "click fishingTile", "wait 2", "explore until FishingWindow/playBtn", "click FishingWindow/playBtn", "within 30 click startBtn", "wait 0.8", "click castBtn", "within 20 see InstanceFishingCatchingScreen"}},
    {"armory", {"click friendsTile", "click friendList/=Tobias", "click CharacterProfileWindow/armoryBtn", "in player_armory", "gone TransitionScreen"}},
    {"room", {"visitor hosts", "visitor calls", "click banner/=Accept", "see BrawlRoomWindow"}},
    {"dungeon", {"include enter-node 4", "click acceptBtn", "in-dungeon ashvale_caves"}},
    {"way-out", {"include enter-node 4", "click acceptBtn", "in-dungeon ashvale_caves", "click DungeonUI/closeBtn", "see DialogWindow"}},
    {"loot", {"include enter-node 4", "click acceptBtn", "in-dungeon ashvale_caves", "click DungeonUI/closeBtn", "click yesBtn", "see DefeatableVictoryWindow"}},
    {"merchant", {"include enter-node 4", "click acceptBtn", "in-dungeon ashvale_caves", "explore until DungeonMerchantWindow"}},
    {"fight", {"fight goblins", "within 30 turn"}},
    {"capture", {"fight kobolds", "within 30 turn", "within 120 strike 1", "see BattleCaptureWindow"}},
    {"results", {"fight goblins", "within 30 turn", "within 120 strike 1", "see VictoryWindow"}},
};

// The steps marked "maybe" depend on where the hero stands: a banner or a notice may not be there
// to click, and the crossing goes on all the same.
const Steps news[] = {
    {"journey", {"summon 2"}},
    {"exile", {"summon 3"}},
    {"fight", {"maybe within 0.1 fight kobolds gauntlet", "wait 3"}},
    {"challenge", {"visitor leaves", "hero Wanda level 12", "visitor challenges", "maybe within 3 click GameNotification/=Accept", "wait 1", "visitor goes"}},
    {"call", {"visitor hosts", "visitor calls", "maybe within 3 click banner/=Accept", "wait 1", "visitor goes"}},
    {"brawl", {"visitor hosts", "visitor calls", "maybe within 3 click banner/=Accept", "maybe within 3 click readyBtn", "visitor starts", "wait 3", "visitor goes"}},
    {"expulsion", {"visitor leaves", "hero Wanda guild 901 0", "visitor expels", "wait 1", "visitor goes"}},
    {"hangup", {"hangup", "within 20 click DialogWindow/acceptBtn", "within 20 gone DialogWindow"}},
    {"midnight", {"pass 1d"}},
};
// clang-format on

// ---- what the server does

std::string Summon(const Words& words) {
  // The ID and the place are read here and captured by value, so the work inside the server's
  // world needs nothing from the client. A missing word or one that isn't a number throws before
  // the world is touched.
  InPracticeWorld([id = Character::Playing()->id, place = std::stoi(words.at(1))](practice::World& world) {
    // The hero has to be signed in, as the result isn't tested.
    practice::Session& player = *world.FindHero(id);
    // The room is left while the run still exists, because it is known only through the run, which
    // the next line removes. A hero without a run skips this.
    if (auto run = practice::Run::Of(player)) player.LeaveRoom(run->room);
    world.runs.erase(id);
    // Pushed without a request from the client, so it can reach the hero in the middle of whatever
    // he is doing.
    player.Push(ServerExtension::GAME_DALC, GameDALC::ENTER_INSTANCE, practice::EnterScene(player, place));
  });
  // An empty text means that the word is done. Any other text is the reason why it isn't, as in
  // IsFree.
  return "";
}

std::string HangUp(const Words&) {
  // Ends the session from the server's side, so the client learns of it only through its
  // connection.
  InPracticeWorld([id = Character::Playing()->id](practice::World& world) { world.FindHero(id)->Hangup(); });
  return "";
}

// ---- and what becomes of the hero

std::string IsFree(const Words&) {
  // Goes from the coarse to the fine and returns the first reason that keeps the hero from being
  // free.
  auto& project = Current::project();
  auto& place = project.instance;
  if (project.battle || project.dungeon) return "he is in a fight or a dungeon";
  // Guards the lines below, which follow the place without a test, and Stroll, which needs its
  // focus.
  if (!place || !place->running() || !place->focus) return "he is nowhere";
  if (!place->allowMovement) return "he may not walk";
  // The town's own tiles have to be back, and after that nothing of the other screens may remain.
  // Either check alone would miss a screen that was only half changed.
  for (auto missing : {"settingsTile", "currencyGoldTile", "chatTile"})
    if (!Find(missing)) return std::string(missing) + " is away";
  for (auto left : {"TransitionScreen", "BattleUI", "DungeonUI", "InstanceFishingInterface"})
    if (Find(left)) return std::string(left) + " is still there";
  if (GameData::instance().main->isLoading()) return "he waits for something";
  // Even if all looks well on the screen, a request that is still open means that he isn't free.
  return place->extension->waiting ? "the server doesn't answer" : "";
}

// Proves that the hero can really walk. It tries four directions and is content with the first
// that brings him to another tile, so a wall on one side is no failure.
engine::Routine Stroll() {
  // Looks the tile up anew at each call, as the hero's place may change while the routine waits.
  auto tile = [] { return Current::project().instance->focus->tile; };
  for (auto key : {"A", "D", "W", "S"}) {
    Tile* from = tile();
    co_await WalkPlayer::Take(fmt::format("key {} 0.5", key));
    // Gives the step time to end before the tiles are compared.
    co_await engine::RealSeconds(1);
    if (tile() != from) co_return;
  }
  throw WalkPlayer::Failure("he can't walk");
}

// Takes one hero through one crossing: signs him in, brings him to the place, lets the event
// happen, and checks that he is free. The references have to outlive each wait of the routine,
// which they do because they point into the two constant tables.
engine::Routine CrossOne(const Steps& place, const Steps& call) {
  // Comes before the login, so he is in the guild when he enters. The guild hall needs that, and
  // so does the expulsion, for which Wanda is put into the same guild 901.
  co_await WalkPlayer::Take("hero Mara guild 901 1");
  for (auto step : {"account Mara", "open Main", "login Mara", "in town", "gone TransitionScreen", "wait 1",
                    "explore until town"})
    co_await WalkPlayer::Take(step);
  for (auto& step : place.steps) co_await WalkPlayer::Take(step);
  for (auto& step : call.steps) co_await WalkPlayer::Take(step);
  // Does what a beginner would until he is back in the town, whatever the place and the event have
  // left open.
  co_await WalkPlayer::Take("explore until town");
  // The hall's editor is left open only by some crossings, so its button is tried briefly and may
  // be absent.
  co_await WalkPlayer::Take("maybe within 0.1 click InstanceGuildHallInterface/closeBtn");
  co_await WalkPlayer::Take("free");
  co_await Stroll();
  co_await WalkPlayer::Take("pass 40s");  // in which whatever was never answered would end the session
  // Asked a second time, because a session that ends during those 40 seconds would have passed the
  // first check.
  co_await WalkPlayer::Take("free");
}

// Crosses one place with one event or, without a third word, with all nine in turn. The words are
// taken by value, since the routine still reads them after it has waited.
engine::Routine Cross(Words words) {
  auto* place = std::ranges::find(places, words.at(1), &Steps::name);
  // An unknown place stops the walk at once, unlike a crossing that fails, which is only noted.
  if (place == std::end(places)) throw std::invalid_argument("no such place");
  for (auto& call : news) {
    if (words.size() > 2 && words[2] != call.name) continue;
    // A failure ends only its own crossing. It is noted with the place, the event and what the
    // screen says, and the next event starts again from the login. Other exceptions aren't caught
    // and end the whole walk.
    try {
      co_await CrossOne(*place, call);
    } catch (const WalkPlayer::Failure& failure) {
      WalkPlayer::NoteFault(
          fmt::format("cross {} {}: {}: {}", place->name, call.name, failure.what(), ScreenSays()));
    }
  }
}

// Makes the three functions words of a walk, so CrossOne can take "free" as a step like any other.
const engine::Walk::Word crossingWords[] = {{"summon", Summon}, {"hangup", HangUp}, {"free", IsFree}};
const Deed crossing{"cross", AtOnce, Cross};

}  // namespace

}  // namespace driver
