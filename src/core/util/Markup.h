#pragma once
#include <string>
#include <string_view>

#include "core/Lookups.h"
#include "engine/core/Math.h"

// Game texts carry a small markup: "^green^", "{yellow}", "~red~", "¬gold¬", "´pink´", "!rune!12!rune!" for
// an item's name, "*legendary*" for a rarity's and "!break!". It becomes the rich text that the screens draw.
namespace stelmaran::Util {

inline constexpr std::string_view COLOR_HIGH = "#00FF00", COLOR_MEDIUM = "#FFFFFF", COLOR_LOW = "#FF0000";
inline constexpr engine::Color WHITE_ALPHA_0{1, 1, 1, 0}, WHITE_ALPHA_50{1, 1, 1, 0.5f};

std::string ParseString(std::string text, bool color = true);  // without colour the marks just go
// Fills "#value1#", "#value2#" …, green with colour, then expands the markup.
std::string ParseStringValues(std::string text, const TextValues& values, bool color);

std::string ReplaceStringsWithColor(std::string_view start, std::string_view end, std::string input,
                                    std::string_view color);
std::string ReplaceStringsWithItems(std::string text);
std::string ReplaceStringsWithRarities(std::string text);
// Ignores the case of ASCII letters. What the replacement brings in is replaced again, 500 times at most.
std::string ReplaceStringsWithString(std::string text, std::string_view search, std::string_view replacement);

std::string colorString(std::string_view text, std::string_view color);
std::string NumberColor(std::string_view text);
std::string parseStringSize(std::string_view text, int size);
std::string ParseGuildInitials(std::string_view initials, bool color);
std::string ParseName(std::string_view name, std::string_view initials, bool color);

std::string_view GetNumberColor(double first, double second, double third);
std::string_view getCurrentColor(double highest, double current, double lowest);
engine::Color GetColorFromHex(std::string_view hex);  // white when it is none
unsigned colorUint(std::string_view color);
unsigned InterpolateColor(unsigned fromColor, unsigned toColor, float progress);

std::string ConvertFlashHTML(std::string html);  // the former client's HTML as rich text
std::string GetRawString(std::string html);      // without any tag
std::string HTMLSpecialChars(std::string_view html);

// ---- The game's own interface names these too, but nobody in the game calls them.
engine::Color UIntToColor(unsigned color);  // from 0xAARRGGBB; its channels are bytes, 0 to 255

}  // namespace stelmaran::Util
