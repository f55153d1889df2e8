// The windows of the chat and about friends, among the folk.
#include "character/model/Character.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/FriendDALC.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"
#include "social/chat/ChatAgreementWindow.h"
#include "social/chat/ChatIgnoresWindow.h"
#include "social/chat/ChatMuteLogWindow.h"
#include "social/chat/ChatPlayerWindow.h"
#include "social/chat/ChatWindow.h"
#include "social/friends/FriendInviteWindow.h"
#include "social/friends/FriendRecommendWindow.h"
#include "social/friends/FriendRequestWindow.h"
#include "social/friends/FriendWindow.h"
#include "tests/samples/HeroScreens.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Returns the line by value, so a caller may put more keys on it, as the moderator's line below
// does, without changing the folk.
ServerObject FolkLine(size_t who, const std::string& text) {
  return practice::Chatter::Line(practice::Folk()[who], text);
}

std::string FolkName(size_t who) { return practice::Folk()[who].GetText(Keys::CHARACTER_NAME); }

// Wraps the opener of a sample so that it finds the veteran playing, with requests from folk 6 and
// 9 and with folk 10 ignored. The opener is captured by copy, since the wrapper is kept in the
// table below and called later.
Sample::Open ForTalker(Sample::Open open) {
  return [open](WindowGenerator& windows) {
    // Has to be first: the requests and the ignored player are added to the hero that it returns.
    Character& hero = PlayVeteran();
    for (size_t who : {6, 9}) hero.addRequestData(std::make_shared<RequestData>(practice::Folk()[who]));
    hero.addChatIgnore(ChatPlayerData::fromServerObject(practice::Folk()[10]));
    open(windows);
  };
}

// Makes the window, sends it four lines as the server would, and only then shows it on its layer.
// One line is long, one has a markup tag in its text and one bears the moderator's mark.
void OpenSampleChat(WindowGenerator& windows) {
  auto* chat = windows.NewChatWindow();
  for (auto& line : {FolkLine(3, "Does anybody know where the goblins keep their gold?"),
                     FolkLine(6,
                              "In the last room, Bram. It is always the last room, and it is never the one "
                              "that you try first."),
                     FolkLine(7, "<size=99>BUNS</size>"),
                     FolkLine(0, "Nice try, Fenn.").Put(Keys::CHARACTER_MODERATOR, true)})
    ChatDALC::instance().dispatch(ChatDALC::CHAT_MESSAGE, line);
  windows.ShowChat(*chat, GameContainer::LAYER_CHAT_WINDOWS);
}

void OpenSampleConversation(WindowGenerator& windows) {
  // The talker's number is 70'001 plus his place among the folk: 70'002 for folk 1 here, and
  // 70'008 for folk 7 in the sample of the player's window.
  auto& conversation = windows.ShowConversation(70'002, FolkName(1));
  // Adds the messages straight to the conversation that ShowConversation returned, without a
  // dispatch.
  for (auto words : {"Are you coming to Wintermarsh?", "Bring a scarf."})
    conversation.addMessage(*ChatData::fromServerObject(FolkLine(1, words)));
}

void OpenSampleMutes(WindowGenerator& windows) {
  // Opened before the list is dispatched below, so that it is there to receive it.
  windows.NewChatMuteLogWindow(0);
  std::vector<ServerObject> log;
  // The reason counts up from 0 to 3 along with the durations, which are five minutes, an hour, a
  // day and a week in seconds. Each entry thus has a reason and a length of its own.
  for (int reason = 0; int seconds : {300, 3600, 86400, 604800})
    log.push_back({{Keys::CHAT_MUTE_DATE, "2026-06-08 19:30:00"},
                   {Keys::CHAT_MUTE_CHARACTER_NAME, FolkName(7)},
                   {Keys::CHAT_MUTE_MODERATOR_NAME, "Hush"},
                   {Keys::CHAT_MUTE_DURATION, seconds},
                   {Keys::CHAT_MUTE_REASON, reason++}});
  ChatDALC::instance().dispatch(ChatDALC::MUTE_LOG_LIST, {{Keys::CHAT_MUTES, log}});
}

void OpenSampleStrangers(WindowGenerator& windows) {
  windows.NewFriendRecommendWindow();
  // A copy of the folk without the first four, so the online flags below don't reach the shared
  // list. There have to be at least four folk.
  std::vector strangers(practice::Folk().begin() + 4, practice::Folk().end());
  // Two of three IDs in a row are online: 70'002 divides by 3 and is offline, while 70'003 leaves
  // 1 and is online.
  for (auto& one : strangers) one.Put(Keys::USER_ONLINE, one.GetInt(Keys::CHARACTER_ID) % 3 != 0);
  FriendDALC::instance().dispatch(FriendDALC::FRIEND_RECOMMEND, {{Keys::CHARACTER_FRIENDS, strangers}});
}

// Building the table only wraps the openers. The hero is set up anew each time a sample is opened.
const Sample chatSamples[] = {
    {"ChatWindow", ForTalker(OpenSampleChat)},
    {"ConversationWindow", ForTalker(OpenSampleConversation)},
    {"ChatAgreementWindow", ForTalker([](auto& windows) { windows.NewChatAgreementWindow(); })},
    {"ChatIgnoresWindow", ForTalker([](auto& windows) { windows.NewChatIgnoresWindow(); })},
    {"ChatPlayerWindow",
     ForTalker([](auto& windows) { windows.NewChatPlayerWindow(ChatSpeaker{70'008, FolkName(7)}); })},
    {"ChatMuteLogWindow", ForTalker(OpenSampleMutes)},
    {"FriendWindow", ForTalker([](auto& windows) { windows.NewFriendWindow(); })},
    {"FriendRequestWindow", ForTalker([](auto& windows) { windows.NewFriendRequestWindow(); })},
    {"FriendInviteWindow", ForTalker([](auto& windows) { windows.NewFriendInviteWindow(); })},
    {"FriendRecommendWindow", ForTalker(OpenSampleStrangers)},
};

}  // namespace

}  // namespace stelmaran
