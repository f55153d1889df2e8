#pragma once
#include <string>

namespace stelmaran {

// A channel of the world chat.
struct ChatChannel {
  int id;
  std::string name;
  friend bool operator==(const ChatChannel& a, const ChatChannel& b) { return a.id == b.id; }
  friend auto operator<=>(const ChatChannel& a, const ChatChannel& b) { return a.id <=> b.id; }
};

}  // namespace stelmaran
