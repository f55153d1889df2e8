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

// What a `do` method has sent, for whoever wants the reply. Windows hand it to `Ask`, others to the session:
//   Ask(GuildDALC::instance().doKick(id), [this](auto& reply) { ShowMembers(reply); });
class Request {
 public:
  using Then = std::function<void(const ServerObject& reply)>;

  Request() = default;  // it couldn't be sent
  Request(BaseDALC& area, ServerObject message) : message(std::move(message)), area(&area) {}
  explicit operator bool() const { return area; }

  // Hears the reply; to be called before the same is sent again. Without one in time the session ends, for
  // after a new login both sides agree again.
  void Await(Then then) const;
  // For what nobody waits in front of: without a reply in time it hears a refusal without a word.
  void AwaitQuietly(Then then) const;

  // For models that a player waits for: covers the screen and shows a refusal, so `then` hears only
  // successes.
  void AwaitCovered(Then then) const { askCovered(*this, std::move(then)); }
  static inline Hook<void(const Request& request, Then then)> askCovered;

  ServerObject message;

 private:
  BaseDALC* area = nullptr;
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
  // For the next reply only.
  template <class Owner, class Method>
  void Once(int action, Owner* owner, Method method) {
    dispatcher.AddEventListenerOnce(CustomServerEvent::getEvent(action), owner, method);
  }
  template <class Owner, class Method>
  void RemoveEventListener(int action, Owner* owner, Method method) {
    dispatcher.RemoveEventListener(CustomServerEvent::getEvent(action), owner, method);
  }

  virtual void parse(const ServerObject& params);
  void dispatch(int action, const ServerObject& params);  // as what the server says
  bool Awaits(int action) const { return lines.contains(action); }

 protected:
  explicit BaseDALC(int id);
  virtual Request Send(int action, ServerObject keys = {}, bool idleTimer = true);
  Request Post(ServerObject message, bool idleTimer);  // complete as it is
  // The hero's own screens hear at once of what was sent.
  void Announce(const Request& request);
  // What the area still waited for will not come any more.
  virtual void Reset() {}

  const int id;

 private:
  friend class Request;
  // The server answers equal requests in their order, and nothing else tells their replies apart. So while
  // one is awaited the next ones stand in line here, and a lost reply is never taken for another.
  struct Turn {
    ServerObject message;  // until it is sent
    bool idleTimer = true;
    Request::Then then;  // none: nobody awaits the reply
    bool quiet = false;
  };
  struct Line : engine::Mortal {
    std::deque<Turn> turns;
    engine::RoutineHandle deadline;  // of the first
  };
  void Await(int action, Turn turn);
  Turn EndTurn(int action);  // and lets the next begin
  void KeepTime(Line& line, int action);
  engine::Routine GiveUpLater(int action);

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
