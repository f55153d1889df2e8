#pragma once
#include "engine/ui/list/List.h"
#include "events/model/LeaderboardData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct RankRow : engine::ViewsHolder {
  Ref<Text> position, points, name;
  Ref<Object> trophy, highlightBox;
  Ref<Button> button;
  MEMBERS(RankRow, (position, "RankNumTxt"), (points, "PointsNumTxt"), (name, "NameTxt"),
          (trophy, "UserTrophyImg"), highlightBox, (button, ""))
};

// The rows of any leaderboard: <object use="ui/events/RankList"/>. The own one stands out; that of another
// player opens his profile.
class RankList : public engine::List<LeaderboardData, RankRow> {
 public:
  void SetRows(const std::vector<LeaderboardData>& rows, float valueDivider = 1);

 private:
  std::unique_ptr<RankRow> CreateViewsHolder(int itemIndex) override;
  void UpdateViewsHolder(RankRow& views) override;
  void OnRowClick(int index);

  float divider = 1;
  COMPONENT(RankList, List)
};

}  // namespace stelmaran
