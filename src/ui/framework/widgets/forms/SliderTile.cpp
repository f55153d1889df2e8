/*
 * Create fills in the label, range and start value of a tile; from then on a change rewrites the
 * value text and sends a message that holds only the link, not the value.
 */
#include "ui/framework/widgets/forms/SliderTile.h"

#include "audio/PlaySoundLink.h"
#include "core/util/Format.h"

namespace stelmaran {

using namespace engine;

void CustomSlider::LetGo(const PointerEvent& event) {
  PlaySoundLink("buttonclick");
  Slider::LetGo(event);
}

void SliderTile::Create(const Setting& setting) {
  callerLink = setting.callerLink;
  receiver = setting.receiver;
  nameTxt->SetText(setting.name);
  slider->min = setting.low;
  slider->max = setting.high;
  slider->SetSilently(setting.start);
  SetValueText(fmt::format("{}", currentVal()));
  created = true;
}

void SliderTile::OnSliderChanged() {
  // Until Create has run there is no link to send.
  if (!created) return;
  SetValueText(Util::NumberFormat(std::nearbyint(currentVal())));  // halves to even
  if (receiver) receiver->Send("OnSliderChange" + callerLink);
}

}  // namespace stelmaran
