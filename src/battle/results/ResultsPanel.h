#pragma once
#include "battle/results/BattleResultsList.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

// What a battle has brought: gold and experience count up from the hero's former totals, a new level is
// celebrated, and the loot lies below. The hero has all of it already.
class ResultsPanel : public engine::Component {
 public:
  static constexpr float COUNT_SECONDS = 1.25f, STATSBTN_ANIM_DURATION = 0.3f;

  void LoadGains(int battleType, int64_t exp, int gold, ItemData::List items);
  void StartCounting(bool animate);
  bool awaitsLevelUp() const { return levelUp && !celebrated; }

  engine::Event<> LEVELED_UP;  // once, however many levels it is
  engine::Event<> COUNTED;

 protected:
  void OnFrame() override;
  void FixBtn() { statsBtn->object()->SetLocalScale(1); }
  virtual void OnStatWindowClosed() {}
  virtual ItemData::List Sorted(ItemData::List loot) const { return ItemData::SortLoot(std::move(loot)); }

  bool levelUp = false;  // the gain crosses one
  Ref<Button> statsBtn;  // to spend its points
  Ref<BattleResultsList> battleResultsList;

 private:
  void DoUpdate();
  void Celebrate();
  void StartGlow();
  void CreateItems();
  void OnStatsChange();
  void OnStatsBtn();

  int battleType = 0;
  int64_t exp = 0, expTotal = 0;
  int gold = 0, goldTotal = 0;
  ItemData::List items;
  float counted = 0;  // the part of the gains that the totals show
  bool counting = false, celebrated = false;
  int firstLevel = 1;

  Ref<Text> goldTxt, goldNameTxt, expTxt, expNameTxt, levelTxt;
  Ref<RegularBarFill> expBar;
  Ref<Object> placehoderLevelUp;
  bool namesGold = false;

  COMPONENT(ResultsPanel, engine::Component, goldTxt, goldNameTxt, expTxt, expNameTxt, levelTxt, expBar,
            statsBtn, battleResultsList, placehoderLevelUp, namesGold, OnStatsBtn, OnStatWindowClosed,
            StartGlow)
};

// The jingle, and after it the music, unless the window is leaving by then.
void PlayVictoryMusic(WindowsMain& window);

}  // namespace stelmaran
