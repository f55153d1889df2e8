#pragma once
#include "practice/Ledger.h"

// What mounts, enchants, runes and augments have in common.
namespace practice::Rolls {

int RarityOf(World& world, pugi::xml_node record);  // its place in the book
// Ids of the book's bonuses up to the rarity of `kind`, as many as `limits` says.
std::vector<int> Modifiers(World& world, const std::string& book, pugi::xml_node kind, pugi::xml_node limits);
bool IsOpen(pugi::xml_node slot, const ServerObject& hero);
// What the next reroll of an item costs; nothing when there is none.
Stacks RerollPrice(World& world, std::string_view itemType, pugi::xml_node kind, int rerolls);
Reply PayReroll(Session& session, const Stacks& price);
// Gives what is left of one, more for the rarer.
Stacks MeltDown(Session& session, pugi::xml_node kind, int material);
ServerObject WithStack(ServerObject reply, const Stack& stack);  // at its top level

}  // namespace practice::Rolls
