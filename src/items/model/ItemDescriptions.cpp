/*
 * Collects the game modifiers that an item or an owned thing brings and takes from them the values
 * for the placeholders in its texts. ModifiersOf asks owned mounts, enchants and augments
 * themselves and sends other rows to ModifiersOfKind, which goes by the class of the definition.
 * The description values are drawn from the first modifiers that carry texts, triggers or an
 * ability.
 */
#include "items/model/ItemDescriptions.h"

#include "battle/model/AbilityRef.h"
#include "battle/model/BattleTriggerRef.h"
#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "character/model/slots/Enchants.h"
#include "character/model/slots/RuneBook.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/Mounts.h"
#include "items/model/equipment/EquipmentRef.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/BobberBook.h"

namespace stelmaran {

namespace {

GameModifiers ModifiersOfKind(const ItemRef& item) {
  if (auto* equipment = dynamic_cast<const EquipmentRef*>(&item)) return equipment->modifiers();
  if (auto* familiar = dynamic_cast<const FamiliarRef*>(&item)) return familiar->modifiers();
  if (auto* mount = dynamic_cast<const MountRef*>(&item)) return mount->getGameModifiers();
  if (auto* rune = dynamic_cast<const RuneRef*>(&item)) return rune->modifiers();
  if (auto* bait = dynamic_cast<const BaitRef*>(&item)) return bait->modifiers;
  if (auto* bobber = dynamic_cast<const BobberRef*>(&item)) return bobber->modifiers;
  return {};
}

}  // namespace

GameModifiers ModifiersOf(const BaseModelData& row) {
  if (auto* mount = dynamic_cast<const MountData*>(&row)) return mount->getGameModifiers();
  if (auto* enchant = dynamic_cast<const EnchantData*>(&row)) return enchant->getGameModifiers();
  if (auto* augment = dynamic_cast<const AugmentData*>(&row)) {
    // The rank of an augment is worked out from the hero's familiar stable; with no hero playing
    // it is asked for with null.
    auto* hero = Character::Playing();
    return augment->getGameModifiers(augment->getRank(hero ? hero->familiarStable().get() : nullptr));
  }
  return row.itemRef() ? ModifiersOfKind(*row.itemRef()) : GameModifiers();
}

// Owned augments, runes, equipment and familiars fill the modifiers; for other items, such as
// mounts, they stay empty.
Util::DescriptionValues Util::DescriptionValuesOf(const ItemRef& item, int power, const BaseModelData* row) {
  DescriptionValues values;
  GameModifiers modifiers;
  auto* rune = dynamic_cast<const RuneRef*>(&item);
  if (dynamic_cast<const AugmentData*>(row)) {
    modifiers = ModifiersOf(*row);
    if (auto* first = GameModifier::getFirstModifier(modifiers)) values.texts.push_back(first->values);
    values.texts.push_back(GameModifier::getFirstConditionModifierValues(modifiers));
  } else if (rune || dynamic_cast<const EquipmentRef*>(&item) || dynamic_cast<const FamiliarRef*>(&item)) {
    modifiers = ModifiersOfKind(item);
  }
  // A rune brings its own text values, which take the place of the trigger chances; its ability is
  // still looked up below.
  if (rune) {
    values.texts.push_back(rune->values);
  } else if (auto* triggers = GameModifier::getFirstTriggers(modifiers)) {
    for (const auto& trigger : *triggers) values.triggers.push_back(trigger.perc);
  }
  if (auto* ability = GameModifier::getFirstAbility(modifiers))
    values.ability = ability->getDescriptionValues(power);
  return values;
}

// Without a familiar the power is 0. Passing the augment as the row selects the branch for owned
// augments above.
Util::DescriptionValues Util::DescriptionValuesOf(const AugmentData& augment) {
  int power = augment.familiarRef ? augment.familiarRef->getStats().power : 0;
  return DescriptionValuesOf(*augment.augmentRef, power, &augment);
}

// A null row, or one that isn't an augment, gives a null cast, and the description is parsed with
// no values.
std::string Util::ParseModifierString(const GameModifier& modifier, const BaseModelData* row) {
  auto* augment = dynamic_cast<const AugmentData*>(row);
  return ParseModifierString(modifier.desc(), augment ? DescriptionValuesOf(*augment) : DescriptionValues());
}

}  // namespace stelmaran
