#pragma once
#include "ui/framework/widgets/effects/LogoTween.h"

namespace stelmaran {

// The publisher's logo.
class PembroltLogoTween : public LogoTween {
  COMPONENT(PembroltLogoTween, LogoTween)
};

}  // namespace stelmaran
