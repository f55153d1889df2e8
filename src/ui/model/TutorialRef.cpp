/*
 * Parses a tutorial record's text properties into numbers and weighs them against the playing
 * hero. IsDue looks a record up by its type and asks for both the flag conditions, which read
 * progress, and the item conditions, which read the inventory. A bound that is not given becomes
 * -1 and is skipped.
 */
#include "ui/model/TutorialRef.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "data/HeroFacts.h"
#include "data/VariableBook.h"

namespace stelmaran {

namespace {

// A negative zone stands for 1 and a negative node for 12, so a record with only zone 3 asks about
// node 12 of zone 3. A node that is not found counts as not completed.
bool HasCompletedNode(int zone, int node) {
  constexpr int firstZone = 1, lastNode = 12;
  auto place = HeroFacts::Get().node(zone < 0 ? firstZone : zone, node < 0 ? lastNode : node);
  return place && place->completed;
}

}  // namespace

TutorialRef::TutorialRef(const VariableBookData::Tutorial& raw)
    : type(raw.type.value_or("")),
      minZone(Util::GetIntFromStringProperty(raw.minZone, -1)),
      minNode(Util::GetIntFromStringProperty(raw.minNode, -1)),
      maxZone(Util::GetIntFromStringProperty(raw.maxZone, -1)),
      maxNode(Util::GetIntFromStringProperty(raw.maxNode, -1)),
      requiredItemType(Util::GetIntFromStringProperty(raw.requiredItemType, -1)),
      requiredItemSubtype(Util::GetIntFromStringProperty(raw.requiredItemSubtype, -1)),
      requiredItemQty(Util::GetIntFromStringProperty(raw.requiredItemQty, 0)) {}

bool TutorialRef::IsDue(std::string_view type) {
  auto* record = VariableBook::LookUpTutorial(type);
  return record && record->areConditionsMet();
}

bool TutorialRef::isMinFlagConditionMet() const {
  return (minZone < 0 && minNode < 0) || HasCompletedNode(minZone, minNode);
}

// A node bound goes before a zone bound. With only maxZone 3, a hero with 2 zones completed still
// passes and one with 3 does not. Without a hero, 0 zones count.
bool TutorialRef::isMaxFlagConditionMet() const {
  if (maxNode >= 0) return !HasCompletedNode(maxZone, maxNode);
  auto* hero = Character::Playing();
  return maxZone < 0 || (hero ? hero->zoneCompleted() : 0) < maxZone;
}

// The entries of the list are counted, not the pieces in them.
bool TutorialRef::areItemConditionsMet() const {
  if (requiredItemType < 0) return true;
  auto* hero = Character::Playing();
  return (hero ? std::ssize(hero->inventory.GetItemsByType(requiredItemType, requiredItemSubtype)) : 0) >=
         requiredItemQty;
}

}  // namespace stelmaran
