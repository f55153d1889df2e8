#include "core/util/Format.h"

#include <fmt/chrono.h>

#include "core/Lookups.h"
#include "core/util/Parse.h"
#include "core/util/Pattern.h"

namespace stelmaran::Util {

namespace {

struct Unit {
  int seconds;
  const char *one, *many;
  const char *shortOne = one, *shortMany = many;
};

constexpr Unit year{365 * DAY_SECONDS, "time_format_year", "time_format_years"};
constexpr Unit month{30 * DAY_SECONDS, "time_format_month", "time_format_months"};
constexpr Unit week{7 * DAY_SECONDS, "time_format_week", "time_format_weeks"};
constexpr Unit day{DAY_SECONDS, "time_format_day", "time_format_days"};
constexpr Unit hour{3600, "time_format_hour", "time_format_hours"};
constexpr Unit minute{60, "time_format_minute", "time_format_minutes", "time_format_minute_short",
                      "time_format_minutes_short"};
constexpr Unit second{1, "time_format_second", "time_format_seconds", "time_format_second_short",
                      "time_format_seconds_short"};

std::string Words(const Unit& unit, int count) {
  return Lookups::Get().getString(count == 1 ? unit.one : unit.many, {NumberFormat(count)}, false);
}

std::string ShortWords(const Unit& unit, int count) {
  return Lookups::Get().getString(count == 1 ? unit.shortOne : unit.shortMany, {fmt::to_string(count)},
                                  false);
}

std::string Grouped(std::string digits) {
  size_t end = std::min(digits.find('.'), digits.size()), begin = digits.starts_with('-');
  for (; end > begin + 3; end -= 3) digits.insert(end - 3, ",");
  return digits;
}

// "1.23 million"; none for a number that is written out.
std::optional<std::string> Abbreviated(double number, bool shortbool, double divide) {
  constexpr std::pair<int, const char*> steps[] = {{BILLION, "number_abbreviation_billion"},
                                                   {MILLION, "number_abbreviation_million"},
                                                   {THOUSAND, "number_abbreviation_thousand"}};
  for (auto [size, link] : steps)
    if (number >= size && (size > THOUSAND || shortbool))
      return Lookups::Get().getString(link, {fmt::to_string(std::floor(number * divide / size) / divide)},
                                      false);
  return {};
}

DateTime FromClock(std::chrono::sys_days day, int hour, int minute, int second) {
  return day + std::chrono::hours(hour) + std::chrono::minutes(minute) + std::chrono::seconds(second);
}

}  // namespace

std::string NumberFormat(double number, bool abbreviate, bool shortbool, double divide) {
  if (auto text = abbreviate ? Abbreviated(number, shortbool, divide) : std::nullopt) return *text;
  std::string digits = fmt::format("{:.2f}", std::round(number * 100) / 100);
  if (digits.ends_with(".00")) return Grouped(digits == "-0.00" ? "0" : digits.substr(0, digits.size() - 3));
  return Grouped(digits.substr(0, digits.size() - digits.ends_with('0')));
}

std::string QuantityFormat(int64_t quantity) { return NumberFormat(quantity, true, true, 10); }

std::string NumberFormat(int64_t number, bool abbreviate, bool shortbool, double divide) {
  if (auto text = abbreviate ? Abbreviated(double(number), shortbool, divide) : std::nullopt) return *text;
  return Grouped(fmt::to_string(number));
}

std::string TimeFormat(int seconds, bool isLong) {
  seconds = std::max(seconds, 0);
  isLong = isLong && seconds > 0;
  const std::pair<const Unit&, int> parts[] = {{day, seconds / DAY_SECONDS},
                                               {hour, seconds / 3600 % 24},
                                               {minute, seconds / 60 % 60},
                                               {second, seconds % 60}};
  std::string text;
  for (auto& [unit, count] : parts) {
    if (isLong && text.empty())
      text = count ? Words(unit, count) + " " : "";
    else if (unit.seconds < 3600)
      text += DoubleDigitFormat(count) + (unit.seconds > 1 ? ":" : "");
    else if (count)
      text += fmt::format("{}:", count);
  }
  return text.starts_with('0') ? text.substr(1) : text;
}

std::string TimeFormatShort(int time) {
  for (auto* unit : {&year, &month, &week, &day, &hour, &minute})
    if (time >= unit->seconds) return Words(*unit, time / unit->seconds);
  return Words(second, std::max(time, 0));
}

std::string TimeFormatClean(float seconds) {
  std::string text;
  auto left = int64_t(std::nearbyint(std::max(seconds, 0.f)));
  for (auto* unit : {&day, &hour, &minute, &second}) {
    int count = int(left / unit->seconds);
    left %= unit->seconds;
    if (count == 0) continue;
    if (!text.empty()) return text + " " + ShortWords(*unit, count);
    text = unit == &second ? Words(second, count) : ShortWords(*unit, count);
  }
  return text;
}

std::string DoubleDigitFormat(unsigned num) { return fmt::format("{:02}", num); }

// Left to itself, fmt 9 would write the moment by the clock of this device.
std::string dateFormat(DateTime date) { return fmt::format(DATE_FORMATTER, fmt::gmtime(date)); }

std::optional<DateTime> GetDateFromString(std::string_view text) {
  static const Pattern pattern(R"((\d{1,4})[-/](\d{1,2})[-/](\d{1,4}))"
                               R"((?:[T ]+(\d{1,2}):(\d\d)(?::(\d\d)(?:\.(\d{1,3})\d*)?)?(?: *([AP])M)?)?)"
                               R"( *(?:Z|GMT|UTC|([+-])(\d\d):?(\d\d))?)");
  auto match = pattern.Match(Trim(text));
  if (!match) return {};
  auto& groups = *match;
  auto number = [&](int group) { return ToNumber<int>(groups[group]).value_or(0); };

  int year = number(1), month = number(2), day = number(3), hour = number(4), minute = number(5),
      second = number(6);
  if (groups[1].size() < 4) std::tie(month, day, year) = std::tuple(year, month, day);
  if (!groups[8].empty()) hour = hour % 12 + (ToUpper(groups[8]) == "P" ? 12 : 0);
  auto date = std::chrono::year(year) / month / day;
  if (year < 1000 || !date.ok() || hour > 23 || minute > 59 || second > 59) return {};

  auto fraction = std::chrono::milliseconds(ToNumber<int>((groups[7] + "000").substr(0, 3)).value_or(0));
  auto offset = std::chrono::hours(number(10)) + std::chrono::minutes(number(11));
  DateTime moment = FromClock(date, hour, minute, second) + fraction;
  return groups[9] == "-" ? moment + offset : moment - offset;
}

DateTime localizeDate(DateTime date) {
  auto seconds = std::chrono::floor<std::chrono::seconds>(date);
  std::tm clock = fmt::localtime(std::chrono::system_clock::to_time_t(seconds));
  auto day = std::chrono::year(clock.tm_year + 1900) / (clock.tm_mon + 1) / clock.tm_mday;
  return FromClock(day, clock.tm_hour, clock.tm_min, clock.tm_sec) + (date - seconds);
}

float roundToNearest(float roundTo, float value) { return std::nearbyint(value / roundTo) * roundTo; }
double roundedValue(double value, double decimals) { return std::nearbyint(value * decimals) / decimals; }
bool multiple(float number, float multiple) { return std::fmod(number, multiple) == 0; }
bool isNaNOrInfinity(double value) { return !std::isfinite(value); }

}  // namespace stelmaran::Util
