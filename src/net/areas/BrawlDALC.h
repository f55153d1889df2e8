/*
 * Sends what a player does in and around a brawl room, from creating, finding or joining one to
 * starting the fight. Each method only packs its arguments under their keys, and the Request it
 * returns goes out when the caller awaits or forgets it.
 */
#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// Rooms in which players gather for a brawl. Its pushes keep the room's window current.
class BrawlDALC : public Area<BrawlDALC, ServerExtension::BRAWL_DALC> {
 public:
  // These numbers go over the wire and count from 0, up to REJOIN as 14, so a new one belongs at
  // the end. CHANGE, REMOVED and BEGIN have no request here.
  enum {
    CREATE,
    JOIN,
    LEAVE,
    SEARCH,
    START,
    CHANGE,
    MESSAGE,
    READY,
    KICK,
    REMOVED,
    ORDER,
    BEGIN,
    INVITE,
    RULES,
    REJOIN,
  };

  // The rules as the room keeps them.
  Request doCreate(int brawlID, int tierID, int difficultyID, ServerObject rules) {
    // `rules` is the method's own copy, and the three ids replace whatever it held under their
    // keys.
    return Send(CREATE, rules.Put(Keys::BRAWL_ID, brawlID)
                            .Put(Keys::BRAWL_TIER_ID, tierID)
                            .Put(Keys::BRAWL_TIER_DIFFICULTY_ID, difficultyID));
  }
  Request doRules(const ServerObject& rules) { return Send(RULES, rules); }
  Request doSearch(int brawlID, int tierID, int difficultyID) {
    return Send(SEARCH, {{Keys::BRAWL_ID, brawlID},
                         {Keys::BRAWL_TIER_ID, tierID},
                         {Keys::BRAWL_TIER_DIFFICULTY_ID, difficultyID}});
  }

  Request doJoin(int index, bool invited) {
    return Send(JOIN, {{Keys::BRAWL_INDEX, index}, {Keys::BRAWL_INVITED, invited}});
  }
  Request doRejoin() { return Send(REJOIN); }
  Request doLeave() { return Send(LEAVE); }
  Request doReady(bool ready) { return Send(READY, {{Keys::BRAWL_READY, ready}}); }
  Request doMessage(const std::string& message) { return Send(MESSAGE, {{Keys::CHAT_MESSAGE, message}}); }

  // Without a name the value is none, not an empty text.
  Request doInvite(int charID, const std::optional<std::string>& name = {}) {
    return Send(INVITE, {{Keys::CHARACTER_ID, charID}, {Keys::CHARACTER_NAME, name}});
  }
  Request doKick(int charID) { return Send(KICK, {{Keys::CHARACTER_ID, charID}}); }
  Request doOrder(const std::vector<int>& order) { return Send(ORDER, {{Keys::BRAWL_PLAYERS, order}}); }
  Request doStart() { return Send(START); }
};

}  // namespace stelmaran
