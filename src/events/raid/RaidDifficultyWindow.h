#pragma once
#include "character/model/teams/TeammateData.h"
#include "events/raid/RaidWindow.h"
#include "ui/menu/modifiers/GameModifierList.h"

namespace stelmaran {

struct RaidDifficultyRef;
class RaidDifficultyWindow;

// One difficulty of a raid: its cost, its bonuses, what can be found there, and the way in.
class RaidDifficultyTile : public engine::Component {
 public:
  // It hides without a difficulty, and with one of a mode that nobody knows.
  void SetDifficultyRef(const RaidDifficultyRef* difficulty, RaidDifficultyWindow& window);

 private:
  void OnChestBtn();
  void OnClickPlay();

  Ref<Text> txtShards, txtSlots;
  Ref<Button> playBtn;
  Ref<Object> noBonuses;
  Ref<GameModifierList> raidBonusList;
  const RaidDifficultyRef* difficultyRef = nullptr;
  Ref<RaidDifficultyWindow> raidDifficultyWindow;

  COMPONENT(RaidDifficultyTile, Component, txtShards, txtSlots, playBtn, noBonuses, raidBonusList, OnChestBtn,
            OnClickPlay)
};

// A raid's difficulties side by side, as many as there are tiles, below a strip of its picture.
class RaidDifficultyWindow : public ShardsWindow {
 public:
  // None for a raid that isn't in the book.
  static RaidDifficultyWindow* New(WindowGenerator& windows, int raidID, WindowPlace place = {});
  void LoadDetails(int raidID);
  void Enter(const RaidDifficultyRef& difficulty);  // through the team's window, if others may come

 private:
  void DoEnterRaid(const RaidDifficultyRef& difficulty, const TeammateData::List& party);
  void UpdateButtons();
  void OnConsumablesBtn();

  Ref<Text> topperTxt;
  Ref<Object> placeholderPromo, consumablesBtn;
  std::vector<Ref<RaidDifficultyTile>> tiles;

  COMPONENT(RaidDifficultyWindow, ShardsWindow, topperTxt, placeholderPromo, consumablesBtn, tiles,
            OnConsumablesBtn)
};

}  // namespace stelmaran
