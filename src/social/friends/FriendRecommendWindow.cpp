/*
 * Asks the server for proposed friends, shows them in a list and sends a request to the one the
 * player picks. LoadDetails has to start the list before DoRefreshList empties and refills it. A
 * click is traced from its button through the row holder to the list's entry, whose invited flag
 * then disables that row's button.
 */
#include "social/friends/FriendRecommendWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "net/areas/FriendDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

void FriendRecommendList::UpdateViewsHolder(FriendRecommendRow& row) {
  const RecommendData& user = *Data[row.itemIndex];
  // Colours a number by where it stands between the lowest and highest in the whole list: with
  // levels 3, 7 and 12, the middle row passes 12, 7 and 3. Data holds at least this row, so minmax
  // never gets an empty range.
  auto compared = [&](auto number) {
    auto [lowest, highest] = std::ranges::minmax(Data.rows, {}, [&](auto& other) { return number(*other); });
    return Util::colorString(Util::NumberFormat(number(user)),
                             Util::getCurrentColor(number(*highest), number(user), number(*lowest)));
  };
  row.Show(user);
  row.levelTxt->SetText(compared(std::mem_fn(&UserData::level)));
  // The capture takes the current index and moves it on, so power, stamina and agility read stats
  // 0, 1 and 2.
  for (int stat = 0; Text * text : {row.powerTxt.get(), row.staminaTxt.get(), row.agilityTxt.get()})
    text->SetText(
        compared([stat = stat++](const UserData& one) { return one.characterData()->getTotalStat(stat); }));
  row.onlineSelect->object()->SetActive(user.online());
  row.offlineSelect->object()->SetActive(user.offline());
  // Must follow the two SetActive calls, since select() picks its button by which one is active.
  Util::SetButton(row.select(), !user.invited);
}

FriendRecommendWindow* FriendRecommendWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FriendRecommendWindow>(windows.FRIEND, place);
}

void FriendRecommendWindow::LoadDetails() {
  friendRecommendList->Start();
  DoRefreshList();
  CreateWindow();
  StartRoutine(CheckTutorial());
}

void FriendRecommendWindow::DoRefreshList() {
  friendRecommendList->ClearList();
  SetLoading(true);
  auto fill = [this](const ServerObject& reply) {
    SetLoading(false);
    friendRecommendList->SetItems(RecommendData::listFromServerObject(reply));
  };
  // A refusal must end the loading state too, or the refresh button would stay disabled.
  Ask(FriendDALC::instance().doFriendRecommend(), fill,
      {.refused = [this](auto&) { SetLoading(false); }, .loading = false});
}

void FriendRecommendWindow::SetLoading(bool loading) {
  Util::SetButton(refreshBtn.get(), !loading);
  loadingIcon->SetActive(loading);
}

// Checks every tenth of a second until the window is shown and has rows, because the hint needs a
// real button to point at. An empty reply keeps it waiting.
engine::Routine FriendRecommendWindow::CheckTutorial() {
  while (!isShown() || friendRecommendList->Data.Count() == 0) co_await engine::Seconds(0.1);
  if (!TutorialManager::CanShow() ||
      !Character::Playing()->tutorial.GetState(Tutorial::FRIENDS_SUGGEST_BUTTON))
    co_return;
  if (auto* first = friendRecommendList->HolderOf(0))
    TutorialManager::ShowStep(
        Tutorial::FRIENDS_ADD_BUTTON, first->select()->object(),
        {.popup = {.width = 250}, .stageTrigger = true, .shadow = false, .tween = false, .save = true});
}

RecommendData& FriendRecommendWindow::PlayerAt(Object* button) {
  return *friendRecommendList->Data[friendRecommendList->HolderOf(button)->itemIndex];
}

void FriendRecommendWindow::OnRefreshBtn() { DoRefreshList(); }

void FriendRecommendWindow::OnRowBtn(Object* button) {
  windows().ShowPlayer(PlayerAt(button).id(), object());
}

void FriendRecommendWindow::OnTileSelected(Object* button) {
  RecommendData& player = PlayerAt(button);
  // Set before the refresh, so that the redrawn row is disabled without waiting for the server.
  player.invited = true;
  friendRecommendList->Refresh();
  Current::project().DoSendRequestByID(player.id());
}

}  // namespace stelmaran
