#pragma once
#include <string_view>

namespace engine {

// The eleven classic curves, and Smooth, which stands still at both ends like the keys of an animation. Each goes
// from 0 to 1; Back and Elastic overshoot on their way.
enum class Easing {
  Linear,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InElastic, OutElastic, InOutElastic,
  InBack, OutBack, InOutBack,
  InBounce, OutBounce, InOutBounce,
  Smooth,
};
constexpr std::string_view EnumNames(Easing) {
  return "Linear InSine OutSine InOutSine InQuad OutQuad InOutQuad InCubic OutCubic InOutCubic InQuart OutQuart "
         "InOutQuart InQuint OutQuint InOutQuint InExpo OutExpo InOutExpo InCirc OutCirc InOutCirc InElastic "
         "OutElastic InOutElastic InBack OutBack InOutBack InBounce OutBounce InOutBounce Smooth";
}

float Eased(Easing easing, float t);

}  // namespace engine
