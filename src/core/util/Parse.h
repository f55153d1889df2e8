#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

// Readers for the values that records keep as text: an absent text gives the default, an empty one 0. Points
// are written "x,y", lists with a separator that keeps empty parts.
namespace stelmaran::Util {

using MaybeText = std::optional<std::string_view>;
using engine::Vector2;

// A decimal number with an optional sign and blanks around it; none for anything else or out of range.
template <class Number>  // int, int64_t, float or double
std::optional<Number> ToNumber(std::string_view text);

// These throw std::invalid_argument for a text that is no number.
int ParseInt(std::string_view text);
float ParseFloat(std::string_view text);

int GetIntFromStringProperty(MaybeText property, int defaultValue = 0);
float GetFloatFromStringProperty(MaybeText property, float defaultValue = 0);
bool GetBoolFromStringProperty(MaybeText property, bool defaultValue = false);  // only "true" is true
Vector2 GetVector2FromStringProperty(MaybeText property);  // exactly two floats, else (0, 0)

// An absent or empty text gives an empty list. The int list turns a bad part into 0, the int array throws.
std::vector<std::string> GetStringArrayFromStringProperty(MaybeText property, char separator = ',');
std::vector<std::string> GetStringListFromStringProperty(MaybeText property, char separator,
                                                         bool language = false);
std::vector<int> GetIntListFromStringProperty(MaybeText property, char separator = ',');
std::vector<int> GetIntArrayFromStringProperty(MaybeText property, char separator = ',');
inline std::vector<int> getIntVectorFromString(MaybeText text) { return GetIntArrayFromStringProperty(text); }

Vector2 pointFromString(MaybeText text);        // integers; "4" is (4, 0)
Vector2 numberPointFromString(MaybeText text);  // floats; "4" is (4, 4)
std::string pointsToString(const std::vector<Vector2>& points);

// "1" and "0" count too; whatever is neither yes nor no is the default.
bool parseBoolean(MaybeText text, bool defaultValue = false);

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
std::string FirstCharToUpper(std::string_view text);

// Limits count characters, never bytes.
size_t Length(std::string_view text);
std::string_view Left(std::string_view text, size_t characters);

std::string_view Trim(std::string_view text);
bool IsEmptyString(MaybeText text);
std::optional<std::string> nullIfEmpty(MaybeText text);
// Every run of blanks becomes one, and none is left at the ends.
std::string removeExtraWhiteSpace(std::string_view text);
// The trimmed lines that hold something, each with its line feed.
std::string parseMultiLine(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator);

// What follows the first separator, the later separators left out; none below two of them.
std::optional<std::string> getStringShift(std::string_view text, char shift);

// ---- The game's own interface names these too, but nobody in the game calls them.
std::string GetStringFromStringProperty(MaybeText property, std::string_view defaultValue = "");
inline std::vector<int> StringToIntList(MaybeText content, char separator) {
  return GetIntArrayFromStringProperty(content, separator);
}
inline std::vector<std::string> getStringVectorFromString(MaybeText text) {
  return GetStringArrayFromStringProperty(text);
}
std::optional<engine::Rect> getRectangleFromString(MaybeText text);
std::vector<Vector2> StringToVector2List(MaybeText content, char itemSeparator, char coordSeparator);
std::vector<Vector2> stringToPoints(std::string_view text);  // "x:y,x:y"
std::string pointToString(float x, float y);
std::string pointVectorsToString(const std::vector<std::vector<Vector2>>& lists);
bool stringToBoolean(std::string_view text);          // all but "false"
std::string RemoveWhiteSpace(std::string_view text);  // no blank is left
inline std::string removeRepeatedWhiteSpace(std::string_view text) { return removeExtraWhiteSpace(text); }
inline std::string removeBeginningEndWhiteSpace(std::string_view text) { return std::string(Trim(text)); }
inline std::string trimSpacing(MaybeText text) { return std::string(text.value_or("")); }
int getWordCount(std::string_view text);
std::string FormatStrings(const std::vector<std::string>& texts);
std::string getStringBreak(std::string_view text);
int versionCompare(std::string_view v1, std::string_view v2);  // 1, 0 or -1: "1.10" is above "1.9"
std::string getAddressableNameFromURL(std::string_view url);

}  // namespace stelmaran::Util
