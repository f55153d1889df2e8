#pragma once
#include "character/model/teams/TeammateData.h"
#include "events/modes/EventEntryWindow.h"
#include "items/icon/ItemGrid.h"

namespace stelmaran {

class GvEZoneNodeRef;

class GvENodeRewardsList : public ItemGrid<ItemData> {
  void Bind(ItemIcon& icon, const Row& stack) override;
  COMPONENT(GvENodeRewardsList, ItemGrid)
};

// A place of an expedition: how far the guild has come there, what it pays, and the way into its dungeon. Its
// replies bring the map behind it up to date.
class GvEEventZoneNodeWindow : public EventEntryWindow {
 public:
  static GvEEventZoneNodeWindow* New(WindowGenerator& windows, const EventRef* event,
                                     const GvEZoneNodeRef* node, WindowPlace place = {});
  void LoadDetails(const EventRef* event, const GvEZoneNodeRef* node);

 private:
  void DoEventZoneNodeData();
  void OnEventZoneNodeData(const ServerObject& reply);
  void UpdateProgressBar(int points);
  void UpdateDifficultyDropdown(int highest);
  void DoEventEnter(const TeammateData::List& team, bool confirm);
  void OnDifficultyDropdown();
  void OnRefreshBtn();
  void OnEnterBtn();
  void OnChestBtn();

  Ref<Text> topperTxt;
  Ref<Image> landmark;
  Ref<Object> progressBar;
  Ref<GvENodeRewardsList> rewardsList;
  Ref<DropdownField> difficultyDropdown;
  Ref<Button> enterBtn;
  const GvEZoneNodeRef* nodeRef = nullptr;
  std::vector<int> difficulties;  // the highest first
  std::optional<int> selectedDifficulty;
  bool checkingData = false;

  COMPONENT(GvEEventZoneNodeWindow, EventEntryWindow, topperTxt, landmark, progressBar, rewardsList,
            difficultyDropdown, enterBtn, OnDifficultyDropdown, OnRefreshBtn, OnEnterBtn, OnChestBtn)
};

}  // namespace stelmaran
