#pragma once
#include "engine/ui/list/DragList.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct TeamDragItem {
  std::string title;
  engine::Color color{1, 1, 1, 1};
  bool divisor = false;  // the header of a group
};

struct TeamDragRow : engine::ViewsHolder {
  Ref<Object> teamObject, teamGroupTile;
  Ref<Text> nameTxt, numberTxt;
  Ref<Image> avatar;
  Ref<Button> upBtn, downBtn;
  MEMBERS(TeamDragRow, (teamObject, "ScalableViews/teamObject"),
          (teamGroupTile, "ScalableViews/teamGroupTile"), (numberTxt, "ScalableViews/numberTxt"),
          (nameTxt, "ScalableViews/teamObject/nameTxt"), (avatar, "ScalableViews/teamObject/avatar"),
          (upBtn, "ScalableViews/teamObject/upBtn"), (downBtn, "ScalableViews/teamObject/downBtn"))
};

// A party whose rows the player carries, or moves with their arrows, which pass over headers. A row without a
// model is an empty slot. No window uses these three lists yet.
class DungeonEntitiesList : public engine::DragList<TeamDragItem, TeamDragRow> {
 public:
  static constexpr int MaxPlayers = 5;

  void InitList() { Start(); }
  void SwapUp(Object* item) { Move(item, -1); }
  void SwapDown(Object* item) { Move(item, 1); }
  void RemoveModel(int row) { Data.Replace(row, nullptr); }

 private:
  void UpdateViewsHolder(TeamDragRow& row) override;
  void OnRowLanded() override { Refresh(); }
  std::optional<int> SlotBeside(int row, int direction) const;
  void Move(Object* item, int direction);
  void OnRemoveBtn(Object* button) { RemoveModel(HolderOf(button)->itemIndex); }

  COMPONENT(DungeonEntitiesList, DragList, SwapUp, SwapDown, OnRemoveBtn)
};

// The same in groups, which it fills by itself with members of any colour.
class TeamGroupList : public DungeonEntitiesList {
  void OnFirstFrame() override;

  int playersByGroup = 3, GroupsCount = 3;

  COMPONENT(TeamGroupList, DungeonEntitiesList, playersByGroup, GroupsCount)
};

// Fifteen blank rows, to try a layout with.
class TeamTempList : public engine::List<std::monostate> {
  void OnFirstFrame() override;

  COMPONENT(TeamTempList, List)
};

}  // namespace stelmaran
