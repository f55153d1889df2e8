#include "engine/scene/Scene.h"

#include "engine/motion/Routine.h"
#include "engine/scene/Lifecycle.h"

namespace engine {

namespace {

Ref<Scene> active;
std::vector<std::function<void()>> requests;

}  // namespace

std::function<void(Scene&)> Scene::fill;

std::vector<std::unique_ptr<Scene>>& Scene::Loaded() {
  static std::vector<std::unique_ptr<Scene>> scenes;
  if (scenes.empty()) scenes.push_back(std::unique_ptr<Scene>(new Scene("")));
  return scenes;
}
Scene* Scene::Kept() { return Loaded()[0].get(); }

Scene* Scene::Open(std::string name) {
  Loaded().push_back(std::unique_ptr<Scene>(new Scene(std::move(name))));
  return Loaded().back().get();
}

void Scene::Close(Scene* scene) {
  // A component's OnDestroyed may still make objects here, such as a manager that it asks for.
  for (int rounds = 0; !scene->tops.empty(); ++rounds) {
    assert(rounds < 100 && "its objects make new ones for ever");
    for (Object* root : scene->rootList()) root->Destroy();
  }
  std::erase_if(Loaded(), [&](auto& s) { return s.get() == scene; });
}

void Scene::Load(std::string name) {
  requests.push_back([name = std::move(name)] {
    for (Scene* scene : All()) Close(scene);
    Scene* opened = Open(name);
    active = opened;
    if (fill) Lifecycle::Guard([&] { fill(*opened); });
  });
}

void Scene::LoadBeside(std::string name, std::function<void(Scene*)> loaded) {
  requests.push_back([name = std::move(name), loaded = std::move(loaded)] {
    Ref<Scene> before = Active();
    Scene* opened = Open(name);
    active = opened;  // what its layout creates belongs to it
    if (fill) Lifecycle::Guard([&] { fill(*opened); });
    active = before;
    if (loaded) Lifecycle::Guard([&] { loaded(opened); });
  });
}

void Scene::FinishRequests() {
  for (auto& request : std::exchange(requests, {})) request();
}

Scene* Scene::Active() {
  if (!active) active = Loaded().size() > 1 ? Loaded()[1].get() : Open("Main");
  return active.get();
}

Scene* Scene::Find(std::string_view name) {
  for (Scene* scene : All())
    if (scene->name == name) return scene;
  return nullptr;
}
std::vector<Scene*> Scene::All() {
  std::vector<Scene*> all;
  for (size_t i = 1; i < Loaded().size(); ++i) all.push_back(Loaded()[i].get());
  return all;
}

void Scene::MoveTo(Object* object, Scene* scene) {
  if (object->home == scene) return;
  object->Attach(object->Detach(), nullptr, scene);
}

namespace {

template <class Test>
Object* FindFirst(bool withInactive, Test fits) {
  auto visit = [&](Object* object, auto& self) -> Object* {
    if (!object->active() && !withInactive) return nullptr;
    if (fits(*object)) return object;
    for (Object* child : object->children())
      if (Object* found = self(child, self)) return found;
    return nullptr;
  };
  auto scenes = Scene::All();
  scenes.insert(scenes.begin(), Scene::Kept());
  for (Scene* scene : scenes)
    for (Object* root : scene->roots())
      if (Object* found = visit(root, visit)) return found;
  return nullptr;
}

}  // namespace

Object* Scene::FindObject(std::string_view name, bool withInactive) {
  return FindFirst(withInactive, [&](const Object& object) { return object.name == name; });
}

void Scene::Reset() {
  requests.clear();
  // The scene of kept objects is the first, so it goes last. The OnDestroyed of its components may open
  // another scene, which has to go, too.
  while (Loaded().size() > 1 || !Kept()->tops.empty()) Close(Loaded().back().get());
  Loaded().clear();
  Routines::Reset();
  Lifecycle::FreeDestroyed();
}

}  // namespace engine
