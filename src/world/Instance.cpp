/*
 * Builds the room a server push describes and tells the server when the player leaves it. The room
 * number stored on creation is what the later exit request is addressed with.
 */
#include "world/Instance.h"

#include "net/Project.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "startup/GameData.h"
#include "ui/framework/Stage.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

const InstanceRef* Instance::GetInstanceRefFromServerObject(const ServerObject& push) {
  return push.Has(INSTANCE_ID) ? InstanceBook::Lookup(push.GetInt(INSTANCE_ID)) : nullptr;
}

Instance* Instance::FromServerObject(const ServerObject& push) {
  auto* ref = GetInstanceRefFromServerObject(push);
  auto& project = *GameData::instance().PROJECT;
  // An armory push that names no character, while no player data is held either, has nobody to
  // show. The hero is sent to the first town instead and the caller gets null, so it must be ready
  // for no instance.
  if (ref->type == InstanceRef::INSTANCE_TYPE_PLAYER_ARMORY && push.GetInt(CHARACTER_ID) <= 0 &&
      !project.playerData) {
    project.DoEnterInstance(InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN));
    return nullptr;
  }
  auto* instance = engine::Object::New("Instance")->Add<Instance>();
  instance->instanceRef = ref;
  instance->extension.roomID = push.GetInt(ROOM_ID);
  return instance;
}

void Instance::AddedToStage(const std::string& scene) { PutOnStage(object(), scene); }

// The action goes to the one room whose number FromServerObject stored.
void InstanceExtension::DoPlayerExit() const {
  constexpr int PLAYER_EXIT = 1;
  auto& server = ServerExtension::instance();
  server.Send({{ACTION_TYPE, PLAYER_EXIT}}, true, server.GetRoom(roomID),
              ServerExtension::INSTANCE_EXTENSION);
}

}  // namespace stelmaran
