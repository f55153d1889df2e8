/*
 * Sets the program up for a play without a person, and ends it with an exit code. Run prepares the
 * clock, the browser and the listeners, then only starts the play and returns; PlayAndQuit sees it
 * through, turns an exception into a fault and stops the application. The fault count in
 * WalkPlayer decides the code, so whatever notes a fault makes the run fail. The launch options
 * feed Run with a walk or a single shot, and the functions at the end are shared by other plays.
 */
#include "tests/samples/driver/Run.h"

#include "core/util/Random.h"
#include "data/config/LaunchOption.h"
#include "engine/draw/Renderer.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/system/Application.h"
#include "engine/system/SystemBrowser.h"
#include "engine/system/WallClock.h"
#include "items/model/ItemCatalogue.h"
#include "tests/samples/Audit.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/Inspection.h"
#include "tests/samples/driver/Sight.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/WindowsMain.h"

using namespace engine;
using namespace stelmaran;

namespace driver {

namespace {

LaunchOption realTimeOption{"--real-time", "", "keeps the real clock, also without a display"};
LaunchOption afterOption{"--after", "SECONDS", "until the shot; one, if not given"};

class ClosedBrowser : public SystemBrowser {
  void Show(const std::string& url) override { Log::Info("A browser would show " + url); }
};

// Fixes both what time it is and what chance brings; with either left free, two runs of one walk
// could differ.
void StepTheClock() {
  using namespace std::chrono;
  WallClock::StopAt(sys_days(2026y / June / 10) + 12h);
  Util::SeedRandom(1);
  bookTimeSlice = 1h;
}

Routine PlayAndQuit(Routine play) {
  struct Closer {  // also when the window is closed in mid-play
    ~Closer() { ClosePracticeServer(); }
  } closer;
  // A flag, because C++ allows no co_await inside a catch block, and the picture has to wait for
  // the end of a frame.
  bool failed = false;
  try {
    co_await std::move(play);
  } catch (const std::exception& failure) {
    WalkPlayer::NoteFault(
        fmt::format("{}\n  The screen (build/failed-walk.png) says:{}", failure.what(), ScreenSays()));
    failed = true;
  }
  if (failed) {
    co_await FrameEnd();
    Renderer::Current()->Screenshot("build/failed-walk.png");
  }
  Application::Current()->Stop(WalkPlayer::FaultCount() > 0 ? 1 : 0);
}

Routine PlayWalk(std::string file) {
  co_await WalkPlayer::Play(file);
  co_await WalkPlayer::Take("audit");
  fmt::print("{} is through after {:.0f} seconds and {} frames, with {} faults\n", file, Clock::RealNow(),
             Clock::Frame(), WalkPlayer::FaultCount());
}

Routine ShootLater(std::string png) {
  // A text that is no number makes std::stod throw; PlayAndQuit catches that, and the run ends
  // with a fault.
  co_await RealSeconds(std::stod(afterOption.ValueOr("1")));
  co_await Shoot(png);
  co_await NoteFindings(png);
}

LaunchOption walkOption{"--walk", "FILE", "plays that walk", [](auto& file) { Run(PlayWalk(file)); }};
LaunchOption shotOption{"--shot", "FILE", "writes a picture, and ends",
                        [](auto& png) { Run(ShootLater(png)); }};

}  // namespace

void Run(Routine play) {
  if (Application::Current()->window().isHeadless() && !realTimeOption) StepTheClock();
  Application::Current()->mayQuit = false;
  SystemBrowser::Use(std::make_unique<ClosedBrowser>());
  ListenToSounds();
  // Exceptions that were caught elsewhere and merely logged count as faults too.
  Log::Received().Add(&forever, [](const LogEntry& entry) {
    if (entry.type == LogType::Exception) WalkPlayer::NoteFault("an exception: " + entry.text);
  });
  Application::Current()->betweenFrames.Add(&forever, KeepServerInStep);
  Routines::Start(&forever, Audit::Watch());
  // Started last, so that the listeners and the watch are in place before the first step of the
  // play.
  Routines::Start(&forever, PlayAndQuit(std::move(play)));
}

bool IsAtRest() {
  return std::ranges::none_of(Scene::FindComponents<WindowsMain>(), [](WindowsMain* window) {
    return window->scrollingIn || window->scrollingOut || window->Is("TransitionScreen");
  });
}

Routine ComeToRest() {
  // Gives up after two seconds of real time. The frame after the loop passes in any case, even if
  // all was at rest from the beginning.
  for (double end = Clock::RealNow() + 2; !IsAtRest() && Clock::RealNow() < end;) co_await NextFrame();
  co_await NextFrame();
}

Routine NoteFindings(std::string where) {
  // Kept for the whole run, so the same finding is noted once, even if it turns up again under
  // another name of place.
  static std::set<std::string> known;
  co_await FrameEnd();
  if (ServerSpoils()) co_return;  // nonsense needn't look good
  auto findings = Inspect();
  std::erase_if(findings, [](auto& finding) { return known.contains(finding); });
  if (findings.empty()) co_return;
  co_await RealSeconds(0.7);
  co_await FrameEnd();
  // Only what both looks found counts. If the first saw A and B and the second B and C, B is
  // noted; A was passing, and C stays unknown, to be found by a later call.
  for (auto& finding : Inspect())
    if (findings.contains(finding) && known.insert(finding).second)
      WalkPlayer::NoteFault(where.empty() ? finding : where + ": " + finding);
}

Routine Shoot(std::filesystem::path png) {
  co_await FrameEnd();
  // A bare file name has no parent, and there is no folder to make for it.
  if (png.has_parent_path()) std::filesystem::create_directories(png.parent_path());
  if (!Renderer::Current()->Screenshot(png)) throw WalkPlayer::Failure(png.string() + " can't be written");
  if (!Renderer::Current()->IsUpToDate())
    WalkPlayer::NoteFault(png.string() + " shows what is no longer there");
}

}  // namespace driver
