/*
 * Holds one game session over a single LinkClient. Requests leave through Send; ProcessEvents,
 * called by the network loop, drives the client, and OnExtensionResponse hands its replies to the
 * request area their DALC_ID names. Init has to run before Connect and GuestLogin, as without a
 * client nothing is sent. The session's timers go through Start, and two of them, the timeout and
 * the idle countdown, end in Disconnect, which stops the timers and drops the client before it
 * raises ended.
 */
#include "net/ServerExtension.h"

#include "core/Const.h"
#include "core/D.h"
#include "core/Lookups.h"
#include "core/util/Codec.h"
#include "data/AppInfo.h"
#include "data/DateRef.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Loop.h"
#include "net/ServerConstants.h"
#include "net/areas/GameDALC.h"
#include "net/areas/UserDALC.h"

using namespace stelmaran::ServerConstants;
using namespace std::chrono;

namespace stelmaran {

namespace {

constexpr float DAILY_THRESHOLD = 600'000, NOTIFY_THRESHOLD = 2000, PREVENT_IDLE_THRESHOLD = 120'000;

bool AsksForGameData(const ServerObject& params) {
  return params.GetInt(DALC_ID) == ServerExtension::USER_DALC &&
         params.GetInt(ACTION_TYPE) == UserDALC::LOAD_XMLS;
}

}  // namespace

ServerExtension::ServerExtension() { engine::Loop::Network().Add(this, &ServerExtension::ProcessEvents); }

ServerExtension& ServerExtension::instance() {
  static ServerExtension connection;
  return connection;
}

void ServerExtension::Init() {
  eventDispatcher = {};
  ClearClient();
  link = std::make_unique<LinkClient>();
  link->extensionResponse.Add(this, &ServerExtension::OnExtensionResponse);
  link->connectionLost.Add(this, &ServerExtension::OnConnectionLost);
}

void ServerExtension::ClearClient() {
  // The client goes first, so a Send made while the areas are being told finds none and sends
  // nothing.
  link = nullptr;
  BaseDALC::ClientCleared();
}

void ServerExtension::Connect(const LinkClient::Configuration& to) {
  D::Log(fmt::format("Connecting with Configuration: {} - {} - {}", to.host, to.port, to.zone));
  if (link) link->Connect(to);
}

void ServerExtension::GuestLogin() {
  startPreventIdleTimer(true);
  if (link) link->Login("", "", "Server", {{USER_LANGUAGE, AppInfo::GetLanguage()}});
}

void ServerExtension::Disconnect(const Ending& ending) {
  D::Log("Calling Disconnect in ServerExtension - " + ending.error);
  for (auto timer :
       {&preventIdleTimer, &idleDisconnectTimer, &dailyTimer, &idleTimer, &timeoutTimer, &idleNotifyTimer})
    CoroutineTimer::Stop(*timer);
  if (auto* hero = Character::Playing()) hero->ClearTimers();
  // Before the start scene hears of it, whose next run makes a client of its own.
  ClearClient();
  ended(ending);
}

void ServerExtension::Send(const ServerObject& params, bool doIdleTimers, const LinkClient::Room* room,
                           std::string_view extension) {
  // Only an action other than IDLE_RESPONSE counts as activity and restarts the idle timer. If
  // idle responses counted too, the question whether anyone is there could be put off forever.
  if (doIdleTimers)
    startPreventIdleTimer(params.Has(ACTION_TYPE) && params.GetInt(ACTION_TYPE) != GameDALC::IDLE_RESPONSE);
  if (!link) return;
  if (AsksForGameData(params)) link->ExpectGameData(true);
  link->Send(extension, params, room);
}

void ServerExtension::ProcessEvents() {
  if (link) link->ProcessEvents();
}

void ServerExtension::OnExtensionResponse(const ServerObject& message) {
  auto params = message.GetObject(Const::ServerEventParams::PARAMS);
  // A missing DALC_ID would read as 0, which is GAME_DALC, so it has to be refused before the area
  // is looked up.
  if (message.GetText(Const::ServerEventParams::CMD) != SERVER_EXTENSION || !params.Has(DALC_ID)) return;
  // Stopped before parse, so that a timeout begun while handling the reply keeps running.
  stopTimeoutTimer();
  if (AsksForGameData(params)) link->ExpectGameData(false);
  if (auto area = BaseDALC::Find(params.GetInt(DALC_ID))) area->parse(params);
}

void ServerExtension::OnConnectionLost() {
  D::Log("Connection Lost");
  eventDispatcher.DispatchEvent({CustomServerEvent::CLOSE});
}

std::string ServerExtension::GenerateHash(const std::string& password) {
  return Util::MD5(password + AppInfo::SECRET_HEX());
}

void ServerExtension::setDate(Util::DateTime date) {
  // Example: the server says 12:00:00 when the program's clock stands at 90 s, so dateAtStart is
  // 11:58:30. With that clock at 120 s, GetDate gives 12:00:30.
  dateAtStart = date - round<milliseconds>(duration<double>(engine::Clock::RealNow()));
  DateRef::serverDate = [this] { return GetDate(); };
  startDailyTimer();
}

Util::DateTime ServerExtension::GetDate() const {
  return dateAtStart + round<milliseconds>(duration<double>(engine::Clock::RealNow()));
}

int64_t ServerExtension::GetMillisecondsTillDayEnds() const {
  auto date = GetDate();
  // At 23:59:30 this is 30,000; at midnight exactly it is a whole day, 86,400,000, and so never 0.
  return (floor<days>(date) + days(1) - date).count();
}

// Stops the timer before starting it again, so each handle has at most one run. With a repeat
// count the method is called once, after the last round: 30 rounds of 1000 ms make one call after
// 30 seconds. With 0 it is called at each round.
void ServerExtension::Start(CoroutineTimer::Handle& timer, float delay, Method method, int repeat) {
  CoroutineTimer::Stop(timer);
  auto* timers = CoroutineTimer::current();
  if (!timers || delay <= 0) return;  // the game data may have no time
  auto call = [this, method] { (this->*method)(); };
  timer = repeat ? timers->AddTimer(this, {.delay = delay, .repeat = repeat, .onComplete = call})
                 : timers->AddTimer(this, {.delay = delay, .repeat = 0, .onTimer = call});
}

void ServerExtension::startDailyTimer() {
  dailyTime = GetMillisecondsTillDayEnds();
  Start(dailyTimer, DAILY_THRESHOLD, &ServerExtension::onDailyTimer, 0);
}

void ServerExtension::onDailyTimer() {
  int64_t left = GetMillisecondsTillDayEnds();
  // Within a day the time left only shrinks, so growth means midnight has passed: 300,000 at one
  // look and 86,100,000 ten minutes later raises dayChanged. The exchange keeps the new value for
  // the next look.
  if (left > std::exchange(dailyTime, left)) dayChanged();
}

// Half a minute, second by second: however long the program didn't run meanwhile, that is one of them.
void ServerExtension::startTimeoutTimer() {
  constexpr int seconds = 30;
  Start(timeoutTimer, 1000, &ServerExtension::onTimeoutTimer, seconds);
}
void ServerExtension::stopTimeoutTimer() { CoroutineTimer::Stop(timeoutTimer); }
void ServerExtension::stopIdleTimer() { CoroutineTimer::Stop(idleTimer); }
void ServerExtension::stopIdleDisconnectTimer() { CoroutineTimer::Stop(idleDisconnectTimer); }

void ServerExtension::startPreventIdleTimer(bool doStartIdleTimer) {
  Start(preventIdleTimer, PREVENT_IDLE_THRESHOLD, &ServerExtension::OnPreventIdleTimerComplete);
  if (doStartIdleTimer) startIdleTimer();
}

void ServerExtension::OnPreventIdleTimerComplete() { GameDALC::instance().doIdleResponse().Forget(); }

void ServerExtension::startIdleTimer() {
  CoroutineTimer::Stop(idleNotifyTimer);
  CoroutineTimer::Stop(idleTimer);
  if (!Character::Playing()) return;
  Start(idleTimer, float(Lookups::Get().gameVariable("serverIdleMilliseconds")),
        &ServerExtension::onIdleTimer);
  startIdleNotifyTimer();
}

void ServerExtension::onIdleTimer() {
  Character* hero = Character::Playing();
  if (!hero) return;
  // Admins and moderators are never asked, since the test stops before the hook is called. For
  // them, and when the hook returns false, an idle response goes out and no countdown starts.
  if (hero->admin || hero->moderator || !askWhetherThere([this] { onIdleConfirm(); }))
    return GameDALC::instance().doIdleResponse().Forget();
  startIdleDisconnectTimer();
}

void ServerExtension::startIdleDisconnectTimer() {
  Start(idleDisconnectTimer, float(Lookups::Get().gameVariable("serverIdleDisconnectMilliseconds")),
        &ServerExtension::onIdleDisconnectTimer);
}

void ServerExtension::onIdleConfirm() {
  GameDALC::instance().doIdleResponse().Forget();
  CoroutineTimer::Stop(idleDisconnectTimer);
}

void ServerExtension::startIdleNotifyTimer() {
  Start(idleNotifyTimer, NOTIFY_THRESHOLD, &ServerExtension::onIdleNotifyTimer);
  // Playing isn't checked here because startIdleTimer, the only caller, has done so. This takes
  // the hint back until onIdleNotifyTimer raises it after two quiet seconds.
  if (Character::Playing()->zones.getHighestCompletedZoneID() < 1) questNotify.Raise(false);
}

void ServerExtension::onIdleNotifyTimer() {
  if (Character* hero = Character::Playing(); hero && hero->zones.getHighestCompletedZoneID() < 1)
    questNotify.Raise(true);
}

}  // namespace stelmaran
