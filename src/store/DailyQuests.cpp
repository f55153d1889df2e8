/*
 * Reads the server's daily quests into a list, joins each with its game data by id, and finds
 * entries by that id.
 */
#include "store/DailyQuests.h"

#include "items/RarityRef.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::string DailyQuestRef::coloredName() const {
  return rarityRef ? rarityRef->ConvertString(name()) : name();
}

DailyQuests DailyQuests::fromServerObject(const ServerObject& params) {
  DailyQuests all;
  for (const auto& quest : params.GetObjects(DAILY_QUESTS)) {
    int id = quest.GetInt(DAILY_QUEST_ID);
    // A quest unknown to the game data stays in the list with a null questRef, so test it before
    // use.
    all.quests.push_back({id, quest.GetInt(DAILY_QUEST_PROGRESS), quest.GetBool(DAILY_QUEST_COMPLETED),
                          quest.GetBool(DAILY_QUEST_LOOTED), DailyQuestBook::Lookup(id)});
  }
  return all;
}

const DailyQuestData* DailyQuests::getQuestDataFromID(int id) const {
  auto found = std::ranges::find(quests, id, &DailyQuestData::id);
  // The pointer leads into the vector and is valid only until quests changes or goes away.
  return found == quests.end() ? nullptr : &*found;
}

}  // namespace stelmaran
