#pragma once
#include "battle/stage/BattleStage.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Dims the battle but for some fighters, of whom the player picks one, or whom he drags into another order.
// A pick doesn't close it: the request that follows does.
class BattleEntitySelectWindow : public WindowsMain {
 public:
  enum class Mode { Pick, PickTarget, Drag };  // the tutorial explains the second

  static BattleEntitySelectWindow* New(WindowGenerator& windows, const BattleStage::Fighters& entities,
                                       const std::string& text, Mode mode = Mode::Pick);
  void LoadDetails(const BattleStage::Fighters& entities, const std::string& text, Mode mode);
  void DoSelectIndex(int index);  // counted from the left
  void OnClose() override { DoDestroy(); }

  engine::Event<BattleEntity*> SELECT;

 protected:
  void OnFirstFrame() override { CheckTutorial(); }
  void OnLateFrame() override;
  void OnDestroyed() override;

 private:
  void DoEntitySelect(BattleEntity* entity) { SELECT.Raise(entity); }
  void CheckTutorial();

  BattleStage::Fighters candidates;  // from left to right
  std::vector<Ref<Object>> marks;    // one above each
  Ref<Object> firstMark;             // of the caller's first choice, which the tutorial points at
  bool teaches = false;

  Ref<Text> selectTxt;
  Ref<Object> mark;
  COMPONENT(BattleEntitySelectWindow, WindowsMain, selectTxt, mark)
};

}  // namespace stelmaran
