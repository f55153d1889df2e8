/*
 * Loads the encounters in document order and finds them by link. Their NPCs are resolved while
 * they load, so a later change to the NPC book does not reach them. Dialogs are kept as links and
 * looked up at each request, so the dialog book may be filled afterwards.
 */
#include "dungeon/model/EncounterBook.h"

#include "ui/model/DialogBook.h"
#include "world/model/NPCBook.h"

namespace stelmaran {

EncounterRef::EncounterRef(int id, const EncounterBookData::Encounter& raw)
    : BaseRef(id),
      assetURL(raw.asset.value_or("")),
      definition(raw.definition.value_or("")),
      dialogStart(raw.dialogStart.value_or("")),
      dialogVictory(raw.dialogVictory.value_or("")),
      dialogDefeat(raw.dialogDefeat.value_or("")) {
  npcs.reserve(raw.lstNPC.size());
  // A link without an NPC still adds an entry, so npcs keeps the length and order of the document,
  // and whoever walks it has to expect null.
  for (const auto& npc : raw.lstNPC) npcs.push_back(NPCBook::LookupLink(npc.link.value_or("")));
  LoadDetails(raw);
}

const DialogRef* EncounterRef::getDialogStart() const { return DialogBook::Lookup(dialogStart); }
const DialogRef* EncounterRef::getDialogVictory() const { return DialogBook::Lookup(dialogVictory); }
const DialogRef* EncounterRef::getDialogDefeat() const { return DialogBook::Lookup(dialogDefeat); }

void EncounterRef::loadAssets() const {
  for (const NPCRef* npc : npcs)
    if (npc && npc->displayRef()) npc->displayRef()->loadAssets();
}

void EncounterBook::Clear() { encounters.clear(); }

engine::Routine EncounterBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  int id = 0;
  for (const auto& raw : XMLBook::instance().encounterBook->lstEncounter)
    encounters.Add(std::string(raw.link.value_or("")), id++, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

}  // namespace stelmaran
