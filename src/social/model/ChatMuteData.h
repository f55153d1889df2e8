#pragma once
#include "core/util/Format.h"
#include "net/ServerObject.h"

namespace stelmaran {

// A player who is muted now.
struct ChatMuteData {
  int charID = 0;
  std::string name;
  int64_t muteSeconds = 0;  // that are left
  int muteReason = 0;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<ChatMuteData> listFromServerObject(const ServerObject& params);
};

// An entry of the moderators' log. The chat that was saved with it is asked for by its id.
struct ChatMuteLogData {
  static std::vector<ChatMuteLogData> listFromServerObject(const ServerObject& params);
  unsigned severityColor() const;  // from green for the shortest mute to red for the longest

  int id = 0;
  std::optional<Util::DateTime> date;
  int characterID = 0;
  std::string characterName;
  int moderatorID = 0;
  std::string moderatorName;
  int duration = 0, reason = 0;
};

}  // namespace stelmaran
