/*
 * Turns the daily bonus records into refs and finds the one that applies today or tomorrow. Init
 * gives each bonus its position as its id, and BonusAt takes the first in that order that applies
 * at a moment. The pointers it hands out lead into the deque, so they hold until Clear or another
 * Init.
 */
#include "store/model/DailyBonusBook.h"

#include "assets/AssetLoader.h"
#include "assets/AssetURL.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "net/ServerExtension.h"

namespace stelmaran {

namespace {

std::deque<DailyBonusRef> dailyBonuses;

const DailyBonusRef* BonusAt(DateRef::Date moment) {
  auto found = std::ranges::find_if(dailyBonuses, [&](auto& bonus) { return bonus.AppliesAt(moment); });
  return found == dailyBonuses.end() ? nullptr : &*found;
}

}  // namespace

DailyBonusRef::DailyBonusRef(int id, const DailyBonusBookData::Daily& raw)
    : BaseRef(id),
      date(raw.date ? Util::GetDateFromString(*raw.date) : std::nullopt),
      day(GetDay(raw.day)),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
  LoadDetails(raw);
}

int DailyBonusRef::GetDay(RawText name) {
  static constexpr std::string_view DAYS[] = {"sunday",   "monday", "tuesday", "wednesday",
                                              "thursday", "friday", "saturday"};
  if (!name) return -1;
  // The place in DAYS is the result, so its order has to match the enum and the C count of
  // weekdays, Sunday 0 to Saturday 6.
  auto found = std::ranges::find(DAYS, Util::ToLower(*name));
  if (found != std::end(DAYS)) return int(found - DAYS);
  D::LogWarning("data", fmt::format("DailyBonusBook.xml: '{}' is no weekday, leaving it out", *name));
  return -1;
}

std::string DailyBonusRef::getDayName(int day) {
  return Language::GetString(fmt::format("day_{}_name", day));
}

bool DailyBonusRef::AppliesAt(DateRef::Date moment) const {
  using namespace std::chrono;
  sys_days today(floor<days>(moment).time_since_epoch());
  // Either match is enough, and the time of day doesn't count. A day of -1 never equals a weekday,
  // as those run from 0 to 6.
  if (date && floor<days>(*date) == floor<days>(moment)) return true;
  return day == int(weekday(today).c_encoding());
}

int64_t DailyBonusRef::GetMillisecondsRemaining() const {
  // Counts to the end of today even when the bonus applies tomorrow as well.
  return AppliesAt(DateRef::Now()) ? ServerExtension::instance().GetMillisecondsTillDayEnds() : 0;
}

std::shared_ptr<const engine::Sprite> DailyBonusRef::GetSpriteIcon() const {
  return AssetLoader::GetSpriteAsset(AssetURL::DAILY_ICON, icon());
}

void DailyBonusBook::Clear() { dailyBonuses.clear(); }

engine::Routine DailyBonusBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& raw : XMLBook::instance().dailyBonusBook->lstDaily)
    dailyBonuses.emplace_back(dailyBonuses.size(), raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const DailyBonusRef* DailyBonusBook::GetCurrentBonusRef() { return BonusAt(DateRef::Now()); }
const DailyBonusRef* DailyBonusBook::GetNextBonusRef() {
  return BonusAt(DateRef::Now() + std::chrono::days(1));
}

}  // namespace stelmaran
