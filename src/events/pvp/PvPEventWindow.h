#pragma once
#include "character/model/teams/TeammateData.h"
#include "events/modes/EventModeWindow.h"
#include "events/widgets/HeroPortrait.h"
#include "items/icon/ItemIcon.h"

#include "engine/ui/list/List.h"

namespace stelmaran {

struct PvPTeamCell : engine::ViewsHolder {
  Ref<ItemIcon> itemIcon;
  Ref<HeroPortrait> portrait;
  Ref<Image> rim;
  MEMBERS(PvPTeamCell, itemIcon, portrait, rim)
};

// The team that defends the player: heroes as figures, familiars as their icons.
class PvPTeamList : public engine::List<TeammateData, PvPTeamCell> {
  void UpdateViewsHolder(PvPTeamCell& cell) override;
  void OnBeforeRecycleOrDisableViewsHolder(PvPTeamCell& cell, int) override { cell.portrait->Clear(); }
  COMPONENT(PvPTeamList, List)
};

// The arena. An entry brings opponents to choose from.
class PvPEventWindow : public EventModeWindow {
 public:
  static PvPEventWindow* New(WindowGenerator& windows);
  void LoadDetails();

 private:
  void Play() override;
  void ShowEvent() override;
  void CreateTiles();
  void CheckTutorial();
  void OnHistoryBtn();
  void OnTeamBtn();

  Ref<PvPTeamList> pvpTeamList;
  Ref<Button> teamBtn;
  Ref<Object> tutorialTarget;
  COMPONENT(PvPEventWindow, EventModeWindow, pvpTeamList, teamBtn, (tutorialTarget, "playBtn"), OnHistoryBtn,
            OnTeamBtn)
};

}  // namespace stelmaran
