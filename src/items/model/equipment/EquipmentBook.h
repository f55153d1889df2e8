#pragma once
#include "items/model/ItemCatalogue.h"
#include "items/model/equipment/EquipmentRef.h"

namespace stelmaran {

// All equipment, with its subtypes and sets.
class EquipmentBook : public ItemCatalogue<EquipmentRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  static const EquipmentRef* Lookup(int id);  // logs what should be there
  static const EquipmentSubtypeRef* LookupSubtypeLink(std::optional<std::string_view> link);
  // Of several links with commas between them; those that don't exist are left out.
  static EquipmentRef::Subtypes LookupSubtypeLinks(std::optional<std::string_view> links);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<const EquipmentRef*> GetFullEquipmentList() { return GetAll(); }
  // The first item that an upgrade, or else a reforge, turns into this one.
  static const EquipmentRef* GetUpgradeSource(const EquipmentRef& item);
  static std::vector<std::string> CheckAsset();  // what is missing of its icons, then of its drawings
};

}  // namespace stelmaran
