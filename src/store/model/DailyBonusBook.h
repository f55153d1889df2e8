#pragma once
#include "data/BaseRef.h"
#include "data/DateRef.h"
#include "data/GameModifier.h"
#include "data/XMLBook.h"
#include "data/records/DailyBonusBookData.h"

namespace stelmaran {

// A bonus for every hero on a weekday, on one date, or both. Days are the server's.
class DailyBonusRef : public BaseRef {
 public:
  enum : int { DAY_SUNDAY, DAY_MONDAY, DAY_TUESDAY, DAY_WEDNESDAY, DAY_THURSDAY, DAY_FRIDAY, DAY_SATURDAY };

  DailyBonusRef(int id, const DailyBonusBookData::Daily& raw);
  static int GetDay(RawText name);  // in any letter case; -1 for none

  bool AppliesAt(DateRef::Date moment) const;
  int64_t GetMillisecondsRemaining() const;  // 0 on other days
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;

  std::optional<DateRef::Date> date;
  int day;
  GameModifiers modifiers;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::string getDayName(int day);
};

// Of several bonuses for one day the first counts.
class DailyBonusBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const DailyBonusRef* GetCurrentBonusRef();
  static const DailyBonusRef* GetNextBonusRef();  // tomorrow's
};

}  // namespace stelmaran
