#include "social/guild/running/GuildOptionsWindow.h"

#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/GuildDALC.h"
#include "social/guild/running/GuildApplicantsWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

namespace {

// In the order of the layout's toggles. That for perks has none, and goes back as it came.
constexpr int toggledPermissions[] = {Guild::PERMISSION_KICK,           Guild::PERMISSION_INVITE,
                                      Guild::PERMISSION_APPLICATIONS,   Guild::PERMISSION_PROMOTE,
                                      Guild::PERMISSION_DEMOTE,         Guild::PERMISSION_PERMISSIONS,
                                      Guild::PERMISSION_HALL_COSMETICS, Guild::PERMISSION_MESSAGE};

}  // namespace

GuildOptionsWindow* GuildOptionsWindow::New(WindowGenerator& windows, std::shared_ptr<GuildData> data,
                                            WindowPlace place) {
  return windows.Open<GuildOptionsWindow>(windows.GUILD, place, data);
}

void GuildOptionsWindow::LoadDetails(std::shared_ptr<GuildData> data) {
  guildData = std::move(data);
  FollowRights(&GuildOptionsWindow::DoUpdate);
  DoUpdate();
  CreateForMembers();
}

void GuildOptionsWindow::DoUpdate() {
  bool leads = OwnRank() == Guild::RANK_LEADER;
  Util::SetButton(permissionsBtn.get(), May(Guild::PERMISSION_PERMISSIONS));
  Util::SetButton(applicationsBtn.get(), May(Guild::PERMISSION_APPLICATIONS));
  Util::SetButton(disbandBtn.get(), leads);
  Util::SetButton(leaveBtn.get(), !leads);
  Util::SetButton(openCheckBox.get(), leads, true);
  openCheckBox->SetSilently(guildData->open);
}

void GuildOptionsWindow::OnOpenChanged(bool open) {
  auto onSwitched = [this](const ServerObject& reply) {
    guildData->open = reply.GetBool(Keys::GUILD_OPEN);
    Enable();
    DoUpdate();
  };
  Disable();
  Ask(GuildDALC::instance().doOpen(open), onSwitched, {.refused = [this](auto&) { DoUpdate(); }});
}

// The end of the guild comes as a push, to all of its members alike.
void GuildOptionsWindow::OnDisbandBtn() {
  Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_GUILD_DISBAND_CONFIRM, {}, [this] {
    Disable();
    Ask(GuildDALC::instance().doDisband(), [this](auto&) { Enable(); });
  });
}

void GuildOptionsWindow::OnLeaveBtn() {
  Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_GUILD_LEAVE_CONFIRM, {}, [this] {
    auto leave = [](const ServerObject&) {
      if (auto* hero = Character::Playing()) hero->guildData = nullptr;
    };
    Disable();
    Ask(GuildDALC::instance().doLeave(), {}, {.apply = leave});
  });
}

void GuildOptionsWindow::OnPermissionsBtn() { windows().NewGuildPermissionsWindow(object()); }

void GuildOptionsWindow::OnApplicationsBtn() { windows().NewGuildApplicantsWindow(object()); }

// ---- permissions

GuildPermissionsWindow* GuildPermissionsWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GuildPermissionsWindow>(windows.GUILD, place);
}

void GuildPermissionsWindow::LoadDetails() {
  for (int i = 0; i < std::ssize(toggles); ++i)
    toggles[i]->changed.Add(this, [this, i](bool) { OnToggle(i); });
  FollowRights(&GuildPermissionsWindow::DoUpdate);
  Ask(GuildDALC::instance().doGetPermissions(), [this](auto& reply) {
    permissions = GuildPermissions::fromServerObject(reply);
    DoUpdate();
  });
  CreateForMembers();
  DoUpdate();
}

void GuildPermissionsWindow::DoUpdate() {
  if (!May(Guild::PERMISSION_PERMISSIONS)) return OnClose();
  rankTxt->SetText(Guild::getRankColoredName(currentRank));
  for (int i = 0; i < std::ssize(toggles); ++i) {
    toggles[i]->SetSilently(permissions &&
                            permissions->getRankPermission(currentRank, toggledPermissions[i]));
    Util::SetButton(toggles[i].get(), permissions && OwnRank() < currentRank, true);
  }
}

void GuildPermissionsWindow::OnRankDropdown() {
  std::vector<MyDropdownItemModel> ranks;
  for (int rank = Guild::RANK_OFFICER; rank < Guild::RANKS; ++rank)
    ranks.push_back({rank, Guild::getRankColoredName(rank)});
  Choose(Language::GetString(LanguageLink::UI_RANK), ranks, currentRank, [this](auto& chosen) {
    currentRank = chosen.id;
    DoUpdate();
  });
}

void GuildPermissionsWindow::OnToggle(int index) {
  if (permissions)
    permissions->setRankPermission(currentRank, toggledPermissions[index], toggles[index]->isOn());
}

void GuildPermissionsWindow::OnLeaving() {
  if (permissions && permissions->changed() && guild())
    GuildDALC::instance().doSavePermissions(permissions->toServerObject()).Forget();
}

}  // namespace stelmaran
