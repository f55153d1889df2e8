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

  Request doChatMessage(const std::string& message) {
    return Send(CHAT_MESSAGE, {{Keys::CHAT_MESSAGE, message}});
  }
  Request doPrivateMessage(const std::string& message, int charID) {
    return Send(PRIVATE_MESSAGE, {{Keys::CHAT_MESSAGE, message}, {Keys::CHARACTER_ID, charID}});
  }
  Request doIgnore(int charID) { return Send(IGNORE, {{Keys::CHARACTER_ID, charID}}); }
  Request doUnignore(int charID) { return Send(UNIGNORE, {{Keys::CHARACTER_ID, charID}}); }

  Request doPlayerInfo(int charID) { return Send(PLAYER_INFO, {{Keys::CHARACTER_ID, charID}}); }
  // The chat lines show why.
  Request doMute(int charID, int seconds, int reason, const std::string& chatLog) {
    return Send(MUTE, {{Keys::CHARACTER_ID, charID},
                       {Keys::CHARACTER_CHAT_MUTE_TIME, seconds},
                       {Keys::CHARACTER_CHAT_MUTE_REASON, reason},
                       {Keys::CHAT_LOG, chatLog}});
  }
  Request doUnmute(int charID) { return Send(UNMUTE, {{Keys::CHARACTER_ID, charID}}); }
  Request doMuteLogList(int charID, int limit) {
    return Send(MUTE_LOG_LIST, {{Keys::CHARACTER_ID, charID}, {Keys::CHAT_MUTE_LIMIT, limit}});
  }
  Request doMuteLogText(int id) {
    return Send(MUTE_LOG_TEXT,
                {{Keys::CHAT_MUTE_ID, id}, {Keys::CLIENT_PLATFORM, AppInfo::GetClientPlatform()}});
  }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Request doReport(int charID, const std::string& message) {
    return Send(REPORT, {{Keys::CHARACTER_ID, charID}, {Keys::CHAT_MESSAGE, message}});
  }
  Request doMuteList() { return Send(MUTE_LIST); }
};

}  // namespace stelmaran
