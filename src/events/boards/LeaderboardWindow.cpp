/*
 * Asks the server for one board and fills a list from the reply. ShowBoard sets the current board,
 * empties the list and sends the request; the reply arrives through the listener that LoadDetails
 * adds, and OnGetList drops it if it is for another board.
 */
#include "events/boards/LeaderboardWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/model/LeaderboardBook.h"
#include "net/areas/LeaderboardDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

LeaderboardWindow* LeaderboardWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<LeaderboardWindow>(windows.LEADERBOARD, place);
}

void LeaderboardWindow::LoadDetails() {
  // Added before the first request, so that its reply can't be missed.
  LeaderboardDALC::instance().AddEventListener(LeaderboardDALC::GET_LIST, this,
                                               &LeaderboardWindow::OnGetList);
  ShowBoard(0);
  CreateWindow();
}

void LeaderboardWindow::ShowBoard(int id) {
  currentLeaderboardRef = LeaderboardBook::Lookup(id);
  if (!currentLeaderboardRef) return filterDropdown->Lock();
  filterDropdown->Show(currentLeaderboardRef->name());
  valueTxt->SetText(currentLeaderboardRef->value());
  loadingIcon->SetActive(true);
  emptyTxt->SetActive(false);
  leaderboardList->SetRows({});
  LeaderboardDALC::instance().doGetList(id).Forget();
}

void LeaderboardWindow::OnGetList(const DALCEvent& event) {
  const ServerObject& reply = event.serverObject;
  // After a quick change from board 0 to board 2, a late reply for 0 ends here, and the loading
  // icon stays on until that for 2.
  if (!currentLeaderboardRef || reply.GetInt(Keys::LEADERBOARD_ID) != currentLeaderboardRef->id) return;
  loadingIcon->SetActive(false);
  auto rows = LeaderboardData::listFromServerObject(reply);
  leaderboardList->SetRows(rows);
  emptyTxt->SetActive(rows.empty());
}

void LeaderboardWindow::OnFilterDropdown() {
  std::vector<MyDropdownItemModel> boards;
  // Ids must run from 0 without a gap: the loop ends at the first one without a board.
  for (int id = 0; auto* board = LeaderboardBook::Lookup(id); ++id)
    boards.push_back({.id = id, .title = board->name()});
  Choose(Language::GetString(LanguageLink::UI_VIEW), boards, currentLeaderboardRef->id,
         [this](auto& chosen) { ShowBoard(chosen.id); });
}

}  // namespace stelmaran
