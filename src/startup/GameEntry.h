#pragma once
#include "engine/motion/Routine.h"
#include "net/ServerObject.h"

namespace stelmaran {

class Character;

// Loads the game data, makes the books of it, and brings the hero into the world.
class GameEntry : public engine::Mortal {
 public:
  engine::RoutineOf<ServerObject> DoLoadXMLs();     // the documents
  engine::Routine InitDLC();                        // the assets that belong to this client
  engine::Routine InitXML(ServerObject documents);  // the books

  // With the hero of the login's reply, if it has one. False: the player has to choose or make one first.
  engine::RoutineOf<bool> ProcessLogin(ServerObject reply, bool hasFormerSettings);
  static void LinkGuest();  // the hero to the account of the platform, where one may play as its guest

 private:
  engine::Routine SliceInitBooks();
  static void SliceBooksFinalize();
  static void Introduce(Character& hero, bool hasFormerSettings);
};

}  // namespace stelmaran
