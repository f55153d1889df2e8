/*
 * Opens a ballot and fetches the votes the player has cast. OpenIfActive turns the player away
 * with a message when no voting runs; otherwise LoadDetails shows the rows and asks the server,
 * and OnGetMyVotes stores the answer.
 */
#include "events/voting/PlayerVotingWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/model/PlayerVotingBook.h"
#include "net/areas/LeaderboardDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

void PlayerVotingList::InitList() {
  constexpr size_t blankRows = 15;
  Start();
  // The shared_ptr is made once and copied, so all 15 rows point to one CandidateRef; a name set
  // on one would show in each.
  SetItems(Rows(blankRows, std::make_shared<CandidateRef>()));
}

void PlayerVotingList::UpdateViewsHolder(PlayerVotingRow& row) {
  row.name->SetText(Data[row.itemIndex]->name);
}

PlayerVotingWindow* PlayerVotingWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<PlayerVotingWindow>(windows.PLAYERVOTING, place);
}

void PlayerVotingWindow::OpenIfActive(WindowGenerator& windows) {
  if (!PlayerVotingBook::activeVoting)
    return windows.ShowError(Language::GetString(LanguageLink::VOTING_NO_ACTIVE_VOTING));
  windows.NewPlayerVotingWindow();
}

void PlayerVotingWindow::LoadDetails() {
  constexpr int theVoting = 1;
  topperTxt->SetText(PlayerVotingBook::name);
  votingList->InitList();
  if (PlayerVotingBook::activeVoting) {
    auto onReply = [this](const ServerObject& reply) { OnGetMyVotes(reply); };
    // A refusal takes the same path as a reply, because the window is created without the back key
    // and OnGetMyVotes turns it on.
    Ask(PlayerVotingDALC::instance().getMyVotes(theVoting), onReply,
        {.refused = onReply, .loading = false, .showError = false});
  }
  CreateWindow({.back = false});
}

void PlayerVotingWindow::OnGetMyVotes(const ServerObject& reply) {
  // Candidate 7 at position 2 becomes votesCasted[2] = 7; a second vote for that position would
  // replace it.
  for (const auto& vote : reply.GetObjects(Keys::PV_GETCHARVOTES_ID))
    votesCasted[vote.GetInt(Keys::PV_POSITION_ID)] = vote.GetInt(Keys::PV_CANDIDATE_ID);
  ListenForBack();
}

void PlayerVotingWindow::OnViewDropdown() {
  Choose(Language::GetString(LanguageLink::UI_VIEW), {}, -1, [](auto&) {});
}

}  // namespace stelmaran
