/*
 * Plays the game at random from a seed, and reports crashes, hangs, dead ends and what looks wrong
 * on screen. Roam lets Begin play a set-up walk, then calls TakeTurn until the steps are used up,
 * and for up to 300 more turns on the way home. A turn finds the window on top, lets Act choose a
 * deed, and usually inspects the result. Deeds go through Do, which writes each down before
 * WalkPlayer takes it. The choices draw on one generator, so one more draw anywhere changes the
 * rest of that seed's walk.
 */
#include "tests/samples/driver/Roamer.h"

#include <sanitizer/common_interface_defs.h>
#include <unistd.h>

#include <csignal>
#include <iomanip>
#include <sstream>

#include "character/model/Character.h"
#include "data/config/LaunchOption.h"
#include "device/PersistentPlayerData.h"
#include "engine/input/PointerHandler.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/system/Resources.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/Hand.h"
#include "tests/samples/driver/Run.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/WindowGenerator.h"

using namespace engine;
using namespace stelmaran;

namespace driver {

namespace {

constexpr double longestWait = 60;                      // seconds; the client's patience ends sooner
constexpr int longestWayIn = 30, longestWayHome = 300;  // turns; after the former he remembers his password
constexpr int longStay = 100, longestStay = 300;        // turns in one window
constexpr unsigned longestStep = 180;                   // real seconds, after which the program hangs

// clang-format off
const std::string oddTexts[] = {
    "Mara", "Aldric", "Tobias", "Night Owls", "sword", "a", " ", "1", "3", "0", "-1", "2.5", "99999999999999999999",
    "<b>bold", "</color><size=90>", "%s%n {0} {}", "\"it's\" \\ ; --", "Ünïcödé Жук", "勇者 용사 ผู้กล้า", "🗡️🐉",
    "mara@example.org", std::string(70, 'W'), "and so on and on, for much longer than anybody had thought of"};
// clang-format on

// What a field wants, by a part of its name.
const std::pair<std::string_view, std::string> fittingTexts[] = {
    {"AdminLogin", "lighthouse"}, {"password", "lantern"}, {"email", "roamer@example.org"},
    {"Admin", "Quill"},           {"initials", "RMR"},     {"", "Tamsin"}};

// Puts the text in quotes and escapes quotes and backslashes within it, so that WalkPlayer reads
// it back as one word: Night Owls stays one argument of "write", not two.
std::string Quoted(const std::string& text) {
  std::ostringstream out;
  out << std::quoted(text);
  return out.str();
}

std::string PointWords(Vector2 point) { return fmt::format("{} {}", point.x, point.y); }

bool IsAdventuring() {
  auto& project = GameData::instance().PROJECT;
  return project && (project->battle || project->dungeon);
}

// The seed chooses among them.
std::filesystem::path RoleOf(unsigned seed) {
  // The set sorts the files, since a directory is listed in no fixed order; the same seed then
  // finds the same role. With three files, seed 7 takes the second (7 % 3 = 1). The folder must
  // hold at least one.
  std::set<std::filesystem::path> roles;
  for (auto& file : std::filesystem::directory_iterator("tests/walks/roles")) roles.insert(file);
  return *std::next(roles.begin(), long(seed % roles.size()));
}

std::vector<std::string> StepsIn(const std::filesystem::path& file) {
  std::ifstream walk(file);
  if (!walk) throw WalkPlayer::Failure("there is no " + file.string());
  std::vector<std::string> steps;
  for (std::string line; std::getline(walk, line);)
    if (!line.empty() && !line.starts_with('#')) steps.push_back(line);
  return steps;
}

// What is printed if the program dies, made ready beforehand.
std::string lastWords;

// Runs inside a signal handler, where allocating or formatting is not allowed; hence the plain
// write of a text that Do has made ready.
void SayLastWords() { std::ignore = write(STDERR_FILENO, lastWords.data(), lastWords.size()); }

void ExpectCrash() {
#if __has_feature(address_sanitizer)
  // The sanitizer handles bad memory accesses itself and calls this before it ends the program, so
  // SIGSEGV and its like are left to it in this build.
  __sanitizer_set_death_callback(SayLastWords);
  const int fatal[] = {SIGABRT, SIGALRM};
#else
  const int fatal[] = {SIGABRT, SIGALRM, SIGSEGV, SIGFPE, SIGILL};
#endif
  for (int number : fatal)
    std::signal(number, [](int received) {
      SayLastWords();
      // With the default action back in place, raising the signal again ends the program by that
      // very signal, and whoever started it can see why it died.
      std::signal(received, SIG_DFL);
      std::raise(received);
    });
}

LaunchOption stepsOption{"--steps", "N", "of the random player; 300, if not given"};
LaunchOption setUpOption{"--first", "FILE", "a walk that leads the random player to where he begins"};
LaunchOption spoilOption{"--spoil", "", "from some step on, the random player's server spoils its messages"};
LaunchOption withholdOption{"--withhold", "",
                            "the random player's server keeps back the first reply of each kind"};
LaunchOption refuseOption{"--refuse", "", "the random player's server refuses a third of all that is asked"};
LaunchOption roamOption{"--roam", "SEED", "plays at random, and looks for faults", [](auto& seed) {
                          int steps = std::atoi(stepsOption.ValueOr("300").c_str());
                          Run(Roamer::Roam(unsigned(std::atoi(seed.c_str())), steps));
                        }};

}  // namespace

// The members are set up in the order of their declaration, and the diary needs the finished name.
// Seed 7 writes build/roam-7.walk.
Roamer::Roamer(unsigned seed)
    : seed(seed), luck(seed), name(fmt::format("build/roam-{}", seed)), diary(name + ".walk") {}

Routine Roamer::Roam(unsigned seed, int steps) {
  Roamer roamer(seed);
  ExpectCrash();
  // Declared outside the try, so that the summary can still tell how many turns were played after
  // a failure has cut them short.
  int turn = 0;
  try {
    co_await roamer.Begin();
    for (; turn < steps; ++turn) co_await roamer.TakeTurn();
    roamer.isGoingHome = true;
    // Who has bought new looks is asked for them until he has chosen.
    for (int way = 0; way < longestWayHome && Character::Playing() && WindowOnTop(); ++way)
      co_await roamer.TakeTurn();
  } catch (const WalkPlayer::Failure& failure) {
    WalkPlayer::NoteFault(
        fmt::format("{}, after:{}\n  The screen says:{}", failure.what(), roamer.LastSteps(), ScreenSays()));
  }
  roamer.TellWindows();
  fmt::print("{} steps, {} different windows, {} faults\n", turn, roamer.windowsSeen.size(),
             WalkPlayer::FaultCount());
}

void Roamer::TellWindows() const {
  std::set<std::string> unseen;
  for (auto& path : Resources::Instance().List(ResourceType::Layout, "ui")) {
    auto* layout = path == "ui/theme" ? nullptr : Layout::Find(path);
    if (layout && layout->Get<WindowsMain>() && !windowsSeen.contains(layout->name))
      unseen.insert(layout->name);
  }
  fmt::print("Seen: {}\nUnseen: {}\n", fmt::join(windowsSeen, " "), fmt::join(unseen, " "));
}

// The order matters: std::endl flushes the step to the disk and lastWords is renewed before the
// step is taken, so both name the step that kills the program. Each call sets the alarm anew,
// which gives every step its own 180 seconds.
Routine Roamer::Do(std::string step) {
  diary << step << std::endl;
  taken.push_back(step);
  lastWords = fmt::format("FAULT a crash or a hang, after:{}\n", LastSteps());
  alarm(longestStep);
  co_await WalkPlayer::Take(step);
  for (auto* window : Scene::FindComponents<WindowsMain>()) windowsSeen.insert(window->object()->name);
}

// Goes back from the newest step and puts each in front, until there are twelve. Equal waits in a
// row are merged: a tap, three times "wait 0.5" and an "inspect" make three entries. Since Do
// writes one line a step, the number of steps taken is also the last line of the walk.
std::string Roamer::LastSteps() const {
  std::vector<std::string> last;  // a long wait counts as one
  for (auto step = taken.rbegin(); step != taken.rend() && last.size() < 12; ++step)
    if (last.empty() || last.front() != *step || !step->starts_with("wait")) last.insert(last.begin(), *step);
  return fmt::format("\n    {}\n  The whole way is {}.walk, up to line {}.", fmt::join(last, "\n    "), name,
                     taken.size());
}

// Once the server spoils, the set-up is followed as far as it leads.
Routine Roamer::Begin() {
  co_await Do(fmt::format("screen {}x{}", WholeScreen().width, WholeScreen().height));
  auto steps = StepsIn(setUpOption.ValueOr(RoleOf(seed)));
  // The index of the first step that meets a spoiling server. With 4, steps 0 to 3 must succeed,
  // then "server spoils" is taken, and the rest get a "maybe" in front. Without the option it
  // equals the number of steps, which the loop never reaches.
  size_t sound = !spoilOption ? steps.size() : Chance(40) ? 0 : luck() % steps.size();
  for (size_t i = 0; i < steps.size() && WalkPlayer::MissCount() < 2; ++i) {
    if (i == sound) co_await Do(fmt::format("server spoils {}", seed));
    co_await Do(i < sound ? steps[i] : "maybe " + steps[i]);
  }
  // A set-up that was broken off after two misses may not have come as far as starting the server.
  if (!HasPracticeServer() && spoilOption) co_await Do("server start");
  if (withholdOption) co_await Do("server withholds each");
  if (refuseOption) co_await Do("server refuses a third");
  const std::string& email = Current::device().email;
  if (!email.empty()) account = email.substr(0, email.find('@'));
}

// Forgets closed windows first, then finds or adds the one on top. A window that was covered for a
// while keeps its count of turns. The pointer leads into the vector, so it holds only until the
// next call, which may move the entries; Act makes such a call.
Roamer::Stay* Roamer::CurrentStay() {
  std::erase_if(stays, [](Stay& stay) { return !stay.window || !stay.window->running(); });
  WindowsMain* top = WindowOnTop();
  if (!top) return nullptr;
  auto known = std::ranges::find_if(stays, [&](Stay& stay) { return stay.window.get() == top; });
  return known != stays.end() ? &*known : &stays.emplace_back(top, lastUsed);
}

Routine Roamer::TakeTurn() {
  turnsWithoutHero = Character::Playing() ? 0 : turnsWithoutHero + 1;
  // Comes true at 29, 59 and 89 turns without a hero, and so on. The first two times he logs in
  // with his own account, from 89 on as Mara.
  if (turnsWithoutHero % longestWayIn == longestWayIn - 1 && Scene::Find("Main")) {
    co_await Do("account " + (turnsWithoutHero < 2 * longestWayIn ? account : "Mara"));
    co_await Do("open Main");
  }
  Stay* stay = CurrentStay();
  int stayed = stay ? ++stay->turns : 0;
  if (stayed > longestStay) co_await GiveUp(stay->window->object()->name + " can't be left");

  // Each turn without a window grants a new outing of 15 to 104 turns; each turn in a window uses
  // one up. Below zero he is homesick, unless a battle or dungeon holds him.
  turnsOfOuting = stay ? turnsOfOuting - 1 : 15 + int(luck() % 90);

  int faults = WalkPlayer::FaultCount();
  co_await Act(isGoingHome || stayed > longStay || (turnsOfOuting < 0 && !IsAdventuring()));
  if (!Chance(20)) {  // else in a hurry: the next step meets whatever is on its way
    co_await Do(lastUsed.starts_with("world/") ? "wait 2" : "wait 0.3");
    co_await Do("inspect");
  }
  if (WalkPlayer::FaultCount() == faults) co_return;
  std::string picture = fmt::format("{}-{}.png", name, taken.size());
  fmt::print(stderr, "  See {}, after:{}\n", picture, LastSteps());
  co_await Do("photo " + picture);
}

Routine Roamer::Act(bool isHomesick) {
  // Emptied for the deeds that use no particular thing, so that a window which appears after them
  // isn't put down to an older tap.
  std::string before = std::exchange(lastUsed, "");
  if (IsAdventuring() && Chance(WindowOnTop() && WindowOnTop()->closeBtn ? 15 : 60)) {
    co_await Do("proceed 5");
  } else if (!Hand::touches && Chance(isHomesick ? 25 : 5)) {
    co_await PressAnyKey();
  } else if (!isGoingHome && Chance(1) && Chance(30)) {
    co_await LoseServer();
  } else if (Chance(1) && Chance(40)) {
    co_await Do(AnyOf(std::array{"pass 10m", "pass 3h", "pass 1d"}));
  } else {
    // Put back, because a window that CurrentStay meets for the first time below was opened by
    // what was used before this turn.
    lastUsed = before;
    // Fills atHand afresh, so the names lengthened below start out plain. Only the opener's part
    // before its first space is added; otherwise a question that follows a question would make the
    // names grow without end.
    co_await AwaitSomethingToDo();
    // The same yes means something else to each question.
    if (Stay* stay = CurrentStay(); stay && stay->window->Is("DialogWindow"))
      for (auto& thing : atHand)
        if (!thing.isAside) thing.name += " after " + stay->openedBy.substr(0, stay->openedBy.find(' '));
    Reachable thing = curiosity.Choose(atHand, isHomesick, luck);
    lastUsed = thing.name;
    co_return co_await Use(thing);
  }
  curiosity.LoseTrack();
}

Routine Roamer::AwaitSomethingToDo() {
  constexpr double slide = 1;  // seconds in which only what lies beside a window can be used
  bool isHasty = Chance(10);
  for (double since = Clock::RealNow();;) {
    atHand = WithinReach(luck);
    // With nothing but things beside a window, the looks go on until more than a second has
    // passed, then one of those will do. In a tenth of the cases they will do at once.
    bool takesAnything = isHasty || Clock::RealNow() - since > slide;
    if (std::ranges::any_of(atHand, [&](auto& thing) { return takesAnything || !thing.isAside; })) break;
    if (Clock::RealNow() - since > longestWait) co_await GiveUp("nothing to use for a minute");
    co_await Do("wait 0.5");
  }
}

// Never returns normally: the picture is taken first, then the failure ends the roaming in Roam.
// Callers need no return of their own after it.
Routine Roamer::GiveUp(std::string why) {
  co_await Do("photo " + name + "-end.png");
  throw WalkPlayer::Failure(fmt::format("a dead end ({}-end.png): {}", name, why));
}

Routine Roamer::Use(Reachable thing) {
  // WalkPlayer stops reading at the #, so the name is there for people only; the point alone
  // decides what is touched.
  std::string at = PointWords(thing.point), remark = "  # " + thing.name;
  bool isPressed = thing.takes & (PointerHandler::Click | PointerHandler::Press);
  if (thing.takes & PointerHandler::Drag && !thing.isField && Chance(isPressed ? 40 : 80)) {
    // Up to 150 pixels to either side. Braces make the two draws happen from left to right, which
    // keeps x and y the same for a seed.
    Vector2 aside{float(luck() % 300) - 150, float(luck() % 300) - 150};
    std::string to = PointWords(Chance(50) ? AnyOf(atHand).point : thing.point + aside);
    co_return co_await Do(fmt::format("swipe {} {} {}{}", at, to, Chance(40) ? 0.8 : 0, remark));
  }
  co_await Do(fmt::format("tap {}{}{}", at, Chance(5) ? " 1" : "", remark));
  if (Chance(5)) co_await Do(fmt::format("tap {}{}", at, remark));
  if (thing.isField) co_await FillIn(thing.name);
}

Routine Roamer::FillIn(std::string field) {
  auto fits = [&](auto& row) { return field.find(row.first) != field.npos; };
  bool inEarnest = Chance(50);
  if (inEarnest && Hand::HasKey("Backspace")) co_await Do("erase");
  // The rows are tried from the top and the first whose key is part of the field's name wins.
  // AdminLogin must therefore stand above Admin, which would match the same field.
  co_await Do("write " +
              Quoted(inEarnest ? std::ranges::find_if(fittingTexts, fits)->second : AnyOf(oddTexts)));
  if (Chance(40) && Hand::HasKey("Return")) co_await Do("key Return");
}

Routine Roamer::PressAnyKey() {
  // Repeats are weights: Escape comes up 3 times in 14, Space and Return twice each, the others
  // once.
  static constexpr std::array keys{"Escape", "Escape", "Escape", "Space", "Space", "Return", "Return",
                                   "Tab",    "1",      "F11",    "W 0.6", "A 0.6", "S 0.6",  "D 0.6"};
  return Do(fmt::format("key {}", AnyOf(keys)));
}

Routine Roamer::LoseServer() {
  // Half the time the server is told to die around the next deed, and something is used to bring
  // that about. Either way a stop, a short wait and a start follow, so that he has a server again
  // afterwards.
  if (Chance(50)) {  // in the middle of whatever he does next
    co_await Do(AnyOf(std::array{"server dies before", "server dies after"}));
    co_await AwaitSomethingToDo();
    co_await Use(AnyOf(atHand));
  }
  co_await Do("server stop");
  co_await Do(AnyOf(std::array{"wait 0.1", "wait 2"}));
  co_await Do("server start");
}

}  // namespace driver
