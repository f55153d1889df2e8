#pragma once
#include <deque>

#include "engine/scene/Component.h"
#include "net/ServerObject.h"

namespace stelmaran {

// Plays the server's actions, one after the other. Whoever shows some of them says so with Plays: an action
// is done at once, or takes time, and the next one follows when it ends.
class BattleReplay : public engine::Component {
 public:
  static constexpr double ACTION_SECONDS = 10;  // then one is given up, and the next one follows

  template <class Part>
  using Scene = std::variant<void (Part::*)(const ServerObject&), engine::Routine (Part::*)(ServerObject)>;
  template <class Part>
  void Plays(Part& part, const std::map<int, Scene<Part>>& scenes);

  void Add(std::vector<ServerObject> actions);
  void Start();                                  // until then they wait
  void End();                                    // nothing is shown any more
  void StopTimeoutTimer();                       // the player may look at this one for as long as he likes
  bool moving() const { return isMoving; }       // or hasn't begun
  const ServerObject* FindNext(int code) const;  // still to be shown

  engine::Event<> queueEmpty;

 protected:
  void OnFrame() override;

 private:
  void RunQueue();
  engine::Routine Play();

  using Handler = std::function<std::optional<engine::Routine>(ServerObject)>;
  std::map<int, Handler> handlers;
  std::deque<ServerObject> queue;
  engine::RoutineHandle playing;
  std::optional<double> timeout;  // the game time at which the action that shows is given up
  bool isMoving = true, started = false, ended = false;
  COMPONENT(BattleReplay, Component)
};

template <class Part>
void BattleReplay::Plays(Part& part, const std::map<int, Scene<Part>>& scenes) {
  for (auto& [code, scene] : scenes)
    handlers[code] = [&part, scene](ServerObject action) -> std::optional<engine::Routine> {
      if (auto* show = std::get_if<1>(&scene)) return (part.**show)(std::move(action));
      (part.*std::get<0>(scene))(action);
      return std::nullopt;
    };
}

}  // namespace stelmaran
