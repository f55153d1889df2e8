#pragma once
#include <map>
#include <pugixml.hpp>
#include <string>
#include <vector>

namespace practice {

// Bonuses summed up by their type, as the documents call it: modifiers["critchance"].
class Modifiers {
 public:
  Modifiers() = default;
  explicit Modifiers(pugi::xml_node record) { Add(record); }
  // Those of an item, a difficulty and the like; never one that waits for a condition.
  void Add(pugi::xml_node record) {
    for (auto list : {record, record.child("modifiers")})
      for (auto modifier : list.children("modifier")) {
        for (auto trigger : modifier.children("trigger"))
          triggers.push_back({trigger.attribute("perc").as_float(), trigger.attribute("abilities").value()});
        if (!modifier.first_child())
          totals[modifier.attribute("type").value()] += modifier.attribute("value").as_float();
      }
  }

  struct Trigger {
    float percent;
    std::string abilities;  // the list that follows any other ability, with that chance
  };
  std::vector<Trigger> triggers;

  float operator[](std::string_view type) const {
    auto found = totals.find(type);
    return found == totals.end() ? 0 : found->second;
  }

 private:
  std::map<std::string, float, std::less<>> totals;
};

}  // namespace practice
