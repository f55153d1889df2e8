#pragma once
#include "battle/model/AbilityBook.h"
#include "data/GameModifier.h"
#include "data/records/EquipmentBookData.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

class ArmoryRef;
class EquipmentSetRef;

// A kind of equipment within its slot, such as fishing rods.
class EquipmentSubtypeRef : public BaseRef {
 public:
  EquipmentSubtypeRef(int id, const EquipmentBookData::Subtype& raw);
  bool tooltip;  // whether tooltips name it
};

// A picture that the hero wears on a part of its body.
struct EquipmentAssetRef {
  explicit EquipmentAssetRef(const EquipmentBookData::Asset& raw);

  std::string url, bodyPart;
  int order;
  bool underSkin, showHair, showSkin;
  engine::Vector2 offset;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool allowGender(std::string_view gender) const;

 private:
  std::optional<std::string> genders;  // none for everybody
};

// What heroes wear. An upgraded item keeps the slot, the look and the abilities of the item that it grew
// from.
class EquipmentRef : public ItemRef {
 public:
  enum : int {
    EQUIPMENT_TYPE_NONE,
    EQUIPMENT_TYPE_MAINHAND,
    EQUIPMENT_TYPE_OFFHAND,
    EQUIPMENT_TYPE_HEAD,
    EQUIPMENT_TYPE_BODY,
    EQUIPMENT_TYPE_NECK,
    EQUIPMENT_TYPE_RING,
    EQUIPMENT_TYPE_ACCESSORY,
    EQUIPMENT_TYPE_PET,
    EQUIPMENT_TYPE_COUNT = 8,
  };
  enum : int {
    EQUIPMENT_ELEMENTAL_TYPE_PHYSIC,
    EQUIPMENT_ELEMENTAL_TYPE_FIRE,
    EQUIPMENT_ELEMENTAL_TYPE_AIR,
    EQUIPMENT_ELEMENTAL_TYPE_ELECTRIC,
    EQUIPMENT_ELEMENTAL_TYPE_WATER,
    EQUIPMENT_ELEMENTAL_TYPE_EARTH,
  };
  using Subtypes = std::vector<const EquipmentSubtypeRef*>;

  EquipmentRef(int id, const EquipmentBookData::Equipment& raw);

  int equipmentType() const { return root().kind.equipmentType; }
  int elemental() const { return root().kind.elemental; }
  const AbilityBook::Abilities& abilities() const { return root().kind.abilities; }
  const Subtypes& subtypes() const { return root().kind.subtypes; }
  const std::vector<EquipmentAssetRef>& assets() const { return root().kind.assets; }
  bool projectileCenter() const { return root().kind.projectileCenter; }
  engine::Vector2 projectileOffset() const { return root().kind.projectileOffset; }

  int total() const { return power + stamina + agility; }
  const GameModifiers& modifiers() const;  // its own, else those of the nearest item that it grew from
  int subtype() const override { return equipmentType(); }

  bool hasSubtype(int subtypeID) const;
  const EquipmentSubtypeRef* getSubtypeTooltip() const;
  bool subtypesMatch(const EquipmentRef& other) const;  // whether one can be worn to look like the other
  const ArmoryRef* GetArmoryRefFromEquipmentRef() const;

  static int getEquipmentType(std::string_view name);  // in any letter case
  static int getEquipmentElementalType(std::string_view name);
  static std::string getEquipmentTypeName(int type);
  static std::string GetEquipmentTypeNamePlural(int type);

  int power, stamina, agility;
  const EquipmentSetRef* equipmentSet = nullptr;  // also of an item that only counts as a member of it
  const EquipmentRef* setSource = nullptr;        // the member as which it counts

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool isRelated(const EquipmentRef* other) const;  // whether both grew from the same item

 private:
  struct Kind {
    int equipmentType, elemental;
    bool projectileCenter;
    engine::Vector2 projectileOffset;
    AbilityBook::Abilities abilities;
    Subtypes subtypes;
    std::vector<EquipmentAssetRef> assets;
  };

  const EquipmentRef* source() const { return static_cast<const EquipmentRef*>(assetsSource); }
  const EquipmentRef& root() const { return source() ? source()->root() : *this; }

  Kind kind;
  GameModifiers ownModifiers;
  mutable std::shared_ptr<const ArmoryRef> armoryRef;  // made when it is first asked for
};

}  // namespace stelmaran
