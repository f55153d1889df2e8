#pragma once
#include "events/widgets/DropdownField.h"
#include "events/widgets/RankList.h"

namespace stelmaran {

class LeaderboardRef;
struct DALCEvent;

// The boards that belong to no event, one at a time. Several requests may be under way, so it hears every
// reply, and shows those that name its board.
class LeaderboardWindow : public WindowsMain {
 public:
  static LeaderboardWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void ShowBoard(int id);

 private:
  void OnGetList(const DALCEvent& event);
  void OnFilterDropdown();

  const LeaderboardRef* currentLeaderboardRef = nullptr;
  Ref<Text> valueTxt;
  Ref<DropdownField> filterDropdown;
  Ref<Object> loadingIcon, emptyTxt;
  Ref<RankList> leaderboardList;

  COMPONENT(LeaderboardWindow, WindowsMain, valueTxt, filterDropdown, loadingIcon, emptyTxt, leaderboardList,
            OnFilterDropdown)
};

}  // namespace stelmaran
