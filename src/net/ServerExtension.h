#pragma once
#include "core/CoroutineTimer.h"
#include "core/Hook.h"
#include "core/util/Format.h"
#include "net/EventDispatcher.h"
#include "net/link/LinkClient.h"

namespace stelmaran {

// The one connection to the game server: logs in, sends every request and brings every reply to its area.
// Keeps the server's clock and the timers of the session, and ends it.
class ServerExtension : public engine::Mortal {
 public:
  enum Area {
    GAME_DALC,
    CHARACTER_DALC,
    ADMIN_DALC,
    FRIEND_DALC,
    USER_DALC,
    PVP_DALC,
    LEADERBOARD_DALC,
    MERCHANT_DALC,
    CHAT_DALC,
    GUILD_DALC,
    BATTLE_DALC,
    RIFT_DALC,
    GAUNTLET_DALC,
    GVG_DALC,
    INVASION_DALC,
    BRAWL_DALC,
    FISHING_DALC,
    GVE_DALC,
    PLAYER_VOTING_DALC,
    EVENT_SALES_DALC,
    PLAYER_DALC = 21,
  };
  // Who is spoken to: the request areas, or the protocol of a room.
  static constexpr std::string_view SERVER_EXTENSION = "ServerExtension",
                                    DUNGEON_EXTENSION = "DungeonExtension",
                                    INSTANCE_EXTENSION = "InstanceExtension";

  static ServerExtension& instance();

  void Init();  // at each start of the start scene: a new client, and new listeners of the connection
  void Connect(const LinkClient::Configuration& configuration);
  void GuestLogin();
  // Ends the session: the start scene loads again and says why, or logs in again at once:
  //   server.Disconnect({.relog = true, .serverInstance = "2", .duelCharID = friendID});
  struct Ending {
    std::string error;  // without one the connection was lost
    bool relog = false;
    std::string serverInstance;          // to log in there
    int duelCharID = 0, brawlIndex = 0;  // whom to fight there, or which brawl to join
  };
  void Disconnect(const Ending& ending);
  void Disconnect() { Disconnect(Ending()); }
  void ChangeServerInstance(const std::string& id) { Disconnect({.relog = true, .serverInstance = id}); }
  void ClearClient();

  // Whoever speaks the protocol of a room listens to the client itself. None between two sessions.
  LinkClient* client() const { return link.get(); }
  const LinkClient::Room* GetRoom(int roomID) const { return link ? link->GetRoom(roomID) : nullptr; }
  void Send(const ServerObject& params, bool idleTimer = true, const LinkClient::Room* room = nullptr,
            std::string_view extension = SERVER_EXTENSION);

  // CustomServerEvent::CLOSE: the connection is lost.
  template <class Owner, class Method>
  void AddEventListener(const std::string& type, Owner* owner, Method method) {
    eventDispatcher.AddEventListener(type, owner, method);
  }

  // What proves a password to the server. The password itself never leaves the device.
  static std::string GenerateHash(const std::string& password);

  // The server's clock, wherever the device's calendar stands.
  void setDate(Util::DateTime date);
  Util::DateTime GetDate() const;
  int64_t GetMillisecondsTillDayEnds() const;
  double getSecondsTillDayEnds() const { return double(GetMillisecondsTillDayEnds() / 1000); }

  void startTimeoutTimer();  // for requests to a room: any answer must come before it ends
  void stopTimeoutTimer();
  void startPreventIdleTimer(bool doStartIdleTimer);
  void stopIdleTimer();
  void stopIdleDisconnectTimer();

  // The session answers. Asks whoever has done nothing for long whether he is still there, and hears any
  // answer; false when nobody needs to be asked.
  static inline Hook<bool(std::function<void()> onAnswer)> askWhetherThere;
  static inline Hook<void()> dayChanged;  // the server's next day has begun
  static inline Hook<void(const Ending& ending)> ended;

  // A player who hasn't completed a zone and pauses is shown the way: the town's quest tile listens and marks
  // itself.
  engine::Event<bool> questNotify;

  std::string serverInstanceID;  // of the instance that answered the login

  // ---- The game's own interface names these too, but nobody in the game calls them.
  template <class Owner, class Method>
  void RemoveEventListener(const std::string& type, Owner* owner, Method method) {
    eventDispatcher.RemoveEventListener(type, owner, method);
  }

 private:
  ServerExtension();
  void ProcessEvents();
  void OnExtensionResponse(const ServerObject& message);
  void OnConnectionLost();

  using Method = void (ServerExtension::*)();
  void Start(CoroutineTimer::Handle& timer, float milliseconds, Method method, int repeat = 1);
  void startIdleTimer();
  void startIdleDisconnectTimer();
  void startIdleNotifyTimer();
  void startDailyTimer();
  void onDailyTimer();
  void onTimeoutTimer() { Disconnect(); }
  void OnPreventIdleTimerComplete();
  void onIdleTimer();
  void onIdleConfirm();
  void onIdleDisconnectTimer() { Disconnect(); }
  void onIdleNotifyTimer();

  std::unique_ptr<LinkClient> link;
  EventDispatcher<> eventDispatcher;

  Util::DateTime dateAtStart;  // what the server's clock showed when this program started
  int64_t dailyTime = 0;       // left of the server's day at the last look
  CoroutineTimer::Handle dailyTimer = 0, timeoutTimer = 0, preventIdleTimer = 0, idleTimer = 0,
                         idleDisconnectTimer = 0, idleNotifyTimer = 0;
};

}  // namespace stelmaran
