#pragma once
#include <string>

namespace stelmaran {

// What became of a rewarded video.
class AdEvent {
 public:
  static constexpr const char *AD_COMPLETE = "AD_COMPLETE", *AD_ABANDONED = "AD_ABANDONED",
                              *AD_REWARDED = "AD_REWARDED";

  std::string eventType;
  float duration;  // seconds since the video was shown
  bool success() const { return eventType == AD_REWARDED; }
};

}  // namespace stelmaran
