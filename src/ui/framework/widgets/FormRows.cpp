/*
 * Ties check boxes and sliders to the screen that creates them. Create stores the receiver and
 * link and sets the first value silently; later changes by the player are sent to the receiver.
 * Flags keep changes during the set-up from being reported.
 */
#include "ui/framework/widgets/FormRows.h"

#include "core/util/Format.h"
#include "ui/framework/widgets/UIUtil.h"

namespace stelmaran {

using namespace engine;

void CheckBoxTile::Create(CheckBoxObject option, bool on, bool, float width, const std::string& link,
                          Object* target) {
  this->option = std::move(option);
  callerLink = link;
  receiver = target;
  SetText(this->option.text);
  toggle->SetSilently(on);
  if (width > 0) object()->SetSize({width, object()->size().y});
}

void CheckBoxTile::SetChecked(bool on, bool dispatch) {
  toggle->SetSilently(on);
  if (dispatch) Broadcast();
}

void CheckBoxTile::OnToggleChanged() {
  UIUtil::PlaySound();
  if (started) Broadcast();
}

void CheckBoxTile::Broadcast() {
  // With the link "Sound" the message is "OnToggleChangeSound".
  if (receiver) receiver->Send("OnToggleChange" + callerLink);
  if (onClickedCallback) onClickedCallback(option);
}

void CustomSlider::OnPointerUp(const PointerEvent& event) {
  UIUtil::PlaySound();
  Slider::OnPointerUp(event);
}

void SliderTile::Create(float low, float high, const std::string& name, float start, bool,
                        const std::string& link, Object* target) {
  callerLink = link;
  receiver = target;
  nameTxt->SetText(name);
  slider->min = low;
  slider->max = high;
  // The upper bound is never below the lower one, as std::clamp requires: a range from 5 to 3
  // gives 5.
  value = std::clamp(start, low, std::max(low, high));
  slider->SetSilently(value);
  // The first text isn't rounded: a start of 2.5 reads 2.5, but once moved to 2.5 the slider reads
  // 2.
  SetValueText(fmt::format("{}", value));
  created = true;
}

void SliderTile::OnSliderChanged() {
  if (!created) return;
  value = slider->value();
  SetValueText(Util::NumberFormat(std::nearbyint(value)));  // halves to even
  if (receiver) receiver->Send("OnSliderChange" + callerLink);
}

}  // namespace stelmaran
