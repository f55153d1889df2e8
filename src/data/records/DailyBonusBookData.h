/*
 * Two separate roots: bonuses tied to a weekday or a date, which give modifiers, and quests with a
 * goal amount, which give items.
 */
#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "DailyBonusBook.xml": the bonuses of weekdays and single dates.
struct DailyBonusBookData : BaseBook {
  struct Daily : BaseBookItem {
    // Both are plain text and may both be filled; which one wins is for the reader to decide.
    RawText day, date;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Daily, BaseBookItem, day, date, modifiers, lstModifier)
  };

  RawList<Daily> lstDaily;
  MEMBERS(DailyBonusBookData, lstDaily)
};

// "DailyQuestBook.xml".
struct DailyQuestBookData : BaseBook {
  struct Quest : BaseBookItem {
    int amount = 0;
    RawText available, value, starter;
    // Quantities are text and must be converted before they are counted.
    RawList<RawItem> lstItem;
    MEMBERS_OF(Quest, BaseBookItem, amount, available, value, starter, lstItem)
  };

  RawList<Quest> lstQuest;
  MEMBERS(DailyQuestBookData, lstQuest)
};

}  // namespace stelmaran
