/*
 * The modifiers that many books share. The types are recursive: a modifier can hold conditions and
 * a proc block, and both can hold modifiers again, so code that walks them must be ready to
 * descend.
 */
#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// Declared ahead because the block below lists modifiers while a modifier points back to blocks.
struct GameModifierData;

// A block of modifiers, as many records hold one beside single modifiers. Nobody reads one inside another.
struct GameModifiersData {
  RawList<GameModifierData> lstModifier;
  const GameModifiersData* modifiers = nullptr;
  MEMBERS(GameModifiersData, lstModifier, modifiers)
};

struct BattleTriggerData {
  int id = 0;
  float perc = 0;
  RawText link, abilities;
  MEMBERS(BattleTriggerData, id, perc, link, abilities)
};

struct BattleConditionData {
  int id = 0;
  // Here perc is text from a child element, whereas a trigger's perc is a float.
  RawText type, perc, value, abilities;
  const GameModifiersData* modifiers = nullptr;
  RawList<GameModifierData> lstModifier;
  MEMBERS(BattleConditionData, id, type, (perc, "perc/"), value, abilities, modifiers, lstModifier)
};

struct GameModifierData {
  int id = 0;
  float value = 0;
  RawText type, desc, values, tooltip, tooltipFull, additive;
  // A pointer, since a modifier couldn't contain a block by value that in turn holds modifiers
  // without the types circling.
  const GameModifiersData* proc = nullptr;
  RawList<BattleTriggerData> lstTrigger;
  RawList<BattleConditionData> lstCondition;
  MEMBERS(GameModifierData, id, value, type, desc, values, tooltip, tooltipFull, additive, proc, lstTrigger,
          lstCondition)
};

}  // namespace stelmaran
