#pragma once
#include <string>

namespace engine {
class Object;
class Text;
}  // namespace engine

namespace stelmaran {

class ItemRef;

std::string PriceText(const std::string& amount, bool onSale);  // highlighted during a sale

// Writes what a service costs the hero in that currency, and shows the one of the two icons that belongs to
// it. For the windows outside the shops, whose prices have no PriceTag.
struct CostParts {
  engine::Text& cost;
  engine::Object &goldIcon, &creditsIcon;
};
void ShowServiceCost(const ItemRef& service, int currencyID, CostParts parts);

}  // namespace stelmaran
