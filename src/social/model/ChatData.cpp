/*
 * Builds chat messages and ignored players from server objects, and keeps a conversation's
 * messages within a limit. Each list reader hands its entries one by one to the single-object
 * reader of the same type. Conversation::addMessage stores a message, trims the list and only then
 * raises CHANGE, so listeners find the list already trimmed.
 */
#include "social/model/ChatData.h"

#include "core/util/Parse.h"
#include "data/VariableBook.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::optional<ChatData> ChatData::fromServerObject(const ServerObject& params) {
  if (!params.Has(CHARACTER_ID)) return {};
  constexpr size_t longest = 2000;  // in characters; nobody can write as much
  auto textOf = [&](std::string_view key) { return std::string(Util::Left(params.GetText(key), longest)); };
  return ChatData{.charID = params.GetInt(CHARACTER_ID),
                  .level = params.GetInt(CHARACTER_LEVEL),
                  .name = textOf(CHARACTER_NAME),
                  .guildInitials = textOf(GUILD_INITIALS),
                  .message = textOf(CHAT_MESSAGE),
                  .admin = params.GetBool(CHARACTER_ADMIN),
                  .moderator = params.GetBool(CHARACTER_MODERATOR),
                  .hasVipgor = params.GetBool(CHARACTER_HAS_VIPGOR)};
}

std::vector<ChatData> ChatData::listFromServerObject(const ServerObject& params) {
  std::vector<ChatData> messages;
  // An entry without CHARACTER_ID gives an empty optional and is left out, so the result can be
  // shorter than the server's list.
  for (const auto& entry : params.GetObjects(CHAT_LIST))
    if (auto message = fromServerObject(entry)) messages.push_back(*std::move(message));
  return messages;
}

ChatPlayerData ChatPlayerData::fromServerObject(const ServerObject& params) {
  return {params.GetInt(CHARACTER_ID), params.GetText(CHARACTER_NAME)};
}

std::vector<ChatPlayerData> ChatPlayerData::listFromServerObject(const ServerObject& params) {
  std::vector<ChatPlayerData> players;
  for (const auto& player : params.GetObjects(CHARACTER_CHAT_IGNORES))
    players.push_back(fromServerObject(player));
  return players;
}

void Conversation::addMessage(ChatData message) {
  messages.push_back(std::move(message));
  // At least one message stays even if the limit is 0 or less. With a limit of 3 and three
  // messages stored, a fourth pushes out the first.
  while (std::ssize(messages) > std::max(1, VariableBook::Get().worldChatMessageLimit))
    messages.erase(messages.begin());
  CHANGE.Raise();
}

}  // namespace stelmaran
