#pragma once
#include "battle/model/BattleStat.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// What a victory window shows. Texts left empty are the usual ones.
struct VictoryDetails {
  int type = 0;  // of the battle; 0 at the end of a dungeon
  int64_t exp = 0;
  int gold = 0;
  ItemData::List items;
  std::vector<BattleStat> battleStats;
  bool viewerAttacks = true;  // which side of those is the player's
  std::string shieldText;     // with one of its own, the window never closes by itself
  std::string lootText;       // with one of its own, the tutorial points at no item
  std::string closeText;
  bool isVictorious = true, isCloseRed = false, isRerunnable = false;
};

}  // namespace stelmaran
