#pragma once
#include <string>

#include "net/ServerObject.h"

namespace stelmaran {

// What the request layer raises: a word of the connection or a battle, or the number of an action.
struct CustomServerEvent {
  static constexpr auto COMPLETE = "complete", CLOSE = "close", CHANGE = "change";
  static std::string getEvent(int action) { return std::to_string(action); }

  std::string eventType;
};

// A reply or a push of a request area. Nothing in it tells the one from the other.
struct DALCEvent : CustomServerEvent {
  ServerObject serverObject;  // as received, with "err0" when the server refused
};

}  // namespace stelmaran
