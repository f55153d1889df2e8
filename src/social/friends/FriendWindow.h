#pragma once
#include "social/HeroRow.h"
#include "social/model/UserData.h"

namespace stelmaran {

// The hero's friends. An empty slot is the row that counts the requests.
class MultiplePrefabsFriendList : public engine::List<FriendData> {
  std::unique_ptr<engine::ViewsHolder> CreateViewsHolder(int itemIndex) override;
  bool IsRecyclable(const engine::ViewsHolder& holder, int itemIndex) const override;
  void UpdateViewsHolder(engine::ViewsHolder& holder) override;

  Ref<Object> requestsRow;
  COMPONENT(MultiplePrefabsFriendList, List, requestsRow)
};

// The hero's friends, those who are online first, and the ways to more of them.
class FriendWindow : public WindowsMain {
 public:
  static FriendWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnCreateList();
  void CheckTutorial(WindowsMain*);
  void OnRowBtn(Object* button);
  void OnRequestsBtn();
  void OnInviteBtn();
  void OnFindBtn();

  Ref<MultiplePrefabsFriendList> friendList;
  Ref<Text> friendsTxt;
  Ref<Object> findBtn, emptyTxt;
  COMPONENT(FriendWindow, WindowsMain, friendList, friendsTxt, findBtn, emptyTxt, OnRowBtn, OnRequestsBtn,
            OnInviteBtn, OnFindBtn)
};

}  // namespace stelmaran
