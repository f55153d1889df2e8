#pragma once
#include <algorithm>
#include <functional>
#include <string_view>
#include <vector>

namespace stelmaran::Util {

inline constexpr int ARRAY_ASCENDING = 0, ARRAY_DESCENDING = 1;

int CompareTexts(std::string_view a, std::string_view b);  // as in a dictionary: "ash", "Éclair", "Fir"

// A new list in the order of the first member, ties in that of the next ones; equal items keep their order.
//   auto best = Util::SortVector(team, Util::ARRAY_DESCENDING, &TeammateData::total, &TeammateData::id);
template <class Item, class... Keys>
std::vector<Item> SortVector(std::vector<Item> items, int order, Keys... keys) {
  auto compare = [](const auto& a, const auto& b) {
    if constexpr (std::convertible_to<decltype(a), std::string_view>)
      return CompareTexts(a, b);
    else
      return (b < a) - (a < b);
  };
  std::stable_sort(items.begin(), items.end(), [&](const Item& a, const Item& b) {
    int result = 0;
    ((result = result ? result : compare(std::invoke(keys, a), std::invoke(keys, b))), ...);
    return order == ARRAY_ASCENDING ? result < 0 : result > 0;
  });
  return items;
}

}  // namespace stelmaran::Util
