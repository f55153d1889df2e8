#pragma once
#include "data/records/AssetDisplayData.h"

namespace stelmaran {

// "DungeonBook.xml": the dungeons and what stands in their rooms. The document also tells the server how to
// build a dungeon; the client leaves that out.
struct DungeonBookData : BaseBook {
  struct Overlay {
    RawText asset, scrollString;
    MEMBERS(Overlay, asset, (scrollString, "scroll"))
  };

  struct Enemy {
    RawText encounter;
    MEMBERS(Enemy, encounter)
  };

  struct Dungeon : BaseBookItem {
    RawText asset, battleBG, footstepsDefault, color, music, playRandom, pauseChildren, battleMusic,
        bossMusic;
    const Enemy* boss = nullptr;
    float statMult = 0;
    RawList<Enemy> lstEnemy;
    RawList<Overlay> lstOverlay;
    MEMBERS_OF(Dungeon, BaseBookItem, asset, battleBG, footstepsDefault, color, music, playRandom,
               pauseChildren, battleMusic, bossMusic, boss, statMult, (lstEnemy, "enemies/enemy"),
               (lstOverlay, "overlays/overlay"))
  };

  struct Treasure : AssetDisplayData {
    RawText locked;
    MEMBERS_OF(Treasure, AssetDisplayData, locked)
  };

  struct Shrine : AssetDisplayData {
    int shrineType = 0;
    MEMBERS_OF(Shrine, AssetDisplayData, shrineType)
  };

  RawList<Treasure> lstTreasure;
  RawList<Shrine> lstShrine;
  RawList<AssetDisplayData> lstLootable, lstMerchant, lstAd;
  RawList<Dungeon> lstDungeon;
  MEMBERS(DungeonBookData, lstTreasure, lstShrine, lstLootable, lstMerchant, lstAd, lstDungeon)
};

}  // namespace stelmaran
