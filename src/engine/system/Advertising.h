#pragma once
#include <string>

#include "engine/core/Event.h"
#include "engine/system/Service.h"

namespace engine {

// Rewarded videos and the offerwall of an advertising service. This class itself is the absent service. Where
// there is one, its calls may throw; its events come on the main thread.
class Advertising : public Service<Advertising> {
 public:
  struct Keys {
    std::string app, quality;  // of the application, and of the module that watches the ads' quality
    std::string user;
  };

  virtual void Start(const Keys&) {}
  virtual bool IsRewardedVideoReady() const { return false; }
  virtual void ShowRewardedVideo(const std::string& /*placement*/) {}
  virtual void ShowOfferwall() {}

  Event<const std::string&> rewarded;  // with the placement
  Event<> videoClosed, offerwallClosed;
  Event<> videoFailed;          // to show
  Event<> availabilityChanged;  // also when something opened or failed to show
};

}  // namespace engine
