#pragma once
#include <functional>

#include "engine/scene/Object.h"

namespace engine {

// A named set of root objects. Several may be loaded; new objects go to the active one.
class Scene final : public Mortal {
 public:
  std::string name;
  auto roots() const { return tops | std::views::transform(&std::unique_ptr<Object>::get); }
  std::vector<Object*> rootList() const { return {roots().begin(), roots().end()}; }

  // Requests; they take effect at the start of the next frame. Load replaces every other scene but leaves
  // kept objects. A scene without a layout is empty.
  static void Load(std::string name);
  static void LoadBeside(std::string name, std::function<void(Scene*)> loaded = {});
  static void FinishRequests();

  static Scene* Active();
  static Scene* Find(std::string_view name);
  static std::vector<Scene*> All();  // without the one of kept objects
  static Scene* Kept();              // its objects outlive scene loads
  static void KeepAcrossLoads(Object* object) { MoveTo(object, Kept()); }
  static void MoveTo(Object* object, Scene* scene);  // becomes a root there

  // Over all scenes, in tree order.
  static Object* FindObject(std::string_view name, bool withInactive = false);
  template <class T>
  static T* FindComponent(bool withInactive = false);
  template <class T>
  static std::vector<T*> FindComponents(bool withInactive = false);

  // Fills a scene that is being loaded; set once by the layout reader.
  static std::function<void(Scene&)> fill;
  // Ends everything: between tests, and at the program's end.
  static void Reset();

 private:
  friend class Object;
  explicit Scene(std::string name) : name(std::move(name)) {}
  static Scene* Open(std::string name);
  static void Close(Scene* scene);
  static std::vector<std::unique_ptr<Scene>>& Loaded();  // the kept one first
  std::vector<std::unique_ptr<Object>> tops;
};

template <class T>
T* Scene::FindComponent(bool withInactive) {
  for (auto& scene : Loaded())
    for (auto& root : scene->tops)
      if (T* found = root->template GetBelow<T>(withInactive)) return found;
  return nullptr;
}
template <class T>
std::vector<T*> Scene::FindComponents(bool withInactive) {
  std::vector<T*> all;
  for (auto& scene : Loaded())
    for (auto& root : scene->tops)
      for (T* found : root->template GetAllBelow<T>(withInactive)) all.push_back(found);
  return all;
}

}  // namespace engine
