#include "core/util/Descriptions.h"

#include "core/util/Format.h"
#include "core/util/Markup.h"

namespace stelmaran::Util {

namespace {

void Fill(std::string& text, const char* word, size_t index, const std::string& value, bool color) {
  text = ReplaceStringsWithString(std::move(text), fmt::format("#{}{}#", word, index),
                                  color ? NumberColor(value) : value);
}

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
  size_t index = 0;
  for (auto& action : actions) {
    Fill(text, "value", ++index, Range(action), color);
    Fill(text, "pierce", index, fmt::to_string(action.pierce + 1), color);
    Fill(text, "random", index, fmt::to_string(action.random), color);
    Fill(text, "bounces", index, fmt::to_string(action.bounces), color);
  }
  return ParseString(std::move(text));
}

std::string ParseTriggerString(std::string text, const std::vector<float>& chances, bool color) {
  size_t index = 0;
  for (float chance : chances) Fill(text, "perc", ++index, fmt::to_string(chance), color);
  return ParseString(std::move(text));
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
