#pragma once
#include "data/records/AssetDisplayData.h"
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "NPCBook.xml": whom the player fights and meets.
struct NPCBookData : BaseBook {
  struct NPC : AssetDisplayData {
    RawText abilities, boss, familiar, anchorTop;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(NPC, AssetDisplayData, abilities, boss, familiar, anchorTop, modifiers, lstModifier)
  };

  RawList<NPC> lstNPC;
  MEMBERS(NPCBookData, (lstNPC, "npc"))
};

// "EncounterBook.xml": the NPCs of one battle, by their links, and the dialogs around it. Most of its texts
// are elements, not attributes.
struct EncounterBookData : BaseBook {
  struct Encounter : BaseBookItem {
    RawText dialogStart, asset, definition, dialogVictory, dialogDefeat;
    RawList<RawLink> lstNPC;
    MEMBERS_OF(Encounter, BaseBookItem, dialogStart, (asset, "asset/"), (definition, "definition/"),
               (dialogVictory, "dialogVictory/"), (dialogDefeat, "dialogDefeat/"), (lstNPC, "npc"))
  };

  RawList<Encounter> lstEncounter;
  MEMBERS(EncounterBookData, lstEncounter)
};

}  // namespace stelmaran
