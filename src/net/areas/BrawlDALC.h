#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// Rooms in which players gather for a brawl. Its pushes keep the room's window current.
class BrawlDALC : public Area<BrawlDALC, ServerExtension::BRAWL_DALC> {
 public:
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
  void doCreate(int brawlID, int tierID, int difficultyID, ServerObject rules) {
    Send(CREATE, rules.Put(Keys::BRAWL_ID, brawlID)
                     .Put(Keys::BRAWL_TIER_ID, tierID)
                     .Put(Keys::BRAWL_TIER_DIFFICULTY_ID, difficultyID));
  }
  void doRules(const ServerObject& rules) { Send(RULES, rules); }
  void doSearch(int brawlID, int tierID, int difficultyID) {
    Send(SEARCH, {{Keys::BRAWL_ID, brawlID},
                  {Keys::BRAWL_TIER_ID, tierID},
                  {Keys::BRAWL_TIER_DIFFICULTY_ID, difficultyID}});
  }

  void doJoin(int index, bool invited) {
    Send(JOIN, {{Keys::BRAWL_INDEX, index}, {Keys::BRAWL_INVITED, invited}});
  }
  void doRejoin() { Send(REJOIN); }
  void doLeave() { Send(LEAVE); }
  void doReady(bool ready) { Send(READY, {{Keys::BRAWL_READY, ready}}); }
  void doMessage(const std::string& message) { Send(MESSAGE, {{Keys::CHAT_MESSAGE, message}}); }

  void doInvite(int charID, const std::optional<std::string>& name = {}) {
    Send(INVITE, {{Keys::CHARACTER_ID, charID}, {Keys::CHARACTER_NAME, name}});
  }
  void doKick(int charID) { Send(KICK, {{Keys::CHARACTER_ID, charID}}); }
  void doOrder(const std::vector<int>& order) { Send(ORDER, {{Keys::BRAWL_PLAYERS, order}}); }
  void doStart() { Send(START); }
};

}  // namespace stelmaran
