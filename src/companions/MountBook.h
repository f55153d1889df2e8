#pragma once
#include "battle/AbilityBook.h"
#include "data/GameModifier.h"
#include "data/MountBookData.h"
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// A kind of beasts to ride on.
class MountRef : public ItemRef {
 public:
  MountRef(int id, const MountBookData::Mount& raw);

  std::string asset;
  bool hideFoot;  // of the rider, on the far side
  AbilityBook::Abilities abilities;
  GameModifiers baseModifiers;  // of every mount of this kind
};

class MountBook : public ItemCatalogue<MountRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static std::vector<const MountRef*> GetFullMountList() { return GetAll(); }
};

}  // namespace stelmaran
