#pragma once
#include <chrono>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>

// Numbers, durations and dates as the windows show them. The unit words come from language texts.
namespace stelmaran::Util {

using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

inline constexpr int DAY_SECONDS = 86400, DAY_MILLISECONDS = 86400000;
inline constexpr int THOUSAND = 1000, MILLION = 1000000, BILLION = 1000000000, DECIMALS = 2;

// Grouped digits, or from a million on "1.23 million", cut to 1/divide, never rounded up. `shortbool`
// abbreviates thousands too.
std::string NumberFormat(double number, bool abbreviate = true, bool shortbool = false, double divide = 100);
std::string NumberFormat(int64_t number, bool abbreviate, bool shortbool, double divide);
std::string NumberFormat(std::integral auto number, bool abbreviate = true, bool shortbool = false,
                         double divide = 100) {
  return NumberFormat(int64_t(number), abbreviate, shortbool, divide);
}

// Of items, on their icons: "950", "12.3k".
std::string QuantityFormat(int64_t quantity);

std::string TimeFormat(int seconds, bool isLong = false);  // "1:02:05"; long words the largest unit
std::string TimeFormatShort(int time);                     // the largest unit, from years down
std::string TimeFormatClean(float seconds);                // the two largest units, "" for nothing left
std::string DoubleDigitFormat(unsigned num);

inline constexpr char DATE_FORMATTER[] = "{:%m/%d/%Y %I:%M %p}";
std::string dateFormat(DateTime date);  // "03/07/2024 09:05 PM"
// Month or year first, with or without a time, AM or PM and a zone, which turns it into universal time.
std::optional<DateTime> GetDateFromString(std::string_view text);
DateTime localizeDate(DateTime date);  // the clock of this device at that moment

float roundToNearest(float roundTo, float value);    // halves go to the even multiple
double roundedValue(double value, double decimals);  // decimals is a factor, such as 100

// ---- The game's own interface names these too, but nobody in the game calls them.
bool multiple(float number, float multiple);
constexpr bool isOdd(int num) { return num % 2 == 1; }  // negative odd numbers are not
constexpr bool isEven(int num) { return (num & 1) == 0; }
bool isNaNOrInfinity(double value);

}  // namespace stelmaran::Util
