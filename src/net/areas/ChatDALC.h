#pragma once
#include "data/AppInfo.h"
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// World chat, private messages, and what moderators do about them. Messages arrive as pushes of their own
// action.
class ChatDALC : public Area<ChatDALC, ServerExtension::CHAT_DALC> {
 public:
  enum {
    CHAT_MESSAGE = 1,
    PRIVATE_MESSAGE,
    IGNORE,
    UNIGNORE,
    MUTE,
    UNMUTE,
    MUTE_LIST,
    REPORT,
    PLAYER_INFO,
    MUTE_LOG_LIST,
    MUTE_LOG_TEXT,
  };

  void doChatMessage(const std::string& message) { Send(CHAT_MESSAGE, {{Keys::CHAT_MESSAGE, message}}); }
  void doPrivateMessage(const std::string& message, int charID) {
    Send(PRIVATE_MESSAGE, {{Keys::CHAT_MESSAGE, message}, {Keys::CHARACTER_ID, charID}});
  }
  void doIgnore(int charID) { Send(IGNORE, {{Keys::CHARACTER_ID, charID}}); }
  void doUnignore(int charID) { Send(UNIGNORE, {{Keys::CHARACTER_ID, charID}}); }
  void doReport(int charID, const std::string& message) {
    Send(REPORT, {{Keys::CHARACTER_ID, charID}, {Keys::CHAT_MESSAGE, message}});
  }

  void doPlayerInfo(int charID) { Send(PLAYER_INFO, {{Keys::CHARACTER_ID, charID}}); }
  // The chat lines show why.
  void doMute(int charID, int seconds, int reason, const std::string& chatLog) {
    Send(MUTE, {{Keys::CHARACTER_ID, charID},
                {Keys::CHARACTER_CHAT_MUTE_TIME, seconds},
                {Keys::CHARACTER_CHAT_MUTE_REASON, reason},
                {Keys::CHAT_LOG, chatLog}});
  }
  void doUnmute(int charID) { Send(UNMUTE, {{Keys::CHARACTER_ID, charID}}); }
  void doMuteList() { Send(MUTE_LIST); }
  void doMuteLogList(int charID, int limit) {
    Send(MUTE_LOG_LIST, {{Keys::CHARACTER_ID, charID}, {Keys::CHAT_MUTE_LIMIT, limit}});
  }
  void doMuteLogText(int id) {
    Send(MUTE_LOG_TEXT, {{Keys::CHAT_MUTE_ID, id}, {Keys::CLIENT_PLATFORM, AppInfo::GetClientPlatform()}});
  }
};

}  // namespace stelmaran
