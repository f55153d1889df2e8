#pragma once
#include "events/boards/RecentEventsWindow.h"
#include "events/widgets/RankList.h"

namespace stelmaran {

// The board of an event, of players or of guilds, below the player's own standing. A refusal leaves it as it
// was.
class EventLeaderboardWindow : public RecentEventsWindow {
 public:
  static EventLeaderboardWindow* New(WindowGenerator& windows, int eventType, int leaderboardType,
                                     bool allowSegmented, Object* dialogParent = nullptr, int layer = -1,
                                     int eventID = -1);
  void LoadDetails(int eventType, int boardType, bool segmented, int eventID);

 private:
  void ReloadList() override;
  void OnGetList(const ServerObject& reply);
  void SetStats(int rank, int points, float divider);

  Ref<Text> topperTxt, rankCurrentValueTxt, pointsCurrentTxt, columnTxt, pointsCurrentvalueTxt;
  Ref<Object> emptyTxt, loadingIcon, trophyImage;
  Ref<RankList> rankList;
  int leaderboardType = 0;
  bool allowSegmented = false;

  COMPONENT(EventLeaderboardWindow, RecentEventsWindow, topperTxt, rankCurrentValueTxt, pointsCurrentTxt,
            columnTxt, pointsCurrentvalueTxt, emptyTxt, loadingIcon, trophyImage, rankList)
};

}  // namespace stelmaran
