/*
 * Shows the hero's friend requests in an order that the device remembers. OnCreateList rebuilds
 * the list from the hero's requests and the stored order: at opening, after a friend or request
 * change, and after a new choice of order. The answer buttons only tell the project, and the rows
 * follow when the character raises its event.
 */
#include "social/friends/FriendRequestWindow.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

namespace {

// Indexed by the SORT_ constants, so both must keep the same order: SORT_POWER is 3, and entry 3
// is STAT_POWER. The index is also the dropdown's id and the number that the device stores.
constexpr std::string_view REQUEST_SORT_NAMES[] = {
    LanguageLink::UI_LOGIN,     LanguageLink::UI_LEVEL,     LanguageLink::UI_STATS, LanguageLink::STAT_POWER,
    LanguageLink::STAT_STAMINA, LanguageLink::STAT_AGILITY, LanguageLink::UI_NAME};

int StoredRequestOrder() {
  int order = Current::device().GetFriendRequestSort();
  // The cast turns a negative number into a huge one, so one comparison rejects both -1 and 7, and
  // login order is used instead.
  return size_t(order) < std::size(REQUEST_SORT_NAMES) ? order : FriendRequestWindow::SORT_LOGIN;
}

}  // namespace

FriendRequestWindow* FriendRequestWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FriendRequestWindow>(windows.FRIEND, place);
}

FriendRequestList::Rows FriendRequestWindow::Sorted(const FriendRequestList::Rows& requests, int order) {
  auto up = [&](auto... keys) { return Util::SortVector(requests, Util::ARRAY_ASCENDING, keys...); };
  auto down = [&](auto key) { return Util::SortVector(requests, Util::ARRAY_DESCENDING, key); };
  switch (order) {
    case SORT_LOGIN:
      return up(&UserData::loginMilliseconds, &UserData::stats, &UserData::level);
    case SORT_LEVEL:
      return down(&UserData::level);
    case SORT_STATS:
      return down(&UserData::stats);
    case SORT_NAME:
      return up([](auto& user) { return user->characterData()->name; });
    default:
      // The three stats follow one another from SORT_POWER, so SORT_AGILITY, which is 5, reads
      // stat 2. An unlisted order would land here too, so callers must pass a valid one.
      return down([&](auto& user) { return user->characterData()->getTotalStat(order - SORT_POWER); });
  }
}

void FriendRequestWindow::LoadDetails() {
  for (auto change : {CharacterEvent::FRIEND_CHANGE, CharacterEvent::REQUEST_CHANGE})
    Character::Playing()->AddListener(change, this, &FriendRequestWindow::OnFriendChange);
  friendList->Start();
  OnCreateList();
  CreateWindow();
}

void FriendRequestWindow::OnCreateList() {
  dropTxt->SetText(Language::GetString(REQUEST_SORT_NAMES[StoredRequestOrder()]));
  friendList->SetItems(Sorted(Character::Playing()->requests(), StoredRequestOrder()));
}

void FriendRequestWindow::OnFriendChange() {
  OnCreateList();
  // Tested only after a change: a window opened without requests stays open until then.
  if (friendList->Data.Count() == 0) OnClose();
}

int FriendRequestWindow::HeroAt(Object* button) {
  return friendList->Data[friendList->HolderOf(button)->itemIndex]->id();
}

void FriendRequestWindow::OnRowBtn(Object* button) { windows().ShowPlayer(HeroAt(button)); }

void FriendRequestWindow::OnAcceptBtn(Object* button) { Current::project().DoAcceptRequest(HeroAt(button)); }

void FriendRequestWindow::OnDenyBtn(Object* button) { Current::project().DoDenyRequest(HeroAt(button)); }

void FriendRequestWindow::OnDeclineAllBtn() { Current::project().DoDenyAllRequests(); }

void FriendRequestWindow::OnSortDropdown() {
  std::vector<MyDropdownItemModel> orders;
  for (auto link : REQUEST_SORT_NAMES) orders.push_back({int(orders.size()), Language::GetString(link)});
  Choose(Language::GetString(LanguageLink::UI_ITEMS), orders, StoredRequestOrder(), [this](auto& chosen) {
    Current::device().SetFriendRequestSort(chosen.id);
    OnCreateList();
  });
}

}  // namespace stelmaran
