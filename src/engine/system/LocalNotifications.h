#pragma once
#include <memory>
#include <string>

namespace engine {

// Notifications that the device shows at their time, whether the game runs or not. This class itself is the
// absent service.
class LocalNotifications {
 public:
  virtual ~LocalNotifications() = default;
  static LocalNotifications& Get() { return *current; }
  static void Use(std::unique_ptr<LocalNotifications> service) { current = std::move(service); }

  enum Importance { None, Min, Low, Default, High };
  virtual void RegisterChannel(const std::string& /*id*/, const std::string& /*name*/,
                               const std::string& /*description*/, Importance) {}
  virtual void Send(const std::string& /*channel*/, int /*id*/, const std::string& /*title*/,
                    const std::string& /*text*/, double /*secondsFromNow*/) {}
  virtual void Cancel(int /*id*/) {}  // shown or still to come
  virtual void CancelAll() {}         // those of earlier runs too

 private:
  static inline std::unique_ptr<LocalNotifications> current = std::make_unique<LocalNotifications>();
};

}  // namespace engine
