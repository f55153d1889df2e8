#pragma once
#include <functional>
#include <memory>

#include "engine/scene/Object.h"

namespace engine {

// Runs the callbacks of components and frees what was destroyed. The frame calls its phases in order.
class Lifecycle {
 public:
  static void FirstFrames();
  static void Frames();
  static void LateFrames();
  static void FocusChanged(bool focused);
  static void PauseChanged(bool paused);
  static void Quit();
  static void FreeDestroyed();

  // An exception in one callback is logged and ends only that callback.
  template <class Callback>
  static void Guard(Callback&& callback) {
    try {
      callback();
    } catch (const std::exception& e) {
      Log::Write(LogType::Exception, e.what());
    }
  }

 private:
  friend class Object;
  friend class Component;
  static void Create(Component& component);
  static void Start(Component& component);
  static void Stop(Component& component);
  static void End(Component& component);  // the last callback; afterwards it reads as none
  // At the end of the frame.
  static void FreeLater(std::unique_ptr<Object> object);
  static void FreeLater(std::unique_ptr<Component> component);
};

}  // namespace engine
