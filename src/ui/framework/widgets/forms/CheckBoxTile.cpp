/*
 * Fills a labelled check box and reports its changes to a receiver and a callback. Create and
 * SetChecked set the toggle silently. SetChecked reports only on request, and OnToggleChanged only
 * once the first frame has come.
 */
#include "ui/framework/widgets/forms/CheckBoxTile.h"

namespace stelmaran {

using namespace engine;

void CheckBoxTile::Create(CheckBoxObject option, const Setting& setting) {
  this->option = std::move(option);
  callerLink = setting.callerLink;
  receiver = setting.receiver;
  SetText(this->option.text);
  toggle->SetSilently(setting.on);
  if (setting.width > 0) object()->SetSize({setting.width, object()->size().y});
}

void CheckBoxTile::SetChecked(bool on, bool dispatch) {
  toggle->SetSilently(on);
  if (dispatch) Broadcast();
}

void CheckBoxTile::OnToggleChanged() {
  if (started) Broadcast();
}

void CheckBoxTile::Broadcast() {
  // With a callerLink of "Sound" the message is "OnToggleChangeSound".
  if (receiver) receiver->Send("OnToggleChange" + callerLink);
  if (auto callback = onClickedCallback) callback(option);  // it may replace itself
}

}  // namespace stelmaran
