#pragma once
#include <cstddef>
#include <string_view>

#include "engine/core/Members.h"
#include "ui/framework/HudOverlays.h"

namespace stelmaran {

// Where the layouts of the game's windows lie, by folder, and which of them are still to be built: those
// factories take whatever their callers have, tell the player, and open none. Who builds a window declares
// its factory in WindowGenerator and takes it off this list. A factory that is written already says the same
// until its window has a layout.
class WindowCatalogue : public HudOverlays {
 public:
#define TO_COME(folder, factory)                 \
  template <class... Details>                    \
  std::nullptr_t factory(const Details&...) {    \
    return TellThatItIsToCome(folder, #factory); \
  }
#define WINDOWS(folder, path, ...)                 \
  static constexpr std::string_view folder = path; \
  EACH(TO_COME, folder, __VA_ARGS__)

  // clang-format off
  WINDOWS(ABILITY, "ui/ability/", NewAbilityListWindow)
  WINDOWS(AD, "ui/ad/", NewAdWindow)
  WINDOWS(ADGOR, "ui/adgor/", NewAdGorWindow)
  WINDOWS(ADMIN, "ui/admin/", NewAdminLoginWindow, NewAdminWindow, NewAdminCharacterWindow,
          NewAdminServerWindow, NewAdminCharacterItemsWindow, NewAdminRenameWindow, NewAdminGuildWindow,
          NewAdminCharacterPurchasesWindow, NewAdminCharacterPlatformsWindow,
          NewAdminCharacterPlatformAddWindow, NewAdminUploadWindow)
  WINDOWS(AUGMENT, "ui/augment/", NewAugmentSelectWindow, NewAugmentWindow, NewAugmentOptionsWindow,
          NewAugmentSlotSelectWindow)
  WINDOWS(AUDIO, "ui/audio/")
  WINDOWS(BATTLE, "ui/battle/", NewBattleStatsWindow, NewBattleTestWindow, NewBattleEntitySelectWindow,
          NewBattleCaptureWindow, NewBattleUI)
  WINDOWS(BRAWL, "ui/brawl/", NewBrawlWindow, NewBrawlFilterWindow, NewBrawlCreateWindow,
          NewBrawlCreateDifficultyWindow, NewBrawlRoomWindow, NewBrawlRoomInviteWindow)
  WINDOWS(CHARACTER, "ui/character/", NewCharacterStatWindow, NewCharacterWindow, NewCharacterInfoWindow,
          NewCharacterLoginWindow, NewCharacterHerotagWindow, NewCharacterHerotagChangeWindow)
  WINDOWS(CHARACTER_ACHIEVEMENTS, "ui/achievements/", NewCharacterAchievementsWindow)
  WINDOWS(CHARACTER_ARMORY, "ui/character/armory/", NewCharacterArmoryWindow, NewCharacterArmoryNameChange,
          NewCharacterArmoryInfoWindow, NewTeammateArmoryWindow, NewArmoryEquipmentWindow)
  WINDOWS(CHAT, "ui/chat/", NewChatIgnoresWindow, NewChatPlayerWindow, NewChatMuteLogWindow,
          NewChatAgreementWindow)
  WINDOWS(COSMETIC, "ui/cosmetic/", NewCosmeticsWindow, NewArmoryCosmeticsWindow)
  WINDOWS(CRAFT, "ui/craft/", NewCraftTradeWindow, NewCraftWindow)
  WINDOWS(DAILY, "ui/daily/", NewDailyQuestsWindow)
  WINDOWS(DIALOG, "ui/dialog/")
  WINDOWS(DROPDOWN, "ui/dropdown/")
  WINDOWS(DUNGEON, "ui/dungeon/", NewDungeonUI, NewDungeonMerchantWindow, NewDungeonAdWindow,
          NewDungeonTreasureWindow)
  WINDOWS(ENCHANT, "ui/enchant/", NewEnchantSelectWindow, NewEnchantSlotSelectWindow, NewEnchantOptionsWindow,
          NewEnchantWindow)
  WINDOWS(EQUIPMENT, "ui/equipment/", NewEquipmentWindow, NewEquipmentUpgradeWindow)
  WINDOWS(EULA, "ui/eula/", NewEulaImportantWindow, NewEulaImportantWindowOpen)
  WINDOWS(EVENTS, "ui/events/", NewEventLeaderboardWindow, NewEventRewardsWindow, NewEventTargetWindow)
  WINDOWS(EVENT_SALES, "ui/eventsales/", NewEventSalesShopWindow)
  WINDOWS(FAMILIAR, "ui/familiar/", NewFamiliarWindow, NewFamiliarsWindow, NewFamiliarStableWindow,
          NewFamiliarStableBoardWindow, NewFamiliarCaptureSuccessWindow)
  WINDOWS(FISHING, "ui/fishing/", NewFishingShopWindow, NewFishingEventWindow, NewFishingWindow,
          NewFishingCaptureWindow)
  WINDOWS(FRIEND, "ui/friend/", NewFriendWindow, NewFriendInviteWindow, NewFriendRecommendWindow,
          NewFriendRequestWindow)
  WINDOWS(FUSION, "ui/fusion/", NewFusionWindow, NewFusionCompleteWindow, NewFusionResultWindow)
  WINDOWS(GAME, "ui/game/", NewGameModifierTimeWindow, NewGameModifierListWindow, NewGameSettingsWindow,
          AddGameLogoTween)
  WINDOWS(GAUNTLET, "ui/gauntlet/", NewGauntletEventWindow)
  WINDOWS(GUILD, "ui/guild/", NewGuildWindow, NewGuildlessWindow, NewGuildInvitesWindow,
          NewGuildApplicationWindow, NewGuildCreationWindow, NewGuildOptionsWindow, NewGuildPermissionsWindow,
          NewGuildApplicantsWindow, NewGuildInventoryWindow, NewGuildPerksWindow, NewGuildInviteWindow,
          NewGuildMemberWindow)
  WINDOWS(GVE, "ui/gve/", NewGvEEventWindow, NewGvEEventZoneWindow, NewGvEEventZoneNodeWindow)
  WINDOWS(GVG, "ui/gvg/", NewGvGEventWindow, NewGvGEventTargetWindow)
  WINDOWS(HERO, "ui/hero/")
  WINDOWS(INSTANCE, "ui/instance/", NewInstanceGuildHallInterface)
  WINDOWS(INSTANCE_FISHING, "ui/instance/fishing/", NewInstanceFishingInterface)
  WINDOWS(INVASION, "ui/invasion/", NewInvasionEventWindow, NewInvasionGameModifierListWindow)
  WINDOWS(ITEM, "ui/item/", NewItemSearchWindow, NewItemExchangeWindow, NewItemTradeWindow, NewItemUseWindow,
          NewItemContentsWindow, NewItemReforgeWindow, NewItemSelectWindow, NewItemInventoryFilterWindow,
          NewItemInventoryAdvancedFilterWindow, NewItemExchangeFilterWindow,
          NewItemExchangeAdvancedFilterWindow, NewItemTradeFilterWindow, NewItemTradeAdvancedFilterWindow,
          NewItemAugmentFilterWindow, NewItemAugmentAdvancedFilterWindow, NewItemUpgradeFilterWindow,
          NewItemUpgradeAdvancedFilterWindow, NewItemReforgeFilterWindow, NewItemReforgeAdvancedFilterWindow,
          NewItemUseSuccessWindow)
  WINDOWS(LEADERBOARD, "ui/leaderboard/", NewLeaderboardWindow)
  WINDOWS(MENU, "ui/menu/")
  WINDOWS(MOUNT, "ui/mount/", NewMountWindow, NewMountUpgradeWindow, NewMountSelectWindow,
          NewArmoryMountWindow, NewArmoryMountSelectWindow)
  WINDOWS(NEWS, "ui/news/", NewNewsWindow)
  WINDOWS(PAYMENT, "ui/payment/")
  WINDOWS(PAYMENT_CUSTOM, "ui/payment/custom/")
  WINDOWS(PAYMENT_NBP, "ui/payment/nbp/")
  WINDOWS(PEMBROLT, "ui/pembrolt/")
  WINDOWS(PLAYERVOTING, "ui/playervoting/", NewPlayerVotingWindow)
  WINDOWS(PROMO, "ui/promo/")
  WINDOWS(PVP, "ui/pvp/", NewPvPEventHistoryWindow, NewPvPEventWindow)
  WINDOWS(RAID, "ui/raid/", NewRaidWindow, NewRaidDifficultyWindow)
  WINDOWS(RIFT, "ui/rift/", NewRiftEventWindow)
  WINDOWS(RUNE, "ui/rune/", NewRunesWindow, NewRuneSelectWindow, NewRuneOptionsWindow, ArmoryNewRunesWindow)
  WINDOWS(SERVICE, "ui/service/", NewServiceOfferwallSelectWindow)
  WINDOWS(SHOP, "ui/shop/")
  WINDOWS(SHOP_WINDOW, "ui/shop/window/", NewShopWindow)
  WINDOWS(TEAM, "ui/team/", NewTeamWindow, NewTeamSelectWindow)
  WINDOWS(UI, "ui/")
  WINDOWS(UTILITY, "ui/utility/")
  WINDOWS(VICTORY, "ui/victory/", NewDefeatableVictoryWindow, NewVictoryWindow)
  WINDOWS(VIPGOR, "ui/vipgor/", NewVipGorWindow, NewVipGorSuccessWindow)
  WINDOWS(ZONE, "ui/zone/", NewQuestWindow, NewZoneNodeWindow, NewZoneNodeDifficultyWindow,
          NewZoneNodeSingleWindow, NewZoneCompletedWindow)
  WINDOWS(ZONE_ZONES, "ui/zone/zones/")
  // clang-format on

#undef WINDOWS
#undef TO_COME

 protected:
  static std::nullptr_t TellThatItIsToCome(std::string_view folder, std::string_view what);
};

}  // namespace stelmaran
