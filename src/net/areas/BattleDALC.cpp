#include "net/areas/BattleDALC.h"

namespace stelmaran {

// Unlike the others this area doesn't tell the client's version.
Request BattleDALC::Send(int action, ServerObject params, bool idleTimer) {
  SetWaiting(true);
  return {*this, params.Put(Keys::ACTION_TYPE, action).Put(Keys::DALC_ID, id), idleTimer};
}

void BattleDALC::parse(const ServerObject& params) {
  SetWaiting(false);
  BaseDALC::parse(params);
}

void BattleDALC::Reset() {
  SetWaiting(false);
  doingResult = false;
}

void BattleDALC::SetWaiting(bool waiting) {
  if (std::exchange(isWaiting, waiting) != waiting) waitingChanged.Raise(waiting);
}

}  // namespace stelmaran
