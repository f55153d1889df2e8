#pragma once
#include "social/guild/GuildScreen.h"

namespace stelmaran {

// The three ways into a guild: be invited, find one, found one.
class GuildlessWindow : public GuildScreen {
 public:
  static GuildlessWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnInvitesBtn();
  void OnFindBtn();
  void OnCreateBtn();

  COMPONENT(GuildlessWindow, GuildScreen, OnInvitesBtn, OnFindBtn, OnCreateBtn)
};

}  // namespace stelmaran
