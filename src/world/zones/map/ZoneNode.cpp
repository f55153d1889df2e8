/*
 * Builds the stops of a zone's map and answers taps on them. ZonePanel pairs the map's places with
 * the zone's nodes by their order, and each ZoneNode finds from the playing character's progress
 * whether it is completed, open or hidden. An open node may first drop in behind its path; until
 * that is over, the ZoneWindow takes no taps and holds back its hints.
 */
#include "world/zones/map/ZoneNode.h"

#include "audio/PlaySoundLink.h"
#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "core/util/Markup.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/hover/HoverImages.h"
#include "world/model/ZoneBook.h"
#include "world/zones/map/ZoneWindow.h"
#include "world/zones/node/ZoneNodeDifficultyWindow.h"
#include "world/zones/node/ZoneNodeWindows.h"

namespace stelmaran {

namespace {

constexpr float dropSeconds = 0.5f;

// A node's dots are its children apart from "Stars"; no node gives an empty path.
std::vector<Ref<Object>> PathAfter(const Object* node) {
  std::vector<Ref<Object>> dots;
  if (node)
    for (Object* child : node->children())
      if (child->name != "Stars") dots.emplace_back(child);
  return dots;
}

// From above the map onto its place.
void DropOnMap(Object* piece, engine::Vector3 scale) {
  // The present scale is overwritten here, so the caller has to read the final one beforehand and
  // pass it in.
  piece->SetLocalScale({2.5f, 2.5f, 1});
  engine::Tween::Scale(piece, scale, dropSeconds).Ease(engine::Easing::InCubic);
}

}  // namespace

// With a count of 2, the stars at index 0 and 1 are filled and the one at 2 is empty. A count of 0
// is raised to 1 and fills the star at index 0.
void ZoneNodeStar::Setup(int count) {
  for (Object* star : object()->children())
    star->Get<Image>()->sprite = star->siblingIndex() < std::max(count, 1) ? starFill : starEmpty;
}

void ZonePanel::LoadDetails(const ZoneRef& zone, ZoneWindow& window) {
  Object* places = object()->child("nodes");
  if (!places) return;
  for (Object* place : places->childList()) {
    auto& node = nodes.emplace_back(place->GetOrAdd<ZoneNode>());
    // The size is taken after the new entry is added, so the first place gets node 1. This relies
    // on nodes being empty at the start.
    node->Setup(zone.getNodeRef(int(nodes.size())), window);
  }
}

// ---- how a node looks

void ZoneNode::Setup(const ZoneNodeRef* node, ZoneWindow& window) {
  const Zones& progress = Character::Playing()->zones;
  zoneNodeRef = node;
  zoneWindow = &window;
  completed = progress.nodeIsCompleted(node);
  // A completed node stays open without asking whether its zone is unlocked; one not yet completed
  // needs both.
  unlocked = progress.nodeIsUnlocked(node) && (completed || progress.zoneIsUnlocked(node->getZoneRef()));
  if (completed) return SetupNodeCompleted();
  if (unlocked) return SetupNodeUnlocked();
  object()->SetActive(false);
}

void ZoneNode::SetupNodeCompleted() {
  if (object()->tag == NODE_TYPE_FLAG) return Util::SetImageAlpha(Get<Image>(), 0.5f);
  if (auto* stars = object()->GetBelow<ZoneNodeStar>())
    stars->Setup(Character::Playing()->zones.getNodeStars(zoneNodeRef));
  object()->GetOrAdd<HoverImages>()->ForceStart();
}

void ZoneNode::SetupNodeUnlocked() {
  object()->GetOrAdd<HoverImages>()->ForceStart();
  // These dots lead on from a node that isn't completed yet. The next node shows them when it
  // drops in.
  for (auto& dot : PathAfter(object())) dot->SetActive(false);
  auto& root = GameData::instance();
  if (!root.zoneWindowTween) return ShowBeacon();
  root.lastNode = ZoneNodeID{zoneNodeRef->zoneID, zoneNodeRef->nodeID};
  StartRoutine(TweenPathIn());
}

// Where the story goes on, its name hovers over a ring of light.
void ZoneNode::ShowBeacon() {
  Object* map = object()->parent()->parent();
  Object* beacon = Current::windows().GetFromResources("ui/zone/ZoneBeacon");
  if (!beacon) return;
  // The beacon goes beside "nodes": within it, it would count as another place, and within the
  // node as a dot of the path.
  beacon->SetParent(map);
  beacon->SetPosition(object()->position());
  beacon->GetBelow<Text>()->SetText(Util::ParseString(zoneNodeRef->name()));
}

engine::Routine ZoneNode::TweenPathIn() {
  onAnimation = true;
  auto scale = object()->localScale();
  object()->SetLocalScale(0);
  // The dots that lead here belong to the node before this one. Three of them take 0.2 + 3 × 0.55
  // = 1.85 seconds, and the node itself another 0.5; without dots it drops at once.
  auto path = PathAfter(object()->parent()->child(object()->siblingIndex() - 1));
  for (auto& dot : path) dot->SetActive(false);
  if (!path.empty()) co_await engine::Seconds(0.2);
  for (auto& dot : path) {
    co_await engine::Seconds(0.05);
    dot->SetActive(true);
    DropOnMap(dot.get(), dot->localScale());
    co_await engine::Seconds(dropSeconds);
    PlaySoundLink("clickindicator");
  }
  DropOnMap(object(), scale);
  co_await engine::Seconds(dropSeconds);
  PlaySoundLink("sheen");
  // Cleared only at the end, so a map built again before then plays the drop once more.
  GameData::instance().zoneWindowTween = false;
  // Must come before the call to the window, which returns early as long as a node is on
  // animation.
  onAnimation = false;
  ShowBeacon();
  zoneWindow->CheckTutorialAndDefeated();
}

// ---- a tap

void ZoneNode::Open() {
  if (!unlocked || !zoneWindow || !zoneWindow->TakesTaps()) return;
  PlaySoundLink("buttonclick");
  auto& windows = Current::windows();
  if (zoneNodeRef->difficulties.empty())
    return windows.ShowError(Language::GetString(LanguageLink::UI_COMING_SOON));
  auto place = WindowPlace(zoneWindow->object()).Showing({WindowGenerator::CURRENCY_ENERGY_TILE});
  // A node not yet completed gets the plain window whatever its number of difficulties; the choice
  // between the other two matters only afterwards.
  if (!completed)
    windows.NewZoneNodeWindow(*zoneNodeRef, place);
  else if (zoneNodeRef->getDifficultyCount() == 1)
    windows.NewZoneNodeSingleWindow(*zoneNodeRef, place);
  else
    windows.NewZoneNodeDifficultyWindow(*zoneNodeRef, place);
}

}  // namespace stelmaran
