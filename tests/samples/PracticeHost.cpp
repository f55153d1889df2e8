// Walks bring their own practice server, so that it can go away and come back: "server start", "server stop".
// The device knows an account there and goes straight to the town; after "server start fresh" it knows none.
// "server start phone" also brings the stand-ins for a phone's services, and with them Mara.
// The logos take longer than most walks, and play only after "server start logos".
// After "server withholds 21 4" the next reply or push of that kind, area 21 and action 4, never comes; after
// "server withholds each" the first reply of every kind doesn't.
// "server refuses 12 3" says no to every request of that kind, "server refuses 12 3 1" to the next one,
// "server refuses dungeon 3" to what is asked in a dungeon's room. "server refuses" says no to all that is
// asked from then on, but lets the hero travel and read his own record; "server refuses a third" to about
// every third. "server dies before" ends it when the next request comes, "server dies after" between its work
// and its reply. After "server spoils 7" it is careless with its messages (practice/Spoiler.h), also when it
// comes back.
// "server habit slow" gives it a habit of other servers (practice/World.h), and STELMARAN_HABIT=slow gives that to
// the servers of all walks.
#include "tests/samples/PracticeHost.h"

#include <atomic>
#include <cstdlib>

#include "data/config/EnvironmentManager.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/DungeonExtension.h"
#include "engine/system/Walk.h"
#include "net/ServerExtension.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Answers.h"
#include "practice/PracticeServer.h"
#include "practice/SampleAccounts.h"
#include "practice/SetUp.h"
#include "startup/Current.h"
#include "tests/samples/Audit.h"
#include "tests/samples/PretendPhone.h"
#include "tests/support/TempFolder.h"

using namespace stelmaran;

namespace {

std::unique_ptr<practice::PracticeServer> server;
bool serverChanged = false;
std::atomic<bool> serverHasDied = false;
std::optional<unsigned> spoilSeed;
bool withholdsEach = false;
std::atomic<int> refusesOneIn = 0;
std::set<std::pair<std::string, int>> refusedKinds;

const practice::Answers::Gate refusals([](practice::Session&, const ServerObject& request) {
  const int area = request.GetInt(ServerConstants::DALC_ID);
  const bool reads = area == ServerExtension::CHARACTER_DALC &&
                     request.GetInt(ServerConstants::ACTION_TYPE) == CharacterDALC::GET_PROFILE;
  static practice::Dice luck(1);
  const bool spares = area == ServerExtension::GAME_DALC || area == ServerExtension::USER_DALC ||
                      area == ServerExtension::PLAYER_DALC || (reads && refusesOneIn == 1);
  return refusesOneIn && !spares && luck.Below(size_t(refusesOneIn.load())) == 0
             ? practice::Refuse(practice::Refusal::NOT_ALLOWED)
             : practice::Reply();
});

void DieAtNextRequest(bool afterItsWork, std::vector<int> areaAndAction) {
  server->Do([=](practice::World& world) {
    world.onRequest = [=, &world](const ServerObject& request) {
      std::vector asked{request.GetInt(ServerConstants::DALC_ID),
                        request.GetInt(ServerConstants::ACTION_TYPE)};
      if (!areaAndAction.empty() && asked != areaAndAction && !serverHasDied) return;
      world.silent = true;
      for (auto* session : world.sessions) session->Hangup();
      if (serverHasDied.exchange(true) || !afterItsWork) throw std::runtime_error("the server is dead");
    };
  });
}

// Between two frames of a stepped clock the client waits, and can be asked what it awaits.
bool IsAwaited(const ServerObject& request) {
  auto* area = BaseDALC::Find(request.GetInt(ServerConstants::DALC_ID));
  return !request.Has(ServerConstants::DALC_ID) || area->Awaits(request.GetInt(ServerConstants::ACTION_TYPE));
}

// Also when it comes back.
void AdoptHabit(const std::string& name = "") {
  using enum practice::Habit;
  static const std::map<std::string, practice::Habit> habits{
      {"none", None}, {"early", Early}, {"late", Late}, {"sparse", Sparse}, {"curt", Curt}, {"slow", Slow}};
  static const char* forAll = std::getenv("STELMARAN_HABIT");
  static auto habit = habits.at(forAll ? forAll : "none");
  if (!name.empty()) habit = habits.at(name);
  server->Do([](practice::World& world) {
    world.habit = habit;
    world.isAwaited = IsAwaited;
  });
}

void WithholdEach() {
  static std::set<std::pair<int, int>> known;  // also when it comes back
  withholdsEach = true;
  server->Do([](practice::World& world) {
    world.onRequest = [&world](const ServerObject& request) {
      std::pair kind{request.GetInt(ServerConstants::DALC_ID), request.GetInt(ServerConstants::ACTION_TYPE)};
      if (request.Has(ServerConstants::DALC_ID) && known.insert(kind).second) world.withheld.insert(kind);
    };
  });
}

std::string Serve(const std::vector<std::string>& words) {
  static TempFolder players;
  // It comes back with the same players and ports.
  static practice::PracticeServer::Settings settings{.data = players.path};
  serverChanged = true;
  if (words.at(1) == "stop") {
    server.reset();
  } else if (words.at(1) == "dies") {
    DieAtNextRequest(words.at(2) == "after", practice::SetUp::Numbers(std::span(words).subspan(3)));
  } else if (words.at(1) == "withholds") {
    if (words.at(2) == "each") return WithholdEach(), "";
    server->Do([&](practice::World& world) {
      world.withheld.emplace(std::stoi(words.at(2)), std::stoi(words.at(3)));
    });
  } else if (words.at(1) == "refuses") {
    if (words.size() == 2) return refusesOneIn = 1, "";
    if (words.at(2) == "a") return refusesOneIn = 3, "";
    std::string area =
        words.at(2) == "dungeon" ? std::string(ServerExtension::DUNGEON_EXTENSION) : words.at(2);
    refusedKinds.emplace(area, std::stoi(words.at(3)));
    int times = words.size() > 4 ? std::stoi(words.at(4)) : std::numeric_limits<int>::max();
    server->Do([&](practice::World& world) { world.refused[{area, std::stoi(words.at(3))}] = times; });
  } else if (words.at(1) == "habit") {
    AdoptHabit(words.at(2));
  } else if (words.at(1) == "spoils") {
    spoilSeed = std::stoi(words.at(2));
    if (server) server->Spoil(*spoilSeed);
  } else {
    server = std::make_unique<practice::PracticeServer>(settings);
    if (spoilSeed) server->Spoil(++*spoilSeed);
    if (withholdsEach) WithholdEach();
    AdoptHabit();
    settings.port = server->Port();
    settings.http = server->HttpPort();
    setenv("STELMARAN_SERVER", fmt::format("http://localhost:{}", settings.http).c_str(), true);
    EnvironmentManager::instance().forceInit();
    if (words.back() == "phone") UsePretendPhone();
    auto& device = Current::device();
    device.newsVersion = "1";  // seen already
    device.logosDisabled = words.back() != "logos";
    if (words.back() != "fresh" && words.back() != "phone" && device.email.get().empty()) {
      device.email = "aldric@example.org";
      device.password = ServerExtension::GenerateHash("lantern");
    }
  }
  return "";
}

// "hero Mara gold 500": before the login it is what the hero has, later a change that the client doesn't hear
// of.
std::string SetUpHero(const std::vector<std::string>& words) {
  if (!server) return "no server runs";
  std::string fault;
  auto setUp = [&](practice::World& world) {
    auto change = [&](auto& hero) { practice::SetUp::Apply(world, hero, std::span(words).subspan(2)); };
    try {
      if (!world.ChangeHero(practice::HeroNamed(world, words.at(1)), change)) fault = "there is no such hero";
    } catch (const std::exception& error) {
      fault = error.what();
    }
  };
  driver::Audit::BehindClientsBack([&] { server->Do(setUp); });
  return fault;
}

const engine::Walk::Word heroWord{"hero", SetUpHero};
const bool serverWord = engine::Walk::Words().emplace("server", Serve).second;

}  // namespace

bool HasPracticeServer() { return server != nullptr; }
bool ServerSpoils() { return spoilSeed.has_value(); }
bool ServerWithholds() { return withholdsEach; }
bool ServerRefusesGear() {
  using Characters = CharacterDALC;
  static const std::set<int> saves{Characters::SAVE_EQUIPMENT,
                                   Characters::MOUNT_COSMETIC,
                                   Characters::UPDATE_ARMORY,
                                   Characters::ARMORY_RUNE_EXCHANGE,
                                   Characters::UPDATE_ARMORY_RUNES,
                                   Characters::UPDATE_ARMORY_ENCHANTS,
                                   Characters::DO_CHARACTER_EQUIPMENT_GLOBAL_SAVE};
  return refusesOneIn || std::ranges::any_of(refusedKinds, [](auto& kind) {
           return kind.first == "1" && saves.contains(kind.second);
         });
}
bool ServerRefusesCoins() {
  return refusedKinds.contains(
      {std::string(ServerExtension::DUNGEON_EXTENSION), DungeonExtension::OBJECT_ACTIVATE});
}
int PracticePort(int instance) { return server->Port(instance); }

void InPracticeWorld(const std::function<void(practice::World&)>& task) {
  server->Do(task);
  serverChanged = true;
}

void KeepServerInStep() {
  bool news = server && server->CatchUp();
  LinkClient::Exchange(std::exchange(serverChanged, false) || news);
  if (serverHasDied.exchange(false)) server.reset();
}

void ClosePracticeServer() { server.reset(); }
