#pragma once
#include "core/Messenger.h"
#include "social/model/ChatData.h"
#include "social/model/UserData.h"
#include "social/model/guild/GuildPerks.h"

namespace stelmaran {

// The hero's membership in a guild. Rank 0 leads it.
class CharacterGuildData : public Messenger {
 public:
  static std::unique_ptr<CharacterGuildData> fromServerObject(
      const ServerObject& params);  // none without one

  static std::unique_ptr<CharacterGuildData> fromJsonString(std::string_view text);
  CharacterGuildInfo toGuildInfo() const { return {id, name, initials}; }
  bool hasPermission(int permission) const;  // one of Guild's; the leader has them all
  GuildMemberData* getMember(int charID) const;
  std::vector<std::shared_ptr<GuildMemberData>> getOnlineMembers(
      bool withoutSelf) const;            // the hero always is
  int64_t getMutinyMilliseconds() const;  // for which the leader must be away before the hero may take over
  void addMember(std::shared_ptr<GuildMemberData> member);  // unless it is there already
  void removeMember(int charID);
  void UpdateMemberDataRank(int charID, int rank);
  void setMessages(const std::vector<ChatData>& log);
  void addMessage(ChatData message);  // drops the oldest beyond the limit; nothing before the chat was loaded

  void setRank(int newRank);
  void setPermissions(std::vector<bool> flags);
  void setPerks(GuildPerks newPerks);

  int id = 0, rank = 0;
  std::string name, initials;
  std::vector<std::shared_ptr<GuildMemberData>> members;
  std::vector<bool> permissions;
  GuildPerks perks;
  std::optional<std::vector<ChatData>> messages;  // oldest first
};

}  // namespace stelmaran
