#pragma once
#include "practice/World.h"

namespace practice {

// The abilities as the server reads them. Ids are places in the document; those of the effects count on over
// all abilities.
class AbilityRules {
 public:
  struct Effect {
    int id, type, target;  // of AbilityActionRef and AbilityTarget
    float value, spread;
    int random, pierce, bounces;
  };
  struct Ability {
    int id, cost, uses, select;
    bool selectDead;
    std::string name;  // a language link
    std::vector<Effect> effects;
  };

  explicit AbilityRules(Documents& books);
  const Ability& operator[](int id) const { return abilities.at(id); }
  static std::vector<int> InList(Documents& books, std::string_view link);

 private:
  std::vector<Ability> abilities;
};

// The first child of that kind with that link, and its place among them; none and -1 without one.
std::pair<pugi::xml_node, int> FindLink(pugi::xml_node book, const char* element, std::string_view link);

}  // namespace practice
