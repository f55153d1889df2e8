#include "session/Feature.h"

#include "battle/model/BattleRecord.h"
#include "character/augments/AugmentSelectWindow.h"
#include "character/enchants/EnchantsWindow.h"
#include "character/runes/RunesWindow.h"
#include "character/window/CharacterWindow.h"
#include "companions/familiars/FamiliarStableWindows.h"
#include "companions/familiars/FamiliarsWindow.h"
#include "companions/fusion/FusionWindow.h"
#include "crafting/smithy/CraftWindow.h"
#include "data/GameRequirement.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/model/DungeonRef.h"
#include "events/boards/LeaderboardWindow.h"
#include "events/brawl/lobby/BrawlWindow.h"
#include "events/model/EventRef.h"
#include "events/modes/GuildEventWindows.h"
#include "events/modes/InvasionEventWindow.h"
#include "events/pvp/PvPEventWindow.h"
#include "events/raid/RaidWindow.h"
#include "events/voting/PlayerVotingWindow.h"
#include "session/Project.h"
#include "social/friends/FriendWindow.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "store/daily/DailyQuestsWindow.h"
#include "store/model/EventSalesShopBook.h"
#include "store/model/NewsBook.h"
#include "store/shop/EventSalesShopWindow.h"
#include "store/shop/ShopWindow.h"
#include "store/videos/AdWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/settings/GameSettingsWindow.h"
#include "world/fishing/windows/FishingShopWindow.h"
#include "world/fishing/windows/FishingWindow.h"
#include "world/model/InstanceObjectRef.h"

namespace stelmaran {

namespace {

using enum InstanceObjectRef::Type;
using Needs = GameRequirement;
using News = NewsRef;
using Fight = BattleRecord;
using Visit = Feature::Visit;
using Variables = VariableBookData::Variables;

void OpenEventSales(const Visit& to) {
  if (EventSalesShopBook::HasEventActive())
    to.windows.NewEventSalesShopWindow(to.parent);
  else
    to.windows.NewMessageWindow(
        DialogWindow::TYPE_OK,
        {to.windows.GetErrorName(), Language::GetString(LanguageLink::UI_EVENT_SALES_SHOP_DISABLED)});
}

void OpenRunes(const Visit& to) {
  auto& hero = *Character::Playing();
  if (hero.hasRuneOrHad()) return void(to.windows.NewRunesWindow(hero.runes(), true));
  to.windows.ShowError(
      Language::GetString(LanguageLink::ERROR_REQUIREMENT_ITEM_TYPE,
                          {Util::NumberFormat(1), ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_RUNE)}));
}

const Feature features[] = {
    // ---- play
    {.requirement = Needs::TYPE_QUEST,
     .tile = "MenuInterfaceQuestTile",
     .label = LanguageLink::UI_QUEST,
     .door = OBJECT_TYPE_QUEST,
     .news = News::TYPE_ZONE,
     .open = [](const Visit& to) { to.project.ShowZoneWindow(); }},
    {.requirement = Needs::TYPE_RAID,
     .tile = "MenuInterfaceRaidTile",
     .label = LanguageLink::UI_RAID,
     .door = OBJECT_TYPE_RAID,
     .news = News::TYPE_RAID,
     .dungeon = DungeonRef::TYPE_RAID,
     .story = &Variables::tutorialDialogRaid,
     .window = "RaidWindow",
     .open = [](const Visit& to) { to.windows.NewRaidWindow(to.parent); }},
    {.requirement = Needs::TYPE_BRAWL,
     .tile = "MenuInterfaceBrawlTile",
     .label = LanguageLink::UI_BRAWL_SHORT,
     .door = OBJECT_TYPE_BRAWL,
     .news = News::TYPE_BRAWL,
     .battle = Fight::TYPE_BRAWL,
     .story = &Variables::tutorialDialogBrawl,
     .window = "BrawlWindow",
     .open = [](const Visit& to) { to.windows.NewBrawlWindow(to.parent); }},
    {.event = EventRef::EVENT_TYPE_PVP,
     .requirement = Needs::TYPE_PVP,
     .tile = "MenuInterfacePvPTile",
     .label = "event_type_1_short_name",
     .door = OBJECT_TYPE_PVP,
     .news = News::TYPE_PVP,
     .battle = Fight::TYPE_PVP_EVENT,
     .window = "PvPEventWindow",
     .open = [](const Visit& to) { to.windows.NewPvPEventWindow(); }},
    {.event = EventRef::EVENT_TYPE_GAUNTLET,
     .requirement = Needs::TYPE_GAUNTLET,
     .tile = "MenuInterfaceEventTokenTile",
     .door = OBJECT_TYPE_GAUNTLET,
     .news = News::TYPE_GAUNTLET,
     .battle = Fight::TYPE_GAUNTLET_EVENT,
     .story = &Variables::tutorialDialogGauntlet,
     .window = "GauntletEventWindow",
     .open = [](const Visit& to) { to.windows.NewGauntletEventWindow(to.parent); }},
    {.event = EventRef::EVENT_TYPE_RIFT,
     .requirement = Needs::TYPE_RIFTS,
     .tile = "MenuInterfaceEventTokenTile",
     .door = OBJECT_TYPE_RIFTS,
     .news = News::TYPE_RIFT,
     .dungeon = DungeonRef::TYPE_RIFT,
     .story = &Variables::tutorialDialogRifts,
     .window = "RiftEventWindow",
     .open = [](const Visit& to) { to.windows.NewRiftEventWindow(to.parent); }},
    {.event = EventRef::EVENT_TYPE_GVE,
     .requirement = Needs::TYPE_GVE,
     .tile = "MenuInterfaceEventBadgeTile",
     .news = News::TYPE_GVE,
     .dungeon = DungeonRef::TYPE_GVE,
     .story = &Variables::tutorialDialogGvE,
     .window = "GvEEventWindow",
     .forGuilds = true,
     .open = [](const Visit& to) { to.windows.NewGvEEventWindow(to.parent, to.detail); }},
    {.event = EventRef::EVENT_TYPE_INVASION,
     .requirement = Needs::TYPE_INVASION,
     .tile = "MenuInterfaceEventBadgeTile",
     .door = OBJECT_TYPE_INVASION,
     .news = News::TYPE_INVASION,
     .battle = Fight::TYPE_INVASION_EVENT,
     .story = &Variables::tutorialDialogInvasion,
     .window = "InvasionEventWindow",
     .open = [](const Visit& to) { to.windows.NewInvasionEventWindow(to.parent); }},
    {.event = EventRef::EVENT_TYPE_GVG,
     .requirement = Needs::TYPE_GVG,
     .tile = "MenuInterfaceEventBadgeTile",
     .news = News::TYPE_GVG,
     .battle = Fight::TYPE_GVG_EVENT,
     .story = &Variables::tutorialDialogGvG,
     .window = "GvGEventWindow",
     .forGuilds = true,
     .open = [](const Visit& to) { to.windows.NewGvGEventWindow(to.parent); }},
    {.event = EventRef::EVENT_TYPE_FISHING,
     .requirement = Needs::TYPE_FISHING,
     .tile = "MenuInterfaceFishingTile",
     .label = LanguageLink::UI_FISHING,
     .door = OBJECT_TYPE_FISHING,
     .news = News::TYPE_FISHING,
     .story = &Variables::tutorialDialogFishing,
     .window = "FishingWindow",
     .open = [](const Visit& to) { to.windows.NewFishingWindow(to.parent); }},
    {.requirement = Needs::TYPE_DAILY_QUESTS,
     .tile = "MenuInterfaceDailyQuestTile",
     .label = LanguageLink::DAILY_QUEST_PLURAL_NAME,
     .door = OBJECT_TYPE_DAILY_QUESTS,
     .window = "DailyQuestsWindow",
     .open = [](const Visit& to) { to.windows.NewDailyQuestsWindow(); }},

    // ---- the hero and his companions
    {.tile = "MenuInterfaceCharacterTile",
     .label = LanguageLink::UI_PLAYER,
     .open = [](const Visit& to) { to.windows.NewCharacterWindow(); }},
    {.requirement = Needs::TYPE_CRAFT,
     .tile = "MenuInterfaceCraftTile",
     .label = LanguageLink::UI_SMELTER,
     .door = OBJECT_TYPE_CRAFT,
     .window = "CraftWindow",
     .open = [](const Visit& to) { to.windows.NewCraftWindow(nullptr); }},
    {.requirement = Needs::TYPE_RUNE, .door = OBJECT_TYPE_RUNE, .window = "RunesWindow", .open = OpenRunes},
    {.requirement = Needs::TYPE_ENCHANTS,
     .door = OBJECT_TYPE_ENCHANTS,
     .news = News::TYPE_ENCHANT,
     .story = &Variables::tutorialDialogEnchants,
     .window = "EnchantsWindow",
     .open =
         [](const Visit& to) {
           to.windows.NewEnchantsWindow(Character::Playing()->enchants(), true, to.parent);
         }},
    {.requirement = Needs::TYPE_AUGMENTS,
     .door = OBJECT_TYPE_AUGMENTS,
     .news = News::TYPE_AUGMENT,
     .story = &Variables::tutorialDialogEnchants,
     .window = "AugmentSelectWindow",
     .open = [](const Visit& to) { to.windows.NewAugmentSelectWindow(to.parent); }},
    {.requirement = Needs::TYPE_FAMILIARS,
     .tile = "MenuInterfaceFamiliarTile",
     .label = "item_type_6_plural_name",
     .open = [](const Visit& to) { to.windows.NewFamiliarsWindow(); }},
    {.requirement = Needs::TYPE_FAMILIAR_STABLE,
     .door = OBJECT_TYPE_FAMILIAR_STABLE,
     .news = News::TYPE_FAMILIAR_STABLE,
     .story = &Variables::tutorialDialogFamiliarStable,
     .window = "FamiliarStableWindow",
     .open = [](const Visit& to) { to.windows.NewFamiliarStableWindow(to.parent); }},
    {.requirement = Needs::TYPE_FUSION,
     .door = OBJECT_TYPE_FUSION,
     .news = News::TYPE_FUSION,
     .story = &Variables::tutorialDialogFusion,
     .window = "FusionWindow",
     .open = [](const Visit& to) { to.windows.NewFusionWindow(to.parent); }},

    // ---- others
    {.requirement = Needs::TYPE_GUILD,
     .tile = "MenuInterfaceGuildTile",
     .label = LanguageLink::UI_GUILD,
     .news = News::TYPE_GUILD,
     .open = [](const Visit& to) { to.project.ShowGuildWindow(); }},
    {.requirement = Needs::TYPE_FRIENDS,
     .tile = "MenuInterfaceFriendsTile",
     .label = LanguageLink::UI_FRIENDS,
     .open = [](const Visit& to) { to.windows.NewFriendWindow(); }},
    {.requirement = Needs::TYPE_CHAT, .tile = "MenuInterfaceChatTile", .label = LanguageLink::UI_CHAT},
    {.requirement = Needs::TYPE_LEADERBOARD,
     .door = OBJECT_TYPE_LEADERBOARD,
     .window = "LeaderboardWindow",
     .open = [](const Visit& to) { to.windows.NewLeaderboardWindow(); }},
    {.requirement = Needs::TYPE_PLAYER_VOTING,
     .door = OBJECT_TYPE_PLAYER_VOTING,
     .news = News::TYPE_PLAYER_VOTING,
     .window = "PlayerVotingWindow",
     .open = [](const Visit& to) { PlayerVotingWindow::OpenIfActive(to.windows); }},

    // ---- shops and offers
    {.requirement = Needs::TYPE_SHOP,
     .tile = "MenuInterfaceShopTile",
     .label = LanguageLink::UI_SHOP,
     .door = OBJECT_TYPE_SHOP,
     .news = News::TYPE_SHOP,
     .window = "ShopWindow",
     .open = [](const Visit& to) { to.windows.NewShopWindow(); }},
    {.door = OBJECT_TYPE_FISHING_SHOP,
     .story = &Variables::fishingShopDialog,
     .window = "FishingShopWindow",
     .open = [](const Visit& to) { to.windows.NewFishingShopWindow(to.parent); }},
    {.story = &Variables::eventSalesShopDialog, .window = "EventSalesShopWindow", .open = OpenEventSales},
    {.requirement = Needs::TYPE_AD,
     .tile = "MenuInterfaceAdTile",
     .label = LanguageLink::AD_INSTANCE_NAME,
     .open = [](const Visit& to) { to.windows.NewAdWindow(); }},
    {.requirement = Needs::TYPE_SHOP,
     .tile = "MenuInterfaceBoostersTile",
     .label = LanguageLink::UI_BTN_NBPZ,
     .open = [](const Visit& to) { to.windows.ShowBoosters(); }},
    {.requirement = Needs::TYPE_NBP_UNLOCK,
     .tile = "MenuInterfaceNBPTile",
     .label = LanguageLink::UI_NBP,
     .open = [](const Visit& to) { to.windows.ShowNBP(); }},
    {.requirement = Needs::TYPE_SHOP,
     .tile = "MenuInterfaceNBPZTile",
     .label = LanguageLink::UI_BTN_NBPZ,
     .open = [](const Visit& to) { to.windows.ShowNBPZ(); }},

    // ---- the game itself
    {.requirement = Needs::TYPE_PEMBROLT,
     .tile = "MenuInterfacePembroltTile",
     .label = LanguageLink::UI_PEMBROLT,
     .open = [](const Visit&) { HeroSelectWindow::OpenWindow(); }},
    {.requirement = Needs::TYPE_SETTINGS,
     .tile = "MenuInterfaceSettingsTile",
     .label = LanguageLink::UI_SETTINGS,
     .open = [](const Visit& to) { to.windows.NewGameSettingsWindow(); }},
};

}  // namespace

std::span<const Feature> Feature::All() { return features; }

}  // namespace stelmaran
