#pragma once
#include "events/boards/RecentEventsWindow.h"
#include "events/widgets/RankList.h"

namespace stelmaran {

// Which board: without an event that of the latest one.
struct EventBoard {
  int eventType = 0;
  int leaderboardType = 0;
  bool allowSegmented = false;
  int eventID = -1;
};

// The board of an event, of players or of guilds, below the player's own standing. A refusal leaves it as it
// was.
class EventLeaderboardWindow : public RecentEventsWindow {
 public:
  static EventLeaderboardWindow* New(WindowGenerator& windows, const EventBoard& board,
                                     WindowPlace place = {});
  void LoadDetails(const EventBoard& which);

 private:
  void ReloadList() override;
  void OnGetList(const ServerObject& reply);
  void SetStats(int rank, int points, float divider);

  Ref<Text> topperTxt, rankCurrentValueTxt, pointsCurrentTxt, pointsCurrentvalueTxt;
  Ref<Object> emptyTxt, loadingIcon, trophyImage;
  Ref<RankList> rankList;
  EventBoard board;

  COMPONENT(EventLeaderboardWindow, RecentEventsWindow, topperTxt, rankCurrentValueTxt, pointsCurrentTxt,
            pointsCurrentvalueTxt, emptyTxt, loadingIcon, trophyImage, rankList)
};

}  // namespace stelmaran
