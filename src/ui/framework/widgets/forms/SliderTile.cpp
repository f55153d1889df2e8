#include "ui/framework/widgets/forms/SliderTile.h"

#include "audio/PlaySoundLink.h"
#include "core/util/Format.h"

namespace stelmaran {

using namespace engine;

void CustomSlider::OnPointerUp(const PointerEvent& event) {
  PlaySoundLink("buttonclick");
  Slider::OnPointerUp(event);
}

void SliderTile::Create(float low, float high, const std::string& name, float start, bool,
                        const std::string& link, Object* target) {
  callerLink = link;
  receiver = target;
  nameTxt->SetText(name);
  slider->min = low;
  slider->max = high;
  slider->SetSilently(start);
  SetValueText(fmt::format("{}", currentVal()));
  created = true;
}

void SliderTile::OnSliderChanged() {
  if (!created) return;
  SetValueText(Util::NumberFormat(std::nearbyint(currentVal())));  // halves to even
  if (receiver) receiver->Send("OnSliderChange" + callerLink);
}

}  // namespace stelmaran
