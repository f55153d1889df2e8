#pragma once
#include "events/brawl/lobby/BrawlSearchList.h"
#include "events/widgets/RefreshLock.h"

namespace stelmaran {

// The lobby: the open rooms that pass the hero's filter, the hardest first, and the way to a room of one's
// own.
class BrawlWindow : public WindowsMain {
 public:
  static BrawlWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void DoSearch();  // of searches that overlap, only the last one is shown

 private:
  void OnSearch(const ServerObject& reply);
  void OnHelpBtn();
  void OnRefreshBtn();
  void OnFilterBtn();
  void OnCreateBtn();

  Ref<BrawlSearchList> brawlSearchList;
  Ref<RefreshLock> refreshBtn;
  Ref<Object> loadingIcon, emptyText;
  int pendingSearches = 0;

  COMPONENT(BrawlWindow, WindowsMain, brawlSearchList, refreshBtn, loadingIcon, emptyText, OnHelpBtn,
            OnRefreshBtn, OnFilterBtn, OnCreateBtn)
};

}  // namespace stelmaran
