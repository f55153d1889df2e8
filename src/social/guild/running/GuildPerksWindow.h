#pragma once
#include "engine/ui/list/List.h"
#include "social/guild/GuildScreen.h"
#include "social/model/guild/GuildData.h"

namespace stelmaran {

class GuildPerkRankRef;
class GuildPerkRef;

// A perk, and where the guild stands with it.
struct GuildPerkItem {
  const GuildPerkRef* perkRef = nullptr;
  int rank = 0;
  const GuildPerkRankRef *current = nullptr, *next = nullptr;
  bool upgradable = false;
};

struct GuildPerkRow : engine::ViewsHolder {
  Ref<Image> icon;
  Ref<Text> nameTxt, rankTxt, currentNameTxt, nextNameTxt, currentBonusTxt, nextBonusTxt, costTxt;
  Ref<Button> upgradeBtn;
  MEMBERS(GuildPerkRow, (icon, "slot/ItemIcon"), (nameTxt, "NameTxt"), (rankTxt, "slot/RankTxt"),
          (currentNameTxt, "CurrentNameTxt"), (nextNameTxt, "NextNameTxt"), (costTxt, "CostTxt"),
          (currentBonusTxt, "CurrentBonus/text"), (nextBonusTxt, "NextBonus/text"),
          (upgradeBtn, "UpgradeBtn"))
};

class GuildPerksList : public engine::List<GuildPerkItem, GuildPerkRow> {
 public:
  engine::Event<int> UPGRADE;  // with the row

 private:
  void UpdateViewsHolder(GuildPerkRow& row) override;
  void OnUpgradeBtn(Object* button) { UPGRADE.Raise(HolderOf(button)->itemIndex); }
  COMPONENT(GuildPerksList, List, OnUpgradeBtn)
};

// Where the guild's points are spent.
class GuildPerksWindow : public GuildScreen {
 public:
  static GuildPerksWindow* New(WindowGenerator& windows, std::shared_ptr<GuildData> data,
                               WindowPlace place = {});
  void LoadDetails(std::shared_ptr<GuildData> data);

 private:
  void DoUpdate();
  void DoPerkUpgradeConfirm(int row);
  void DoPerkUpgrade(int perkID, int row);
  void OnGuildBucksBtn();

  Ref<Text> pointsTxt;
  Ref<GuildPerksList> guildPerksList;
  std::shared_ptr<GuildData> guildData;

  COMPONENT(GuildPerksWindow, GuildScreen, pointsTxt, guildPerksList, OnGuildBucksBtn)
};

}  // namespace stelmaran
