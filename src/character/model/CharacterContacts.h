#pragma once
#include "character/model/CharacterRecord.h"

namespace stelmaran {

// Whom the hero knows: friends, who asks to become one, its guild, and whom it talks to or ignores.
class CharacterContacts : public virtual CharacterRecord {
  using E = CharacterEvent;

 public:
  FriendData* getFriendData(int charID) const;
  void addFriendData(std::shared_ptr<FriendData> added);  // unless it is there already
  void removeFriendData(int charID);                      // and all the heroes of that player
  std::vector<std::shared_ptr<FriendData>> getFriendsOnline() const;
  Property<std::vector<std::shared_ptr<FriendData>>> friends{this, E::FRIEND_CHANGE};

  RequestData* getRequestData(int charID) const;
  void addRequestData(std::shared_ptr<RequestData> added);
  void removeRequestData(int charID);
  Property<std::vector<std::shared_ptr<RequestData>>> requests{this, E::REQUEST_CHANGE};

  GuildMemberData* getGuildMember(int charID) const {
    return guildData ? guildData->getMember(charID) : nullptr;
  }

  std::shared_ptr<CharacterData> getContact(int charID) const;  // a copy of a friend's or guildmate's hero

  bool GuildInviteExists(int guildID) const { return std::ranges::count(guildInvites, guildID) > 0; }
  void RemoveGuildInvite(int guildID);
  void SetGuildInvite(std::vector<int> guildIDs) {
    guildInvites = std::move(guildIDs);
  }  // nobody hears of it
  std::vector<int> guildInvites;  // by guild

  void setPlayerOnline(int charID, bool online);
  bool getChatIgnore(int charID) const {
    return std::ranges::count(chatIgnores(), charID, &ChatPlayerData::charID) > 0;
  }
  void addChatIgnore(const ChatPlayerData& ignored);  // unless it is there already
  void removeChatIgnore(int charID);
  Property<std::vector<ChatPlayerData>> chatIgnores{this, E::CHAT_CHANGE};

  Conversation& conversationWith(int charID, const std::string& name);  // begun at the first message
  Conversation* getConversation(int charID);
  std::deque<Conversation> conversations;

  bool hasPlatform(int platform) const { return std::ranges::count(platforms, platform) > 0; }
  std::vector<int> platforms;  // of the accounts that are linked to it

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool getPlayerOnline(int charID) const;  // as far as its friends and its guild tell
  void addPlatform(int platform) {
    if (!hasPlatform(platform)) platforms.push_back(platform);
  }
};

}  // namespace stelmaran
