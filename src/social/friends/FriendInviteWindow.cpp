/*
 * Registers the open window with the current project before its form is built, then passes each
 * name given to Invite on to that project as a friend request.
 */
#include "social/friends/FriendInviteWindow.h"

#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

FriendInviteWindow* FriendInviteWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FriendInviteWindow>(windows.FRIEND, place);
}

void FriendInviteWindow::LoadDetails() {
  Current::project().SetCurrentFriendInviteWindow(this);
  CreateForm();
}

void FriendInviteWindow::Invite(const std::string& name) { Current::project().DoSendRequestByName(name); }

}  // namespace stelmaran
