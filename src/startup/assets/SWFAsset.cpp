#include "startup/assets/SWFAsset.h"

#include "core/util/Random.h"

namespace stelmaran {

bool SWFAsset::PlayAnimation(std::string_view label, float speed, std::string_view endLabel,
                             bool randomFrame) {
  if (!animator || !animator->Play(label, randomFrame ? Util::RandomNumber(0, 1) : 0)) return false;
  end.Stop();
  playing = label;
  next = endLabel;
  animator->speed = speed;
  if (label != "idle" && label != "walk") end = StartRoutine(EndAfter(animator->clip()->length / speed));
  return true;
}

void SWFAsset::StopAnimation() {
  end.Stop();
  playing.clear();
  if (animator) animator->speed = 1;
}

engine::Routine SWFAsset::EndAfter(float seconds) {
  co_await engine::Seconds(seconds);
  PlayAnimation(next.empty() ? "idle" : next);
  ANIMATION_END.Raise(this);
}

}  // namespace stelmaran
