/*
 * Keeps the hero's friends, friend requests and online marks in step with the server, and delivers
 * private messages. Pushes and replies both end in changes to character; banners are added only
 * where notification exists. The push handlers read character unchecked, relying on the table in
 * Project to hold them back until there is a hero; OnPlayerLogin, which needs nothing there,
 * checks for itself. The player's own requests change the lists only once the server has agreed.
 */
#include "session/ProjectFriends.h"

#include "audio/AudioManager.h"
#include "character/model/others/CharacterHeroTagData.h"
#include "character/profile/CharacterListWindows.h"
#include "core/D.h"
#include "core/EventNames.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/ServerConstants.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/GameDALC.h"
#include "social/InviteByNameWindow.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// ---- what the server tells

void ProjectFriends::OnReceiveRequest(const ServerObject& push) {
  auto request = std::make_shared<RequestData>(push);
  character->addRequestData(request);
  // The request is kept even when no banner can be shown.
  if (notification)
    notification->AddToQueue(request->id(), request->characterData()->name,
                             GameNotification::TYPE_FRIEND_REQUEST);
}

void ProjectFriends::OnRequestsChange() {
  if (!notification) return;
  // Drops the banners whose request is gone, however it went. The banner's charID is the request's
  // id, as OnReceiveRequest queued it.
  notification->RemoveIf([this](const GameNotification::Entry& banner) {
    return banner.type == GameNotification::TYPE_FRIEND_REQUEST && !character->getRequestData(banner.charID);
  });
}

// Each of the two may have asked the other.
void ProjectFriends::OnFriendAdded(const ServerObject& push) {
  auto added = std::make_shared<FriendData>(push);
  // An open request from the new friend is settled by this, so it goes before the friend is added.
  character->removeRequestData(added->id());
  character->addFriendData(added);
  const CharacterData& hero = *added->characterData();
  auto initials = Util::ParseGuildInitials(hero.guildInfo ? hero.guildInfo->initials : "", false);
  // With initials "AB" and the name "Mira" the banner says "AB Mira"; without a guild just "Mira".
  if (notification)
    notification->AddToQueue(added->id(), initials.empty() ? hero.name : initials + " " + hero.name,
                             GameNotification::TYPE_FRIEND_ACCEPT);
  character->updateAchievements();
  GameDALC::instance().RefreshMyBounties().Forget();
}

void ProjectFriends::OnFriendRemoved(const ServerObject& push) {
  character->removeFriendData(push.GetInt(CHARACTER_ID));
}

void ProjectFriends::OnPlayerUpdate(const ServerObject& push) {
  auto hero = CharacterData::fromServerObject(push);
  if (!hero) return;
  // The same player can be friend and guild member, so both lists are looked through.
  if (auto* known = character->getFriendData(hero->charID)) known->SetCharacterData(hero);
  if (auto* member = character->getGuildMember(hero->charID)) {
    member->SetCharacterData(hero);
    character->Broadcast(CharacterEvent::GUILD_MEMBER_CHANGE);
  }
}

void ProjectFriends::OnPlayerLogin(const ServerObject& push) {
  int id = push.GetInt(CHARACTER_ID);
  if (character) return OnPlayerLoginSuccess(id);
  // Kept for UpdateFriendCharIDs, which replays it once the hero is there. Without a list the
  // login is only logged.
  if (auto& early = GameData::instance().friendCharIDsToUpdate) early->push_back(id);
  D::Log(fmt::format("Player {} came online before the hero", id));
}

void ProjectFriends::OnPlayerLoginSuccess(int id) {
  const UserData* known = character->getFriendData(id);
  if (!known) known = character->getGuildMember(id);
  // Read before setPlayerOnline, which would make it true. A friend already marked online gets no
  // second banner, and somebody who is neither friend nor guild member gets none at all.
  bool wasOnline = known && known->online();
  character->setPlayerOnline(id, true);
  if (!known || wasOnline || !notification) return;
  notification->AddToQueue(id, known->characterData()->name, GameNotification::TYPE_PLAYER_LOGIN);
}

void ProjectFriends::OnPlayerLogout(const ServerObject& push) {
  character->setPlayerOnline(push.GetInt(CHARACTER_ID), false);
}

void ProjectFriends::OnPlayersOnline(const ServerObject& message) {
  // Only adds: those missing from the list are not marked offline, and nobody is announced.
  for (int id : message.GetInts(CHARACTER_IDS)) character->setPlayerOnline(id, true);
}

void ProjectFriends::OnPrivateMessage(const ServerObject& message) {
  auto chat = ChatData::fromServerObject(message);
  if (!chat) return;
  int sender = message.GetInt(CHAT_SENDER);
  // Our own message belongs in the conversation with its receiver, and makes no sound.
  if (sender == character->id)
    return windows()->ShowConversation(message.GetInt(CHAT_RECEIVER), "").addMessage(*std::move(chat));
  // Admins and moderators get through even when ignored.
  if (!chat->admin && !chat->moderator && character->getChatIgnore(sender)) return;
  auto& conversation = windows()->ShowConversation(sender, chat->name);
  if (auto& audio = GameData::instance().audioManager) audio->PlaySoundLink("messageprivate");
  // Moves the message away, so chat->name had to be read before this.
  conversation.addMessage(*std::move(chat));
}

// ---- what the player asks

void ProjectFriends::SetCurrentFriendInviteWindow(InviteByNameWindow* window) {
  currentFriendInviteWindow = window;
}

void ProjectFriends::DoSendRequestByID(int charID) {
  if (!character) return;
  request(FriendDALC::instance().doSendRequestByID(charID), [this](auto& reply) { OnSendRequest(reply); });
}

void ProjectFriends::DoSendRequestByName(const std::string& name) {
  if (!character) return;
  request(FriendDALC::instance().doSendRequestByName(name), [this](auto& reply) { OnSendRequest(reply); });
}

void ProjectFriends::OnSendRequest(const ServerObject& reply) {
  // Namesakes come first: the server found several players of that name, so there is no success to
  // report. With the recommendations open the message is left out too.
  if (ShowNamesakes(reply, currentFriendInviteWindow) || windows()->HasDialogByClass("FriendRecommendWindow"))
    return;
  windows()->NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_SUCCESS),
                                     Language::GetString(LanguageLink::UI_FRIEND_REQUEST_SENT));
}

// Holds its own reference to the asking window, so the chosen name goes there even if another has
// become current, and is dropped if the window is gone. True tells the caller that the reply is
// dealt with.
bool ProjectFriends::ShowNamesakes(const ServerObject& reply, engine::Ref<InviteByNameWindow> asks) {
  if (!reply.Has(TOTAL_CHARACTERS_NAMES)) return false;
  auto namesakes = CharacterHeroTagData::ListFromServerObject(reply);
  windows()->NewCharactersSearchListWindow(namesakes, [asks](const std::string& name) {
    if (asks) asks->SetPlayerName(name);
  });
  return true;
}

void ProjectFriends::DoAcceptRequest(int charID) {
  if (!character) return;
  request(FriendDALC::instance().doAcceptRequest(charID), [this](auto& reply) {
    // The reply itself describes the new friend. The steps are those of OnFriendAdded, without a
    // banner for what the player just did himself.
    auto added = std::make_shared<FriendData>(reply);
    character->removeRequestData(added->id());
    character->addFriendData(added);
    character->updateAchievements();
  });
}

void ProjectFriends::DoDenyRequest(int charID) {
  if (!character) return;
  request(FriendDALC::instance().doDenyRequest(charID),
          [this](auto& reply) { character->removeRequestData(reply.GetInt(CHARACTER_ID)); });
}

void ProjectFriends::DoDenyAllRequests() {
  request(FriendDALC::instance().doDenyAllRequests(), [this](auto& reply) {
    // Takes the server's list as it now stands instead of emptying ours, so a request that is
    // still open there is kept.
    if (character) character->requests = RequestData::listFromServerObject(reply);
  });
}

void ProjectFriends::DoFriendRemoveConfirm(int charID) {
  // Without a hero or such a friend there is no question, as the text needs the friend's name.
  auto* known = character ? character->getFriendData(charID) : nullptr;
  if (!known) return;
  windows()->NewPromptMessageWindow(
      {.title = Language::GetString(LanguageLink::UI_CONFIRM),
       .description = Language::GetString(LanguageLink::UI_FRIEND_REMOVE_CONFIRM,
                                          {known->characterData()->parsedName()}),
       .onConfirm = [this, charID] { DoFriendRemove(charID); },
       .asker = this});
}

void ProjectFriends::DoFriendRemove(int charID) {
  // Checked again, since the player may confirm long after the question was put.
  if (!character) return;
  request(FriendDALC::instance().doFriendRemove(charID),
          [this](auto& reply) { character->removeFriendData(reply.GetInt(CHARACTER_ID)); });
}

}  // namespace stelmaran
