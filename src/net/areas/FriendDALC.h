/*
 * Turns each friend action into one request: an action number plus, where somebody is concerned,
 * that player's character id or name. RECEIVE_REQUEST, FRIEND_ADDED and FRIEND_REMOVED have no
 * sending method here.
 */
#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// Friend requests and friends. Its pushes tell of requests that arrive and of friends who come and go.
class FriendDALC : public Area<FriendDALC, ServerExtension::FRIEND_DALC> {
 public:
  // Numbering starts at 1, so DENY_ALL_REQUESTS is 9.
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

  Request doSendRequestByID(int charID) { return Send(SEND_REQUEST, {{Keys::CHARACTER_ID, charID}}); }
  // Shares its action with doSendRequestByID; only the key, name or id, tells the two apart.
  Request doSendRequestByName(const std::string& name) {
    return Send(SEND_REQUEST, {{Keys::CHARACTER_NAME, name}});
  }
  Request doAcceptRequest(int charID) { return Send(ACCEPT_REQUEST, {{Keys::CHARACTER_ID, charID}}); }
  Request doDenyRequest(int charID) { return Send(DENY_REQUEST, {{Keys::CHARACTER_ID, charID}}); }
  Request doDenyAllRequests() { return Send(DENY_ALL_REQUESTS); }
  Request doFriendRemove(int charID) { return Send(FRIEND_REMOVE, {{Keys::CHARACTER_ID, charID}}); }
  Request doFriendRecommend() { return Send(FRIEND_RECOMMEND); }
};

}  // namespace stelmaran
