#pragma once
#include "character/model/teams/TeammateData.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

class ZoneNodeDifficultyRef;
class ZoneNodeRef;

// What the windows of a node share: the way into its dungeon, through the team's window where there is room
// for more than the hero.
class ZoneEntryWindow : public WindowsMain {
 public:
  void Enter(const ZoneNodeDifficultyRef& difficulty);
  void ShowPossibleLoot(int difficultyID);

 protected:
  template <class Window>
  static Window* OpenFor(WindowGenerator& windows, const ZoneNodeRef& node, const WindowPlace& place) {
    return windows.OpenWith<Window>(windows.ZONE, place, [&](Window& window) {
      window.nodeRef = &node;
      window.LoadDetails();
    });
  }
  void ShowView();  // the node's part of its zone's picture, and its landmark

  virtual void OnEnteringAlone() {}
  virtual bool countsRuns() const { return false; }

  const ZoneNodeRef* nodeRef = nullptr;

 private:
  void DoEnterZoneNode(const ZoneNodeDifficultyRef& difficulty, const TeammateData::List& team);

  Ref<Image> view, landmark;

  COMPONENT(ZoneEntryWindow, WindowsMain, (view, "view?"), (landmark, "landmark?"))
};

}  // namespace stelmaran
