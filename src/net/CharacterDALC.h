#pragma once
#include "net/BaseDALC.h"
#include "net/ServerExtension.h"

namespace stelmaran {

// Every request about the player's own hero.
class CharacterDALC : public Area<CharacterDALC, ServerExtension::CHARACTER_DALC> {
 public:
  enum {
    DAILY_QUEST_CHECK = 13,
  };

  void doDailyQuestCheck() { Send(DAILY_QUEST_CHECK); }  // answered as GameDALC::DAILY_QUESTS_UPDATE
};

}  // namespace stelmaran
