#pragma once
#include "character/model/teams/Teams.h"

namespace stelmaran {

// A team in the making: as many slots as its rules have, in groups where they say so.
class TeamLineup {
 public:
  // With those of the saved team who may still come, else with the hero alone.
  TeamLineup(int type, TeamRules rules);

  int type() const { return team.type; }
  const TeamRules& rules() const { return team.teamRules; }
  const TeamData::Slots& slots() const { return team.teammates; }
  int size() const { return int(slots().size()); }
  TeammateData::List members() const { return team.members(); }
  bool grouped() const { return rules().size > 0 && rules().size < rules().slots; }
  bool isFull() const { return std::ssize(members()) == size(); }
  bool hasGaps() const;  // somebody stands behind an empty slot
  int total() const;

  // These give everybody the loadout that is marked for this kind of battle, or none.
  void Fill(const TeammateData::List& members);
  void Clear();  // of all but the hero
  void Put(int slot, const TeammateData& member);

  void Remove(int slot) { team.teammates.at(slot).reset(); }
  void Swap(int slot, int other);  // nothing outside the team
  void CloseGaps();
  void SetLoadout(int slot, int64_t loadoutID);

  // The candidates that can still join, each kind once.
  static TeammateData::List Joinable(const TeammateData::List& candidates, const TeammateData::List& used,
                                     const TeamRules& rules);

 private:
  bool MayStay(const TeammateData& member, const TeammateData::List& kept) const;
  void ResetLoadouts();

  TeamData team;
};

}  // namespace stelmaran
