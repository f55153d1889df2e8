#include "startup/GameData.h"

#include "net/Project.h"

namespace stelmaran {

GameData::GameData() = default;
GameData::~GameData() = default;

GameData& GameData::instance() {
  static GameData root;
  return root;
}

void GameData::Init() {
  Clear();
  PROJECT = std::make_unique<Project>();
}
void GameData::Clear() {
  if (PROJECT) PROJECT->clear();
}

}  // namespace stelmaran
