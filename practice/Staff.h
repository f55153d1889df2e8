#pragma once
#include "practice/World.h"

// What the staff's orders mean for the rest of the server.
namespace practice::Staff {

constexpr auto serverState = "server";     // the record of its switches
constexpr auto linkDisabled = "disabled";  // in the record of a link

inline bool IsOff(World& world, std::string_view key) { return world.records.Get(serverState).GetBool(key); }
inline std::string LinkName(int platform, const std::string& userID) {
  return fmt::format("link/{}/{}", platform, userID);
}

}  // namespace practice::Staff
