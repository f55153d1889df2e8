#pragma once
#include <vector>

#include "core/util/Parse.h"

namespace stelmaran {

class FamiliarRef;
class RarityRef;
class ServerObject;

// Who may join a team, and how many. What an event adds to them is never sent.
struct TeamRules {
  static TeamRules fromServerObject(const ServerObject& params);
  ServerObject& toServerObject(ServerObject& params) const;
  static constexpr int MOST_SLOTS = 1000;  // more than anybody has friends and guildmates
  // Of any raw record with these attributes as texts. One slot, open to all, unless it says otherwise.
  static TeamRules FromRecord(const auto& raw) {
    int slots = std::min(Util::GetIntFromStringProperty(raw.slots, 1), MOST_SLOTS);
    return {.slots = slots,
            .size = Util::GetIntFromStringProperty(raw.size, slots),
            .allowFamiliars = Util::GetBoolFromStringProperty(raw.allowFamiliars, true),
            .allowFriends = Util::GetBoolFromStringProperty(raw.allowFriends, true),
            .allowGuildmates = Util::GetBoolFromStringProperty(raw.allowGuildmates, true),
            .statBalance = Util::GetBoolFromStringProperty(raw.statBalance)};
  }

  bool matches(const TeamRules& other) const;  // in all that is sent
  void setModifiers(float mult, std::vector<const RarityRef*> rarities,
                    std::vector<const FamiliarRef*> added);
  bool hasFamiliarAdded(const FamiliarRef& familiar) const;
  float getFamiliarMult(const FamiliarRef& familiar) const;

  int slots = 0;
  int size = 0;  // of a group; a team with more slots has several
  bool allowFamiliars = false, allowFriends = false, allowGuildmates = false;
  bool statBalance = false;           // every player is as strong as the hero, in its own proportions
  bool allowPlayerMultiHero = false;  // several heroes of one player

  float familiarMult = 1;
  std::vector<const RarityRef*> familiarRarities{};  // for which it counts; without any, for all
  std::vector<const FamiliarRef*> familiarsAdded{};  // lent to everybody
};

}  // namespace stelmaran
