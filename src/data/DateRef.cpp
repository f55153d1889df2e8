/*
 * Sets both ends of a DateRef from texts, and supplies the device clock as the first serverDate.
 */
#include "data/DateRef.h"

#include "core/D.h"
#include "engine/system/WallClock.h"

namespace stelmaran {

std::function<DateRef::Date()> DateRef::serverDate = [] {
  return std::chrono::time_point_cast<std::chrono::milliseconds>(engine::WallClock::Now());
};

void DateRef::SetDates(std::optional<std::string_view> start, std::optional<std::string_view> end) {
  // Two equal ends leave no moment between them, so getActive is false.
  if (!start || !end) return SetDates(Date(), Date());
  auto from = Util::GetDateFromString(*start), until = Util::GetDateFromString(*end);
  // Only the unreadable side falls back to the default date; the other keeps its value.
  if (!from || !until) D::LogWarning(D::DATA, fmt::format("No dates: {} to {}", *start, *end));
  SetDates(from.value_or(Date()), until.value_or(Date()));
}

}  // namespace stelmaran
