#pragma once
#include <cstdint>
#include <string>

namespace engine {
class Object;
class Text;
}  // namespace engine

namespace stelmaran {

class ItemRef;

// How a price is written wherever the game names one: red while the hero is short of what it is paid in, and
// highlighted during a sale.
struct Price {
  const ItemRef* paidIn = nullptr;
  int64_t amount = 0;
  std::string text;
  bool onSale = false;
};
std::string PriceText(const Price& price);
std::string PriceText(int currencyID, int64_t amount);     // of an entry, for example
std::string PriceText(const Price& price, int64_t owned);  // in a currency that isn't the hero's own

// Writes what a service costs the hero in that currency, highlighted during a sale and red when he is short
// of it, and shows the one of the two icons that belongs to it. For the windows outside the shops, whose
// prices have no PriceTag.
struct CostParts {
  engine::Text& cost;
  engine::Object &goldIcon, &creditsIcon;
};
void ShowServiceCost(const ItemRef& service, int currencyID, CostParts parts);

}  // namespace stelmaran
