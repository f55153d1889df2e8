#pragma once
#include "engine/ui/list/List.h"
#include "events/boards/RecentEventsWindow.h"
#include "events/model/Standings.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

struct EventRewardItemRank {
  std::string range;
  ItemData::List items;
  bool earned = false;  // by the player's standing as it is now
};

struct EventRewardRow : engine::ViewsHolder {
  Ref<Text> range;
  Ref<Object> itemContainer, highlightBox;
  MEMBERS(EventRewardRow, (range, "RequiredBack/MinMaxTxt"), (itemContainer, "ItemsContainer"), highlightBox)
};

class EventRewardsRankList : public engine::List<EventRewardItemRank, EventRewardRow> {
  void UpdateViewsHolder(EventRewardRow& views) override;
  COMPONENT(EventRewardsRankList, List)
};

struct EventPrizes {
  int eventType = 0;
  bool forGuild = false;
};

// What an event pays for ranks and for points, to the player or to his guild, and at which tier.
class EventRewardsWindow : public RecentEventsWindow {
 public:
  enum { TAB_RANKS, TAB_POINTS };
  static EventRewardsWindow* New(WindowGenerator& windows, const EventPrizes& prizes,
                                 const EventCharacterData& standing, WindowPlace place = {});
  void LoadDetails(const EventPrizes& prizes, const EventCharacterData& own);

 private:
  void ReloadList() override;
  void CreateDropdownTiers();
  void SelectTier(const MyDropdownItemModel& tier);
  void OnDropdownTiersClick();
  void OnTabBtn(int tab);
  void SetTab(int tab);
  void CreateTiles();
  std::optional<EventRewards> Table() const;
  std::string RangeText(const EventRange& range) const;

  Ref<Button> ranksBtn, pointsBtn;
  Ref<DropdownField> dropdownTiers;
  Ref<EventRewardsRankList> eventRewardsRankList;
  EventCharacterData standing;
  bool alternate = false;  // the guild's tables
  int currentTab = TAB_RANKS;
  enum : int { OWN_TIER = -1, HIGHEST_TIER = 0 };  // their ids; those of the others are their numbers
  std::vector<MyDropdownItemModel> tiers;
  int selectedTier = 0, selectedZone = 0;
  const InvasionEventTierRef* invasionTier = nullptr;

  COMPONENT(EventRewardsWindow, RecentEventsWindow, ranksBtn, pointsBtn, dropdownTiers, eventRewardsRankList,
            OnDropdownTiersClick, OnTabBtn)
};

}  // namespace stelmaran
