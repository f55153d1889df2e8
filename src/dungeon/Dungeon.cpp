#include "dungeon/Dungeon.h"

#include "engine/scene/Scene.h"
#include "net/ServerConstants.h"
#include "ui/framework/Stage.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

const DungeonRef* Dungeon::DungeonRefFromServerObject(const ServerObject& push) {
  return push.Has(DUNGEON_ID) ? DungeonBook::Lookup(push.GetInt(DUNGEON_ID)) : nullptr;
}

Dungeon* Dungeon::FromServerObject(const ServerObject& push) {
  auto* dungeon = engine::Object::New("Dungeon")->Add<Dungeon>();
  dungeon->dungeonRef = DungeonRefFromServerObject(push);
  dungeon->dungeonType = push.GetInt(DUNGEON_TYPE);
  return dungeon;
}

void Dungeon::AddedToStage(const std::string& scene) { PutOnStage(object(), scene); }
void Dungeon::AvoidDestruction() { engine::Scene::KeepAcrossLoads(object()); }

}  // namespace stelmaran
