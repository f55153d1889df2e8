/*
 * Converts the raw mount records into catalogue entries, each with its asset, abilities and base
 * modifiers.
 */
#include "companions/MountBook.h"

#include "core/Util.h"
#include "data/MountBookData.h"

namespace stelmaran {

MountRef::MountRef(int id, const MountBookData::Mount& raw)
    : ItemRef(id, ITEM_TYPE_MOUNT),
      asset(raw.asset.value_or("")),
      hideFoot(Util::GetBoolFromStringProperty(raw.hideFoot, true)),
      abilities(AbilityBook::LookupAbilities(raw.abilities)) {
  // The single modifier and the list are merged, the single one first: one plus a list of two
  // gives three base modifiers.
  if (raw.modifier) baseModifiers.push_back(std::make_shared<GameModifier>(*raw.modifier));
  for (const auto& modifier : raw.modifiers)
    baseModifiers.push_back(std::make_shared<GameModifier>(modifier));
  LoadDetails(raw);
}

engine::Routine MountBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().mountBook->lstMount, std::move(onUpdatedProgress));
}

}  // namespace stelmaran
