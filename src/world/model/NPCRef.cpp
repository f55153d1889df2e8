/*
 * Builds an NPC from its raw record and picks NPCs for a server message. Ids from the message go
 * through NPCBook, so the lists hold pointers that last only until that book is cleared.
 */
#include "world/model/NPCRef.h"

#include "assets/AssetURL.h"
#include "core/util/Parse.h"
#include "data/records/RecordValues.h"
#include "net/ServerConstants.h"
#include "net/ServerObject.h"
#include "world/model/NPCBook.h"

namespace stelmaran {

NPCRef::NPCRef(int id, const NPCBookData::NPC& raw)
    : BaseRef(id),
      abilities(AbilityBook::LookupAbilities(raw.abilities)),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)),
      offset(RecordValues::Offset(raw.offset)),
      anchorTop(Util::GetBoolFromStringProperty(raw.anchorTop)),
      boss(Util::GetBoolFromStringProperty(raw.boss)),
      scale(Util::GetFloatFromStringProperty(raw.scale, 1)),
      familiar(Util::GetIntFromStringProperty(raw.familiar)),
      asset(raw.asset.value_or("")),
      display(raw, AssetURL::NPC) {
  LoadDetails(raw);
}

std::optional<NPCRef::List> NPCRef::listFromServerObject(const ServerObject& params) {
  // No list at all gives nullopt, while a list of unknown ids gives an empty one.
  if (!params.Has(ServerConstants::NPCS)) return std::nullopt;
  List known;
  // Unknown ids are dropped, so positions can shift: if 9 is unknown, 4, 9, 7 gives two NPCs, with
  // 7 second.
  for (int id : params.GetInts(ServerConstants::NPCS))
    if (auto* npc = NPCBook::Lookup(id)) known.push_back(npc);
  return known;
}

NPCRef::List NPCRef::getBossesFromList(const List& list) {
  List bosses;
  std::ranges::copy_if(list, std::back_inserter(bosses), &NPCRef::boss);
  return bosses;
}

}  // namespace stelmaran
