/*
 * Loads the schematics and links each to the familiar it makes. The familiars must be loaded
 * first, since the link is made while a schematic is being built.
 */
#include "companions/model/FusionBook.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "core/util/Parse.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

FusionRef::FusionRef(int id, const FusionBookData::Fusion& raw)
    : ItemRef(id, ITEM_TYPE_FUSION),
      tradeRef(raw.requirements, raw.result),
      craftLocked(Util::GetBoolFromStringProperty(raw.craftlocked)) {
  LoadDetails(raw);
  // The familiar keeps this address, so the schematic must not move or go away while the familiar
  // is in use.
  if (auto* familiar = dynamic_cast<const FamiliarRef*>(tradeRef.resultItem.itemRef()))
    familiar->addFusionResult(this);
}

bool FusionRef::isLocked() const {
  auto* hero = Character::Playing();
  // Without a hero everything counts as locked.
  return !hero || !hero->inventory.hasOwnedItem(this);
}

engine::Routine FusionBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().fusionBook, &FusionBookData::lstFusion, std::move(onUpdatedProgress));
}

const FusionRef* FusionBook::GetResultFusion(const ItemRef* result) {
  for (const auto& fusion : items)
    if (result && result->Equals(fusion.tradeRef.resultItem.itemRef())) return &fusion;
  return nullptr;
}

int FusionBook::GetRarityCount(const RarityRef& rarity) {
  // Compares names without regard to case, not ids; a schematic without a rarity is left out.
  auto ofThatName = [name = Util::ToLower(rarity.name)](const FusionRef& fusion) {
    return fusion.rarityRef() && Util::ToLower(fusion.rarityRef()->name) == name;
  };
  return int(Select(ofThatName).size());
}

}  // namespace stelmaran
