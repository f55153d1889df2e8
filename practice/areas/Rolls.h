#pragma once
#include "practice/Ledger.h"

// What mounts, enchants, runes and augments have in common.
namespace practice::Rolls {

int RarityOf(World& world, pugi::xml_node record);  // its place in the book
// Ids of the book's bonuses up to the rarity of `kind`, as many as `limits` says.
std::vector<int> Modifiers(World& world, const std::string& book, pugi::xml_node kind, pugi::xml_node limits);
bool IsOpen(pugi::xml_node slot, const ServerObject& hero);
// Takes the next reroll's price for an item of that kind, and says what it was.
Reply PayReroll(Session& session, std::string_view itemType, pugi::xml_node kind, int rerolls, Stacks& paid);
// Gives what is left of one, more for the rarer.
Stacks MeltDown(Session& session, pugi::xml_node kind, int material);
ServerObject WithStack(ServerObject reply, const Stack& stack);  // at its top level

}  // namespace practice::Rolls
