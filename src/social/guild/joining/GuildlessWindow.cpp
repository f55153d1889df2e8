#include "social/guild/joining/GuildlessWindow.h"

#include "session/Project.h"
#include "social/guild/joining/GuildCreateWindow.h"
#include "social/guild/joining/GuildListWindows.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

GuildlessWindow* GuildlessWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GuildlessWindow>(windows.GUILD, place);
}

void GuildlessWindow::LoadDetails() {
  PauseDungeon();
  CreateWindow();
}

void GuildlessWindow::OnInvitesBtn() { windows().NewGuildInvitesWindow(object()); }

void GuildlessWindow::OnFindBtn() { windows().NewGuildApplicationWindow(object()); }

void GuildlessWindow::OnCreateBtn() { windows().NewGuildCreationWindow(object()); }

}  // namespace stelmaran
