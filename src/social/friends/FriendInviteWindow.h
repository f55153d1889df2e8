#pragma once
#include "social/InviteByNameWindow.h"

namespace stelmaran {

// Sends a friend request to a hero by name.
class FriendInviteWindow : public InviteByNameWindow {
 public:
  static FriendInviteWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void Invite(const std::string& name) override;
  COMPONENT(FriendInviteWindow, InviteByNameWindow)
};

}  // namespace stelmaran
