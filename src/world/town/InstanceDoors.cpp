#include "world/town/InstanceDoors.h"

#include "character/armory/CharacterArmoryWindow.h"
#include "character/armory/TeammateArmoryWindow.h"
#include "crafting/model/CraftBook.h"
#include "crafting/recipes/CraftTradeWindow.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/boards/EventLeaderboardWindow.h"
#include "events/model/EventBooks.h"
#include "items/model/armory/Armory.h"
#include "net/areas/LeaderboardDALC.h"
#include "session/Feature.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/model/DialogBook.h"
#include "world/fishing/windows/FishingEventWindow.h"
#include "world/town/Instance.h"
#include "world/town/InstanceInterface.h"

namespace stelmaran {

namespace {

using enum InstanceObjectRef::Type;

// What a door may need that belongs to its place; those of the game's features are in their own rows.
struct Visit {
  Project& project;
  WindowGenerator& windows;
  Instance& place;
  const InstanceObjectRef& object;

  int number() const { return Util::GetIntFromStringProperty(object.value); }
};

struct Door {
  int type;
  int requirement;
  std::string_view unlessOpen;  // a class of windows
  void (*open)(const Visit&);
};

struct Crafter {
  int type;
  std::string_view key;
  bool isStation;  // closed until the hero knows one of its recipes
};

constexpr Crafter crafters[] = {
    {OBJECT_TYPE_MYTHIC_AUGMENT_CRAFT, "mythic_augment", true},
    {OBJECT_TYPE_MYTHIC_ENCHANT_CRAFT, "mythic_enchant", true},
    {OBJECT_TYPE_MYTHIC_RUNE_CRAFT, "mythic_rune", true},
    {OBJECT_TYPE_ARMORY_FORGE, "armory_forge", true},
    {OBJECT_TYPE_NPC_SETS, "npc_sets", false},
    {OBJECT_TYPE_EVENT_SHOP_MATERIAL_EXCHANGE, "event_shop_exchange", false},
};

const Crafter* CrafterOf(const InstanceObjectRef& object) {
  auto found = std::ranges::find(crafters, object.type, &Crafter::type);
  return found != std::end(crafters) ? found : nullptr;
}

void OpenTrades(const Visit& visit) {
  auto trades = CraftBook::GetItemsByCrafter(CrafterOf(visit.object)->key);
  if (!trades.empty() || visit.object.type == OBJECT_TYPE_NPC_SETS) visit.windows.NewCraftTradeWindow(trades);
}

void OpenWinners(const Visit& visit, const std::optional<PastEventData>& past, bool allowSegmented) {
  if (past && EventBook::GetEventRefByID(EventBook::GetEvents(past->eventType), past->eventID))
    visit.windows.NewEventLeaderboardWindow(
        EventBoard{past->eventType, LeaderboardDALC::TYPE_PLAYERS, allowSegmented, past->eventID});
}

void OpenEventShop(const Visit& visit) {
  visit.project.ShowEventSalesShop();
  if (visit.place.instanceInterface) visit.place.instanceInterface->UpdateTiles();
}

void TellStory(const Visit& visit) {
  if (auto* dialog = DialogBook::Lookup(visit.object.value)) visit.windows.NewDialogPopup(*dialog);
}

using Needs = GameRequirement;
constexpr int openToAll = -1;

// clang-format off
const Door doors[] = {
    {OBJECT_TYPE_PVP_STATUES, openToAll, "EventLeaderboardWindow", [](auto& v) { OpenWinners(v, v.place.previousPvPEventData, false); }},
    {OBJECT_TYPE_MOUNTS, Needs::TYPE_MOUNTS, {}, [](auto& v) { v.project.ShowMountWindow(); }},
    {OBJECT_TYPE_DIALOG, openToAll, {}, TellStory},
    {OBJECT_TYPE_FISHING_STATUES, openToAll, "EventLeaderboardWindow", [](auto& v) { OpenWinners(v, v.place.previousFishingEventData, true); }},
    {OBJECT_TYPE_FISHING_EVENTS, openToAll, {}, [](auto& v) { v.windows.NewFishingEventWindow(); }},
    {OBJECT_TYPE_FISHING_MODE, Needs::TYPE_FISHING, {}, [](auto& v) { v.project.ShowFishingMode(); }},
    {OBJECT_TYPE_ARMORY_SLOT, openToAll, {}, [](auto& v) { v.windows.NewCharacterArmoryWindow(v.number()); }},
    {OBJECT_TYPE_PLAYER_ARMORY_SLOT, openToAll, {}, [](auto& v) { v.windows.NewTeammateArmoryWindow(v.project.playerData, v.number()); }},
    {OBJECT_TYPE_MYTHIC_AUGMENT_CRAFT, openToAll, "CraftWindow", OpenTrades},
    {OBJECT_TYPE_MYTHIC_ENCHANT_CRAFT, openToAll, "CraftWindow", OpenTrades},
    {OBJECT_TYPE_MYTHIC_RUNE_CRAFT, openToAll, "CraftWindow", OpenTrades},
    {OBJECT_TYPE_NPC_SETS, Needs::TYPE_CRAFT, "CraftWindow", OpenTrades},
    {OBJECT_TYPE_ARMORY_FORGE, openToAll, "CraftWindow", OpenTrades},
    {OBJECT_TYPE_NPC_SETS_DEAD, openToAll, {}, [](auto& v) { v.windows.ShowDialogMessage("???", Language::GetString(LanguageLink::UI_NPC_SET_DEAD)); }},
    {OBJECT_TYPE_EVENT_SHOP, openToAll, {}, OpenEventShop},
    {OBJECT_TYPE_EVENT_SHOP_MATERIAL_EXCHANGE, openToAll, "CraftWindow", OpenTrades},
};
// clang-format on

}  // namespace

void InstanceDoors::ExecuteObjectRef(const InstanceObjectRef& object) {
  auto& windows = Current::windows();
  if (Current::project().guildHallEditMode()) return;
  if (auto* reward = object.getAvailableReward()) return place.popups.ExecuteRewardRef(*reward);

  if (auto* crafter = CrafterOf(object);
      crafter && crafter->isStation && CraftBook::GetItemsRevealedByCrafter(crafter->key).empty()) {
    auto* closed = object.getBlockedDialogRef();
    if (closed) return void(windows.NewDialogPopup(*closed, StoryTelling{.setSeen = false}));
  } else if (auto* story = object.getDialogRef(); story && !story->seen()) {
    if (auto* popup = windows.NewDialogPopup(*story))
      return popup->CLEAR.Add(this, [this, &object](DialogPopup*) { ExecuteObjectRef(object); });
  }
  object.type == OBJECT_TYPE_INSTANCE ? Travel(object) : Open(object);
}

void InstanceDoors::Open(const InstanceObjectRef& object) {
  auto& project = Current::project();
  auto& windows = Current::windows();
  if (auto* feature = Feature::Find(&Feature::door, int(object.type))) return project.OpenIfMet(*feature);
  auto door = std::ranges::find(doors, object.type, &Door::type);
  if (door == std::end(doors)) return;
  if (!door->unlessOpen.empty() && windows.HasDialogByClass(door->unlessOpen)) return;
  if (project.CheckGameRequirement(door->requirement)) door->open({project, windows, place, object});
}

void InstanceDoors::Travel(const InstanceObjectRef& portal) {
  constexpr int guildHall = 1, armory = 3;
  auto& project = Current::project();
  int destination = Util::GetIntFromStringProperty(portal.value);
  if (destination == armory && project.character->armory->armoryEquipmentSlots.empty()) return TellOfArmory();
  if (objectRefEnterInstance && objectRefEnterInstance->value == portal.value) return;

  objectRefEnterInstance = &portal;
  bool toGuild = destination == guildHall;
  auto* ref = toGuild ? InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_GUILD)
                      : InstanceBook::Lookup(destination);
  project.DoEnterInstance(ref, !toGuild,
                          engine::WhileAlive(this, [this] { objectRefEnterInstance = nullptr; }));
}

void InstanceDoors::TellOfArmory() {
  if (armoryMessage) return;
  constexpr int level = Project::armoryMinLevelRequired;
  auto text = Character::Playing()->level < level
                  ? Language::GetString(LanguageLink::UI_ARMORY_LOCKED, {std::to_string(level)})
                  : Language::GetString(LanguageLink::UI_ARMORY_NOT_SET);
  armoryMessage =
      Current::windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_MESSAGE), text);
}

}  // namespace stelmaran
