#pragma once
#include "session/ProjectContext.h"

namespace stelmaran {

class InviteByNameWindow;

// Friends, who is online, and private messages.
class ProjectFriends : public virtual ProjectContext {
 public:
  void OnReceiveRequest(const ServerObject& push);
  void OnFriendAdded(const ServerObject& push);
  void OnFriendRemoved(const ServerObject& push);
  void OnPlayerUpdate(const ServerObject& push);
  void OnPlayerLogin(const ServerObject& push);
  void OnPlayerLogout(const ServerObject& push);
  void OnPlayersOnline(const ServerObject& message);
  void OnPrivateMessage(const ServerObject& message);  // also the echo of the hero's own
  void OnPlayerLoginSuccess(int charID);
  void OnRequestsChange();  // an answered request takes its banner down

  void DoSendRequestByID(int charID);
  void DoSendRequestByName(const std::string& name);
  void DoAcceptRequest(int charID);
  void DoDenyRequest(int charID);
  void DoDenyAllRequests();
  void DoFriendRemoveConfirm(int charID);
  void DoFriendRemove(int charID);
  void SetCurrentFriendInviteWindow(InviteByNameWindow* window);

  // Several players have that name: the player picks one, whose name goes into the window that asked.
  // False when the reply tells of no such players.
  bool ShowNamesakes(const ServerObject& reply, engine::Ref<InviteByNameWindow> asks);

 private:
  void OnSendRequest(const ServerObject& reply);
  engine::Ref<InviteByNameWindow> currentFriendInviteWindow;
};

}  // namespace stelmaran
