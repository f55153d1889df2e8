#pragma once
#include "character/model/StatAllocation.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Spends the hero's points. A button that is held repeats faster and faster, ten at a time with Ctrl or
// Command; the server hears nothing before "Save".
class CharacterStatWindow : public WindowsMain {
 public:
  static constexpr int REPEAT_DELAY_MAX = 150, REPEAT_DELAY_MIN = 5, REPEAT_DELAY_CHANGE = 5;  // milliseconds

  // The parent and all below it hear that operation when the window has gone.
  static CharacterStatWindow* New(WindowGenerator& windows, Object* parent = nullptr,
                                  const std::string& callBack = "", WindowPlace place = {});
  static void ShowResetService(const std::vector<int>& currencyTiles = {});
  void LoadDetails(Object* parent, const std::string& callBack);

  void OnClose() override;
  void DoDestroy() override;
  void Disable() override;

 private:
  void OnStatsChange();
  void DoUpdate();
  void OnButtonDown(Object* button);
  void OnButtonUp();
  engine::Routine Repeat(int stat, int step);
  bool DoStatChange(int stat, int step);
  void OnSaveBtn();
  void OnResetBtn();
  void OnScrollInComplete(WindowsMain*) { CheckTutorial(); }
  void CheckTutorial();

  Ref<Text> pointsTxt;
  Ref<Button> saveBtn;
  std::vector<Ref<Text>> totalTxts, baseTxts;  // these five by stat
  std::vector<Ref<Button>> addBtns, removeBtns;
  std::vector<Ref<Object>> icons;
  Ref<Object> mouseLock;  // while a button is held, it keeps other fingers off everything else
  StatAllocation allocation;
  Ref<Object> _parent;
  std::string _callBack;

  COMPONENT(CharacterStatWindow, WindowsMain, pointsTxt, saveBtn, totalTxts, baseTxts, addBtns, removeBtns,
            icons, mouseLock, OnButtonDown, OnButtonUp, OnSaveBtn, OnResetBtn)
};

}  // namespace stelmaran
