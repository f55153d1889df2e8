/*
 * Adds nothing to LogoTween but its own component type and a New that takes the window generator.
 */
#pragma once
#include "ui/framework/widgets/effects/LogoTween.h"

namespace stelmaran {

class WindowGenerator;

// The publisher's logo.
class PembroltLogoTween : public LogoTween {
 public:
  static PembroltLogoTween* New(WindowGenerator& windows);
  COMPONENT(PembroltLogoTween, LogoTween)
};

}  // namespace stelmaran
