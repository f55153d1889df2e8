/*
 * Moves an object into a named scene, at once if that is found, else after loading.
 */
#include "ui/framework/Stage.h"

#include "engine/scene/Scene.h"

namespace stelmaran {

using namespace engine;

void PutOnStage(Object* object, const std::string& name) {
  if (auto* scene = Scene::Find(name)) return Scene::MoveTo(object, scene);
  // The Ref covers an object that goes while the scene loads.
  Scene::LoadBeside(name, [object = Ref<Object>(object)](Scene* scene) {
    if (object) Scene::MoveTo(object.get(), scene);
  });
}

}  // namespace stelmaran
