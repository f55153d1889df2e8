#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "EquipmentBook.xml": what heroes wear, and the sets that it forms.
struct EquipmentBookData : BaseBook {
  struct Subtype : BaseBookItem {
    RawText tooltip;
    MEMBERS_OF(Subtype, BaseBookItem, tooltip)
  };

  // A part of the drawn hero.
  struct Asset {
    RawText url, bodyPart, offset, showSkin, underSkin, showHair, playRandom, genders, definition, order;
    MEMBERS(Asset, url, bodyPart, offset, showSkin, underSkin, showHair, playRandom, genders, definition,
            order)
  };

  struct Equipment : BaseBookItem {
    int power = 0, stamina = 0, agility = 0, order = 0;
    RawText elemental, subtypes, abilities, projectileOffset, projectileCenter, exchangeLoot;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    RawList<Asset> lstAsset;
    RawList<RawLink> lstUpgrade, lstReforge;  // the id of what it becomes, by the recipe of that link
    MEMBERS_OF(Equipment, BaseBookItem, power, stamina, agility, order, elemental, subtypes, abilities,
               projectileOffset, projectileCenter, exchangeLoot, modifiers, lstModifier, lstAsset, lstUpgrade,
               lstReforge)
  };

  // What wearing that many pieces of a set adds.
  struct Bonus : BaseBookItem {
    int count = 0;
    RawText abilities;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Bonus, BaseBookItem, count, abilities, modifiers, lstModifier)
  };

  struct EquipmentSet : BaseBookItem {
    int textSize = 0;
    RawList<RawLink> lstEquipment;  // by id
    RawList<Bonus> lstBonus;
    MEMBERS_OF(EquipmentSet, BaseBookItem, textSize, lstEquipment, lstBonus)
  };

  RawList<Subtype> lstSubtype;
  RawList<EquipmentSet> lstEquipmentSet;
  RawList<Equipment> lstEquipment;
  MEMBERS(EquipmentBookData, lstSubtype, (lstEquipmentSet, "equipmentset"), lstEquipment)
};

}  // namespace stelmaran
