#include "social/guild/running/GuildApplicantsWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "net/areas/GuildDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

namespace {

struct ApplicantOrder {
  struct Key {
    int64_t first = 0;
    int second = 0;
    std::string name = {};
  };
  std::string_view label;
  Key (*key)(const CharacterData& hero, bool online);
};

// clang-format off
const ApplicantOrder applicantOrders[] = {
    {LanguageLink::UI_LOGIN,     [](auto& hero, bool online) { return ApplicantOrder::Key{online ? INT32_MAX : -hero.loginMilliseconds()}; }},
    {LanguageLink::UI_LEVEL,     [](auto& hero, bool) { return ApplicantOrder::Key{hero.level, hero.getTotalStats()}; }},
    {LanguageLink::UI_STATS,     [](auto& hero, bool) { return ApplicantOrder::Key{hero.getTotalStats(), hero.level}; }},
    {LanguageLink::STAT_POWER,   [](auto& hero, bool) { return ApplicantOrder::Key{hero.power}; }},
    {LanguageLink::STAT_STAMINA, [](auto& hero, bool) { return ApplicantOrder::Key{hero.stamina}; }},
    {LanguageLink::STAT_AGILITY, [](auto& hero, bool) { return ApplicantOrder::Key{hero.agility}; }},
    {LanguageLink::UI_NAME,      [](auto& hero, bool) { return ApplicantOrder::Key{.name = hero.name}; }},
};
// clang-format on

int StoredApplicantOrder() {
  int order = Current::device().GetGuildApplicantSort();
  return size_t(order) < std::size(applicantOrders) ? order : GuildApplicantsWindow::SORT_LOGIN;
}

}  // namespace

// ---- the list

void GuildApplicantsList::UpdateViewsHolder(GuildApplicantRow& row) {
  const auto& [user, actionDone] = *Data[row.itemIndex];
  row.Show(*user);
  row.levelTxt->SetText(Util::NumberFormat(user->level()));
  for (auto& button : {row.acceptBtn, row.declineBtn}) Util::SetButton(button.get(), !actionDone);
}

void GuildApplicantsList::Answer(Object* button, Request (GuildDALC::*answer)(int charID)) {
  auto item = Data[HolderOf(button)->itemIndex];
  window->Ask((GuildDALC::instance().*answer)(item->userData->id()), [this, item](auto&) {
    item->actionDone = true;
    Refresh();
  });
}

void GuildApplicantsList::OnAcceptBtn(Object* button) { Answer(button, &GuildDALC::doApplicationAccept); }

void GuildApplicantsList::OnDeclineBtn(Object* button) { Answer(button, &GuildDALC::doApplicationDecline); }

void GuildApplicantsList::OnRowBtn(Object* button) {
  GuildScreen::windows().ShowPlayer(Data[HolderOf(button)->itemIndex]->userData->id());
}

// ---- the window

GuildApplicantsWindow* GuildApplicantsWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GuildApplicantsWindow>(windows.GUILD, place);
}

GuildApplicantsWindow::Users GuildApplicantsWindow::Sorted(const Users& users, int order) {
  using Key = ApplicantOrder::Key;
  auto keyOf = applicantOrders[order].key;
  auto by = [keyOf](auto part) {
    return [=](auto& user) { return keyOf(*user->characterData(), user->online()).*part; };
  };
  return Util::SortVector(users, Util::ARRAY_DESCENDING, by(&Key::first), by(&Key::second), by(&Key::name));
}

void GuildApplicantsWindow::LoadDetails() {
  FollowRights(&GuildApplicantsWindow::OnChange);
  guildApplicantsList->window = this;
  guildApplicantsList->Start();
  DoApplicationsLoad();
  CreateForMembers();
}

void GuildApplicantsWindow::OnChange() {
  if (!May(Guild::PERMISSION_APPLICATIONS)) OnClose();
}

void GuildApplicantsWindow::DoApplicationsLoad() {
  sortTxt->SetText(Language::GetString(applicantOrders[StoredApplicantOrder()].label));
  guildApplicantsList->ClearList();
  SetLoading(true);
  Ask(GuildDALC::instance().doApplicationsLoad(), [this](auto& reply) { CreateList(reply); },
      {.refused = [this](auto&) { SetLoading(false); }, .loading = false});
}

void GuildApplicantsWindow::CreateList(const ServerObject& reply) {
  Users users;
  for (const auto& user : reply.GetObjects(Keys::USERS)) users.push_back(std::make_shared<UserData>(user));
  GuildApplicantsList::Rows rows;
  for (const auto& user : Sorted(users, StoredApplicantOrder()))
    rows.push_back(std::make_shared<GuildApplicantItem>(GuildApplicantItem{user}));
  guildApplicantsList->SetItems(std::move(rows));
  SetLoading(false);
  emptyTxt->SetActive(users.empty());
}

void GuildApplicantsWindow::SetLoading(bool loading) {
  for (auto& button : {declineAllBtn, refreshBtn}) Util::SetButton(button.get(), !loading);
  loadingIcon->SetActive(loading);
  emptyTxt->SetActive(false);
}

void GuildApplicantsWindow::OnSortDropdownBtn() {
  std::vector<MyDropdownItemModel> orders;
  for (const auto& order : applicantOrders)
    orders.push_back({int(orders.size()), Language::GetString(order.label)});
  Choose(Language::GetString(LanguageLink::UI_SORT), orders, StoredApplicantOrder(), [this](auto& chosen) {
    Current::device().SetGuildApplicantSort(chosen.id);
    DoApplicationsLoad();
  });
}

void GuildApplicantsWindow::OnRefreshBtn() { DoApplicationsLoad(); }

void GuildApplicantsWindow::OnDeclineAllBtn() {
  if (guildApplicantsList->Data.Count() > 0)
    return Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_DECLINE_GUILD_APPLICATIONS_CONFIRM, {},
                   [this] { OnApplicationDeclineAllYes(); });
  windows().ShowError(Language::GetString(LanguageLink::ERROR_BLANK_GUILD_APPLICATIONS));
}

void GuildApplicantsWindow::OnApplicationDeclineAllYes() {
  Disable();
  Ask(GuildDALC::instance().doApplicationDeclineAll(), [this](auto&) {
    guildApplicantsList->ClearList();
    OnClose();
  });
}

}  // namespace stelmaran
