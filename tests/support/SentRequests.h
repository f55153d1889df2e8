#pragma once
#include <thread>

#include "engine/scene/Loop.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "practice/PracticeServer.h"
#include "practice/World.h"

// What the client really sends, as the server receives it:
//   SentRequests sent;
//   EXPECT_EQ(sent.By([] { GameDALC::instance().doPlayersOnline(true).Forget(); }), Sent(GAME_DALC,
//   GameDALC::PLAYERS_ONLINE, {{stelmaran::ServerConstants::ACTION_UPDATE, true}}));
struct Sent {
  int area = -1, action = -1;  // -1: nothing was sent
  stelmaran::ServerObject keys;
  Sent() = default;
  Sent(int area, int action, stelmaran::ServerObject keys = {})
      : area(area), action(action), keys(std::move(keys)) {}
  bool operator==(const Sent&) const = default;
};

class SentRequests {
 public:
  SentRequests() {
    auto& connection = stelmaran::ServerExtension::instance();
    connection.Init();
    connection.Connect({.host = "localhost", .port = server.Port(), .useSSL = false});
    while (!connection.client()->IsConnected()) Wait();
    server.Do([this](practice::World& world) {
      world.silent = true;  // the tests dispatch the replies that they need
      world.onRequest = [this](const auto& request) {
        if (!request.Has("mark")) {
          last = request;
          return;
        }
        lastBeforeMark = std::exchange(last, {});
        marked = true;
      };
    });
  }
  ~SentRequests() { stelmaran::ServerExtension::instance().ClearClient(); }

  // The last request of that call, without what every request carries.
  Sent By(const std::function<void()>& call) {
    call();
    stelmaran::ServerExtension::instance().Send({{"mark", true}});
    do Wait();  // at least one frame, in which those go on who awaited what the call has dispatched
    while (!marked);
    marked = false;
    auto request = lastBeforeMark;
    versionTold = request.Has(stelmaran::ServerConstants::CLIENT_VERSION);
    if (request.Empty()) return {};
    int area = request.GetInt(stelmaran::ServerConstants::DALC_ID),
        action = request.GetInt(stelmaran::ServerConstants::ACTION_TYPE);
    return {area, action,
            request.Put(stelmaran::ServerConstants::DALC_ID, nullptr)
                .Put(stelmaran::ServerConstants::ACTION_TYPE, nullptr)
                .Put(stelmaran::ServerConstants::CLIENT_VERSION, nullptr)};
  }

  bool versionTold = false;  // the last request said which client sent it

 private:
  static void Wait() {
    std::this_thread::sleep_for(std::chrono::microseconds(200));
    engine::Loop::Frame(0.0002);
  }
  std::atomic<bool> marked = false;
  stelmaran::ServerObject last;  // the server's thread's own: timers may send while the mark is awaited
  stelmaran::ServerObject lastBeforeMark;
  practice::PracticeServer server{{}};  // ends first: its thread writes them
};

inline std::ostream& operator<<(std::ostream& out, const Sent& sent) {
  out << sent.area << '/' << sent.action;
  for (const auto& key : sent.keys.Keys()) out << ' ' << key;
  return out;
}
