#pragma once
#include "dungeon/team/TeammateRow.h"
#include "items/lists/ItemSearchField.h"

namespace stelmaran {

// Those who could join a team, each with a button to take it.
class TeamSelectList : public engine::List<std::optional<TeammateData>, TeammateRow> {
 public:
  ObjectEvent<const TeammateData&> SELECT;
  void SetCandidates(const TeammateData::List& candidates, const TeamRules& teamRules);

 private:
  void UpdateViewsHolder(TeammateRow& row) override { row.Show(**Data[row.itemIndex], rules, reference); }
  void OnBeforeRecycleOrDisableViewsHolder(TeammateRow& row, int) override { row.ClearFigure(); }
  TeammateData Pressed(Object* button);  // its candidate, and a click to hear
  void OnSelectBtn(Object* button) { SELECT.Raise(Pressed(button)); }
  void OnMemberClick(Object* button);

  TeamRules rules;
  ReferenceStats reference;

  COMPONENT(TeamSelectList, List, OnSelectBtn, OnMemberClick)
};

struct TeamCandidates {
  TeammateData::List allowed, used;
  TeamRules rules;
};

// Picks one member for an empty slot, by name, kind or stat.
class TeamSelectWindow : public WindowsMain {
 public:
  using OnSelected = std::function<void(const TeammateData& member)>;

  static TeamSelectWindow* New(WindowGenerator& windows, const TeamCandidates& offered, OnSelected onSelected,
                               WindowPlace place = {});
  void LoadDetails(const TeamCandidates& offered, OnSelected onSelected);

 private:
  static constexpr int ALL_KINDS = -1;

  void DoSearch();
  void OnSortBtn(int stat);
  void OnFilterDropdown();
  void OnItemSelected(const TeammateData& member);

  Ref<TeamSelectList> teamSelectList;
  Ref<Text> emptyTxt, dropdownTxt;
  Ref<ItemSearchField> searchTxt;
  std::vector<Ref<Button>> sortButtons;  // by stat
  TeammateData::List joinable;           // as they were last sorted
  TeamRules rules;
  int selectedCompanionType = ALL_KINDS;
  OnSelected onItemSelected;

  COMPONENT(TeamSelectWindow, WindowsMain, teamSelectList, emptyTxt, dropdownTxt, searchTxt, sortButtons,
            OnSortBtn, OnFilterDropdown)
};

}  // namespace stelmaran
