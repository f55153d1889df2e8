/*
 * Lists the hero's friends below one row that counts the waiting requests, and opens the windows
 * for requests, invitations and recommendations. OnCreateList puts a null entry first when there
 * are requests, and the list's overrides and OnRowBtn test for that null to tell the two kinds of
 * row apart. Friend and request changes both rebuild the whole list.
 */
#include "social/friends/FriendWindow.h"

#include <set>

#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "session/Project.h"
#include "social/friends/FriendInviteWindow.h"
#include "social/friends/FriendRecommendWindow.h"
#include "social/friends/FriendRequestWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

std::unique_ptr<engine::ViewsHolder> MultiplePrefabsFriendList::CreateViewsHolder(int itemIndex) {
  if (Data[itemIndex]) return Create<HeroRow>(row.get());
  return Create<engine::ViewsHolder>(requestsRow.get());
}

bool MultiplePrefabsFriendList::IsRecyclable(const engine::ViewsHolder& holder, int itemIndex) const {
  // A holder may be reused only for its own kind of row, because UpdateViewsHolder casts it
  // without a check. HeroRow goes with a friend, any other holder with the null entry.
  return bool(dynamic_cast<const HeroRow*>(&holder)) == bool(Data[itemIndex]);
}

void MultiplePrefabsFriendList::UpdateViewsHolder(engine::ViewsHolder& holder) {
  if (auto user = Data[holder.itemIndex]) {
    auto& row = static_cast<HeroRow&>(holder);
    row.Show(*user);
    return row.nameTxt->SetText(std::string(Util::Trim(user->characterData()->nameplateWithGuild())));
  }
  size_t requests = Character::Playing()->requests().size();
  holder.root->GetBelow<Text>()->SetText(Language::GetString(
      requests == 1 ? LanguageLink::UI_FRIEND_REQUEST_COUNT : LanguageLink::UI_FRIEND_REQUESTS_COUNT,
      {std::to_string(requests)}));
}

FriendWindow* FriendWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FriendWindow>(windows.FRIEND, place);
}

void FriendWindow::LoadDetails() {
  for (auto change : {CharacterEvent::FRIEND_CHANGE, CharacterEvent::REQUEST_CHANGE})
    Character::Playing()->AddListener(change, this, &FriendWindow::OnCreateList);
  friendList->Start();
  OnCreateList();
  SCROLL_IN_COMPLETE.Once(this, &FriendWindow::CheckTutorial);
  PauseDungeon();
  CreateWindow();
}

void FriendWindow::OnCreateList() {
  const Character& hero = *Character::Playing();
  std::set<int> players;  // the heroes of one account count once
  // Two heroes of player 7 and one of player 9 count as 2 towards friendsMax, though the list has
  // three rows for them.
  for (auto& known : hero.friends()) players.insert(known->characterData()->playerID);
  friendsTxt->SetText(Util::NumberFormat(players.size()) + "/" +
                      Util::NumberFormat(VariableBook::Get().friendsMax));

  // False sorts before true, so those online come first; loginMilliseconds decides among those who
  // are equal in that.
  auto rows = Util::SortVector(hero.friends(), Util::ARRAY_ASCENDING, &UserData::offline,
                               &UserData::loginMilliseconds);
  // Inserted after the sort, whose keys are read through each pointer and could not be read from a
  // null.
  if (!hero.requests().empty()) rows.insert(rows.begin(), nullptr);
  // Tested after the insert, so a hero with requests but no friends does not get the empty text.
  emptyTxt->SetActive(rows.empty());
  friendList->SetItems(std::move(rows));
}

void FriendWindow::CheckTutorial(WindowsMain*) {
  if (!TutorialManager::CanShow() || !Character::Playing()->tutorial.GetState(Tutorial::FRIENDS_BUTTON))
    return;
  TutorialManager::ShowStep(Tutorial::FRIENDS_SUGGEST_BUTTON, findBtn.get(), {.popup = {.width = 250}});
}

void FriendWindow::OnRowBtn(Object* button) {
  if (auto user = friendList->Data[friendList->HolderOf(button)->itemIndex]) windows().ShowPlayer(user->id());
}

void FriendWindow::OnRequestsBtn() { windows().NewFriendRequestWindow(); }

void FriendWindow::OnInviteBtn() { windows().NewFriendInviteWindow(); }

void FriendWindow::OnFindBtn() { windows().NewFriendRecommendWindow(object()); }

}  // namespace stelmaran
