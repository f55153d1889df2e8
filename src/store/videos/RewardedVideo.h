#pragma once
#include "engine/core/Event.h"
#include "store/model/AdEvent.h"

namespace stelmaran {

// Shows one video at a time for a window, and tells when that was seen to its end: also when the window has
// gone meanwhile, so whoever is told must not need it.
class RewardedVideo : public engine::Mortal {
 public:
  static bool IsReady(std::string_view titleLink);  // otherwise the player hears so, under that title
  void Show(const std::string& placement, std::function<void(const AdEvent&)> onRewarded);
  bool isShowing() const { return showing; }

 private:
  bool showing = false;
};

}  // namespace stelmaran
