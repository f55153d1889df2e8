#pragma once
#include "engine/core/Event.h"
#include "store/model/AdEvent.h"

namespace stelmaran {

// Shows one video at a time for a window, and tells it when that was seen to its end.
class RewardedVideo : public engine::Mortal {
 public:
  static bool IsReady(std::string_view titleLink);  // otherwise the player hears so, under that title
  void Show(const std::string& placement, std::function<void(const AdEvent&)> onRewarded);
  bool isShowing() const { return showing; }

 private:
  bool showing = false;
};

}  // namespace stelmaran
