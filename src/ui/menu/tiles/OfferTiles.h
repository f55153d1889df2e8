// The tiles that are there while the hero is offered something.
#pragma once
#include "core/CoroutineTimer.h"
#include "ui/menu/tiles/FeatureTile.h"
#include "ui/menu/tiles/TileBadge.h"

namespace stelmaran {

// A video is ready, and the hero may watch it.
class MenuInterfaceAdTile : public FeatureTile {
 public:
  void Create() override;

 private:
  bool IsWanted() override;
  COMPONENT(MenuInterfaceAdTile, FeatureTile)
};

// Counts the items of the boosters that are on sale for the hero.
class MenuInterfaceBoostersTile : public FeatureTile {
 public:
  void Create() override;

 private:
  bool IsWanted() override;
  void UpdateBadges() override;
  engine::Ref<TileBadge> badge;
  COMPONENT(MenuInterfaceBoostersTile, FeatureTile, badge)
};

// Counts down the offer for new players.
class MenuInterfaceNBPTile : public FeatureTile {
 public:
  void Create() override;

 private:
  bool IsWanted() override;
  void UpdateBadges() override;
  void Timer();

  engine::Ref<engine::Text> timeTxt;
  CoroutineTimer::Handle timer = 0;
  COMPONENT(MenuInterfaceNBPTile, FeatureTile, timeTxt)
};

// Counts the offers of the hero's zone that he hasn't seen, and announces new ones.
class MenuInterfaceNBPZTile : public FeatureTile {
 public:
  void DoClick() override;

 private:
  void UpdateBadges() override;
  std::vector<std::string> UnseenOffers() const;
  void Announce();

  engine::Ref<TileBadge> badge;
  COMPONENT(MenuInterfaceNBPZTile, FeatureTile, badge, Announce)
};

}  // namespace stelmaran
