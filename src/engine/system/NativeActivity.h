#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/system/Service.h"

namespace engine {

// The native code around the game on a phone, whose methods are called by name. This class itself is the
// absent service.
class NativeActivity : public Service<NativeActivity> {
 public:
  // Of the installed package; empty without one.
  virtual std::string PackageName() { return {}; }
  virtual std::string VersionName() { return {}; }
  virtual std::string DeviceModel() { return {}; }  // as its maker calls it

  virtual void Call(std::string_view /*method*/) {}
  virtual void CallWith(std::string_view /*method*/, const std::string& /*argument*/) {}
  virtual bool CallForFlag(std::string_view /*method*/) { return false; }
  virtual int64_t CallForNumber(std::string_view /*method*/) { return 0; }
};

}  // namespace engine
