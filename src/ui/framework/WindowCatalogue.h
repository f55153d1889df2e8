/*
 * Turns one table into code: a row becomes a path constant and a set of member templates that hand
 * their arguments to a static function of a window class. The templates name the classes without
 * needing their headers, since a class is looked into only where its factory is called.
 * generator() supplies the first argument. Paths and factories don't depend on each other: a
 * window's own function chooses its layout path, as TransitionScreen::New does with UTILITY. The
 * macros are meant for this class alone and are undefined after the last row.
 */
#pragma once
#include <string_view>

#include "engine/core/Members.h"

namespace stelmaran {

// A declaration is enough, as the class below handles it only by reference and its factories just
// pass it on.
class WindowGenerator;

// Where the layouts of the game's windows lie, by folder, and their factories. A row only passes the call on:
// windows.NewMountWindow(…) is MountWindow::New(windows, …). What a factory takes thus stands in its window's
// header, which its callers include and nobody else needs.
class WindowCatalogue {
 public:
// The default argument declares the window class in this namespace, so a row compiles before the
// class is defined. Window::function depends on a template parameter and is checked where the
// factory is called, so the full class has to be known there, and a misspelt name shows only at
// its first call. std::forward keeps temporaries movable, and decltype(auto) returns a reference
// as a reference. Defaults still work, since what a caller omits is omitted here too:
// NewTransitionScreen(a, b) leaves complete and toggle empty. A bare braced list can't be deduced,
// so callers have to name its type.
#define FACTORY(factory, Class, function)                                    \
  template <class Window = class Class, class... Details>                    \
  decltype(auto) factory(Details&&... details) {                             \
    return Window::function(generator(), std::forward<Details>(details)...); \
  }
// Pastes the usual name together: CraftWindow gives NewCraftWindow, which calls CraftWindow::New.
// The folder is taken because EACH hands it along, and isn't used. A factory with another name or
// function gets a FACTORY row of its own, as NewQuestWindow, which calls ZoneWindow::New. Two rows
// that give the same factory name don't compile.
#define NAMED_AFTER(folder, Class) FACTORY(New##Class, Class, New)
// The row CRAFT gives the constant CRAFT, which is "ui/craft/", and the factories of its windows.
// A row without classes, as MENU, gives just the constant, which the overlay MenuInterface is made
// with. The folder beside a class is order for the reader: moving a class to another row changes
// neither its factory nor where its layout is sought. The view points to a literal, so it stays
// valid for the whole run. A new path should end with a slash like the others.
#define WINDOWS(folder, path, ...)                 \
  static constexpr std::string_view folder = path; \
  EACH(NAMED_AFTER, folder, __VA_ARGS__)

  // clang-format off
  WINDOWS(ABILITY, "ui/ability/", AbilityListWindow)
  WINDOWS(AD, "ui/ad/", AdWindow)
  WINDOWS(ADGOR, "ui/adgor/", AdGorWindow)
  WINDOWS(ADMIN, "ui/admin/", AdminLoginWindow, AdminWindow, AdminCharacterWindow, AdminServerWindow,
          AdminCharacterItemsWindow, AdminRenameWindow, AdminGuildWindow, AdminCharacterPurchasesWindow,
          AdminCharacterPlatformsWindow, AdminCharacterPlatformAddWindow, AdminUploadWindow)
  WINDOWS(AUGMENT, "ui/augment/", AugmentSelectWindow, AugmentWindow, AugmentOptionsWindow,
          AugmentSlotSelectWindow)
  WINDOWS(AUDIO, "ui/audio/")
  WINDOWS(BATTLE, "ui/battle/", BattleStatsWindow, BattleTestWindow, BattleEntitySelectWindow,
          BattleCaptureWindow, BattleUI, BattleTransitionScreen)
  WINDOWS(BRAWL, "ui/brawl/", BrawlWindow, BrawlFilterWindow, BrawlCreateWindow, BrawlCreateDifficultyWindow,
          BrawlRoomWindow, BrawlRoomInviteWindow)
  WINDOWS(CHARACTER, "ui/character/", CharacterStatWindow, CharacterWindow, CharacterInfoWindow,
          CharacterLoginWindow, CharacterHerotagWindow, CharacterHerotagChangeWindow, CharacterProfileWindow,
          CharacterInfoListWindow, CharactersSearchListWindow, CharacterCustomizeWindow,
          CharacterNFTNameChangeWindow, CharacterPlatformLinkWindow)
  FACTORY(NewLogInWindow, CharacterLoginEmailWindow, New)
  FACTORY(NewUserCreationWindow, CharacterCreateWindow, New)
  FACTORY(NewUserWindow, CharacterLoginEmailNewUserWindow, New)
  FACTORY(GetCharacterDisplay, CharacterDisplay, New)
  WINDOWS(CHARACTER_ACHIEVEMENTS, "ui/achievements/")
  FACTORY(NewCharacterAchievementsWindow, AchievementsWindow, New)
  WINDOWS(CHARACTER_ARMORY, "ui/character/armory/", CharacterArmoryWindow, CharacterArmoryNameChange,
          CharacterArmoryInfoWindow, TeammateArmoryWindow, ArmoryEquipmentWindow)
  WINDOWS(CHAT, "ui/chat/", ChatWindow, ConversationWindow, ChatIgnoresWindow, ChatPlayerWindow,
          ChatMuteLogWindow, ChatAgreementWindow)
  WINDOWS(COSMETIC, "ui/cosmetic/", CosmeticsWindow, ArmoryCosmeticsWindow)
  WINDOWS(CRAFT, "ui/craft/", CraftTradeWindow, CraftWindow)
  WINDOWS(DAILY, "ui/daily/", DailyQuestsWindow, DailyRewardWindow)
  WINDOWS(DIALOG, "ui/dialog/", DialogPopup)
  WINDOWS(DROPDOWN, "ui/dropdown/", DropdownWindow, ArmoryDropdownWindow)
  WINDOWS(DUNGEON, "ui/dungeon/", DungeonUI, DungeonMerchantWindow, DungeonAdWindow, DungeonTreasureWindow)
  WINDOWS(ENCHANT, "ui/enchant/", EnchantSelectWindow, EnchantSlotSelectWindow, EnchantOptionsWindow,
          EnchantWindow, EnchantsWindow)
  FACTORY(NewArmoryEnchantsWindow, EnchantsWindow, NewForArmory)
  WINDOWS(EQUIPMENT, "ui/equipment/", EquipmentWindow, EquipmentUpgradeWindow)
  WINDOWS(EULA, "ui/eula/", EulaImportantWindow)
  FACTORY(NewEulaImportantWindowOpen, EulaImportantWindow, New)
  WINDOWS(EVENTS, "ui/events/", EventLeaderboardWindow, EventRewardsWindow, EventTargetWindow)
  WINDOWS(EVENT_SALES, "ui/eventsales/", EventSalesShopWindow)
  WINDOWS(FAMILIAR, "ui/familiar/", FamiliarWindow, FamiliarsWindow, FamiliarStableWindow,
          FamiliarStableBoardWindow, FamiliarCaptureSuccessWindow)
  WINDOWS(FISHING, "ui/fishing/", FishingShopWindow, FishingEventWindow, FishingWindow, FishingCaptureWindow)
  WINDOWS(FRIEND, "ui/friend/", FriendWindow, FriendInviteWindow, FriendRecommendWindow, FriendRequestWindow)
  WINDOWS(FUSION, "ui/fusion/", FusionWindow, FusionCompleteWindow, FusionResultWindow)
  WINDOWS(GAME, "ui/game/", GameModifierTimeWindow, GameModifierListWindow, GameSettingsWindow)
  FACTORY(AddGameBackground, GameBackground, New)
  FACTORY(AddGameLogo2022, GameLogo2022, New)
  FACTORY(AddGameLogoTween, GameLogoTween, New)
  WINDOWS(GAUNTLET, "ui/gauntlet/", GauntletEventWindow)
  WINDOWS(GUILD, "ui/guild/", GuildWindow, GuildlessWindow, GuildInvitesWindow, GuildApplicationWindow,
          GuildOptionsWindow, GuildPermissionsWindow, GuildApplicantsWindow, GuildInventoryWindow,
          GuildPerksWindow, GuildInviteWindow, GuildMemberWindow)
  FACTORY(NewGuildCreationWindow, GuildCreateWindow, New)
  WINDOWS(GVE, "ui/gve/", GvEEventWindow, GvEEventZoneWindow, GvEEventZoneNodeWindow)
  WINDOWS(GVG, "ui/gvg/", GvGEventWindow)
  FACTORY(NewGvGEventTargetWindow, EventTargetWindow, NewForGuilds)
  WINDOWS(HERO, "ui/hero/", HeroSelectWindow)
  WINDOWS(INSTANCE, "ui/instance/", InstanceGuildHallInterface)
  WINDOWS(INSTANCE_FISHING, "ui/instance/fishing/", InstanceFishingInterface)
  WINDOWS(INVASION, "ui/invasion/", InvasionEventWindow, InvasionGameModifierListWindow)
  WINDOWS(ITEM, "ui/item/", ItemSearchWindow, ItemExchangeWindow, ItemTradeWindow, ItemUseWindow,
          ItemContentsWindow, ItemReforgeWindow, ItemSelectWindow, ItemInventoryFilterWindow,
          ItemInventoryAdvancedFilterWindow, ItemExchangeFilterWindow, ItemExchangeAdvancedFilterWindow,
          ItemTradeFilterWindow, ItemTradeAdvancedFilterWindow, ItemAugmentFilterWindow,
          ItemAugmentAdvancedFilterWindow, ItemUpgradeFilterWindow, ItemUpgradeAdvancedFilterWindow,
          ItemReforgeFilterWindow, ItemReforgeAdvancedFilterWindow, ItemUseSuccessWindow, ItemListWindow)
  FACTORY(NewItemToolTipContainer, ItemTooltipContainer, New)
  FACTORY(NewItemToolTipContainerComparisson, ItemTooltipContainer, NewForComparison)
  WINDOWS(LEADERBOARD, "ui/leaderboard/", LeaderboardWindow)
  WINDOWS(MENU, "ui/menu/")
  WINDOWS(MOUNT, "ui/mount/", MountWindow, MountUpgradeWindow, MountSelectWindow, ArmoryMountWindow)
  FACTORY(NewArmoryMountSelectWindow, MountSelectWindow, NewForArmory)
  WINDOWS(NEWS, "ui/news/", NewsWindow)
  WINDOWS(PAYMENT, "ui/payment/")
  WINDOWS(PAYMENT_CUSTOM, "ui/payment/custom/")
  FACTORY(ShowCustomPayment, PaymentCustomWindowDefault, New)
  WINDOWS(PAYMENT_NBP, "ui/payment/nbp/")
  FACTORY(NewPaymentNBPWindow, PaymentNBPWindowDefault, New)
  FACTORY(NewPaymentBoostersWindow, PaymentNBPWindowDefault, NewForBoosters)
  WINDOWS(PEMBROLT, "ui/pembrolt/")
  FACTORY(AddPembroltLogo, PembroltLogoTween, New)
  WINDOWS(PLAYERVOTING, "ui/playervoting/", PlayerVotingWindow)
  WINDOWS(PROMO, "ui/promo/")
  WINDOWS(PVP, "ui/pvp/", PvPEventHistoryWindow, PvPEventWindow)
  WINDOWS(RAID, "ui/raid/", RaidWindow, RaidDifficultyWindow)
  WINDOWS(RIFT, "ui/rift/", RiftEventWindow)
  WINDOWS(RUNE, "ui/rune/", RunesWindow, RuneSelectWindow, RuneOptionsWindow)
  FACTORY(ArmoryNewRunesWindow, ArmoryRunesWindow, New)
  WINDOWS(SERVICE, "ui/service/", ServiceWindow, ServiceListWindow, ServiceOfferwallSelectWindow)
  WINDOWS(SHOP, "ui/shop/")
  WINDOWS(SHOP_WINDOW, "ui/shop/window/", ShopWindow)
  WINDOWS(TEAM, "ui/team/", TeamWindow, TeamSelectWindow)
  WINDOWS(UI, "ui/")
  WINDOWS(UTILITY, "ui/utility/", TransitionScreen)
  WINDOWS(VICTORY, "ui/victory/", DefeatableVictoryWindow, VictoryWindow, DungeonVictoryWindow)
  WINDOWS(VIPGOR, "ui/vipgor/", VipGorWindow, VipGorSuccessWindow)
  WINDOWS(ZONE, "ui/zone/", ZoneNodeWindow, ZoneNodeDifficultyWindow, ZoneNodeSingleWindow,
          ZoneCompletedWindow)
  FACTORY(NewQuestWindow, ZoneWindow, New)
  WINDOWS(ZONE_ZONES, "ui/zone/zones/")
  // clang-format on

#undef WINDOWS
#undef NAMED_AFTER
#undef FACTORY

 private:
  // The factories above can use it although it is declared last, as bodies of member functions see
  // the whole class. It isn't const and neither are they, so a const catalogue can't open windows.
  // What it returns comes first in each factory's call, so a function named in a row has to take
  // the WindowGenerator as its first parameter.
  WindowGenerator& generator();
};

}  // namespace stelmaran
