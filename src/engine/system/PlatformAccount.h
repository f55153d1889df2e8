#pragma once
#include <functional>
#include <string>

#include "engine/system/Service.h"

namespace engine {

// The player's account on the platform that the game runs on, such as that of a store's game service. This
// class itself is the absent service. Where there is one, its calls may throw; it answers once, on the main
// thread.
class PlatformAccount : public Service<PlatformAccount> {
 public:
  virtual std::string GetUserId() const { return {}; }  // empty: nobody is signed in
  virtual std::string GetUserName() const { return {}; }

  // An answer is the problem that there was, or empty.
  using Answer = std::function<void(const std::string& problem)>;
  static constexpr int AVAILABLE = 0;
  // Of what the device needs for the service; other numbers are the service's own codes.
  virtual int GetAvailability() { return 1; }
  virtual void CheckDependencies(Answer answer) { answer("no account service"); }
  struct Options {
    bool requestServerCode = false, forceRefresh = false, debugLog = false;
  };
  virtual void Activate(const Options&) {}  // where the platform has several services: this one
  virtual void SignIn(Answer answer) { answer("no account service"); }  // may ask the player, once

  // With a code from the platform the player signs in to an authentication service, too.
  struct Authenticated {
    bool cancelled = false;
    std::string problem;  // empty: it went well
    std::string userId, userName;
  };
  virtual void RequestServerCode(std::function<void(const std::string& code)>) {}  // an empty one: refused
  virtual void Authenticate(const std::string& /*code*/, std::function<void(const Authenticated&)>) {}

  // The ids of the player's achievements, and how far one of them has come, up to 100.
  virtual void ShowAchievements() {}  // the platform's own view of them
  virtual void LoadAchievements(std::function<void(const std::vector<std::string>& ids)>) {}
  virtual void ReportProgress(const std::string& /*id*/, double /*percent*/,
                              std::function<void(bool success)>) {}

  using Identifier = std::function<void(const std::string& id, bool trackingEnabled)>;
  virtual void RequestAdvertisingIdentifier(Identifier) {}
};

}  // namespace engine
