#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// Friend requests and friends. Its pushes tell of requests that arrive and of friends who come and go.
class FriendDALC : public Area<FriendDALC, ServerExtension::FRIEND_DALC> {
 public:
  enum {
    SEND_REQUEST = 1,
    RECEIVE_REQUEST,
    ACCEPT_REQUEST,
    DENY_REQUEST,
    FRIEND_ADDED,
    FRIEND_REMOVE,
    FRIEND_REMOVED,
    FRIEND_RECOMMEND,
    DENY_ALL_REQUESTS,
  };

  void doSendRequestByID(int charID) { Send(SEND_REQUEST, {{Keys::CHARACTER_ID, charID}}); }
  void doSendRequestByName(const std::string& name) { Send(SEND_REQUEST, {{Keys::CHARACTER_NAME, name}}); }
  void doAcceptRequest(int charID) { Send(ACCEPT_REQUEST, {{Keys::CHARACTER_ID, charID}}); }
  void doDenyRequest(int charID) { Send(DENY_REQUEST, {{Keys::CHARACTER_ID, charID}}); }
  void doDenyAllRequests() { Send(DENY_ALL_REQUESTS); }
  void doFriendRemove(int charID) { Send(FRIEND_REMOVE, {{Keys::CHARACTER_ID, charID}}); }
  void doFriendRecommend() { Send(FRIEND_RECOMMEND); }
};

}  // namespace stelmaran
