#pragma once
#include "engine/core/Event.h"
#include "net/ServerObject.h"

namespace stelmaran {

// A chat message, with what the chat shows of its sender.
struct ChatData {
  static std::optional<ChatData> fromServerObject(const ServerObject& params);  // none without a sender
  static std::vector<ChatData> listFromServerObject(const ServerObject& params);

  int charID = 0, level = 0;
  std::string name, guildInitials, message;
  bool admin = false, moderator = false, hasVipgor = false;
};

// A player whom the hero ignores.
struct ChatPlayerData {
  static ChatPlayerData fromServerObject(const ServerObject& params);
  static std::vector<ChatPlayerData> listFromServerObject(const ServerObject& params);

  int charID = 0;
  std::string name;
};

// The messages between the hero and one other player.
struct Conversation {
  void addMessage(ChatData message);  // drops the oldest beyond the limit
  const ChatData* getLastMessage() const { return messages.empty() ? nullptr : &messages.back(); }

  int charID = 0;
  std::string name;
  std::vector<ChatData> messages;
  engine::Event<> CHANGE{};
};

}  // namespace stelmaran
