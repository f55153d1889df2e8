#include "world/town/InstanceObject.h"

#include "core/util/Parse.h"
#include "core/util/Random.h"
#include "startup/assets/AssetLoader.h"
#include "startup/assets/SWFAsset.h"
#include "world/town/Instance.h"

namespace stelmaran {

using namespace engine;

void InstanceObject::CreateInstanceObject(Instance& instance, const InstanceObjectRef& ref) {
  this->instance = &instance;
  objectRef = &ref;
  LoadDetails(instance, instance.getTileByID(ref.tileID), float(ref.speed), ref.getClickable());
  SetOffset(ref.offset);
  LoadAssets();
  OnEnabled();
}

void InstanceObject::OnEnabled() {
  if (objectRef) StartRoutine(CheckActions());
}

void InstanceObject::LoadAssets() {
  Object* picture = objectRef->asset.empty() ? nullptr
                                             : AssetLoader::GetGameObjectAsset(AssetURL::INSTANCE_OBJECT,
                                                                               objectRef->asset, object());
  if (!picture) return SetAsset(nullptr);
  picture->SetLocalScale({Instance::OBJECT_SCALE, Instance::OBJECT_SCALE, 1});
  if (!objectRef->definition.empty())
    for (Object* part : picture->children()) part->SetActive(part->name == objectRef->definition);
  picture->GetOrAdd<SWFAsset>();
  SetAsset(picture);
  SetYRotation(objectRef->flipped ? 180 : 0);
}

// Scenery doesn't catch the pointer: who taps a tree wants to walk there.
void InstanceObject::AddCollidersAndHover() {
  if (objectRef && objectRef->getClickable())
    GridObject::AddCollidersAndHover();
  else
    ChangeColliders(false);
}

Until InstanceObject::Resting() const {
  return {[this] { return !moving() && !animates; }};
}

// Goes on where it was when the town shows again after a battle.
Routine InstanceObject::CheckActions() {
  while (!objectRef->actions.empty()) {
    co_await NextFrame();
    const auto& [type, values] = objectRef->actions[size_t(actionIndex)];
    actionIndex = (actionIndex + 1) % int(objectRef->actions.size());
    if (values.empty()) continue;
    const std::string& drawn = values[size_t(Util::randomInt(0, int(values.size()) - 1))];
    if (type == InstanceActionRef::TYPE_ANIMATE) {
      animates = PlayAnimation(drawn, false);
      co_await Resting();
    } else if (type == InstanceActionRef::TYPE_MOVE) {
      SetPath(grid->GeneratePath(*this, grid->getTileByID(Util::GetIntFromStringProperty(drawn, -1))));
      co_await Resting();
    } else {
      float from = Util::GetFloatFromStringProperty(values.front()),
            to = Util::GetFloatFromStringProperty(values.back());
      co_await Seconds(Util::RandomNumber(from, to));
    }
  }
}

}  // namespace stelmaran
