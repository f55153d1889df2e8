#include "ui/menu/tiles/EventTiles.h"

#include "assets/AssetLoader.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "events/model/EventBooks.h"
#include "events/model/EventMode.h"
#include "session/Feature.h"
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

const DateRef* MenuEventTile::PickEvent() {
  event = nullptr;
  for (const Feature& feature : Feature::All()) {
    if (feature.tile != type().name) continue;
    const EventMode& mode = EventMode::Of(feature.event);
    event = mode.GetCurrentEventRef();
    if (!event) continue;
    icon->sprite = engine::FindSprite(fmt::format("assets/menu/{}", mode.name));
    LoadDetails(EventRef::getEventTypeNameShort(mode.eventType),
                VariableBook::GetGameRequirement(feature.requirement));
    return &event->dateRef;
  }
  return nullptr;
}

std::vector<const DateRef*> MenuEventTile::Calendar() const {
  std::vector<const DateRef*> all;
  for (const Feature& feature : Feature::All())
    if (feature.tile == type().name)
      for (auto* each : EventBook::GetEvents(feature.event)) all.push_back(&each->dateRef);
  return all;
}

void MenuEventTile::DoClick() {
  if (event) Current::project().Open(*Feature::Find(&Feature::event, event->eventType));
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
