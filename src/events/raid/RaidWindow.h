#pragma once
#include "events/widgets/SummonCarousel.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// What both windows of the raids have: the hero's shards, and the way to more.
class ShardsWindow : public WindowsMain {
 protected:
  void ShowWithShards();

 private:
  void OnShardsBtn();

  Ref<Object> shardsTile;
  COMPONENT(ShardsWindow, WindowsMain, shardsTile)
};

// The raids that the hero has unlocked, open on the one that was summoned last.
class RaidWindow : public ShardsWindow {
 public:
  static RaidWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void DoSummon(int raidID);

  Ref<SummonCarousel> raidList;
  COMPONENT(RaidWindow, ShardsWindow, raidList)
};

}  // namespace stelmaran
