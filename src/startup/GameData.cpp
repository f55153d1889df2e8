/*
 * Keeps one root for the whole run. Init clears the former Project before a new session begins and
 * replaces it; Clear leaves it allocated.
 */
#include "startup/GameData.h"

#include "device/PersistentPlayerData.h"
#include "session/Project.h"

namespace stelmaran {

GameData::GameData() : SAVE_STATE(&PersistentPlayerData::instance()) {}
GameData::~GameData() = default;

GameData& GameData::instance() {
  static GameData root;
  return root;
}

void GameData::Init() {
  Clear();
  Sessions::Begin();
  PROJECT = std::make_unique<Project>();
}
void GameData::Clear() {
  if (PROJECT) PROJECT->clear();
}

}  // namespace stelmaran
