// The tiles of events, which come and go with the calendar.
#pragma once
#include "data/DateRef.h"
#include "engine/ui/Image.h"
#include "ui/menu/tiles/FeatureTile.h"
#include "ui/menu/tiles/TileBadge.h"

namespace stelmaran {

class EventRef;
struct EventSalesShopEventRef;

// Shows the event that runs, and looks again when that ends or the next begins, also while it is hidden.
class MenuTimedTile : public FeatureTile {
 public:
  void Create() override { UpdateEvent(); }
  void UpdateEvent();
  int64_t GetNextEventMilliseconds() const;  // until one of its events begins; 0 when none will

 protected:
  virtual const DateRef* PickEvent() = 0;  // takes on its looks and requirement; none while none runs
  virtual std::vector<const DateRef*> Calendar() const = 0;
  engine::Ref<engine::Image> icon;

 private:
  bool IsWanted() override { return runs; }
  bool runs = false;
  COMPONENT(MenuTimedTile, FeatureTile, icon, UpdateEvent)
};

// One tile for several modes, whose Features name it: the first that has an event running shows there.
class MenuEventTile : public MenuTimedTile {
 public:
  void DoClick() override;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const EventRef* eventRef() const { return event; }

 private:
  const DateRef* PickEvent() override;
  std::vector<const DateRef*> Calendar() const override;

  const EventRef* event = nullptr;
  COMPONENT(MenuEventTile, MenuTimedTile)
};

// Of the events that cost badges.
class MenuInterfaceEventBadgeTile : public MenuEventTile {
  COMPONENT(MenuInterfaceEventBadgeTile, MenuEventTile)
};

// Of those that cost tokens.
class MenuInterfaceEventTokenTile : public MenuEventTile {
  COMPONENT(MenuInterfaceEventTokenTile, MenuEventTile)
};

// Until the hero has met the merchant, it shimmers, and a click walks him there.
class MenuInterfaceEventSalesShopTile : public MenuTimedTile {
 public:
  void DoClick() override;
  void UpdateNotification();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const EventSalesShopEventRef* eventRef() const { return event; }

 private:
  const DateRef* PickEvent() override;
  std::vector<const DateRef*> Calendar() const override;
  void UpdateBadges() override { UpdateNotification(); }
  void OpenShop();

  engine::Ref<TileBadge> notify;
  engine::Ref<engine::Object> shimmer;
  const EventSalesShopEventRef* event = nullptr;
  bool visited = false;
  COMPONENT(MenuInterfaceEventSalesShopTile, MenuTimedTile, notify, shimmer)
};

}  // namespace stelmaran
