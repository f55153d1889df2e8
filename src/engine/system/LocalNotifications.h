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
  struct Notification {
    std::string channel;
    int id = 0;
    std::string title, text;
    double secondsFromNow = 0;
  };
  virtual void Send(const Notification&) {}
  virtual void Cancel(int /*id*/) {}  // shown or still to come
  virtual void CancelAll() {}         // those of earlier runs too
};

}  // namespace engine
