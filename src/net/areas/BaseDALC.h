#pragma once
#include <deque>

#include "core/Hook.h"
#include "engine/core/Ref.h"
#include "net/EventDispatcher.h"
#include "net/Patience.h"
#include "net/ServerConstants.h"

namespace stelmaran {

namespace Keys = ServerConstants;  // in the headers of the areas, where each request names its keys

class BaseDALC;

// What a `do` method asks the server. Whoever made one says what becomes of the reply, and with that it
// leaves. Windows hand it to `Ask`, others to the session:
//   Ask(GuildDALC::instance().doKick(id), [this](auto& reply) { ShowMembers(reply); });
class [[nodiscard]] Request {
 public:
  using Then = std::function<void(const ServerObject& reply)>;

  Request() = default;  // it can't be sent
  Request(BaseDALC& area, ServerObject message, bool idleTimer)
      : message(std::move(message)), idleTimer(idleTimer), area(&area) {}
  Request(Request&& other) noexcept
      : message(std::move(other.message)), idleTimer(other.idleTimer), area(std::exchange(other.area, {})) {}
  ~Request() {
    if (area) ReportForgotten();
  }
  explicit operator bool() const { return area; }

  // Without a reply in time the session ends, for after a new login both sides agree again.
  void Await(Then then) { Leave(std::move(then), false); }
  // For what nobody waits in front of: without a reply in time it hears a refusal without a word.
  void AwaitQuietly(Then then) { Leave(std::move(then), true); }
  // Nobody waits, and the server may say nothing. If it does, the listeners of the action hear it.
  void Forget();

  // For models that a player waits for: covers the screen and shows a refusal, so `then` hears only
  // successes.
  void AwaitCovered(Then then) { askCovered(std::move(*this), std::move(then)); }
  static inline Hook<void(Request request, Then then)> askCovered;

  ServerObject message;

 private:
  void Leave(Then then, bool quiet);
  void ReportForgotten() const;

  bool idleTimer = true;
  BaseDALC* area = nullptr;  // until it leaves
};

// One numbered area of the server's protocol. Its `do` methods send requests; it raises every reply and push
// of the area under the number of its action.
class BaseDALC {
 public:
  virtual ~BaseDALC();
  // The area of that number, or none when nobody has used it yet.
  static BaseDALC* Find(int id);
  static void ClientCleared();

  // Listeners take a `const DALCEvent&`, and end with their owner.
  template <class Owner, class Method>
  void AddEventListener(int action, Owner* owner, Method method) {
    dispatcher.AddEventListener(CustomServerEvent::getEvent(action), owner, method);
  }

  virtual void parse(const ServerObject& params);
  void dispatch(int action, const ServerObject& params);  // as what the server says
  bool Awaits(int action) const;                          // a reply of that kind
  template <class Owner, class Method>
  void RemoveEventListener(int action, Owner* owner, Method method) {
    dispatcher.RemoveEventListener(CustomServerEvent::getEvent(action), owner, method);
  }

 protected:
  explicit BaseDALC(int id);
  virtual Request Send(int action, ServerObject keys = {}, bool idleTimer = true);
  // The hero's own screens hear at once of what was sent.
  void Announce(const Request& request);
  // What the area still waited for will not come any more.
  virtual void Reset() {}

  const int id;

 private:
  friend class Request;
  // Nothing ties a reply to its request but their order. So of equal requests that are awaited each leaves
  // after the reply to the one before it: a lost reply is never taken for another. After the deadline it
  // can't come any more, since the server has answered later signs of life. What is forgotten stands in no
  // line, for its reply may never come; so no action is forgotten here and awaited there, unless any reply
  // will do.
  struct Turn {
    Request::Then then;
    bool quiet;
    ServerObject message;
    bool idleTimer;
    engine::RoutineHandle patience;  // where it is quiet, from when it has left
  };
  struct Line : engine::Mortal {
    std::deque<Turn> turns;  // the first is under way
  };
  void Enqueue(Turn turn);
  void SendFirst(int action);
  Request::Then EndTurn(int action);  // of whoever awaited the reply that has come
  engine::Routine GiveUpLater(int action);
  engine::Routine EndSessionAfter(float seconds, int action);
  void LogLoss(int action) const;

  std::map<int, Line> lines;
  EventDispatcher<DALCEvent> dispatcher;
};

// Gives an area its number and its one instance: class GameDALC : public Area<GameDALC,
// ServerExtension::GAME_DALC>
template <class T, int number>
class Area : public BaseDALC {
 public:
  static T& instance() {
    static T area;
    return area;
  }

 protected:
  Area() : BaseDALC(number) {}
};

}  // namespace stelmaran
