#pragma once
#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include "net/ItemStack.h"

namespace practice {

using Stack = stelmaran::ItemStack;
using Stacks = std::vector<Stack>;

// The game data of the sample world, as the clients get it and as the server reads it: the clients' books
// belong to another thread. It is read once, so its dates stay, and its nodes last as long as the world.
class Documents {
 public:
  explicit Documents(std::filesystem::path folder) : folder(std::move(folder)) {}

  const std::map<std::string, std::string>& Texts();   // by the name of their file
  pugi::xml_node operator[](const std::string& book);  // the <data> of "ShopBook"; empty without one
  pugi::xml_node Item(int id, int type);               // its record, in the book of that type
  pugi::xml_node Variable(const char* name);           // .text().as_int()
  int OpeningLevel(const char* feature);               // of "guild"

  static Stack StackOf(pugi::xml_node item);  // <item id="2" type="material" qty="3"/>
  static Stacks StacksIn(pugi::xml_node parent, const char* element = "item");

 private:
  std::filesystem::path folder;
  std::map<std::string, std::string> texts;
  std::map<std::string, pugi::xml_document> trees;
};

// A child by its attribute "id", or by its place among those of its name; empty when there is none.
pugi::xml_node WithID(pugi::xml_node parent, int id);
pugi::xml_node WithID(pugi::xml_node parent, const char* element, int id);
pugi::xml_node ChildAt(pugi::xml_node parent, const char* element, int position);

}  // namespace practice
