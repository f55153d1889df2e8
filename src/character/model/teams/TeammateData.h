#pragma once
#include "character/model/CharacterStats.h"
#include "net/ServerObject.h"

namespace stelmaran {

class CharacterData;
class FamiliarRef;
struct TeamRules;

// A member of a team: a player's hero or a familiar, with the gear loadout chosen for it. Who it is and how
// strong is looked up when it is first asked for.
class TeammateData {
 public:
  static constexpr int TYPE_PLAYER = 1, TYPE_FAMILIAR = 2;
  using List = std::vector<TeammateData>;

  TeammateData(int id, int type, int64_t armoryID = -1) : id(id), type(type), armoryID(armoryID) {}
  bool Is(const TeammateData& other) const { return id == other.id && type == other.type; }
  bool isOwnHero() const;

  // One of the two, or neither: a friend may have gone.
  const FamiliarRef* familiarRef() const;
  const std::shared_ptr<CharacterData>& characterData() const;
  bool exists() const { return familiarRef() || characterData(); }

  int level() const;         // a familiar has the hero's
  std::string name() const;  // a familiar's in its colour
  std::string nameColorless() const;
  std::string nameColorlessOnly() const;  // nor with a guild's initials
  engine::Vector2 selectOffset() const;
  float selectScale() const;
  engine::Object* getAsset(
      float scale = 1) const;  // a new figure, on foot and in its loadout; none without a look

  const CharacterStats& stats() const;
  int power() const { return stats().power; }
  int stamina() const { return stats().stamina; }
  int agility() const { return stats().agility; }
  int total() const { return stats().total(); }
  void RecarculateStats(bool forceCalc = false) const;
  CharacterStats statsUnder(const TeamRules& rules) const;  // with which it fights there

  void SetArmoryID(int64_t loadoutID);  // it wears that loadout; below 1: its own gear again
  void SetBattleType(int battleType);   // a player without a loadout takes the first one marked for it

  static TeammateData fromServerObject(const ServerObject& params);  // never with a loadout
  ServerObject toServerObject() const;
  // Under the key that every request with a team uses.
  static List listFromServerObject(const ServerObject& params);
  static ServerObject& listToServerObject(ServerObject& params, const List& teammates);
  static bool listHasTeammate(const List& teammates, int id, int type);
  // As "id:type".
  std::string toString() const;
  static std::optional<TeammateData> fromString(std::string_view text);

  int id, type;
  int64_t armoryID;  // below 1: none

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::string listToString(const List& teammates);  // as "id:type,id:type"
  static List listFromString(std::string_view text);
  std::string typeName() const { return type == TYPE_PLAYER ? "Player" : "Familiar"; }

 private:
  void SetCharacterDataArmory() const;

  mutable std::shared_ptr<CharacterData> snapshot;  // its own, since a loadout changes it
  mutable std::optional<CharacterStats> totals;
};

}  // namespace stelmaran
