/*
 * The parts a dungeon is built from and the dungeons that use them. Objects, paths and sizes are
 * defined once at the root; pools then choose among the objects by link, and a dungeon names its
 * path, size and pools as text. Those names are not pointers, so renaming a part means changing
 * the texts that name it too.
 */
#pragma once
#include "data/records/AssetDisplayData.h"

namespace stelmaran {

// "DungeonBook.xml": the dungeons and what stands in their rooms. Paths, sizes, pools and counts tell the
// server how to build a dungeon; the client gets it built.
struct DungeonBookData : BaseBook {
  struct Overlay {
    RawText asset, scrollString;
    MEMBERS(Overlay, asset, (scrollString, "scroll"))
  };

  // Serves three places: a dungeon's boss, its own enemy list and the enemies of a pool. A new
  // field here therefore reaches all three.
  struct Enemy {
    int count = 0;
    float perc = 0;
    RawText encounter;
    MEMBERS(Enemy, count, perc, encounter)
  };

  struct Dungeon : BaseBookItem {
    RawText asset, battleBG, footstepsDefault, color, music, playRandom, pauseChildren, battleMusic,
        bossMusic;
    RawText path, treasurePool, shrinePool, lootablePool, merchantPool, adPool, size, counts, allowCapture,
        allowReconnect, lootEncounter, lootRolls, bossComplete;
    // A single enemy rather than a list, and null when the dungeon names none.
    const Enemy* boss = nullptr;
    float statMult = 0;
    RawList<Enemy> lstEnemy;
    RawList<Overlay> lstOverlay;
    MEMBERS_OF(Dungeon, BaseBookItem, asset, battleBG, footstepsDefault, color, music, playRandom,
               pauseChildren, battleMusic, bossMusic, path, treasurePool, shrinePool, lootablePool,
               merchantPool, adPool, size, counts, allowCapture, allowReconnect, lootEncounter, lootRolls,
               bossComplete, boss, statMult, (lstEnemy, "enemies/enemy"), (lstOverlay, "overlays/overlay"))
  };

  // The common shape of whatever stands in a room. Lootables, merchants and ads use it as it is;
  // treasures and shrines extend it.
  struct Object : AssetDisplayData {
    int count = 0;
    float perc = 0;
    RawText loot;
    MEMBERS_OF(Object, AssetDisplayData, count, perc, loot)
  };

  struct Treasure : Object {
    RawText locked;
    MEMBERS_OF(Treasure, Object, locked)
  };

  struct Shrine : Object {
    int shrineType = 0;
    MEMBERS_OF(Shrine, Object, shrineType)
  };

  struct Direction : BaseBookItem {
    int count = 0;
    float perc = 0;
    MEMBERS_OF(Direction, BaseBookItem, count, perc)
  };

  struct Path : BaseBookItem {
    // A path is a set of directions, each with a count and a perc of its own, rather than a fixed
    // route.
    RawList<Direction> lstDirection;
    MEMBERS_OF(Path, BaseBookItem, (lstDirection, "directions/direction"))
  };

  struct Size : BaseBookItem {
    int minRows = 0, maxRows = 0, minColumns = 0, maxColumns = 0, minTiles = 0, maxTiles = 0;
    MEMBERS_OF(Size, BaseBookItem, minRows, maxRows, minColumns, maxColumns, minTiles, maxTiles)
  };

  // One of the objects above, by its link.
  struct Choice {
    int count = 0;
    float perc = 0;
    RawText link;
    MEMBERS(Choice, count, perc, link)
  };

  // What rooms may hold, or how much of each.
  struct Pool : BaseBookItem {
    // Enemies are described in full here, as they have no list at the root, while the other five
    // lists hold only links to objects defined there.
    RawList<Enemy> lstEnemy;
    RawList<Choice> lstTreasure, lstShrine, lstLootable, lstMerchant, lstAd;
    MEMBERS_OF(Pool, BaseBookItem, lstEnemy, lstTreasure, lstShrine, lstLootable, lstMerchant, lstAd)
  };

  RawList<Path> lstPath;
  RawList<Size> lstSize;
  RawList<Treasure> lstTreasure;
  RawList<Shrine> lstShrine;
  RawList<Object> lstLootable, lstMerchant, lstAd;
  // The same Pool type also serves lstCount, where the entries' counts matter. Despite its name
  // without a prefix, lootablePool is a list like its neighbours.
  RawList<Pool> lstTreasurePool, lootablePool, lstMerchantPool, lstAdPool, lstCount;
  // One pool rather than a list, so it can be null, unlike the lists above.
  const Pool* shrinePool = nullptr;
  RawList<Dungeon> lstDungeon;
  MEMBERS(DungeonBookData, lstPath, lstSize, lstTreasure, lstShrine, lstLootable, lstMerchant, lstAd,
          lstTreasurePool, lootablePool, lstMerchantPool, lstAdPool, lstCount, shrinePool, lstDungeon)
};

}  // namespace stelmaran
