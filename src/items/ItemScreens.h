#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

class ItemData;
class WindowsMain;

// What the actions of items do on the screen, without being windows themselves.
namespace ItemScreens {

// Asks about an item, whose name fills the question: Confirm("ui_summon", "ui_summon_confirm", name, summon).
void Confirm(std::string_view title, std::string_view question, const std::string& itemName,
             std::function<void()> onYes);
void RemoveFromList(const ItemData& used);  // of received items, the topmost one that is open

// A reward or a find that the hero already has, with a button to collect it.
WindowsMain* ShowGift(const std::vector<ItemData>& items, std::string name = "");

// The consumables in the bag that bring that currency, as a window lists them.
std::vector<ItemData> Refills(int currencyID);
void ShowRefills(int currencyID);  // to be used at once

}  // namespace ItemScreens
}  // namespace stelmaran
