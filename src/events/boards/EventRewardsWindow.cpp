/*
 * Lists the rewards of an event by rank or by points, and marks the rows that the standing has
 * earned. ReloadList runs for each event picked: it rebuilds the tier choices, which settle
 * selectedZone and invasionTier, and then CreateTiles turns the table found by Table into rows.
 * That order matters, since Table reads both fields. Changing the tab or the tier goes back to
 * CreateTiles without rebuilding the choices.
 */
#include "events/boards/EventRewardsWindow.h"

#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/icon/ItemIcon.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

namespace {

// One past the last zone's id: with a last zone of 12 the top tier is 13.
int TopTier() { return ZoneBook::GetLastZoneID() + 1; }

}  // namespace

void EventRewardsRankList::UpdateViewsHolder(EventRewardRow& views) {
  const auto& [range, items, earned] = *Data[views.itemIndex];
  views.highlightBox->SetActive(earned);
  views.range->color = earned ? engine::Color{1, 0.92f, 0, 1} : engine::Color{1, 1, 1, 1};
  views.range->SetText(range);
  // Slots and stacks advance together: with two stacks the first two slots are filled and the rest
  // hidden, while stacks beyond the last slot aren't shown.
  auto stack = items.begin();
  for (Object* slot : views.itemContainer->childList()) {
    slot->SetActive(stack != items.end());
    if (stack == items.end()) continue;
    const ItemRef* item = stack->itemRef();
    auto* icon = slot->Get<ItemIcon>();
    icon->SetItemData(*stack++);
    bool opens = item && item->isViewable() && item->hasContents();
    icon->SetItemActionType(opens ? ItemActionBase::TYPE_VIEW : ItemActionBase::TYPE_NONE);
  }
}

EventRewardsWindow* EventRewardsWindow::New(WindowGenerator& windows, const EventPrizes& prizes,
                                            const EventCharacterData& standing, WindowPlace place) {
  return windows.Open<EventRewardsWindow>(windows.EVENTS, place, prizes, standing);
}

void EventRewardsWindow::LoadDetails(const EventPrizes& prizes, const EventCharacterData& own) {
  alternate = prizes.forGuild;
  // For a guild just rank and points are taken over, so zone and communityPoints keep their
  // defaults; a zone below 1 then becomes the top tier.
  standing = alternate ? EventCharacterData{.rank = own.guildRank, .points = own.guildPoints} : own;
  if (standing.zone < 1) standing.zone = TopTier();
  eventRewardsRankList->Start();
  // There may be no event yet, so this sets the tab without building rows; ShowRecent leads to
  // those.
  SetTab(TAB_RANKS);
  ShowRecent(prizes.eventType);
}

void EventRewardsWindow::ReloadList() {
  CreateDropdownTiers();
  CreateTiles();
}

// ---- tiers

void EventRewardsWindow::CreateDropdownTiers() {
  auto add = [this](int id, std::string_view link, int number) {
    tiers.push_back({.id = id, .title = Language::GetString(link, {std::to_string(number)})});
  };
  tiers.clear();
  selectedZone = standing.zone;
  // Cleared so that Table can't use a tier of the event shown before.
  invasionTier = nullptr;
  size_t first = 0;
  bool admin = Character::Playing()->admin;
  if (currentEvent->hasSegmentedRewards()) {
    if (currentEvent->eventType != EventRef::EVENT_TYPE_FISHING && (admin || standing.zone != TopTier())) {
      add(OWN_TIER, LanguageLink::UI_YOUR_TIER, standing.zone);
      add(HIGHEST_TIER, LanguageLink::UI_MAX_TIER, TopTier());
      for (int tier = 1; admin && tier <= TopTier(); ++tier) add(tier, LanguageLink::UI_TIER_COUNT, tier);
    }
  } else if (auto* invasion = dynamic_cast<const InvasionEventRef*>(currentEvent)) {
    for (const auto& tier : invasion->tierRewards) {
      // Compared by address, so the loop must go over the tiers by reference. Without a match
      // first stays 0, the first tier.
      if (&tier == invasion->GetTierRef(standing.communityPoints)) first = tiers.size();
      add(tier.id, LanguageLink::UI_TIER_COUNT, tier.id);
    }
  }
  dropdownTiers->object()->SetActive(!tiers.empty());
  if (!tiers.empty()) SelectTier(tiers[first]);
}

void EventRewardsWindow::SelectTier(const MyDropdownItemModel& tier) {
  selectedTier = tier.id;
  dropdownTiers->Show(tier.title);
  // With a standing in zone 5 and a top tier of 13, OWN_TIER gives 5, HIGHEST_TIER gives 13 and an
  // id of 7 gives 7.
  if (currentEvent->hasSegmentedRewards())
    selectedZone = tier.id == OWN_TIER ? standing.zone : tier.id == HIGHEST_TIER ? TopTier() : tier.id;
  else if (auto* invasion = dynamic_cast<const InvasionEventRef*>(currentEvent))
    invasionTier = &*std::ranges::find(invasion->tierRewards, tier.id, &InvasionEventTierRef::id);
}

void EventRewardsWindow::OnDropdownTiersClick() {
  Choose(Language::GetString(LanguageLink::UI_TIER), tiers, selectedTier, [this](auto& tier) {
    SelectTier(tier);
    CreateTiles();
  });
}

// ---- rows

void EventRewardsWindow::OnTabBtn(int tab) {
  SetTab(tab);
  if (currentEvent) CreateTiles();
}

void EventRewardsWindow::SetTab(int tab) {
  currentTab = tab;
  Util::SetTab(ranksBtn.get(), tab == TAB_RANKS, true);
  Util::SetTab(pointsBtn.get(), tab == TAB_POINTS, true);
}

std::optional<EventRewards> EventRewardsWindow::Table() const {
  bool ranks = currentTab == TAB_RANKS;
  // The guild's tables come first and don't depend on a tier.
  if (alternate) return ranks ? currentEvent->guildRankRewards : currentEvent->guildPointRewards;
  if (invasionTier) return ranks ? invasionTier->rankRewards : invasionTier->pointRewards;
  return ranks ? currentEvent->getRankRewards(selectedZone) : currentEvent->getPointRewards(selectedZone);
}

std::string EventRewardsWindow::RangeText(const EventRange& range) const {
  if (currentTab == TAB_POINTS) {
    double divider = currentEvent->eventType == EventRef::EVENT_TYPE_FISHING ? currentEvent->divider : 1;
    return Util::NumberFormat(std::max(range.min, 0) / divider) + "<br>" +
           Language::GetString(LanguageLink::UI_POINTS);
  }
  std::string text = Language::GetString(LanguageLink::UI_RANK) + "<br>" + Util::NumberFormat(range.min);
  // Ranks 1 to 1 end in "1", 2 to 5 in "2-5", and a range from 101 left at the default maximum in
  // "101+".
  if (range.max == EventRange().max) return text + "+";
  return range.min == range.max ? text : text + "-" + Util::NumberFormat(range.max);
}

void EventRewardsWindow::CreateTiles() {
  // Nothing is marked unless the event is active and the tier on view is the standing's own.
  bool counts = currentEvent->dateRef.getActive() && selectedZone == standing.zone;
  int value = currentTab == TAB_RANKS ? standing.rank : standing.points;
  EventRewards table = Table().value_or(EventRewards());
  EventRewardsRankList::Rows rows;
  for (const auto& reward : table.rewards)
    rows.push_back(std::make_shared<EventRewardItemRank>(
        EventRewardItemRank{RangeText(reward), reward.items, counts && reward.Holds(value)}));
  eventRewardsRankList->SetItems(std::move(rows));
}

}  // namespace stelmaran
