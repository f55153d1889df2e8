/*
 * Declares the arena's battle history: a window that loads it for one event at a time, and the
 * list that draws it in reused rows.
 */
#pragma once
#include "engine/ui/list/List.h"
#include "events/boards/RecentEventsWindow.h"
#include "events/model/Standings.h"

namespace stelmaran {

struct HistoryRow : engine::ViewsHolder {
  Ref<Text> time, name, points;
  Ref<Object> highlightBox;
  Ref<Button> button;
  MEMBERS(HistoryRow, (time, "TimeTxt"), (name, "NameTxt"), (points, "PointsTxt"), highlightBox, (button, ""))
};

class HistoryList : public engine::List<EventHistoryData, HistoryRow> {
  // Click handlers belong here, where a holder is made. UpdateViewsHolder can run many times for
  // one holder and would add another handler each time.
  std::unique_ptr<HistoryRow> CreateViewsHolder(int itemIndex) override;
  void UpdateViewsHolder(HistoryRow& views) override;
  COMPONENT(HistoryList, List)
};

// The player's battles in the arena. A row opens the opponent's profile.
class PvPEventHistoryWindow : public RecentEventsWindow {
 public:
  static PvPEventHistoryWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  // Reads currentEvent's id unchecked, so an event has to be chosen first.
  void ReloadList() override;
  void OnGetList(const ServerObject& reply);

  Ref<Object> emptyTxt, loadingIcon;
  Ref<HistoryList> historyList;
  COMPONENT(PvPEventHistoryWindow, RecentEventsWindow, emptyTxt, loadingIcon, historyList)
};

}  // namespace stelmaran
