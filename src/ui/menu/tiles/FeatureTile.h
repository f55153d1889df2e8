#pragma once
#include "engine/core/Event.h"
#include "ui/framework/MainUIButton.h"

namespace stelmaran {

class Character;

// The base of the tiles of the menu and the town. Label, requirement and what a click opens are in the row
// of its `Feature`; a class adds only its badges and the reasons to stay away.
class FeatureTile : public MainUIButton {
 public:
  void Create() override;
  void DoUpdate() override;
  void DoClick() override;

  engine::Event<> CHANGE;  // it has come or gone

 protected:
  virtual bool IsWanted() { return true; }  // apart from its requirement
  virtual void UpdateBadges() {}
  void UpdateOn(std::initializer_list<std::string_view> heroEvents);
  static Character& hero();

  COMPONENT(FeatureTile, MainUIButton)
};

// The tiles that do nothing but open their feature.
#define PLAIN_TILE(Class)            \
  class Class : public FeatureTile { \
    COMPONENT(Class, FeatureTile)    \
  };
PLAIN_TILE(MenuInterfaceBrawlTile)
PLAIN_TILE(MenuInterfaceFishingTile)
PLAIN_TILE(MenuInterfacePembroltTile)
PLAIN_TILE(MenuInterfacePvPTile)
PLAIN_TILE(MenuInterfaceRaidTile)
PLAIN_TILE(MenuInterfaceSettingsTile)
PLAIN_TILE(MenuInterfaceShopTile)
#undef PLAIN_TILE

}  // namespace stelmaran
