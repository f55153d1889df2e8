#include "tests/samples/driver/Roamer.h"

#include <sanitizer/common_interface_defs.h>
#include <unistd.h>

#include <csignal>
#include <iomanip>
#include <sstream>

#include "character/Character.h"
#include "engine/input/PointerHandler.h"
#include "engine/motion/Clock.h"
#include "startup/GameData.h"
#include "startup/LaunchOption.h"
#include "tests/samples/driver/Run.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/WindowGenerator.h"

using namespace engine;
using namespace stelmaran;

namespace driver {

namespace {

constexpr double longestWait = 60;  // seconds; the client gives a server thirty
constexpr int longestWayIn = 30;    // turns, after which he remembers his password

// clang-format off
const std::string oddTexts[] = {
    "Mara", "Aldric", "Tobias", "Night Owls", "sword", "a", " ", "1", "3", "0", "-1", "2.5", "99999999999999999999",
    "<b>bold", "</color><size=90>", "%s%n {0} {}", "\"it's\" \\ ; --", "Ünïcödé Жук", "勇者 용사 ผู้กล้า", "🗡️🐉",
    "mara@example.org", std::string(70, 'W'), "and so on and on, for much longer than anybody had thought of"};
// clang-format on

std::string Quoted(const std::string& text) {
  std::ostringstream out;
  out << std::quoted(text);
  return out.str();
}

std::string PointWords(Vector2 point) { return fmt::format("{} {}", point.x, point.y); }

std::string WindowOnTop() {
  auto& windows = GameData::instance().windowGenerator;
  auto* top = windows ? windows->GetLastDialog() : nullptr;
  return top ? top->object()->name : "";
}

bool IsWayOut(const Reachable& thing) { return thing.name.ends_with("closeBtn"); }

// What is printed if the program dies, made ready beforehand.
std::string lastWords;

void SayLastWords() { std::ignore = write(STDERR_FILENO, lastWords.data(), lastWords.size()); }

void ExpectCrash() {
#if __has_feature(address_sanitizer)
  __sanitizer_set_death_callback(SayLastWords);
  const int fatal[] = {SIGABRT};
#else
  const int fatal[] = {SIGABRT, SIGSEGV, SIGFPE, SIGILL};
#endif
  for (int number : fatal)
    std::signal(number, [](int received) {
      SayLastWords();
      std::signal(received, SIG_DFL);
      std::raise(received);
    });
}

LaunchOption stepsOption{"--steps", "N", "of the random player; 300, if not given"};
LaunchOption setUpOption{"--first", "FILE", "a walk that leads the random player to where he begins"};
LaunchOption roamOption{"--roam", "SEED", "plays at random, and looks for faults", [](auto& seed) {
                          int steps = std::atoi(stepsOption.ValueOr("300").c_str());
                          Run(Roamer::Roam(unsigned(std::atoi(seed.c_str())), steps));
                        }};

}  // namespace

Roamer::Roamer(unsigned seed) : luck(seed), name(fmt::format("build/roam-{}", seed)), diary(name + ".walk") {}

Routine Roamer::Roam(unsigned seed, int steps) {
  Roamer roamer(seed);
  ExpectCrash();
  int turn = 0;
  try {
    co_await roamer.LogIn();
    for (; turn < steps; ++turn) {
      int faults = WalkPlayer::FaultCount();
      co_await roamer.TakeTurn();
      if (WalkPlayer::FaultCount() == faults) continue;
      std::string picture = fmt::format("{}-{}.png", roamer.name, roamer.taken.size());
      fmt::print(stderr, "  See {}, after:{}\n", picture, roamer.LastSteps());
      co_await roamer.Do("photo " + picture);
    }
  } catch (const WalkPlayer::Failure& failure) {
    WalkPlayer::NoteFault(
        fmt::format("{}, after:{}\n  The screen says:{}", failure.what(), roamer.LastSteps(), ScreenSays()));
  }
  fmt::print("Seen: {}\n", fmt::join(roamer.windowsSeen, " "));
  fmt::print("{} steps, {} different windows, {} faults\n", turn, roamer.windowsSeen.size(),
             WalkPlayer::FaultCount());
}

Routine Roamer::Do(std::string step) {
  diary << step << std::endl;
  taken.push_back(step);
  lastWords = fmt::format("FAULT a crash, after:{}\n", LastSteps());
  co_await WalkPlayer::Take(step);
  for (auto* window : Scene::FindComponents<WindowsMain>()) windowsSeen.insert(window->object()->name);
}

std::string Roamer::LastSteps() const {
  std::vector<std::string> last;  // a long wait counts as one
  for (auto step = taken.rbegin(); step != taken.rend() && last.size() < 12; ++step)
    if (last.empty() || last.front() != *step || !step->starts_with("wait")) last.insert(last.begin(), *step);
  return fmt::format("\n    {}\n  The whole way is {}.walk, up to line {}.", fmt::join(last, "\n    "), name,
                     taken.size());
}

Routine Roamer::LogIn() {
  co_await Do(fmt::format("screen {}x{}", WholeScreen().width, WholeScreen().height));
  if (!setUpOption) {
    co_await Do("server start");
    co_return co_await Do("include town Mara");
  }
  std::ifstream walk(setUpOption.ValueOr(""));
  if (!walk) throw WalkPlayer::Failure("there is no " + setUpOption.ValueOr(""));
  for (std::string line; std::getline(walk, line);) co_await Do(line);
}

Routine Roamer::TakeTurn() {
  turnsWithoutHero = Character::Playing() ? 0 : turnsWithoutHero + 1;
  if (turnsWithoutHero % longestWayIn == longestWayIn - 1 && Scene::Find("Main")) {
    co_await Do("account Mara");
    co_await Do("open Main");
  }
  std::string used, before;
  if (Chance(8)) {
    co_await PressAnyKey();
  } else if (Chance(1) && Chance(50)) {
    co_await LoseServer();
  } else if (Chance(1) && Chance(40)) {
    co_await Do(AnyOf(std::array{"pass 10m", "pass 3h", "pass 1d"}));
  } else {
    co_await AwaitSomethingToDo();
    Reachable thing = Choose();
    used = thing.name;
    before = WindowOnTop();
    co_await Use(thing);
  }
  if (Chance(20)) co_return;  // in a hurry: the next step meets whatever is on its way

  co_await Do(used.starts_with("world/") ? "wait 2" : "wait 0.3");
  co_await Do("inspect");
  if (!used.empty() && WindowOnTop() != before) leadsTo[used] = WindowOnTop();
}

Routine Roamer::AwaitSomethingToDo() {
  for (double since = Clock::RealNow(); (atHand = WithinReach(luck)).empty();) {
    if (Clock::RealNow() - since < longestWait) {
      co_await Do("wait 0.5");
      continue;
    }
    co_await Do("photo " + name + "-end.png");
    throw WalkPlayer::Failure(fmt::format("a dead end ({}-end.png): nothing to use for a minute", name));
  }
}

// What he has never tried comes first, then the ways to windows where such things are left.
double Roamer::Appeal(const Reachable& thing) const {
  auto tried = tries.find(thing.name);
  if (IsWayOut(thing)) return 0.4;
  if (tried == tries.end()) return 10;
  auto way = leadsTo.find(thing.name);
  auto left = way == leadsTo.end() ? untriedIn.end() : untriedIn.find(way->second);
  return (left != untriedIn.end() && left->second > 0 ? 6.0 : 1.0) / tried->second;
}

const Reachable& Roamer::Choose() {
  std::map<std::string, int> namesakes;  // a hundred cells of one list count as one thing
  for (auto& thing : atHand) ++namesakes[thing.name];
  std::vector<double> weights;
  for (auto& thing : atHand) weights.push_back(Appeal(thing) / namesakes[thing.name]);
  const Reachable& chosen = atHand[std::discrete_distribution<size_t>(weights.begin(), weights.end())(luck)];
  ++tries[chosen.name];
  untriedIn[WindowOnTop()] = int(std::ranges::count_if(
      atHand, [&](auto& thing) { return !IsWayOut(thing) && !tries.contains(thing.name); }));
  return chosen;
}

Routine Roamer::Use(Reachable thing) {
  std::string at = PointWords(thing.point), remark = "  # " + thing.name;
  bool isPressed = thing.takes & (PointerHandler::Click | PointerHandler::Press);
  if (thing.takes & PointerHandler::Drag && !thing.isField && Chance(isPressed ? 40 : 80)) {
    Vector2 aside{float(luck() % 300) - 150, float(luck() % 300) - 150};
    std::string to = PointWords(Chance(50) ? AnyOf(atHand).point : thing.point + aside);
    co_return co_await Do(fmt::format("swipe {} {} {}{}", at, to, Chance(40) ? 0.8 : 0, remark));
  }
  co_await Do(fmt::format("tap {}{}{}", at, Chance(5) ? " 1" : "", remark));
  if (Chance(5)) co_await Do(fmt::format("tap {}{}", at, remark));
  if (!thing.isField) co_return;
  co_await Do("write " + Quoted(AnyOf(oddTexts)));
  if (Chance(40)) co_await Do("key Return");
}

Routine Roamer::PressAnyKey() {
  static constexpr std::array keys{"Escape", "Escape", "Escape", "Space", "Space", "Return", "Return",
                                   "Tab",    "1",      "2",      "W 0.6", "A 0.6", "S 0.6",  "D 0.6"};
  return Do(fmt::format("key {}", AnyOf(keys)));
}

Routine Roamer::LoseServer() {
  co_await Do("server stop");
  co_await Do(AnyOf(std::array{"wait 0.1", "wait 2"}));
  co_await Do("server start");
}

}  // namespace driver
