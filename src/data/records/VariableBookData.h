#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "VariableBook.xml": the limits, timings and links of the whole game.
struct VariableBookData : BaseBook {
  struct Resolution {
    int width = 0, height = 0;
    MEMBERS(Resolution, width, height)
  };

  // When a feature of the game opens; its type names the feature.
  struct Requirement {
    int levelReq = 0, zoneCompleteReq = 0, zoneCompleteNodeReq = 0, zoneUnlockReq = 0, zoneUnlockNodeReq = 0,
        itemReqQty = 0;
    bool hide = false;
    RawText type, itemReqType, dialogLocked, message;
    MEMBERS(Requirement, levelReq, zoneCompleteReq, zoneCompleteNodeReq, zoneUnlockReq, zoneUnlockNodeReq,
            itemReqQty, hide, type, itemReqType, dialogLocked, message)
  };

  // What the server gives at some occasion. The client knows the rewards among them.
  struct Item : BaseBookItem {
    float perc = 0;
    RawText qty, reductionID, reductionType, minQty, maxQty, dialog, startDate, endDate, rewardType;
    MEMBERS_OF(Item, BaseBookItem, perc, qty, reductionID, reductionType, minQty, maxQty, dialog, startDate,
               endDate, rewardType)
  };

  struct Purchase {
    const Item* item = nullptr;
    MEMBERS(Purchase, item)
  };
  struct Compensate {
    RawList<Purchase> lstPurchase;
    RawList<Item> reduction;
    MEMBERS(Compensate, lstPurchase, (reduction, "reduction/item"))
  };

  struct PvpDuelTeamRules {
    int slots = 0;
    RawText allowFriends, allowGuildmates;
    MEMBERS(PvpDuelTeamRules, slots, allowFriends, allowGuildmates)
  };
  struct PvpDuelBattleRules {
    RawText allowSwitch;
    MEMBERS(PvpDuelBattleRules, allowSwitch)
  };

  struct Equipment {
    RawText id;
    MEMBERS(Equipment, id)
  };
  struct CharacterBase {
    RawText power, stamina, agility;
    RawList<Equipment> lstEquipment;
    const Item* item = nullptr;
    RawList<GameModifierData> modifiers;
    MEMBERS(CharacterBase, power, stamina, agility, lstEquipment, item, (modifiers, "modifiers/modifier"))
  };

  struct Tutorial {
    RawText type, minZone, minNode, maxZone, maxNode, requiredItemType, requiredItemSubtype, requiredItemQty;
    MEMBERS(Tutorial, type, minZone, minNode, maxZone, maxNode, requiredItemType, requiredItemSubtype,
            requiredItemQty)
  };

  struct Payment {
    RawText id;
    MEMBERS(Payment, id)
  };

  struct Variables {
    static constexpr bool valuesAreElements = true;

    int friendsMax = 0, battleMeterMax = 0, energyMax = 0, energyGain = 0, energyIncrease = 0, ticketsMax = 0,
        ticketsGain = 0, shardsMax = 0, shardsGain = 0, sealsMax = 0, sealsGain = 0, tokensMax = 0,
        tokensGain = 0, badgesMax = 0, badgesGain = 0, fishingDistanceMin = 0, fishingDistanceMax = 0,
        dungeonConsumableLimit = 0, gveEventDifficultyIntervals = 0, guildNameLength = 0,
        guildInitialsLength = 0, guildMemberLimit = 0, guildChatMessageLimit = 0, guildChatInputLength = 0,
        guildMessageLimit = 0, dailyQuestGain = 0, dailyQuestLimit = 0, worldChatMessageLimit = 0,
        worldChatInputLength = 0, characterNameLength = 0, fusionFamiliarsRequired = 0,
        fusionAugmentIncrease = 0, familiarStableMaxQty = 0, enchantMax = 0, mountMax = 0, augmentMax = 0,
        chatMuteSecondsModeratorLimit = 0, requestsMax = 0, recommendMax = 0, dungeonCharacterAdLimit = 0,
        pvpEventPointsBase = 0, pvpEventPointsMin = 0, pvpEventPointsMax = 0,
        pvpEventPointsTargetStatLimit = 0, pvpEventTargets = 0, pvpEventHistoryLimit = 0,
        gvgEventPointsBase = 0, gvgEventPointsMin = 0, gvgEventPointsMax = 0,
        gvgEventPointsTargetStatLimit = 0, gvgEventTargets = 0, gvgEventSearchLimit = 0,
        gvgEventLootRolls = 0, invasionEventWaveOffset = 0, invasionEventLootEntities = 0,
        guildApplicationListLimit = 0, guildApplicantListLimit = 0, guildPointsDefault = 0,
        dailyQuestHistoryCount = 0, chatMessageDelay = 0, platformLinkLimit = 0;
    int64_t adRefreshMilliseconds = 0, battleMilliseconds = 0, ticketsCooldown = 0, sealsCooldown = 0,
            shopPromoScrollDelay = 0, guildMutinyOfficerMilliseconds = 0, guildMutinyMemberMilliseconds = 0,
            guildMutinyRecruitMilliseconds = 0, serverIdleMilliseconds = 0,
            serverIdleDisconnectMilliseconds = 0, nbpMilliseconds = 0, adMillisecondsMin = 0,
            adMillisecondsMax = 0, energyCooldown = 0, shardsCooldown = 0, tokensCooldown = 0,
            badgesCooldown = 0, newsScrollDelay = 0, shopRotationCooldown = 0,
            dungeonReconnectMilliseconds = 0, serverIdleMillisecondsMorvane = 0,
            serverIdleDisconnectMillisecondsMorvane = 0;
    float shieldMult = 0, pvpDuelTurnSeconds = 0, familiarStableBonus = 0, healthMult = 0,
          battleDamageGainMax = 0, newsScrollDuration = 0, shopPromoScrollDuration = 0,
          pvpEventPointsStatMult = 0, pvpEventPointsLoseMult = 0, pvpEventPointsTargetMult = 0,
          pvpEventPointsTargetStatLimitMult = 0, gvgEventPointsStatMult = 0,
          gvgEventPointsTargetStatLimitMult = 0, guildHonorMult = 0;
    bool revUEnabled = false, chatEnabled = false;
    RawText gameForumsURL, characterBaseForceConsumableIds, battleSpeedMultiplier, battleDeathAsset,
        shopRotationVisible, shopQuantities, fishingEquipmentSubtype, fishingDailyDialog, fishingShopDialog,
        eventSalesShopDialog, raidVisible, brawlVisible, pvpDuelBattleBG, pvpDuelBattleMusic,
        characterPointIncrease, chatMuteSeconds, chatMuteReasons, chatTextColorError, chatTextColorSelf,
        chatTextColorOthers, chatTextColorAdmin, chatTextColorModerator, chatTextColorGlobalMessage,
        abilitiesDefault, tutorialDialogIntro, tutorialDialogBrawl, tutorialDialogRaid, tutorialDialogFusion,
        tutorialDialogRifts, tutorialDialogGauntlet, tutorialDialogFamiliarStable, tutorialDialogEnchants,
        tutorialDialogGvE, tutorialDialogGvG, tutorialDialogInvasion, tutorialDialogFishing,
        tutorialDialogCraft, tutorialDialogUpgrade, nbpDialog, tutorialBootyId, tutorialAugmentsId,
        tutorialRunesId, gameURL, compensateIDs, compensateType, battleDefaultBounds, pvpEventHistoryReplay,
        dailyFishingLoot, dailyFishingStartLoot;

    const CharacterBase* characterBase = nullptr;
    const RawItem *fishingShopItem = nullptr, *tutorialShopItem = nullptr;
    const PvpDuelTeamRules* pvpDuelTeamRules = nullptr;
    const PvpDuelBattleRules* pvpDuelBattleRules = nullptr;
    const Compensate* compensate = nullptr;
    const Item* moderatorItem = nullptr;
    RawList<BaseBookItem> worldChatChannels;
    RawList<Resolution> gameResolutions;
    RawList<Requirement> requirements;
    RawList<Item> rewards, adItems, loginItems;
    RawList<RawItem> adgor, excludedBoostWindow;
    RawList<Payment> boosters;
    RawList<Tutorial> tutorials;
    RawList<GameModifierData> modifiersBase;

    MEMBERS(Variables, friendsMax, battleMeterMax, energyMax, energyGain, energyIncrease, ticketsMax,
            ticketsGain, shardsMax, shardsGain, sealsMax, sealsGain, tokensMax, tokensGain, badgesMax,
            badgesGain, fishingDistanceMin, fishingDistanceMax, dungeonConsumableLimit,
            gveEventDifficultyIntervals, guildNameLength, guildInitialsLength, guildMemberLimit,
            guildChatMessageLimit, guildChatInputLength, guildMessageLimit, dailyQuestGain, dailyQuestLimit,
            worldChatMessageLimit, worldChatInputLength, characterNameLength, fusionFamiliarsRequired,
            fusionAugmentIncrease, familiarStableMaxQty, enchantMax, mountMax, augmentMax,
            chatMuteSecondsModeratorLimit, adRefreshMilliseconds, battleMilliseconds, ticketsCooldown,
            sealsCooldown, shopPromoScrollDelay, guildMutinyOfficerMilliseconds,
            guildMutinyMemberMilliseconds, guildMutinyRecruitMilliseconds, serverIdleMilliseconds,
            serverIdleDisconnectMilliseconds, nbpMilliseconds, shieldMult, pvpDuelTurnSeconds,
            familiarStableBonus, revUEnabled, gameForumsURL, characterBaseForceConsumableIds,
            battleSpeedMultiplier, battleDeathAsset, shopRotationVisible, shopQuantities,
            fishingEquipmentSubtype, fishingDailyDialog, fishingShopDialog, eventSalesShopDialog, raidVisible,
            brawlVisible, pvpDuelBattleBG, pvpDuelBattleMusic, characterPointIncrease, chatMuteSeconds,
            chatMuteReasons, chatTextColorError, chatTextColorSelf, chatTextColorOthers, chatTextColorAdmin,
            chatTextColorModerator, chatTextColorGlobalMessage, abilitiesDefault, tutorialDialogIntro,
            tutorialDialogBrawl, tutorialDialogRaid, tutorialDialogFusion, tutorialDialogRifts,
            tutorialDialogGauntlet, tutorialDialogFamiliarStable, tutorialDialogEnchants, tutorialDialogGvE,
            tutorialDialogGvG, tutorialDialogInvasion, tutorialDialogFishing, tutorialDialogCraft,
            tutorialDialogUpgrade, nbpDialog, tutorialBootyId, tutorialAugmentsId, tutorialRunesId,
            requestsMax, recommendMax, dungeonCharacterAdLimit, pvpEventPointsBase, pvpEventPointsMin,
            pvpEventPointsMax, pvpEventPointsTargetStatLimit, pvpEventTargets, pvpEventHistoryLimit,
            gvgEventPointsBase, gvgEventPointsMin, gvgEventPointsMax, gvgEventPointsTargetStatLimit,
            gvgEventTargets, gvgEventSearchLimit, gvgEventLootRolls, invasionEventWaveOffset,
            invasionEventLootEntities, guildApplicationListLimit, guildApplicantListLimit, guildPointsDefault,
            dailyQuestHistoryCount, chatMessageDelay, platformLinkLimit, adMillisecondsMin, adMillisecondsMax,
            energyCooldown, shardsCooldown, tokensCooldown, badgesCooldown, newsScrollDelay,
            shopRotationCooldown, dungeonReconnectMilliseconds, serverIdleMillisecondsMorvane,
            serverIdleDisconnectMillisecondsMorvane, healthMult, battleDamageGainMax, newsScrollDuration,
            shopPromoScrollDuration, pvpEventPointsStatMult, pvpEventPointsLoseMult, pvpEventPointsTargetMult,
            pvpEventPointsTargetStatLimitMult, gvgEventPointsStatMult, gvgEventPointsTargetStatLimitMult,
            guildHonorMult, chatEnabled, gameURL, compensateIDs, compensateType, battleDefaultBounds,
            pvpEventHistoryReplay, dailyFishingLoot, dailyFishingStartLoot, characterBase, fishingShopItem,
            tutorialShopItem, pvpDuelTeamRules, pvpDuelBattleRules, compensate,
            (moderatorItem, "moderatorItems/item"), (adItems, "adItems/item"),
            (loginItems, "loginItems/item"), (worldChatChannels, "worldChatChannels/channel"),
            (gameResolutions, "gameResolutions/resolution"), (requirements, "requirements/requirement"),
            (rewards, "rewards/item"), (adgor, "adgor/item"),
            (excludedBoostWindow, "excludedBoostWindow/consumable"), (boosters, "boosters/payment"),
            (tutorials, "tutorials/tutorial"), (modifiersBase, "modifiersBase/modifiers/modifier"))
  };

  const Variables* variables = nullptr;
  MEMBERS(VariableBookData, variables)
};

}  // namespace stelmaran
