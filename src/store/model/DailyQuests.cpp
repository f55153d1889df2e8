/*
 * Builds the quest book from the game data and pairs the server's quest states with it.
 * fromServerObject looks each quest up in the book, so Init has to have run before. A quest not
 * found there keeps a null questRef, and Sorted leaves it out.
 */
#include "store/model/DailyQuests.h"

#include "data/RarityBook.h"
#include "items/model/RarityRef.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

DailyQuestRef::DailyQuestRef(int id, const DailyQuestBookData::Quest& raw)
    : BaseRef(id),
      rarityRef(RarityBook::Lookup(raw.rarity.value_or(""))),
      items(ItemData::FromRecords(raw.lstItem)),
      amount(raw.amount) {
  LoadDetails(raw);
}

std::string DailyQuestRef::coloredName() const {
  return rarityRef ? rarityRef->ConvertString(name()) : name();
}

void DailyQuestBook::Clear() { quests.clear(); }

engine::Routine DailyQuestBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& raw : XMLBook::instance().dailyQuestBook->lstQuest) quests.Add(raw.id, raw.id, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

float DailyQuestData::percentage() const {
  if (completed) return 1;
  // 3 of 10 gives 0.3; the casts keep integer division from making it 0, and an amount below 1 is
  // never divided by.
  return progress < 1 || !questRef || questRef->amount < 1 ? 0 : float(progress) / float(questRef->amount);
}

DailyQuests DailyQuests::fromServerObject(const ServerObject& params) {
  DailyQuests all;
  for (const auto& quest : params.GetObjects(DAILY_QUESTS)) {
    int id = quest.GetInt(DAILY_QUEST_ID);
    all.quests.push_back({id, quest.GetInt(DAILY_QUEST_PROGRESS), quest.GetBool(DAILY_QUEST_COMPLETED),
                          quest.GetBool(DAILY_QUEST_LOOTED), DailyQuestBook::Lookup(id)});
  }
  return all;
}

const DailyQuestData* DailyQuests::getQuestDataFromID(int id) const {
  auto found = std::ranges::find(quests, id, &DailyQuestData::id);
  return found == quests.end() ? nullptr : &*found;
}

bool DailyQuests::hasQuestDataLootable() const {
  return std::ranges::any_of(quests, [](auto& quest) { return quest.completed && !quest.looted; });
}

std::vector<DailyQuestData> DailyQuests::Sorted() const {
  auto known = quests;
  // Has to come before the sort, whose key reads questRef.
  std::erase_if(known, [](auto& quest) { return !quest.questRef; });
  std::ranges::stable_sort(known, std::greater(), [](const DailyQuestData& quest) {
    auto* rarity = quest.questRef->rarityRef;
    // High values come first: 12 of 10 not yet completed is 1.2 and stands before a completed
    // quest at 1. Equal shares go by rarity id, 0 for none, then by the higher quest id.
    return std::tuple(quest.percentage(), rarity ? rarity->id : 0, quest.id);
  });
  return known;
}

}  // namespace stelmaran
