// The tiles of features that have something to tell.
#pragma once
#include "ui/menu/tiles/FeatureTile.h"
#include "ui/menu/tiles/TileBadge.h"

namespace stelmaran {

// Calls to a new player who stands about.
class MenuInterfaceQuestTile : public FeatureTile {
 public:
  void Create() override;
  void SetNotify(bool notify) { notifyIcon->Show(notify); }

 private:
  engine::Ref<TileBadge> notifyIcon;
  COMPONENT(MenuInterfaceQuestTile, FeatureTile, notifyIcon)
};

// Counts the recipes that the hero hasn't seen.
class MenuInterfaceCraftTile : public FeatureTile {
 public:
  void DoClick() override;
  void UpdateText();

 private:
  void UpdateBadges() override { UpdateText(); }
  engine::Ref<TileBadge> craftNotification;
  COMPONENT(MenuInterfaceCraftTile, FeatureTile, craftNotification)
};

// Counts the familiars that the hero hasn't seen, and marks new schematics.
class MenuInterfaceFamiliarTile : public FeatureTile {
 public:
  void Create() override;
  void UpdateText();

 private:
  engine::Ref<TileBadge> badge, schematicsIcon;
  COMPONENT(MenuInterfaceFamiliarTile, FeatureTile, badge, schematicsIcon)
};

// Counts the friends who are online, and marks requests.
class MenuInterfaceFriendsTile : public FeatureTile {
 public:
  void Create() override;

 private:
  void UpdateBadges() override;
  engine::Ref<TileBadge> onlineBadge, requestsIcon;
  COMPONENT(MenuInterfaceFriendsTile, FeatureTile, onlineBadge, requestsIcon)
};

// Comes with the first reward of a daily quest, counts the quests, and shimmers when there is news of them.
class MenuInterfaceDailyQuestTile : public FeatureTile {
 public:
  void Create() override;

 private:
  bool IsWanted() override;
  void UpdateBadges() override;
  engine::Ref<TileBadge> questsBadge, notify;
  engine::Ref<engine::Object> shimmer;
  bool introduced = false;
  COMPONENT(MenuInterfaceDailyQuestTile, FeatureTile, questsBadge, notify, shimmer)
};

// A member of a guild has it, whatever the requirement says.
class MenuInterfaceGuildTile : public FeatureTile {
 public:
  void Create() override;
  void DoUpdate() override;
  COMPONENT(MenuInterfaceGuildTile, FeatureTile)
};

}  // namespace stelmaran
