/*
 * Turns the server's answer about where a familiar is met into titled places, and opens the window
 * of the one that is visited. ReadPlace chooses by battle type what a place's open function will
 * do, and Visit calls it later. Locks on zones, raids and brawls are tested at the visit, but
 * whether an event is running is settled when the list is read.
 */
#include "companions/familiars/FamiliarPlaces.h"

#include "battle/Battle.h"
#include "character/model/Character.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/brawl/lobby/BrawlCreateWindows.h"
#include "events/model/BrawlBook.h"
#include "events/model/EventBooks.h"
#include "events/model/EventMode.h"
#include "events/model/RaidBook.h"
#include "events/raid/RaidDifficultyWindow.h"
#include "net/ServerConstants.h"
#include "session/Feature.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/ZoneBook.h"
#include "world/zones/node/ZoneNodeDifficultyWindow.h"
#include "world/zones/node/ZoneNodeWindows.h"

namespace stelmaran {

namespace {

void RefuseVisit(std::string_view reason, const Language::Values& values = {}) {
  Current::windows().ShowError(Language::GetString(reason, values, true));
}

void VisitNode(const ZoneRef& zone, const ZoneNodeRef& node) {
  // The lock is tested first, so a node that is both locked and without difficulties is reported
  // as locked. With one difficulty there is nothing to choose and its window opens directly; with
  // three, the choice comes first.
  if (!Character::Playing()->zones.nodeIsUnlocked(&node))
    RefuseVisit(LanguageLink::UI_VIEW_FAMILIAR_MUST_UNLOCK_ZONE_DUNGEON, {zone.name(), node.name()});
  else if (node.getDifficultyCount() == 0 || !node.getActive())
    RefuseVisit(LanguageLink::UI_COMING_SOON);
  else if (node.getDifficultyCount() == 1)
    Current::windows().NewZoneNodeSingleWindow(node);
  else
    Current::windows().NewZoneNodeDifficultyWindow(node);
}

void VisitRaid(const RaidRef& raid) {
  if (Current::project().CheckGameRequirement(GameRequirement::TYPE_RAID) && raid.getUnlocked())
    Current::windows().NewRaidDifficultyWindow(raid.id);
  else if (auto* zone = ZoneBook::Lookup(raid.requiredZone))
    RefuseVisit(LanguageLink::UI_VIEW_FAMILIAR_MUST_COMPLETE_ZONE, {zone->name()});
}

// Where the feature itself is locked, the check has said so.
void VisitBrawl(const BrawlRef& brawl) {
  if (!Current::project().CheckGameRequirement(GameRequirement::TYPE_BRAWL)) return;
  if (brawl.requirementsMet()) return void(Current::windows().NewBrawlCreateDifficultyWindow(&brawl));
  auto* tier = brawl.getFirstTier();
  // A brawl without a first tier, or with a zone that the book lacks, leaves no name to put in the
  // message, so none is shown.
  if (auto* zone = tier ? ZoneBook::Lookup(tier->zoneCompleteReq) : nullptr)
    RefuseVisit(LanguageLink::UI_VIEW_FAMILIAR_MUST_COMPLETE_ZONE, {zone->name()});
}

// Closed while another event runs, or none.
FamiliarPlace PlaceInEvent(int battleType, std::string title, const std::string& eventName) {
  // Goes from the battle type to its mode, and from the mode's event type to the feature. Both
  // results are dereferenced at once, so a battle type passed here needs an entry in both tables.
  const EventMode& mode = *EventMode::Find(&EventMode::battleType, battleType);
  const Feature& feature = *Feature::Find(&Feature::event, mode.eventType);
  auto* running = mode.GetCurrentEventRef();
  // The running event is recognised by its name alone. Leaving open empty marks the place as
  // closed, which Visit answers with a refusal.
  if (!running || running->name() != eventName) return {std::move(title)};
  // Keeps a reference to the feature, which must therefore outlive the place.
  return {std::move(title), [&feature] { Current::project().OpenIfMet(feature); }};
}

std::optional<FamiliarPlace> ReadPlace(const ServerObject& place) {
  using namespace ServerConstants;
  int id = place.GetInt(ZONE_ID), nodeID = place.GetInt(ZONE_NODE_ID);
  int type = place.GetInt(BATTLE_TYPE);
  switch (type) {
    case Battle::TYPE_ZONE:
      if (auto* node = ZoneBook::LookupNode(id, nodeID))
        return FamiliarPlace{node->name(), [id, node] { VisitNode(*ZoneBook::Lookup(id), *node); }};
      break;
    case Battle::TYPE_RAID:
      if (auto* raid = RaidBook::LookUp(id)) return FamiliarPlace{raid->name(), [raid] { VisitRaid(*raid); }};
      break;
    case Battle::TYPE_BRAWL:
      if (auto* brawl = BrawlBook::Lookup(id))
        return FamiliarPlace{brawl->name(), [brawl] { VisitBrawl(*brawl); }};
      break;
    case Battle::TYPE_INVASION_EVENT: {
      // The text sent is a language key. Its translation serves both as the title and as the name
      // compared with the running event.
      std::string name = Language::GetString(place.GetText(ROOM_ZONE_NAME));
      return PlaceInEvent(type, name, name);
    }
    case Battle::TYPE_GVE_EVENT:
      // The node gives the title, but the zone gives the name by which the event is recognised.
      if (auto* zone = GvEEventBook::LookupZone(id); zone && zone->getNodeRef(nodeID))
        return PlaceInEvent(type, zone->getNodeRef(nodeID)->name(), zone->name());
  }
  // Reached for a type not handled above and for an id that its book lacks. The caller drops the
  // entry: three entries, one with an unknown raid, give two places.
  return {};
}

}  // namespace

std::vector<FamiliarPlace> FamiliarPlace::listFromServerObject(const ServerObject& reply) {
  std::vector<FamiliarPlace> places;
  for (const auto& each : reply.GetObjects(ServerConstants::FAMILIAR_ZONES))
    if (auto place = ReadPlace(each)) places.push_back(std::move(*place));
  return places;
}

void FamiliarPlace::Visit() const {
  if (Current::project().battle || Current::project().dungeon)
    return RefuseVisit(LanguageLink::UI_VIEW_FAMILIAR_MUST_FINISH_BATTLE);
  open ? open() : RefuseVisit(LanguageLink::UI_VIEW_FAMILIAR_EVENT_IS_INACTIVE);
}

}  // namespace stelmaran
