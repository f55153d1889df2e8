#pragma once
#include "dungeon/model/TeamLineup.h"
#include "dungeon/team/TeammateRow.h"

namespace stelmaran {

// A slot of the team, or the header of the group that begins with it.
struct TeamListItemModel {
  int slot = 0;
  bool isHeader = false;
};

struct TeamTile : TeammateRow {
  Ref<Object> emptyObject;
  Ref<Text> groupTxt, numberTxt;
  Ref<Button> addBtn, upBtn, downBtn, removeBtn, armoryBtn;
  MEMBERS_OF(TeamTile, TeammateRow, emptyObject, groupTxt, (numberTxt, "emptyObject/numberTxt"),
             (addBtn, "emptyObject/addBtn"), (upBtn, "teamObject/upBtn"), (downBtn, "teamObject/downBtn"),
             (removeBtn, "teamObject/removeBtn"), (armoryBtn, "teamObject/armoryBtn"))
};

// The slots of a lineup, with a header before each group if it has several. Its buttons change the lineup.
class TeamList : public engine::List<TeamListItemModel, TeamTile> {
 public:
  ObjectEvent<int> ADD;  // somebody is wanted for that slot
  engine::Event<> CHANGE;

  void InitList(TeamLineup& shown, bool offersLoadouts);
  void UpdateTiles();        // after a change of the lineup
  Button* FirstAddButton();  // in view

 private:
  void UpdateViewsHolder(TeamTile& tile) override;
  void ShowButtons(TeamTile& tile, int slot, const TeammateData& member);
  int Pressed(Object* button);  // its slot, and a click to hear

  void OnAddBtn(Object* button) { ADD.Raise(Pressed(button)); }
  void OnUpBtn(Object* button) { Move(Pressed(button), -1); }
  void OnDownBtn(Object* button) { Move(Pressed(button), 1); }
  void Move(int slot, int by);
  void OnRemoveBtn(Object* button);
  void OnArmoryBtn(Object* button);
  void OnMemberClick(Object* button);

  float headerSize = 24;
  TeamLineup* lineup = nullptr;  // its window's
  bool showArmoryButton = false;
  ReferenceStats reference;

  COMPONENT(TeamList, List, headerSize, OnAddBtn, OnUpBtn, OnDownBtn, OnRemoveBtn, OnArmoryBtn, OnMemberClick)
};

}  // namespace stelmaran
