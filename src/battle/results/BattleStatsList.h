#pragma once
#include "battle/model/BattleStat.h"
#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "engine/ui/list/List.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

class CharacterData;

struct BattleStatsItem {
  BattleStat data;
  int value = 0, max = 0;  // of the measure shown: its own, and the largest of all
  bool myTeam = false;
};

struct BattleStatsRow : engine::ViewsHolder {
  Ref<Text> nameTxt, teamTxt, statTxt;
  Ref<Image> frameImage;
  Ref<RegularBarFill> redBar, greenBar;
  Ref<Object> assetPlaceholder;
  Ref<AvatarBackground> avatarBackground;
  Ref<AvatarGenerationBanner> avatarGenerationBanner;
  MEMBERS(BattleStatsRow, (nameTxt, "NameTxt"), (teamTxt, "TeamTxt"), (statTxt, "Track/StatTxt"),
          (frameImage, "Frame"), (redBar, "Track/RedBar"), (greenBar, "Track/GreenBar"),
          (assetPlaceholder, "Frame/AssetPlaceholder"), (avatarBackground, "Frame/AvatarBackground"),
          (avatarGenerationBanner, "AvatarGenerationBanner"))
};

// The fighters of a battle, each with a bar. The server is asked, once, for heroes that the player doesn't
// know.
class BattleStatsList : public engine::List<BattleStatsItem, BattleStatsRow> {
  void UpdateViewsHolder(BattleStatsRow& row) override;
  void ShowFighter(BattleStatsRow& row, const BattleStat& fighter);
  std::shared_ptr<CharacterData> HeroOf(int charID);
  void OnClick(Object* row);

  std::map<int, std::shared_ptr<CharacterData>> strangers;  // none until their profiles have come

  COMPONENT(BattleStatsList, List, OnClick)
};

}  // namespace stelmaran
