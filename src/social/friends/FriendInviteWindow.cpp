#include "social/friends/FriendInviteWindow.h"

#include "net/Project.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

FriendInviteWindow* FriendInviteWindow::New(WindowGenerator& windows, int layer) {
  return windows.Open<FriendInviteWindow>(windows.FRIEND, {nullptr, {}, layer});
}

void FriendInviteWindow::LoadDetails() {
  GameData::instance().PROJECT->SetCurrentFriendInviteWindow(this);
  CreateForm();
}

void FriendInviteWindow::Invite(const std::string& name) {
  GameData::instance().PROJECT->DoSendRequestByName(name);
}

}  // namespace stelmaran
