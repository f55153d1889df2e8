#pragma once
#include "engine/core/Ref.h"
#include "net/EventDispatcher.h"
#include "net/ServerConstants.h"

namespace stelmaran {

namespace Keys = ServerConstants;  // in the headers of the areas, where each request names its keys

// One numbered area of the server's protocol. Its `do` methods send requests; it raises every reply and push
// of the area under the number of its action. Whoever asks listens first:
//   area.Once(GameDALC::ENTER_INSTANCE, this, &TownWindow::OnEnter);
//   area.doEnterInstance(town, false);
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
  void dispatch(int action, const ServerObject& params);

 protected:
  explicit BaseDALC(int id);
  // Sends the action with the keys given, and returns the whole message.
  virtual ServerObject Send(int action, ServerObject params = {}, bool idleTimer = true);
  // What the area still waited for will not come any more.
  virtual void Reset() {}

  const int id;

 private:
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
