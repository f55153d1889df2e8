/*
 * Gives each proposed player a row with three stats and two alternative buttons, one for players
 * online and one for those offline. The list sets which of the two is active, and the window
 * handles the clicks and the loading state.
 */
#pragma once
#include "social/HeroRow.h"
#include "social/model/UserData.h"

namespace stelmaran {

struct FriendRecommendRow : HeroRow {
  Ref<Text> powerTxt, staminaTxt, agilityTxt;
  Ref<Button> onlineSelect, offlineSelect;
  // Falls back to offlineSelect whenever onlineSelect is inactive, so the answer holds only once
  // the row has been updated for its current player.
  Button* select() const {
    return (onlineSelect->object()->activeSelf() ? onlineSelect : offlineSelect).get();
  }
  MEMBERS_OF(FriendRecommendRow, HeroRow, (powerTxt, "PowerTxt"), (staminaTxt, "StaminaTxt"),
             (agilityTxt, "AgilityTxt"), (onlineSelect, "OnlineSelectBtn"),
             (offlineSelect, "OfflineSelectBtn"))
};

// The best of each number in the whole list is green, the worst red.
class FriendRecommendList : public engine::List<RecommendData, FriendRecommendRow> {
  void UpdateViewsHolder(FriendRecommendRow& row) override;
  COMPONENT(FriendRecommendList, List)
};

// The players whom the server proposes as friends.
class FriendRecommendWindow : public WindowsMain {
 public:
  static FriendRecommendWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void DoRefreshList();
  void SetLoading(bool loading);
  engine::Routine CheckTutorial();
  // Gives the list's own entry, not a copy, so a change to it shows at the next Refresh.
  RecommendData& PlayerAt(Object* button);
  void OnRefreshBtn();
  void OnRowBtn(Object* button);
  void OnTileSelected(Object* button);

  Ref<FriendRecommendList> friendRecommendList;
  Ref<Button> refreshBtn;
  Ref<Object> loadingIcon;
  COMPONENT(FriendRecommendWindow, WindowsMain, friendRecommendList, refreshBtn, loadingIcon, OnRefreshBtn,
            OnRowBtn, OnTileSelected)
};

}  // namespace stelmaran
