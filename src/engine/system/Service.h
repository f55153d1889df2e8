#pragma once
#include <memory>

namespace engine {

// What only some platforms have, behind one interface. T itself is the absent service; whoever has the real
// one puts it in its place.
template <class T>
class Service {
 public:
  virtual ~Service() = default;
  static T& Get() { return *Current(); }
  static void Use(std::unique_ptr<T> service) { Current() = std::move(service); }

 private:
  static std::unique_ptr<T>& Current() {
    static auto current = std::make_unique<T>();
    return current;
  }
};

}  // namespace engine
