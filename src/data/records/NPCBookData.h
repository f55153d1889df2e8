#pragma once
#include "data/records/AssetDisplayData.h"
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "NPCBook.xml": whom the player fights and meets.
struct NPCBookData : BaseBook {
  struct NPC : AssetDisplayData {
    int priority = 0;
    float power = 0, stamina = 0, agility = 0, captureChancePerc = 0;
    RawText abilities, boss, familiar, anchorTop, loot;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(NPC, AssetDisplayData, priority, power, stamina, agility, captureChancePerc, abilities, boss,
               familiar, anchorTop, loot, modifiers, lstModifier)
  };

  RawList<NPC> lstNPC;
  MEMBERS(NPCBookData, (lstNPC, "npc"))
};

// "EncounterBook.xml": the NPCs of one battle, by their links, and the dialogs around it. Most of its texts
// are elements, not attributes.
struct EncounterBookData : BaseBook {
  struct Encounter : BaseBookItem {
    RawText loot, guaranteeCapture, dialogStart, asset, definition, dialogVictory, dialogDefeat;
    RawList<RawLink> lstNPC;
    MEMBERS_OF(Encounter, BaseBookItem, loot, guaranteeCapture, dialogStart, (asset, "asset/"),
               (definition, "definition/"), (dialogVictory, "dialogVictory/"),
               (dialogDefeat, "dialogDefeat/"), (lstNPC, "npc"))
  };

  RawList<Encounter> lstEncounter;
  MEMBERS(EncounterBookData, lstEncounter)
};

}  // namespace stelmaran
