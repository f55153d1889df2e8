#pragma once
#include "device/DeviceStore.h"

namespace stelmaran {

// One thing that the device remembers. Reads from the store each time, saves at each assignment:
//   if (SAVE_STATE->animations) …          SAVE_STATE->language = "th";
// A bool is kept as 1 or 0; any other number reads as off.
template <class T>
class Setting {
 public:
  Setting(std::string key, T otherwise) : key(std::move(key)), otherwise(std::move(otherwise)) {}
  Setting(const Setting&) = delete;

  T get() const {
    auto& store = DeviceStore::instance();
    if constexpr (std::is_same_v<T, bool>) return store.GetInt(key, otherwise) == 1;
    if constexpr (std::is_same_v<T, int>) return store.GetInt(key, otherwise);
    if constexpr (std::is_same_v<T, float>) return store.GetFloat(key, otherwise);
    if constexpr (std::is_same_v<T, std::string>) return store.GetString(key, otherwise);
  }
  operator T() const { return get(); }

  void operator=(const T& value) {
    auto& store = DeviceStore::instance();
    if constexpr (std::is_same_v<T, float>) {
      store.SetFloat(key, value);
    } else if constexpr (std::is_same_v<T, std::string>) {
      store.SetString(key, value);
    } else {
      store.SetInt(key, value);
    }
    store.Save();
  }
  void operator=(const Setting& other) { *this = other.get(); }

 private:
  std::string key;
  T otherwise;
};

}  // namespace stelmaran
