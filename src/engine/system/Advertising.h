#pragma once
#include <memory>
#include <string>

#include "engine/core/Event.h"

namespace engine {

// Rewarded videos and the offerwall of an advertising service. This class itself is the absent service. Where
// there is one, its calls may throw; its events come on the main thread.
class Advertising {
 public:
  struct Keys {
    std::string app, quality;  // of the application, and of the module that watches the ads' quality
    std::string user;
  };

  virtual ~Advertising() = default;
  static Advertising& Get() { return *current; }
  static void Use(std::unique_ptr<Advertising> service) { current = std::move(service); }

  virtual void Start(const Keys&) {}
  virtual bool IsRewardedVideoReady() const { return false; }
  virtual void ShowRewardedVideo(const std::string& /*placement*/) {}
  virtual void ShowOfferwall() {}

  Event<const std::string&> rewarded;  // with the placement
  Event<> videoClosed, offerwallClosed;
  Event<> availabilityChanged;  // also when something opened or failed to show

 private:
  static inline std::unique_ptr<Advertising> current = std::make_unique<Advertising>();
};

}  // namespace engine
