#include "social/guild/joining/GuildListWindows.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "core/util/Names.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "social/model/guild/Guild.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// ---- the list

void GuildList::SetGuilds(const std::vector<GuildInfo>& guilds) {
  Rows rows;
  for (const auto& guild : guilds) rows.push_back(std::make_shared<GuildListItem>(GuildListItem{guild}));
  SetItems(std::move(rows));
}

int GuildList::RowOf(int guildID) const {
  auto found = std::ranges::find(Data.rows, guildID, [](auto& row) { return row->guildInfo.id; });
  return found == Data.rows.end() ? -1 : int(found - Data.rows.begin());
}

void GuildList::RemoveGuild(int guildID) {
  if (int row = RowOf(guildID); row >= 0) Data.Remove(row);
}

void GuildList::Celebrate(int guildID) {
  if (auto* row = HolderOf(RowOf(guildID))) GuildScreen::Flourish(row->pennant->object(), "messageguild");
}

void GuildList::UpdateViewsHolder(GuildRow& row) {
  const auto& [guild, selected] = *Data[row.itemIndex];
  row.nameTxt->SetText(Util::ParseName(Util::Literal(guild.name), Util::Literal(guild.initials), true));
  row.membersTxt->SetText(Util::NumberFormat(guild.members));
  row.levelTxt->SetText(Util::NumberFormat(guild.level));
  row.pennant->color = Util::GetColorFromHex(Guild::GetClothColor(guild.id));
  if (!row.joinBtn) return;
  row.joinBtn->object()->SetActive(guild.open);
  row.applyBtn->object()->SetActive(!guild.open);
  for (auto& button : {row.joinBtn, row.applyBtn}) Util::SetButton(button.get(), !selected);
}

int GuildList::Clicked(Object* button) { return Data[HolderOf(button)->itemIndex]->guildInfo.id; }

void GuildList::OnApplyBtn(Object* button) {
  GuildRow& row = *HolderOf(button);
  Data[row.itemIndex]->selected = true;
  UpdateViewsHolder(row);
  Current::project().DoGuildApply(Clicked(button));
}

void GuildList::OnAcceptBtn(Object* button) { Current::project().DoGuildInviteAccept(Clicked(button)); }
void GuildList::OnDeclineBtn(Object* button) { Current::project().DoGuildInviteDecline(Clicked(button)); }

// ---- what both windows do

void GuildListWindow::AwaitGuilds(Request request) {
  guildList->Start();
  guildList->ClearList();
  SetLoading(true);
  auto onGuilds = [this](const ServerObject& reply) {
    auto guilds = GuildInfo::listFromServerObject(reply);
    guildList->SetGuilds(guilds);
    SetLoading(false);
    OnGuilds(guilds);
  };
  Ask(std::move(request), onGuilds, {.refused = [this](auto&) { SetLoading(false); }, .loading = false});
}

void GuildListWindow::SetLoading(bool loading) {
  for (auto& button : buttons) Util::SetButton(button.get(), !loading);
  loadingIcon->SetActive(loading);
  emptyTxt->SetActive(!loading && guildList->Data.Count() == 0);
}

void GuildListWindow::RemoveGuild(int guildID) {
  guildList->RemoveGuild(guildID);
  emptyTxt->SetActive(guildList->Data.Count() == 0);
}

// ---- the search

GuildApplicationWindow* GuildApplicationWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GuildApplicationWindow>(windows.GUILD, place);
}

void GuildApplicationWindow::LoadDetails() {
  searchTxt->characterLimit = VariableBook::Get().guildNameLength;
  DoList();
  CreateWindow();
}

void GuildApplicationWindow::DoList() { AwaitGuilds(GuildDALC::instance().doList(searchTxt->text())); }

void GuildApplicationWindow::OnSearchBtn() { DoList(); }

void GuildApplicationWindow::OnValueChanged() { searchTxt->KeepOnly(Util::GuildNameAllowed); }

// ---- the invitations

GuildInvitesWindow* GuildInvitesWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GuildInvitesWindow>(windows.GUILD, place);
}

void GuildInvitesWindow::LoadDetails() {
  AwaitGuilds(GuildDALC::instance().doInvitesLoad());
  CreateWindow();
}

void GuildInvitesWindow::OnGuilds(const std::vector<GuildInfo>& guilds) {
  std::vector<int> ids;
  for (const auto& guild : guilds) ids.push_back(guild.id);
  Character::Playing()->SetGuildInvite(std::move(ids));
}

void GuildInvitesWindow::OnDeclineAll() {
  if (guildList->Data.Count() > 0)
    return Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_DECLINE_GUILD_INVITES_CONFIRM, {},
                   [this] { OnInviteDeclineAllYes(); });
  windows().ShowError(Language::GetString(LanguageLink::ERROR_BLANK_GUILD_INVITES));
}

void GuildInvitesWindow::OnInviteDeclineAllYes() {
  auto dropInvitations = [](const ServerObject&) {
    if (auto* hero = Character::Playing())
      for (int id : std::vector(hero->guildInvites)) hero->RemoveGuildInvite(id);
  };
  auto onDeclined = [this](const ServerObject&) {
    guildList->ClearList();
    OnClose();
  };
  Disable();
  Ask(GuildDALC::instance().doInviteDeclineAll(), onDeclined, {.apply = dropInvitations});
}

}  // namespace stelmaran
