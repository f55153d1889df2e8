#include "startup/GameData.h"

#include "net/Project.h"

namespace stelmaran {

GameData::GameData() = default;
GameData::~GameData() = default;

GameData& GameData::instance() {
  static GameData root;
  return root;
}

void GameData::Init() { PROJECT = std::make_unique<Project>(); }

}  // namespace stelmaran
