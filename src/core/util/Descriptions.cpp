#include "core/util/Descriptions.h"

#include "core/util/Format.h"
#include "core/util/Markup.h"

namespace stelmaran::Util {

namespace {

// A text with numbered placeholders, such as "#value1#".
struct Template {
  std::string text;
  bool color = false;

  void Fill(const char* word, size_t index, const std::string& value) {
    text = ReplaceStringsWithString(std::move(text), fmt::format("#{}{}#", word, index),
                                    color ? NumberColor(value) : value);
  }
};

// The hero's bonus to fire, water, electric, earth and air.
double ElementalBonus(int actionType) {
  if (actionType < 11 || actionType > 15) return 0;
  double total = Lookups::Get().heroModifierTotal(84 + 2 * (actionType - 11));
  return total > 0 ? std::floor(total) : total;
}

std::string Range(const ActionValues& action) {
  double bonus = ElementalBonus(action.type), min = action.min + bonus, max = action.max + bonus;
  if (min != max) return NumberFormat(min) + "-" + NumberFormat(max);
  return min == 0 ? "?" : NumberFormat(min);
}

}  // namespace

std::string ParseAbilityString(std::string text, const std::vector<ActionValues>& actions, bool color) {
  Template filled{std::move(text), color};
  size_t index = 0;
  for (auto& action : actions) {
    filled.Fill("value", ++index, Range(action));
    filled.Fill("pierce", index, fmt::to_string(action.pierce + 1));
    filled.Fill("random", index, fmt::to_string(action.random));
    filled.Fill("bounces", index, fmt::to_string(action.bounces));
  }
  return ParseString(std::move(filled.text));
}

std::string ParseTriggerString(std::string text, const std::vector<float>& chances, bool color) {
  Template filled{std::move(text), color};
  size_t index = 0;
  for (float chance : chances) filled.Fill("perc", ++index, fmt::to_string(chance));
  return ParseString(std::move(filled.text));
}

std::string ParseItemString(std::string text, const DescriptionValues& item, bool color) {
  for (auto& values : item.texts) text = ParseStringValues(std::move(text), values, color);
  return ParseAbilityString(ParseTriggerString(std::move(text), item.triggers), item.ability);
}

std::string parseDailyQuestString(std::string text, int amount, bool html) {
  std::string value = NumberFormat(amount);
  return ParseString(ReplaceStringsWithString(std::move(text), "[value]", html ? NumberColor(value) : value));
}

}  // namespace stelmaran::Util
