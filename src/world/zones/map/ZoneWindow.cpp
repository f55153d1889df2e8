/*
 * Shows one zone at a time, leads to the others and decides what the player is told. Every change
 * of zone goes through SetZoneRef, which remembers the choice, rebuilds map and buttons and, if
 * the window is at rest, looks for news. CheckChanges puts a fresh completion first and the
 * tutorial's hints after it. What can't be told yet gets another chance from DoStartWindow, from
 * the end of the notice, or from a ZoneNode that has finished dropping in.
 */
#include "world/zones/map/ZoneWindow.h"

#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "net/areas/CharacterDALC.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/model/ZoneBook.h"
#include "world/zones/map/ZoneNode.h"

namespace stelmaran {

namespace {

const Zones& HeroProgress() { return Character::Playing()->zones; }

// A hint that any touch ends.
bool HintAt(const ZoneNode& node, int step) {
  return TutorialManager::ShowStep(step, node.object(),
                                   {.targetEventType = TutorialEvent::PointerClick,
                                    .stageTrigger = true,
                                    .shadow = false,
                                    .tween = false,
                                    .save = true});
}

// Tells of the company that the hero may have there.
bool HintAtTeam(const ZoneNode& node) {
  // Company needs more than one slot in the node's first difficulty. Familiars come first; the
  // hint about other players follows only if that one didn't show, and needs both friends and
  // guildmates to be allowed.
  auto* first = node.zoneNodeRef->getFirstDifficultyRef();
  if (!first || first->teamRules.slots <= 1) return false;
  const TeamRules& rules = first->teamRules;
  if (rules.allowFamiliars && HintAt(node, Tutorial::ZONE_NODE_FAMILIAR)) return true;
  return rules.allowFriends && rules.allowGuildmates && HintAt(node, Tutorial::ZONE_NODE_PLAYERS);
}

}  // namespace

ZoneWindow* ZoneWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<ZoneWindow>(windows.ZONE, place);
}

void ZoneWindow::LoadDetails() {
  auto* zone = Character::Playing()->getZoneRef();
  auto& lastNode = GameData::instance().lastNode;
  // The loop doesn't stop at the first match, so the last unlocked node in the zone's order stays:
  // with the first three of five unlocked, it is the third.
  if (zone && !lastNode())
    for (const auto& node : zone->nodes)
      if (HeroProgress().nodeIsUnlocked(&node)) lastNode = ZoneNodeID{node.zoneID, node.nodeID};
  CreateWindow();
  SetZoneRef(zone);
}

// ---- the zone that shows

void ZoneWindow::SetZoneRef(const ZoneRef* zone) {
  // No zone leaves the present one as it is, which lets the buttons pass on whatever their lookup
  // found.
  if (!zone) return;
  zoneRef = zone;
  // Taken afresh for each zone, so that turning to one completed long ago isn't mistaken for
  // completing it now.
  complete = HeroProgress().zoneIsCompleted(zone);
  Character& hero = *Character::Playing();
  // The hero's zone is saved only when it differs from the one he had, not each time the same map
  // is shown again.
  if (std::exchange(hero.zoneID, zone->id) != zone->id)
    CharacterDALC::instance().doSaveZoneID(zone->id).Forget();
  UpdateZoneView();
  UpdateButtons();
  // While the window is still moving in, DoStartWindow does this later; while a node drops in, the
  // end of its routine asks for the hints.
  if (TakesTaps()) CheckChanges();
}

void ZoneWindow::UpdateZoneView() {
  if (currentZoneGO) currentZoneGO->Destroy();
  txtZoneName->SetText(zoneRef->name());
  txtStars->SetText(fmt::format("{}/{}", HeroProgress().getZoneStars(zoneRef), zoneRef->getStarCount()));
  currentZoneGO = windows().UpdateWindowZone(questMap.get(), zoneRef->id);
  if (!currentZoneGO) return;
  zonePanel = currentZoneGO->GetOrAdd<ZonePanel>();
  zonePanel->LoadDetails(*zoneRef, *this);
}

void ZoneWindow::UpdateButtons() {
  Util::SetButton(previousBtn.get(), GetPreviousZone());
  Util::SetButton(nextBtn.get(), GetNextZone());
  zonesBtn->object()->SetActive(HeroProgress().getZoneCompleteCount() > 0);
}

bool ZoneWindow::isOnTween() const {
  return zonePanel && std::ranges::any_of(zonePanel->nodes, [](auto& node) { return node->onAnimation; });
}

// ---- other zones

const ZoneRef* ZoneWindow::GetPreviousZone() const {
  // The first required zone that the book knows is the way back; ids it doesn't know are passed
  // over.
  if (!zoneRef) return nullptr;
  for (int id : zoneRef->requiredZones)
    if (auto* zone = ZoneBook::Lookup(id)) return zone;
  return nullptr;
}

const ZoneRef* ZoneWindow::GetNextZone() const {
  // The next id alone isn't enough: from zone 4 the way leads to zone 5 only if 5 names 4 among
  // its required zones.
  auto* next = zoneRef ? ZoneBook::Lookup(zoneRef->id + 1) : nullptr;
  return next && std::ranges::count(next->requiredZones, zoneRef->id) ? next : nullptr;
}

void ZoneWindow::OnPreviousBtn() { SetZoneRef(GetPreviousZone()); }

void ZoneWindow::OnNextBtn() {
  SetZoneRef(GetNextZone());
  CheckZonesBtn();
}

void ZoneWindow::OnZonesBtn() {
  std::vector<MyDropdownItemModel> zones;
  for (const auto& zone : ZoneBook::zones()) zones.push_back({.id = zone.id, .title = zone.name()});
  std::ranges::sort(zones, {}, &MyDropdownItemModel::id);
  Choose(Language::GetString(LanguageLink::UI_ZONES), zones, zoneRef ? zoneRef->id : -1,
         [this](const MyDropdownItemModel& zone) { SetZoneRef(ZoneBook::Lookup(zone.id)); });
}

// The button pops when the player first has it on this device.
void ZoneWindow::CheckZonesBtn() {
  auto& popped = Current::device().zonesBtnAnimation;
  if (HeroProgress().getZoneCompleteCount() == 0 || popped) return;
  // Noted before the motion starts, so a further call can't start a second one. The button shrinks
  // from scale 2 to its usual size, then grows back to it from 0.9, each in 0.15 seconds; the
  // usual scale is read before the first change.
  popped = true;
  Object* button = zonesBtn->object();
  auto usual = button->localScale();
  button->SetLocalScale({2, 2, 1});
  engine::Tween::Scale(button, usual, 0.15f).Then(button, [button, usual] {
    button->SetLocalScale({0.9f, 0.9f, 1});
    engine::Tween::Scale(button, usual, 0.15f);
  });
}

// ---- what the player is told

void ZoneWindow::DoStartWindow() {
  CheckChanges();
  CheckZonesBtn();
}

void ZoneWindow::CheckChanges() {
  // The exchange lets a completion be seen once. The first look finds false turned to true and may
  // show the notice; when that is destroyed, the next look finds true both times and goes on to
  // the hints.
  bool wasComplete = std::exchange(complete, HeroProgress().zoneIsCompleted(zoneRef));
  if (complete && !wasComplete) {
    Character::Playing()->updateAchievements();
    // The hints wait here, because the end of the notice calls CheckChanges again.
    if (ShowCompleteNotification()) return;
  }
  CheckTutorialAndDefeated();
}

bool ZoneWindow::ShowCompleteNotification() {
  auto* note = zoneRef->getNotificationByType(ZoneNotification::TYPE_COMPLETE);
  // False sends the caller straight on to the hints. As the completion has already been noted by
  // then, the notice isn't tried again for it.
  if (!note || TutorialManager::IsShowing()) return false;
  auto* dialog =
      windows().NewConfirmMessageWindow(Language::GetString(note->name), Language::GetString(note->desc));
  if (dialog) dialog->DESTROYED.Add(this, [this](WindowsMain*) { CheckChanges(); });
  return dialog;
}

void ZoneWindow::CheckTutorialAndDefeated() {
  if (!TakesTaps()) return;  // it looks again when it has come to rest
  CheckTutorial();
  // Used up by one look at rest, whether a hint came of it or not. A look put off by the return
  // above keeps it for the next.
  defeated = false;
}

// Tries the hints in order of urgency and stops at the first that shows: the first node to play,
// company for the last open one, a completed node after a defeat, and at last the way to the next
// zone.
bool ZoneWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return false;
  UpdateButtons();
  if (auto ahead = OpenNodes(false); !ahead.empty()) {
    ZoneNode* first = ahead.front();
    if (TutorialManager::ShowStep(Tutorial::ZONE_NODE, first->object(),
                                  {.targetEventType = TutorialEvent::PointerClick,
                                   .funcSameAsTargetFunc = true,
                                   .func = WhileAlive(first, [first] { first->Open(); })}))
      return true;
    if (HintAtTeam(*ahead.back())) return true;
  }
  auto behind = OpenNodes(true);
  // After a defeat the hint points to the first completed node of the zone; without one there is
  // nothing to point to.
  if (defeated && !behind.empty() && HintAt(*behind.front(), Tutorial::ZONE_NODE_DEFEAT)) return true;
  return HeroProgress().zoneIsUnlocked(GetNextZone()) &&
         TutorialManager::ShowStep(Tutorial::ZONE_COMPLETE, nextBtn->object(),
                                   {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_RIGHT},
                                    .funcSameAsTargetFunc = true,
                                    .save = true});
}

// Keeps the order of the map, so front is the earliest node and back the furthest. With 1 and 2
// completed and 3 and 4 open, false gives 3 and 4, true gives 1 and 2; hidden nodes are in
// neither.
std::vector<ZoneNode*> ZoneWindow::OpenNodes(bool completed) const {
  std::vector<ZoneNode*> found;
  if (zonePanel)
    for (const auto& node : zonePanel->nodes)
      if (node->unlocked && node->completed == completed) found.push_back(node.get());
  return found;
}

}  // namespace stelmaran
