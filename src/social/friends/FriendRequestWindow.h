#pragma once
#include "social/HeroRow.h"
#include "social/model/UserData.h"

namespace stelmaran {

class FriendRequestList : public engine::List<RequestData, HeroRow> {
  void UpdateViewsHolder(HeroRow& row) override { row.Show(*Data[row.itemIndex]); }
  COMPONENT(FriendRequestList, List)
};

// Who asks to be the hero's friend. It closes with the last request; the device keeps its order for each
// hero.
class FriendRequestWindow : public WindowsMain {
 public:
  enum : int { SORT_LOGIN, SORT_LEVEL, SORT_STATS, SORT_POWER, SORT_STAMINA, SORT_AGILITY, SORT_NAME };
  static FriendRequestWindow* New(WindowGenerator& windows, WindowPlace place = {});
  static FriendRequestList::Rows Sorted(const FriendRequestList::Rows& requests, int order);
  void LoadDetails();

 private:
  void OnCreateList();
  void OnFriendChange();
  int HeroAt(Object* button);
  void OnRowBtn(Object* button);
  void OnAcceptBtn(Object* button);
  void OnDenyBtn(Object* button);
  void OnDeclineAllBtn();
  void OnSortDropdown();

  Ref<FriendRequestList> friendList;
  Ref<Text> dropTxt;
  COMPONENT(FriendRequestWindow, WindowsMain, friendList, dropTxt, OnRowBtn, OnAcceptBtn, OnDenyBtn,
            OnDeclineAllBtn, OnSortDropdown)
};

}  // namespace stelmaran
