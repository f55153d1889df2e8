/*
 * Turns text into numbers, points, lists and flags, and back, and holds the string helpers this
 * needs. Numbers go through ToNumber, which reports failure as an empty optional; Demand turns
 * that into an exception, and FromProperty turns the exception into a warning and 0. Lists go
 * through ConvertParts, which cuts the text and converts each part, so the converter decides
 * whether a bad part throws or becomes a substitute. Lengths and letter case work on UTF-8
 * characters, while trimming and splitting work on bytes.
 */
#include "core/util/Parse.h"

#include <unicode/locid.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/utf8.h>

#include <charconv>
#include <numeric>
#include <stdexcept>

#include "core/D.h"
#include "core/Lookups.h"

namespace stelmaran::Util {

namespace {

// Bytes of UTF-8 beyond ASCII never match, whether char is signed or not, so trimming can't cut a
// character in two.
bool IsWhiteSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

template <class Number>
Number Demand(std::string_view text) {
  if (auto number = ToNumber<Number>(text)) return *number;
  throw std::invalid_argument(fmt::format("\"{}\" is no number in the range of its kind", text));
}

// Only an absent property gives the default: an empty one and a bad one both give 0, the bad one
// with a warning. The handler may read the property, since nothing throws std::invalid_argument
// before it is known to be there.
template <class Number>
Number FromProperty(MaybeText property, Number defaultValue, const char* kind) try {
  if (!property) return defaultValue;
  return property->empty() ? 0 : Demand<Number>(*property);
} catch (const std::invalid_argument& e) {
  D::LogWarning(fmt::format("Error Parsing {} from string: {} - {}", kind, *property, e.what()));
  return 0;
}

// "a,,b" gives three parts and "a," two, the last one empty. What the converter throws reaches the
// caller, and the list is lost.
template <class Convert>
auto ConvertParts(MaybeText text, char separator, Convert convert) {
  std::vector<decltype(convert(std::string_view()))> list;
  if (!text || text->empty()) return list;
  std::string_view rest = *text;
  list.reserve(size_t(std::ranges::count(rest, separator)) + 1);
  for (size_t end; (end = rest.find(separator)) != rest.npos; rest.remove_prefix(end + 1))
    list.push_back(convert(rest.substr(0, end)));
  list.push_back(convert(rest));
  return list;
}

// Nearly all texts that are compared are plain ASCII, which needs no detour through UTF-16.
std::string MapCase(std::string_view text, auto mapAscii, auto mapAll) {
  std::string mapped(text);
  bool ascii = std::all_of(text.begin(), text.end(), [](char c) { return U8_IS_SINGLE(c); });
  if (ascii) {
    for (char& c : mapped) c = char(mapAscii(c));
    return mapped;
  }
  auto characters = icu::UnicodeString::fromUTF8(text);
  mapAll(characters);
  // toUTF8String appends, so the copy of the input must go first.
  mapped.clear();
  return characters.toUTF8String(mapped);
}

}  // namespace

template <class Number>
std::optional<Number> ToNumber(std::string_view text) {
  text = Trim(text);
  // from_chars takes a minus but no plus. Only one plus is removed, and none before a minus, so
  // "++5" and "+-5" are still refused.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  Number number{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return number;
}
// The template's body is in this file alone, so other files can link only against the kinds named
// here.
template std::optional<int> ToNumber(std::string_view);
template std::optional<int64_t> ToNumber(std::string_view);
template std::optional<float> ToNumber(std::string_view);
template std::optional<double> ToNumber(std::string_view);

int ParseInt(std::string_view text) { return Demand<int>(text); }
float ParseFloat(std::string_view text) { return Demand<float>(text); }

int GetIntFromStringProperty(MaybeText property, int defaultValue) {
  return FromProperty(property, defaultValue, "int");
}

float GetFloatFromStringProperty(MaybeText property, float defaultValue) {
  return FromProperty(property, defaultValue, "float");
}

bool GetBoolFromStringProperty(MaybeText property, bool defaultValue) {
  // A text that is present never gives the default, so "1" and "" are false even when that is
  // true.
  return property ? ToLower(*property) == "true" : defaultValue;
}

std::string GetStringFromStringProperty(MaybeText property, std::string_view defaultValue) {
  return std::string(property.value_or(defaultValue));
}

Vector2 GetVector2FromStringProperty(MaybeText property) {
  auto parts = GetStringArrayFromStringProperty(property);
  if (parts.size() != 2) return {};
  // A bad number throws here, unlike in the readers of a single int or float.
  return {ParseFloat(parts[0]), ParseFloat(parts[1])};
}

std::vector<std::string> GetStringArrayFromStringProperty(MaybeText property, char separator) {
  return ConvertParts(property, separator, [](std::string_view part) { return std::string(part); });
}

std::vector<std::string> GetStringListFromStringProperty(MaybeText property, char separator, bool language) {
  if (!language) return GetStringArrayFromStringProperty(property, separator);
  return ConvertParts(property, separator,
                      [](auto link) { return Lookups::Get().getString(link, {}, false); });
}

std::vector<int> GetIntListFromStringProperty(MaybeText property, char separator) {
  // "7,,x" gives 7, 0, 0, so each part keeps its position.
  return ConvertParts(property, separator, [](auto part) { return ToNumber<int>(part).value_or(0); });
}

std::vector<int> GetIntArrayFromStringProperty(MaybeText property, char separator) {
  return ConvertParts(property, separator, ParseInt);
}

Vector2 pointFromString(MaybeText text) {
  auto numbers = getIntVectorFromString(text);
  // Fills up with 0 or cuts off: "1,2,3" is (1, 2).
  numbers.resize(2);
  return {float(numbers[0]), float(numbers[1])};
}

Vector2 numberPointFromString(MaybeText text) {
  auto numbers = ConvertParts(text, ',', ParseFloat);
  if (numbers.empty()) return {};
  return {numbers[0], numbers.size() > 1 ? numbers[1] : numbers[0]};
}

std::optional<engine::Rect> getRectangleFromString(MaybeText text) {
  auto n = getIntVectorFromString(text);
  if (n.size() < 4) return {};
  return engine::Rect{float(n[0]), float(n[1]), float(n[2]), float(n[3])};
}

// An item with fewer than two coordinates is left out, so the points may be fewer than the items.
// A coordinate that is no int throws.
std::vector<Vector2> StringToVector2List(MaybeText content, char itemSeparator, char coordSeparator) {
  std::vector<Vector2> points;
  for (auto& item : GetStringArrayFromStringProperty(content, itemSeparator))
    if (auto c = Split(item, coordSeparator); c.size() > 1)
      points.push_back({float(ParseInt(c[0])), float(ParseInt(c[1]))});
  return points;
}

std::vector<Vector2> stringToPoints(std::string_view text) {
  // An item without a colon still gives a point, a default one, so "1:2,3,4:5" makes three points
  // and the last stays third.
  return ConvertParts(text, ',', [](std::string_view item) -> Vector2 {
    auto c = Split(item, ':');
    if (c.size() < 2) return {};
    return {float(ParseInt(c[0])), float(ParseInt(c[1]))};
  });
}

std::string pointToString(float x, float y) { return fmt::format("{},{}", x, y); }

std::string pointsToString(const std::vector<Vector2>& points) {
  std::string text;
  // No comma before the first point: (1, 2) and (3, 4) give "1:2,3:4".
  for (auto& p : points) text += fmt::format("{}{}:{}", text.empty() ? "" : ",", p.x, p.y);
  return text;
}

std::string pointVectorsToString(const std::vector<std::vector<Vector2>>& lists) {
  std::string text;
  for (auto& points : lists) text += fmt::format("{}[{}]", text.empty() ? "" : " ", pointsToString(points));
  return text;
}

bool parseBoolean(MaybeText text, bool defaultValue) {
  // An absent text counts as empty. Each branch below looks only for the two words that would
  // overturn its default.
  std::string lower = ToLower(text.value_or(""));
  if (defaultValue) return lower != "false" && lower != "0";
  return lower == "true" || lower == "1";
}

bool stringToBoolean(std::string_view text) { return ToLower(text) != "false"; }

std::string ToLower(std::string_view text) {
  auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : c; };
  // The root locale keeps the result the same on every system; under Turkish rules "I" would
  // become a dotless letter.
  return MapCase(text, lower, [](icu::UnicodeString& all) { all.toLower(icu::Locale::getRoot()); });
}

std::string ToUpper(std::string_view text) {
  auto upper = [](char c) { return c >= 'a' && c <= 'z' ? c - 'a' + 'A' : c; };
  return MapCase(text, upper, [](icu::UnicodeString& all) { all.toUpper(icu::Locale::getRoot()); });
}

std::string FirstCharToUpper(std::string_view text) {
  if (text.empty()) return {};
  auto characters = icu::UnicodeString::fromUTF8(text);
  // The first character may take two UTF-16 units, so its own length is replaced. u_toupper maps
  // one character to one, which leaves "ß" as it is.
  UChar32 first = characters.char32At(0);
  std::string upper;
  return characters.replace(0, U16_LENGTH(first), u_toupper(first)).toUTF8String(upper);
}

size_t Length(std::string_view text) {
  // Each character has just one byte that is no trail byte: "é" has two bytes and counts once.
  return std::count_if(text.begin(), text.end(), [](char c) { return !U8_IS_TRAIL(c); });
}

std::string_view Left(std::string_view text, size_t characters) {
  // Counts down at each character's first byte and stops at the one after the last wanted, so the
  // cut never falls inside a character. A shorter text comes back whole.
  auto beyond =
      std::find_if(text.begin(), text.end(), [&](char c) { return !U8_IS_TRAIL(c) && characters-- == 0; });
  return text.substr(0, beyond - text.begin());
}

// The result points into the caller's text and must not outlive it.
std::string_view Trim(std::string_view text) {
  while (!text.empty() && IsWhiteSpace(text.front())) text.remove_prefix(1);
  while (!text.empty() && IsWhiteSpace(text.back())) text.remove_suffix(1);
  return text;
}

bool IsEmptyString(MaybeText text) { return Trim(text.value_or("")).empty(); }

// Blanks alone count as content here, unlike in IsEmptyString.
std::optional<std::string> nullIfEmpty(MaybeText text) {
  if (!text || text->empty()) return {};
  return std::string(*text);
}

std::string RemoveWhiteSpace(std::string_view text) {
  std::string kept(text);
  // Only the space goes; tabs and line feeds stay.
  std::erase(kept, ' ');
  return kept;
}

std::string removeExtraWhiteSpace(std::string_view text) {
  // Trimming comes first, because the step below would leave one space of a run at either end.
  std::string kept(Trim(text));
  kept.erase(std::unique(kept.begin(), kept.end(), [](char a, char b) { return a == ' ' && b == ' '; }),
             kept.end());
  return kept;
}

int getWordCount(std::string_view text) { return int(Split(removeExtraWhiteSpace(text), ' ').size()); }

std::string parseMultiLine(std::string_view text) {
  std::string lines;
  // Trim also takes the carriage return of a Windows line end: "a\r\n\r\n b" becomes "a\nb\n".
  for (auto& line : Split(text, '\n'))
    if (auto kept = Trim(line); !kept.empty()) lines.append(kept) += '\n';
  return lines;
}

// Gives at least one part: an empty text makes one empty part, where ConvertParts makes none.
std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
    parts.emplace_back(text.substr(0, end));
  parts.emplace_back(text);
  return parts;
}

std::string FormatStrings(const std::vector<std::string>& texts) {
  return fmt::format("{}", fmt::join(texts, ", "));
}

std::optional<std::string> getStringShift(std::string_view text, char shift) {
  auto parts = Split(text, shift);
  if (parts.size() < 3) return {};
  // "a_b_c" gives "bc".
  return std::accumulate(parts.begin() + 1, parts.end(), std::string());
}

// Underscores go first, and hyphens count only when there are fewer than two underscores:
// "a_b-c-d" becomes "cd".
std::string getStringBreak(std::string_view text) {
  for (char shift : {'_', '-'})
    if (auto rest = getStringShift(text, shift)) return *rest;
  return std::string(text);
}

int versionCompare(std::string_view v1, std::string_view v2) {
  auto a = GetIntListFromStringProperty(v1, '.'), b = GetIntListFromStringProperty(v2, '.');
  // The shorter version is filled up with zeros, so "1.2" equals "1.2.0". Without this the longer
  // list would compare as greater.
  a.resize(std::max(a.size(), b.size()));
  b.resize(a.size());
  return (a > b) - (a < b);
}

std::string getAddressableNameFromURL(std::string_view url) {
  auto parts = Split(url, '.');
  // Drops what follows the last dot, and the dots too: "a.b.png" gives "ab", and a text without a
  // dot gives an empty one.
  return std::accumulate(parts.begin(), parts.end() - 1, std::string());
}

}  // namespace stelmaran::Util
