/*
 * Finds and edits the people around the hero, by hero id, and its guild invites, by guild id.
 * Adding and removing look for the entry first, so a call that would alter nothing never reaches
 * Change. The online flag lives inside the entries and not in the lists, which is why
 * setPlayerOnline broadcasts by itself.
 */
#include "character/model/CharacterContacts.h"

namespace stelmaran {

namespace {

// Null when nobody has that id. The pointer shares no ownership: it holds only while a list or
// another owner keeps the entry.
template <class User>
User* FindUser(const std::vector<std::shared_ptr<User>>& users, int charID) {
  auto found = std::ranges::find(users, charID, [](auto& user) { return user->id(); });
  return found == users.end() ? nullptr : found->get();
}

}  // namespace

FriendData* CharacterContacts::getFriendData(int charID) const { return FindUser(friends(), charID); }

void CharacterContacts::addFriendData(std::shared_ptr<FriendData> added) {
  if (!getFriendData(added->id())) friends.Change([&](auto& all) { all.push_back(std::move(added)); });
}

void CharacterContacts::removeFriendData(int charID) {
  auto* known = getFriendData(charID);
  if (!known) return;
  // The player's id is copied before anything is erased, since erasing may free the entry that
  // known points to. If heroes 12 and 13 belong to one player, removing 12 drops 13 too.
  friends.Change([player = known->characterData()->playerID](auto& all) {
    std::erase_if(all, [&](auto& user) { return user->characterData()->playerID == player; });
  });
}

std::vector<std::shared_ptr<FriendData>> CharacterContacts::getFriendsOnline() const {
  std::vector<std::shared_ptr<FriendData>> online;
  std::ranges::copy_if(friends(), std::back_inserter(online), [](auto& user) { return user->online(); });
  return online;
}

RequestData* CharacterContacts::getRequestData(int charID) const { return FindUser(requests(), charID); }

void CharacterContacts::addRequestData(std::shared_ptr<RequestData> added) {
  if (!getRequestData(added->id())) requests.Change([&](auto& all) { all.push_back(std::move(added)); });
}

void CharacterContacts::removeRequestData(int charID) {
  if (!getRequestData(charID)) return;
  // The check above makes sure that find succeeds; erasing the end of the list would be undefined.
  requests.Change(
      [&](auto& all) { all.erase(std::ranges::find(all, charID, [](auto& user) { return user->id(); })); });
}

std::shared_ptr<CharacterData> CharacterContacts::getContact(int charID) const {
  // A friend's entry is preferred over the guild's when the hero is in both.
  const UserData* known = getFriendData(charID);
  if (!known) known = getGuildMember(charID);
  return known ? known->characterData()->Duplicate() : nullptr;
}

void CharacterContacts::RemoveGuildInvite(int guildID) {
  if (std::erase(guildInvites, guildID)) Broadcast(CharacterEvent::GUILD_INVITE_CHANGE);
}

bool CharacterContacts::getPlayerOnline(int charID) const {
  const UserData* known = getFriendData(charID);
  if (!known) known = getGuildMember(charID);
  return known && known->online();
}

void CharacterContacts::setPlayerOnline(int charID, bool online) {
  // One hero may be friend and guildmate at once, with an entry in both lists, so neither branch
  // ends the search.
  if (auto* known = getFriendData(charID)) {
    known->SetOnline(online);
    Broadcast(CharacterEvent::FRIEND_CHANGE);
  }
  if (auto* member = getGuildMember(charID)) {
    member->SetOnline(online);
    Broadcast(CharacterEvent::GUILD_MEMBER_CHANGE);
  }
}

void CharacterContacts::addChatIgnore(const ChatPlayerData& ignored) {
  if (!getChatIgnore(ignored.charID)) chatIgnores.Change([&](auto& all) { all.push_back(ignored); });
}

void CharacterContacts::removeChatIgnore(int charID) {
  if (!getChatIgnore(charID)) return;
  chatIgnores.Change([&](auto& all) { all.erase(std::ranges::find(all, charID, &ChatPlayerData::charID)); });
}

Conversation* CharacterContacts::getConversation(int charID) {
  auto found = std::ranges::find(conversations, charID, &Conversation::charID);
  return found == conversations.end() ? nullptr : &*found;
}

Conversation& CharacterContacts::conversationWith(int charID, const std::string& withName) {
  auto* begun = getConversation(charID);
  // Growing a deque at its end leaves references to its elements valid, so those handed out
  // earlier survive. The name is used only for a new conversation.
  return begun ? *begun : conversations.emplace_back(Conversation{charID, withName, {}});
}

}  // namespace stelmaran
