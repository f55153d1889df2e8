/*
 * Offers the opponents an event entry has brought, in a list that can be sorted either way. The
 * window holds their data in targets and the event in eventRef, while the list draws them and
 * passes a choice on through onSelectOpponent.
 */
#pragma once
#include "character/model/teams/TeammateData.h"
#include "engine/ui/list/List.h"
#include "events/model/Standings.h"
#include "events/widgets/HeroPortrait.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class EventRef;

struct EventTargetRow : engine::ViewsHolder {
  Ref<Text> name, stats, win, lose;
  Ref<Button> fightBtn, background;
  Ref<HeroPortrait> portrait;
  MEMBERS(EventTargetRow, (name, "NameTxt"), (stats, "StatsTxt"), (win, "WinTxt"), (lose, "LoseTxt"),
          (fightBtn, "FightBtn"), (background, "TileBackground"), portrait)
};

class EventTargetList : public engine::List<EventTargetData, EventTargetRow> {
 public:
  // Must be assigned before it is called: an empty std::function throws std::bad_function_call.
  std::function<void(const EventTargetData&)> onSelectOpponent;

 private:
  std::unique_ptr<EventTargetRow> CreateViewsHolder(int itemIndex) override;
  void UpdateViewsHolder(EventTargetRow& views) override;
  // Destroys the figure and hides the card before the holder goes to another opponent or is
  // switched off.
  void OnBeforeRecycleOrDisableViewsHolder(EventTargetRow& views, int) override { views.portrait->Clear(); }
  COMPONENT(EventTargetList, List)
};

// The opponents that an entry into the arena or a guild war has brought. It stays until the battle is pushed.
class EventTargetWindow : public WindowsMain {
 public:
  using Targets = std::vector<EventTargetData>;
  static EventTargetWindow* New(WindowGenerator& windows, const EventRef* event, const Targets& offered,
                                WindowPlace place = {});
  // The same function under a second name, not a variant. Default arguments don't carry over to a
  // reference, so a call by this name has to pass place as well.
  static constexpr auto& NewForGuilds = New;
  void LoadDetails(const EventRef* event, const Targets& offered);
  std::shared_ptr<CharacterData> GetCharacterData(int charID) const;

  Targets targets;  // as they are listed

 private:
  bool forGuilds() const;
  bool descending() const;
  void Sort();
  void SortTiles();
  void OnSelectedOpponent(int charID);
  void DoEventBattle(int charID, const TeammateData::List& party);
  void OnFleeBtn();

  Ref<EventTargetList> eventTargetList;
  Ref<Object> sortedUp, sortedDown;
  // Not owned, so the event has to outlive its use here.
  const EventRef* eventRef = nullptr;
  bool opponentSelected = false;

  COMPONENT(EventTargetWindow, WindowsMain, eventTargetList, sortedUp, sortedDown, Sort, OnFleeBtn)
};

}  // namespace stelmaran
