#include "social/guild/home/GuildMembersPanel.h"

#include "character/model/Character.h"
#include "character/model/others/CharacterInfoData.h"
#include "character/profile/CharacterListWindows.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "social/guild/running/GuildMemberWindow.h"
#include "social/model/guild/GuildData.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

void ShowContributions(const ServerObject& reply) {
  auto* guild = GuildScreen::guild();
  if (!guild) return;
  CharacterInfoData section{.name = Language::GetString(LanguageLink::UI_EXPERIENCE), .offset = 60};
  for (const auto& row : GuildContributionData::listFromServerObject(reply))
    section.addValue(Util::Literal(row.name), Util::NumberFormat(row.exp, false),
                     row.getNameColor(guild->id));
  GuildScreen::windows().NewCharacterInfoListWindow(std::vector{section},
                                                    Language::GetString(LanguageLink::UI_CONTRIBUTION));
}

}  // namespace

// ---- the list

void GuildMembersList::UpdateViewsHolder(GuildMemberRow& row) {
  const auto& member = *Data[row.itemIndex]->memberData;
  row.Show(member);
  row.nameTxt->SetText(member.characterData()->nameplate());
  row.rankTxt->SetText(Guild::getRankColoredName(member.rank));
  int64_t wait = GuildScreen::guild() ? GuildScreen::guild()->getMutinyMilliseconds() : 0;
  row.mutinyBtn->SetActive(wait >= 1 && member.rank == Guild::RANK_LEADER &&
                           float(member.characterData()->loginMilliseconds()) >= float(wait));
}

void GuildMembersList::OnRowBtn(Object* button) {
  GuildScreen::windows().NewGuildMemberWindow(Data[HolderOf(button)->itemIndex]->memberData);
}

// The new ranks come as pushes.
void GuildMembersList::OnMutinyBtn(Object* button) {
  const auto& leader = *Data[HolderOf(button)->itemIndex]->memberData->characterData();
  guildWindow->Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_MUTINY_CONFIRM,
                       {Util::Literal(leader.name)}, [this] {
                         guildWindow->Ask(GuildDALC::instance().doMutiny(),
                                          [this](auto&) { GuildScreen::Flourish(object(), "levelup"); });
                       });
}

// ---- the tab

void GuildMembersPanel::LoadDetails(GuildScreen& owner) {
  window = &owner;
  guildMembersList->guildWindow = &owner;
  auto& hero = *Character::Playing();
  hero.AddListener(CharacterEvent::GUILD_PERMISSIONS_CHANGE, this, &GuildMembersPanel::UpdateButtons);
  hero.AddListener(CharacterEvent::GUILD_MEMBER_CHANGE, this, &GuildMembersPanel::OnGuildMemberChange);
  guildMembersList->Start();
  UpdateButtons();
}

void GuildMembersPanel::OnFrame() {
  if (std::exchange(refreshPending, false) && window && window->guild()) CreateList();
}

void GuildMembersPanel::CreateList() {
  // The times since the logins grow while they are compared, so they are read once.
  std::vector<std::pair<std::tuple<bool, int64_t, int>, std::shared_ptr<GuildMemberData>>> order;
  for (const auto& member : window->guild()->members) {
    order.push_back(
        {{!member->online(), member->characterData()->loginMilliseconds(), member->rank}, member});
    member->OnChange.RemoveAll(this);
    member->OnChange.Add(this, &GuildMembersPanel::OnGuildMemberChange);
  }
  std::ranges::stable_sort(order, {}, [](auto& entry) { return entry.first; });
  GuildMembersList::Rows rows;
  for (auto& [key, member] : order)
    rows.push_back(std::make_shared<GuildMemberItem>(GuildMemberItem{member}));
  guildMembersList->SetItems(std::move(rows));
}

void GuildMembersPanel::UpdateButtons() {
  Util::SetButton(inviteBtn.get(), window->May(Guild::PERMISSION_INVITE));
}

void GuildMembersPanel::OnInviteBtn() { window->windows().NewGuildInviteWindow(); }

void GuildMembersPanel::OnContributionBtn() {
  window->Ask(GuildDALC::instance().doContribution(), ShowContributions);
}

// ---- inviting

GuildInviteWindow* GuildInviteWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GuildInviteWindow>(windows.GUILD, place);
}

void GuildInviteWindow::LoadDetails() {
  Current::project().SetCurrentGuildInviteWindow(this);
  Character::Playing()->AddListener(CharacterEvent::GUILD_CHANGE, this, &GuildInviteWindow::OnClose);
  CreateForm();
}

void GuildInviteWindow::Invite(const std::string& name) { Current::project().DoGuildInviteByName(name); }

}  // namespace stelmaran
