/*
 * Holds the state of one party member and tells its listeners when that changes. Server records
 * enter through ReadStats and ReadBars, both for a new member and for later updates. What a member
 * looks like, is called and is modified by comes from the familiar's definition or from the hero's
 * snapshot, depending on its type.
 */
#include "dungeon/map/DungeonEntity.h"

#include "assets/AssetDisplayRef.h"
#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/AugmentBook.h"
#include "character/model/slots/Augments.h"
#include "companions/model/FamiliarBook.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::shared_ptr<DungeonEntity> DungeonEntity::FromServerObject(const ServerObject& record) {
  auto entity =
      std::make_shared<DungeonEntity>(record.GetInt(DUNGEON_ENTITY_INDEX), record.GetInt(DUNGEON_ENTITY_ID),
                                      record.GetInt(DUNGEON_ENTITY_TYPE));
  // Nobody can be listening to a member this new, so the broadcasts of these calls reach no one.
  entity->ReadStats(record);
  entity->ReadBars(record);
  entity->SetConsumables(record.GetInt(DUNGEON_ENTITY_CONSUMABLES));
  return entity;
}

void DungeonEntity::ReadStats(const ServerObject& record) {
  power = record.GetInt(DUNGEON_ENTITY_POWER);
  stamina = record.GetInt(DUNGEON_ENTITY_STAMINA);
  agility = record.GetInt(DUNGEON_ENTITY_AGILITY);
  // A record without a hero keeps the earlier snapshot. As nothing is broadcast here, a caller
  // updating a member on display needs ReadBars or an event of its own to have it redrawn.
  if (auto hero = CharacterData::fromServerObject(record)) characterData = std::move(hero);
}

// Each setter broadcasts at once, so a listener to the health event still sees the old shield and
// meter.
void DungeonEntity::ReadBars(const ServerObject& record) {
  SetHealth(record.GetInt(DUNGEON_ENTITY_HEALTH_CURRENT), record.GetInt(DUNGEON_ENTITY_HEALTH_TOTAL));
  SetShield(record.GetInt(DUNGEON_ENTITY_SHIELD_CURRENT), record.GetInt(DUNGEON_ENTITY_SHIELD_TOTAL));
  SetMeter(record.GetInt(DUNGEON_ENTITY_METER));
}

// Both numbers are stored before the broadcast, so listeners never see a new value against an old
// total. Values are neither clamped nor compared with the previous ones.
void DungeonEntity::SetHealth(int current, int total) {
  healthCurrent = current;
  healthTotal = total;
  Broadcast(ENTITY_HEALTH);
}

void DungeonEntity::SetShield(int current, int total) {
  shieldCurrent = current;
  shieldTotal = total;
  Broadcast(ENTITY_SHIELD);
}

void DungeonEntity::SetMeter(int value) {
  meter = value;
  Broadcast(ENTITY_METER);
}

void DungeonEntity::SetConsumables(int value) {
  consumables = value;
  Broadcast(CONSUMABLE_CHANGE);
}

// The type is checked first because a hero's id means nothing in the familiars' book.
const FamiliarRef* DungeonEntity::familiarRef() const {
  return type == TYPE_FAMILIAR ? FamiliarBook::Lookup(id) : nullptr;
}

// Question marks stand for a familiar that the book doesn't know and for a hero without a
// snapshot.
std::string DungeonEntity::name() const {
  if (auto* familiar = familiarRef()) return familiar->coloredName();
  return type == TYPE_PLAYER && characterData ? characterData->parsedName() : "???";
}

GameModifiers DungeonEntity::GetModifiers() const {
  if (auto* familiar = familiarRef()) return familiar->modifiers();
  return type == TYPE_PLAYER && characterData ? characterData->getModifiers() : GameModifiers();
}

// Returns null if there is nothing to draw, which includes a familiar without a display.
engine::Object* DungeonEntity::getAsset(float scale, engine::Object* parent) const {
  engine::Object* figure = nullptr;
  if (auto* familiar = familiarRef(); familiar && familiar->displayRef()) {
    figure = familiar->displayRef()->getAsset(true, scale, parent);
  } else if (auto* hero = type == TYPE_PLAYER && characterData
                              ? characterData->toCharacterDisplay({.scale = scale})
                              : nullptr) {
    // The hero's display is made without a parent, so it is attached and moved to the parent's
    // origin here; a familiar's gets its parent on creation.
    figure = hero->object();
    figure->SetParent(parent);
    figure->SetLocalPosition({});
  }
  if (figure) figure->GetOrAdd<SWFAsset>();
  return figure;
}

// A hero yields an empty object.
Json DungeonEntity::statEntityFamiliar() const {
  const FamiliarRef* familiar = familiarRef();
  if (!familiar) return Json::object();
  const Character* hero = Character::Playing();
  // Looks at the playing character's augments. With any in this familiar's slots, the keys become
  // familiar_aug_itemType and familiar_aug_rarity, while familiar_name stays as it is.
  bool augmented = hero && hero->augments && !hero->augments->getFamiliarAugmentSlots(familiar).empty();
  const char* prefix = augmented ? "familiar_aug" : "familiar";
  return {{"familiar_name", familiar->statName()},
          {fmt::format("{}_itemType", prefix), familiar->itemType()},
          {fmt::format("{}_rarity", prefix), familiar->rarity()}};
}

}  // namespace stelmaran
