#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "Zone_….xml": one zone of the campaign, its nodes, and what each asks and gives at each difficulty.
struct ZoneXMLData : BaseBook {
  struct Difficulty : BaseBookItem {
    RawText energy, dungeon, slots, size, allowFamiliars, allowFriends, allowGuildmates, requiredDifficulties,
        statBalance;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    RawList<RawItem> lstReward;
    MEMBERS_OF(Difficulty, BaseBookItem, energy, dungeon, slots, size, allowFamiliars, allowFriends,
               allowGuildmates, requiredDifficulties, statBalance, modifiers, lstModifier,
               (lstReward, "rewards/item"))
  };

  struct Path {
    RawText points;
    MEMBERS(Path, points)
  };

  struct Node : BaseBookItem {
    RawText position, asset, repeatable, missionID, unlockNodes, requiredNodes, assetOffset, completeZone,
        requiredStars, hidden;
    RawList<Difficulty> lstDifficulty;
    RawList<Path> lstPath;
    MEMBERS_OF(Node, BaseBookItem, position, asset, repeatable, missionID, unlockNodes, requiredNodes,
               assetOffset, completeZone, requiredStars, hidden, (lstDifficulty, "difficulties/difficulty"),
               (lstPath, "paths/path"))
  };

  struct Payment {
    RawText id;
    MEMBERS(Payment, id)
  };

  struct Zone : BaseBookItem {
    RawText asset, requiredZones, starter;
    const BaseBookItem* notification = nullptr;
    RawList<Node> lstNode;
    RawList<Payment> lstPayment;  // offers of the zone
    MEMBERS_OF(Zone, BaseBookItem, asset, requiredZones, starter, notification, (lstNode, "nodes/node"),
               (lstPayment, "boosters/payment"))
  };

  const Zone* zone = nullptr;
  MEMBERS(ZoneXMLData, zone)
};

// "ZoneBook.xml": the difficulty modes, and the document of each zone.
struct ZoneBookData : BaseBook {
  struct ZoneFile {
    int id = 0;  // counts more than the one inside the document
    RawText xml;
    MEMBERS(ZoneFile, id, xml)
  };

  RawList<BaseBookItem> difficulties;
  RawList<ZoneFile> zones;
  MEMBERS(ZoneBookData, (difficulties, "difficulties/difficulty"), (zones, "zones/zone"))
};

}  // namespace stelmaran
