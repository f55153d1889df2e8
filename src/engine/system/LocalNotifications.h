#pragma once
#include <string>

#include "engine/system/Service.h"

namespace engine {

// Notifications that the device shows at their time, whether the game runs or not. This class itself is the
// absent service.
class LocalNotifications : public Service<LocalNotifications> {
 public:
  enum Importance { None, Min, Low, Default, High };
  virtual void RegisterChannel(const std::string& /*id*/, const std::string& /*name*/,
                               const std::string& /*description*/, Importance) {}
  virtual void Send(const std::string& /*channel*/, int /*id*/, const std::string& /*title*/,
                    const std::string& /*text*/, double /*secondsFromNow*/) {}
  virtual void Cancel(int /*id*/) {}  // shown or still to come
  virtual void CancelAll() {}         // those of earlier runs too
};

}  // namespace engine
