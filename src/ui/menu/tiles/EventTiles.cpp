#include "ui/menu/tiles/EventTiles.h"

#include "assets/AssetLoader.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "events/model/EventBooks.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/model/EventSalesShopBook.h"
#include "ui/model/DialogBook.h"
#include "world/town/Instance.h"

namespace stelmaran {

void MenuTimedTile::UpdateEvent() {
  const DateRef* dates = PickEvent();
  runs = dates;
  DoUpdate();

  int64_t wait = GetNextEventMilliseconds();
  if (dates && (wait == 0 || dates->getMillisecondsUntilEnd() < wait))
    wait = dates->getMillisecondsUntilEnd();
  CancelCalls("UpdateEvent");
  if (wait > 0) CallLater("UpdateEvent", float(wait / 1000));
}

int64_t MenuTimedTile::GetNextEventMilliseconds() const {
  int64_t next = 0;
  for (const DateRef* dates : Calendar())
    if (int64_t wait = dates->getMillisecondsUntilStart() + 1; wait > 0 && (next == 0 || wait < next))
      next = wait;
  return next;
}

// ---- events

struct MenuEventTile::Kind {
  template <class Book>
  static Kind Of(int requirement, std::string_view icon, void (*open)(Project&)) {
    Kind kind{Book::GetCurrentEventRef(), {}, requirement, icon, open};
    for (auto* event : Book::events()) kind.calendar.push_back(&event->dateRef);
    return kind;
  }

  const EventRef* current;
  std::vector<const DateRef*> calendar;
  int requirement;
  std::string_view icon;
  void (*open)(Project&);
};

std::vector<MenuEventTile::Kind> MenuInterfaceEventBadgeTile::Kinds() const {
  return {Kind::Of<GvEEventBook>(GameRequirement::TYPE_GVE, "gve",
                                 [](auto& project) { project.ShowGvEWindow(); }),
          Kind::Of<InvasionEventBook>(GameRequirement::TYPE_INVASION, "invasion",
                                      [](auto& project) { project.ShowInvasionWindow(); }),
          Kind::Of<GvGEventBook>(GameRequirement::TYPE_GVG, "gvg",
                                 [](auto& project) { project.ShowGvGWindow(); })};
}

std::vector<MenuEventTile::Kind> MenuInterfaceEventTokenTile::Kinds() const {
  return {Kind::Of<GauntletEventBook>(GameRequirement::TYPE_GAUNTLET, "gauntlet",
                                      [](auto& project) { project.ShowGauntletWindow(); }),
          Kind::Of<RiftEventBook>(GameRequirement::TYPE_RIFTS, "rift",
                                  [](auto& project) { project.ShowRiftWindow(); })};
}

const DateRef* MenuEventTile::PickEvent() {
  event = nullptr;
  for (auto& kind : Kinds()) {
    if (!kind.current) continue;
    event = kind.current;
    open = kind.open;
    icon->sprite = engine::FindSprite(fmt::format("assets/menu/{}", kind.icon));
    LoadDetails(EventRef::getEventTypeNameShort(event->eventType),
                VariableBook::GetGameRequirement(kind.requirement));
    return &event->dateRef;
  }
  return nullptr;
}

std::vector<const DateRef*> MenuEventTile::Calendar() const {
  std::vector<const DateRef*> all;
  for (auto& kind : Kinds()) std::ranges::copy(kind.calendar, std::back_inserter(all));
  return all;
}

void MenuEventTile::DoClick() {
  if (event) open(Current::project());
}

// ---- the market

const DateRef* MenuInterfaceEventSalesShopTile::PickEvent() {
  event = EventSalesShopBook::GetCurrentEvent();
  if (!event || event->hudSprite.empty()) return nullptr;
  icon->sprite = AssetLoader::GetSpriteAsset(AssetURL::CUSTOM_UI, event->hudSprite);
  LoadDetails(Language::GetString(event->hudLabel));
  return &event->dateRef;
}

std::vector<const DateRef*> MenuInterfaceEventSalesShopTile::Calendar() const {
  std::vector<const DateRef*> all;
  for (auto& sale : EventSalesShopBook::events()) all.push_back(&sale.dateRef);
  return all;
}

void MenuInterfaceEventSalesShopTile::UpdateNotification() {
  auto* greeting = DialogBook::Lookup(VariableBook::Get().eventSalesShopDialog.value_or(""));
  visited = !greeting || greeting->seen();
  shimmer->SetActive(!visited);
  notify->Show(!visited);
}

void MenuInterfaceEventSalesShopTile::DoClick() {
  constexpr int stall = InstanceObjectRef::OBJECT_TYPE_EVENT_SHOP;
  auto& project = Current::project();
  auto* town = InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN);
  auto* merchant = town ? town->GetFirstObjectByType(stall) : nullptr;
  if (visited || (merchant && !merchant->getActive())) return OpenShop();
  if (!project.instance) return;
  if (project.instance->instanceRef->type != InstanceRef::INSTANCE_TYPE_TOWN) {
    project.DoEnterInstance(town, false);
    return Instance::SetAutoTravelType(stall);
  }
  if (!project.instance->MoveToObjectRefType(stall, {.closest = true, .executeIfThere = true})) OpenShop();
}

void MenuInterfaceEventSalesShopTile::OpenShop() {
  Current::project().ShowEventSalesShop();
  UpdateNotification();
}

}  // namespace stelmaran
