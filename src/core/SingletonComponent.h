#pragma once
#include "engine/scene/Scene.h"

namespace stelmaran {

// Tells of every singleton of the scenes when it is first found or made.
struct SingletonComponents {
  static engine::Event<engine::Component&>& instanceAddedEvent() {
    static engine::Event<engine::Component&> added;
    return added;
  }
  static void AddInstance(engine::Component& instance) { instanceAddedEvent().Raise(instance); }
};

// A component of which there is one: that of the loaded scenes, or else one made when first asked for.
template <class T>
class SingletonComponent : public engine::Component {
 public:
  static T& instance() {
    if (cached) return *cached;
    cached = engine::Scene::FindComponent<T>();
    if (!cached) cached = engine::Object::New(std::string(T::StaticClass().name))->template Add<T>();
    SingletonComponents::AddInstance(*cached);
    return *cached;
  }
  static bool exists() { return bool(cached); }

 private:
  static inline engine::Ref<T> cached;
};

// One that outlives the scenes. A copy in a scene that is loaded again gives way to it.
template <class T>
class BaseManager : public SingletonComponent<T> {
 public:
  void SetDontDestroyOnLoad() {
    engine::Scene::KeepAcrossLoads(this->object());
    kept = true;
  }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool GetDontDestroyOnLoad() const { return kept; }
  virtual void SetDirty() {}  // what it manages has changed

 protected:
  void OnCreated() override {
    if (this->exists()) return this->object()->Destroy();
    SetDontDestroyOnLoad();
  }

 private:
  bool kept = false;
};

}  // namespace stelmaran
