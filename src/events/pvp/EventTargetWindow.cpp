/*
 * Lists the opponents that an event entry brought and leads to a battle with one of them or to
 * flight. LoadDetails takes a copy of the offers, sorts it and fills the list; a fight button
 * returns through onSelectOpponent. A choice goes straight to the battle request for a single
 * slot, or through the team window otherwise. opponentSelected blocks a second choice until a
 * refusal or the next scroll-in. The event's type decides on the saved sort order, the requests
 * and the count of battles.
 */
#include "events/pvp/EventTargetWindow.h"

#include "character/drawing/Portrait.h"
#include "character/model/Character.h"
#include "character/model/SRAnalytics.h"
#include "character/model/others/CharacterData.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsSources.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/team/TeamWindow.h"
#include "events/model/EventMode.h"
#include "events/model/EventRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

std::unique_ptr<EventTargetRow> EventTargetList::CreateViewsHolder(int itemIndex) {
  auto views = List::CreateViewsHolder(itemIndex);
  // The handlers read itemIndex at the time of the click, since a row's views can be filled again
  // for another item. Capturing the index here would tie the button to its first opponent.
  views->fightBtn->clicked.Add(this,
                               [this, shown = views.get()] { onSelectOpponent(*Data[shown->itemIndex]); });
  views->background->clicked.Add(this, [this, shown = views.get()] {
    Current::windows().ShowPlayer(Data[shown->itemIndex]->characterData->charID);
  });
  return views;
}

void EventTargetList::UpdateViewsHolder(EventTargetRow& views) {
  auto atStake = [](int points) {
    // A plus is added to gains alone: 12 becomes +12, while 0 has no sign and a negative number
    // brings its own.
    return fmt::format("<color=green>{}{}</color>", points > 0 ? "+" : "", Util::NumberFormat(points));
  };
  const EventTargetData& target = *Data[views.itemIndex];
  CharacterData& hero = *target.characterData;
  views.name->SetText(hero.parsedName());
  views.stats->SetText(Util::NumberFormat(target.stats()));
  views.win->SetText(atStake(target.pointsWin));
  views.lose->SetText(atStake(target.pointsLose));
  views.background->object()->Get<Image>()->color = Portrait::FrameColor(&hero);
  views.portrait->Show(hero);
}

EventTargetWindow* EventTargetWindow::New(WindowGenerator& windows, const EventRef* event,
                                          const Targets& offered, WindowPlace place) {
  return windows.Open<EventTargetWindow>(windows.EVENTS, place, event, offered);
}

void EventTargetWindow::LoadDetails(const EventRef* event, const Targets& offered) {
  eventRef = event;
  targets = offered;
  eventTargetList->onSelectOpponent = [this](auto& target) {
    OnSelectedOpponent(target.characterData->charID);
  };
  // Goes before SortTiles, which hands the list its first items.
  eventTargetList->Start();
  SortTiles();
  // Coming back to this window, for instance from the team choice, makes the opponents selectable
  // again.
  SCROLL_IN_START.Add(this, [this](WindowsMain*) { opponentSelected = false; });
  ListenForBack([this] { OnFleeBtn(); });
  forceAnimation = true;
  CreateWindow();
}

std::shared_ptr<CharacterData> EventTargetWindow::GetCharacterData(int charID) const {
  for (const auto& target : targets)
    if (target.characterData->charID == charID) return target.characterData;
  // Null means that no opponent on offer has this id.
  return nullptr;
}

bool EventTargetWindow::forGuilds() const { return eventRef->eventType == EventRef::EVENT_TYPE_GVG; }

// ---- their order

bool EventTargetWindow::descending() const {
  auto& saved = Current::device();
  // Guild wars and other events remember their direction separately on the device, so turning one
  // leaves the other as it was.
  return forGuilds() ? saved.GetGvGEventSort() : saved.GetPvPEventSort();
}

void EventTargetWindow::Sort() {
  auto& saved = Current::device();
  // Flips the stored direction first, because SortTiles reads it from there.
  forGuilds() ? saved.SetGvGEventSort(!descending()) : saved.SetPvPEventSort(!descending());
  SortTiles();
}

void EventTargetWindow::SortTiles() {
  bool down = descending();
  sortedDown->SetActive(down);
  sortedUp->SetActive(!down);
  // Negating the key turns the order round while opponents with equal stats keep their places: 10,
  // 30, 20 get the keys -10, -30, -20 and come out as 30, 20, 10.
  std::ranges::stable_sort(targets, {},
                           [down](auto& target) { return down ? -target.stats() : target.stats(); });
  EventTargetList::Rows rows;
  // Rows are copies, so sorting targets later does not disturb those on show; the character data
  // behind them is shared.
  for (const auto& target : targets) rows.push_back(std::make_shared<EventTargetData>(target));
  eventTargetList->SetItems(std::move(rows));
}

// ---- fight or flight

void EventTargetWindow::OnSelectedOpponent(int charID) {
  // Marks the choice and tests it in one step, so a quick second press cannot start another battle
  // or team window.
  if (std::exchange(opponentSelected, true)) return;
  // With room for one there is no team to choose, and the party is the player alone.
  if (eventRef->teamRules.slots <= 1)
    return DoEventBattle(charID, {{Character::Playing()->id, TeammateData::TYPE_PLAYER}});
  auto fight = [this, charID](const TeamData& team) { DoEventBattle(charID, team.members()); };
  windows().NewTeamWindow(TeamPurpose{eventRef->getTeamType(), eventRef->teamRules, forGuilds()},
                          WhileAlive(this, fight), object());
}

void EventTargetWindow::DoEventBattle(int charID, const TeammateData::List& party) {
  auto& requests = EventMode::Of(eventRef->eventType).requests;
  if (requests.area().Awaits(requests.battle)) return;  // its refusal would lie over the fight
  Asking how{.refused = [this](auto&) { opponentSelected = false; }, .loading = false};
  // Battles in guild wars are left out of this count. The others are counted in apply, so a
  // refused request, which goes to refused, is not.
  if (!forGuilds())
    how.apply = [](auto&) {
      Character::Playing()->analytics().incrementValue(AnalyticsHero::PVP_BATTLES_PLAYED, true);
    };
  Ask(requests.doEventBattle(charID, party), {}, how);
}

void EventTargetWindow::OnFleeBtn() {
  auto flee = [this] {
    // The window closes on the server's answer and not at the press, so a refused flight leaves
    // the opponents open.
    Ask(EventMode::Of(eventRef->eventType).requests.doEventFlee(), [this](auto&) { OnClose(); });
  };
  Prompt(Language::GetString(LanguageLink::UI_FLEE),
         Language::GetString(LanguageLink::UI_FLEE_CONFIRM,
                             {CurrencyRef::GetCurrencyName(eventRef->getCurrencyID())}),
         flee);
}

}  // namespace stelmaran
