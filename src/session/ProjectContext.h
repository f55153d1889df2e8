#pragma once
#include "character/model/Character.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

class Battle;
class Dungeon;
class GameNotification;
class Instance;
class MenuInterface;
class MusicRef;
class Project;
class TransitionScreen;
class WindowGenerator;

// What the parts of the game state share: the hero, where he is, and the way to ask the server.
class ProjectContext : public engine::Mortal {
 public:
  std::unique_ptr<Character> character;  // none until a hero has entered
  engine::Ref<Battle> battle;
  engine::Ref<Dungeon> dungeon;
  engine::Ref<Instance> instance;  // the town or another place to walk in
  engine::Ref<GameNotification> notification;
  engine::Ref<MenuInterface> menuInterface;

  using Then = Request::Then;
  // Sends it and hears the reply. Covers the screen until then, and shows the error when the server
  // refuses. Under the cover a reply that never comes ends the session; else it counts as a refusal without a
  // word.
  void request(Request request, Then then = {}, bool overlay = true);
  // The same, for those who look at the error themselves. Who enters a fight or dungeon stays covered after a
  // yes: the push of it uncovers the screen, and may have come before.
  void requestRaw(Request request, Then then, bool overlay = true, bool enters = false);

 protected:
  using Call = std::function<void()>;

  virtual Project& project() = 0;  // whole, for what the other parts can do
  static WindowGenerator* windows();

  bool refused(const ServerObject& reply) const;  // and shows why

  // Does nothing once this game state has ended.
  Call whileAlive(Call call) const;
  static void PlayMusic(const MusicRef* music, int fromMilliseconds = 0);
  static bool TutorialShows();

 private:
  int covered = 0;  // requests under the loading screen
};

}  // namespace stelmaran
