#include "ui/framework/widgets/forms/CheckBoxTile.h"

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
  if (started) Broadcast();
}

void CheckBoxTile::Broadcast() {
  if (receiver) receiver->Send("OnToggleChange" + callerLink);
  if (auto callback = onClickedCallback) callback(option);  // it may replace itself
}

}  // namespace stelmaran
