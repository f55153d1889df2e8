#pragma once
#include <string>
#include <vector>

#include "core/Lookups.h"

// Fills the placeholders of descriptions, then expands their markup: "#value1#" to "#bounces1#" of an
// ability's first action, "#perc1#" of the first battle trigger. With colour, what is filled in is green.
namespace stelmaran::Util {

// One action of an ability, at the power of whoever uses it.
struct ActionValues {
  int type = 0;
  double min = 0, max = 0;
  int pierce = 0, random = 0, bounces = 0;
};

// All that an item or a modifier tells about itself.
struct DescriptionValues {
  std::vector<TextValues> texts;  // for "#value1#", "#value2#" …, one list after the other
  std::vector<float> triggers;    // their chances
  std::vector<ActionValues> ability;
};

std::string ParseAbilityString(std::string text, const std::vector<ActionValues>& actions, bool color = true);
std::string ParseTriggerString(std::string text, const std::vector<float>& chances, bool color = true);
std::string ParseItemString(std::string text, const DescriptionValues& item, bool color = true);
// A modifier tells only its own text, unless it belongs to an owned augment.
inline std::string ParseModifierString(std::string text, const DescriptionValues& augment = {}) {
  return ParseItemString(std::move(text), augment);
}
std::string parseDailyQuestString(std::string text, int amount, bool html);  // "[value]"

}  // namespace stelmaran::Util
