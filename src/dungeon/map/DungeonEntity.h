#pragma once
#include "core/Messenger.h"
#include "core/util/Json.h"
#include "data/GameModifier.h"
#include "net/ServerObject.h"

namespace engine {
class Object;
}

namespace stelmaran {

class CharacterData;
class FamiliarRef;

// A member of a party, as the run has left it: health, shield and meter last from one battle to the next.
class DungeonEntity : public Messenger {
 public:
  enum Type : int { TYPE_PLAYER = 1, TYPE_FAMILIAR = 3 };  // as in battles; in a team a familiar is 2
  static constexpr std::string_view ENTITY_HEALTH = "ENTITY_HEALTH", ENTITY_SHIELD = "ENTITY_SHIELD",
                                    ENTITY_METER = "ENTITY_METER", CONSUMABLE_CHANGE = "CONSUMABLE_CHANGE",
                                    ENTITY_UPDATE = "ENTITY_UPDATE";

  DungeonEntity(int index, int id, int type, std::shared_ptr<CharacterData> characterData = {})
      : index(index), id(id), type(type), characterData(std::move(characterData)) {}
  static std::shared_ptr<DungeonEntity> FromServerObject(const ServerObject& record);
  void ReadStats(const ServerObject& record);  // with its snapshot; announces nothing
  void ReadBars(const ServerObject& record);   // health, shield and meter

  void SetHealth(int current, int total);
  void SetShield(int current, int total);
  void SetMeter(int value);
  void SetConsumables(int value);

  bool IsDead() const { return healthCurrent < 1; }
  std::string name() const;
  const FamiliarRef* familiarRef() const;  // none for a hero
  GameModifiers GetModifiers() const;
  engine::Object* getAsset(float scale, engine::Object* parent) const;  // a new figure, if it has one
  Json statEntityFamiliar() const;

  const int index;  // by which the server names it, wherever it walks
  const int id, type;
  int power = 0, stamina = 0, agility = 0;
  int healthCurrent = 0, healthTotal = 0, shieldCurrent = 0, shieldTotal = 0;
  int meter = 0;
  int consumables = 0;  // how many more it may use in this dungeon
  std::shared_ptr<CharacterData> characterData;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool IsAlive() const { return !IsDead(); }
};

}  // namespace stelmaran
