#include "social/friends/FriendInviteWindow.h"

#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

FriendInviteWindow* FriendInviteWindow::New(WindowGenerator& windows, int layer) {
  return windows.Open<FriendInviteWindow>(windows.FRIEND, {nullptr, {}, layer});
}

void FriendInviteWindow::LoadDetails() {
  Current::project().SetCurrentFriendInviteWindow(this);
  CreateForm();
}

void FriendInviteWindow::Invite(const std::string& name) { Current::project().DoSendRequestByName(name); }

}  // namespace stelmaran
