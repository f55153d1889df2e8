#pragma once
#include "dungeon/model/TeamLineup.h"
#include "dungeon/team/TeamList.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct TeamPurpose {
  int type;  // of TeamData
  const TeamRules& rules;
  bool showArmoryButton = true;
};

// Chooses and orders the team for one kind of battle. Accepting saves it, puts the hero's loadout on and
// tells the opener, who decides what follows: the window stays.
class TeamWindow : public WindowsMain {
 public:
  using OnTeam = std::function<void(const TeamData& team)>;

  static TeamWindow* New(WindowGenerator& windows, const TeamPurpose& purpose, OnTeam onComplete,
                         WindowPlace place = {});
  void LoadDetails(const TeamPurpose& purpose, OnTeam onComplete);
  const TeamRules& teamRules() const { return lineup->rules(); }

 private:
  void OnLeaving() override;
  void UpdateStats();
  void OnAddButtonClicked(int slot);
  void OnAutoBtn();
  void OnClearBtn();
  void OnStatsBG();
  void OnAcceptBtn();
  void SaveSlots();
  void AllowAccept() { clicked = false; }
  void CheckTutorial();

  Ref<TeamList> teamList;
  Ref<Text> statsTxt;
  Ref<Button> acceptBtn;
  std::optional<TeamLineup> lineup;
  OnTeam onTeamSelectedComplete;
  bool clicked = false;  // an accept is on its way

  COMPONENT(TeamWindow, WindowsMain, teamList, statsTxt, acceptBtn, OnAutoBtn, OnClearBtn, OnStatsBG,
            OnAcceptBtn, AllowAccept)
};

}  // namespace stelmaran
