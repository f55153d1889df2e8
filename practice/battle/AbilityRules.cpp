#include "practice/battle/AbilityRules.h"

#include "battle/model/AbilityActionRef.h"
#include "battle/model/AbilityTarget.h"
#include "core/util/Parse.h"

namespace practice {

std::pair<pugi::xml_node, int> FindLink(pugi::xml_node book, const char* element, std::string_view link) {
  int place = 0;
  for (auto record : book.children(element)) {
    if (record.attribute("link").value() == link) return {record, place};
    ++place;
  }
  return {{}, -1};
}

AbilityRules::AbilityRules(Documents& books) {
  using stelmaran::AbilityTarget;
  float fullMeter = books.Variable("battleMeterMax").text().as_float();
  int effects = 0;
  for (auto record : books["AbilityBook"].children("ability")) {
    Ability ability{
        .id = int(abilities.size()),
        .cost = int(std::nearbyint(std::clamp(record.attribute("meter").as_float(), 0.f, 2.f) * fullMeter)),
        .uses = record.attribute("uses").as_int(),
        .select = AbilityTarget::getType(record.attribute("select").value()),
        .selectDead = record.attribute("selectDead").as_bool(),
        .name = record.attribute("name").value()};
    for (auto action : record.children("action"))
      ability.effects.push_back(
          {.id = effects++,
           .type = stelmaran::AbilityActionRef::getType(action.attribute("type").value()),
           .target = AbilityTarget::getType(action.attribute("target").value()),
           .value = action.attribute("value").as_float(),
           .spread = action.attribute("spread").as_float(0.1f),
           .random = action.attribute("random").as_int(),
           .pierce = action.attribute("pierce").as_int(),
           .bounces = action.attribute("bounces").as_int()});
    abilities.push_back(std::move(ability));
  }
}

std::vector<int> AbilityRules::InList(Documents& books, std::string_view link) {
  auto book = books["AbilityBook"];
  std::vector<int> ids;
  for (auto& one :
       stelmaran::Util::Split(FindLink(book, "abilities", link).first.attribute("links").value(), ','))
    if (int id = FindLink(book, "ability", one).second; id >= 0) ids.push_back(id);
  return ids;
}

}  // namespace practice
