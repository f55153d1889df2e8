#pragma once
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

class Character;
class WindowsMain;

// How the windows offer the sets of the hero who plays.
namespace ArmoryChoices {

// A row for each, with its index as id: its name, else its price or its level. Sets are bought in their
// order.
std::vector<MyDropdownItemModel> Sets(const Character& hero);
// Asks whether to buy the set, and buys it. Nothing follows once the window is gone.
void OfferSet(WindowsMain& window, int index, const std::string& name, std::function<void()> onBought);

}  // namespace ArmoryChoices

}  // namespace stelmaran
