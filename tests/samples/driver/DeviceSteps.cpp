// The steps of a walk that choose its device and its hero, and let time go by.
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "engine/motion/Clock.h"
#include "engine/system/Application.h"
#include "engine/system/WallClock.h"
#include "net/ServerExtension.h"
#include "startup/Current.h"
#include "tests/samples/Audit.h"
#include "tests/samples/driver/Hand.h"
#include "tests/samples/driver/Sight.h"
#include "tests/samples/driver/WalkPlayer.h"

using namespace engine;
using namespace stelmaran;
using namespace std::chrono_literals;

namespace driver {

namespace {

std::string SetScreenSize(const Words& words) {
  const std::string& size = words.at(1);
  Application::Current()->window().SetResolution(std::stoi(size), std::stoi(size.substr(size.find('x') + 1)));
  return "";
}

// Before the game starts, which asks for its platform only once.
std::string BecomePhone(const Words&) {
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  Hand::touches = true;
  return SetScreenSize({"screen", "1170x540"});
}

// The device knows that sample account, and logs in by itself.
std::string RememberAccount(const Words& words) {
  auto& device = Current::device();
  device.email = Util::ToLower(words.at(1)) + "@example.org";
  device.password = ServerExtension::GenerateHash("lantern");
  return "";
}

Routine AwaitLogin(bool (*isDone)()) {
  for (double end = Clock::RealNow() + 30; !isDone(); co_await NextFrame())
    if (Clock::RealNow() > end) throw WalkPlayer::Failure("the hero doesn't get in");
}

bool IsOnHisWay() { return Find("TransitionScreen"); }

// "login Rowan mara": a hero, and the account if that has another name. A phone has no e-mail accounts, so it
// becomes one only at the town's gates.
Routine LogInAs(Words words) {
  if (Hand::touches) AppInfo::platform = AppInfo::PLATFORM_DESKTOP;
  co_await WalkPlayer::Take("account " + words.back());
  co_await AwaitLogin([] { return Find("HeroSelectWindow") || IsOnHisWay(); });
  if (!IsOnHisWay()) {
    co_await WalkPlayer::Take(fmt::format("click \"HeroSelectWindow/={}[1]\"", words.at(1)));
    co_await WalkPlayer::Take("click HeroSelectWindow/confirmBtn");
    co_await AwaitLogin(IsOnHisWay);
  }
  if (Hand::touches) AppInfo::platform = AppInfo::PLATFORM_ANDROID;
}

WallClock::Duration ReadDuration(const std::string& text) {
  static const std::map<std::string, std::chrono::seconds> units{
      {"s", 1s}, {"m", 1min}, {"h", 1h}, {"d", 24h}};
  size_t digits = 0;
  double count = std::stod(text, &digits);
  return std::chrono::round<WallClock::Duration>(count * units.at(text.substr(digits)));
}

// In a few seconds' worth of long frames, during which the player doesn't count as idle.
Routine PassTime(Words words) {
  constexpr int frames = 120;
  auto time = ReadDuration(words.at(1));
  auto end = WallClock::Elapsed() + time;
  auto& connection = ServerExtension::instance();
  Audit::timeFlies = true;
  while (WallClock::Elapsed() < end) {
    connection.stopIdleTimer();
    WallClock::Skip(std::min(time / frames, end - WallClock::Elapsed()));
    co_await NextFrame();
  }
  Audit::timeFlies = false;
  connection.startPreventIdleTimer(true);
}

Routine WaitSeconds(Words words) { co_await RealSeconds(std::stod(words.at(1))); }

const Walk::Word deviceWords[] = {
    {"screen", SetScreenSize}, {"phone", BecomePhone}, {"account", RememberAccount}};
const Deed deviceDeeds[] = {
    {"login", AtOnce, LogInAs}, {"pass", AtOnce, PassTime}, {"wait", AtOnce, WaitSeconds}};

}  // namespace

}  // namespace driver
