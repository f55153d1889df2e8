/*
 * Turns the raw ability document into tables that last as long as the program, and answers from
 * them by link, by number or by named list. Init fills them in order of dependence: an ability
 * looks up its position as it is built, and a named list looks up its abilities. Abilities and
 * actions are numbered as they are read, so the order of the document decides their ids. What the
 * lookups return points into these tables, so it must not be used after Clear.
 */
#include "battle/model/AbilityBook.h"

#include "battle/model/AbilityPositionRef.h"
#include "battle/model/AbilityRef.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/Catalogue.h"

namespace stelmaran {

namespace {

Catalogue<AbilityPositionRef, std::string> abilityPositions;
Catalogue<AbilityRef, std::string> abilitiesByLink;
std::vector<const AbilityRef*> abilitiesByID;  // a link that comes again has an id, but is its first ability
std::vector<const AbilityActionRef*> abilityActions;
std::map<std::string, AbilityBook::Abilities, std::less<>> abilityList;

template <class T>
auto At(const std::vector<T>& list, int id) {
  // The test for negative ids comes first, so an id such as -1 gives null instead of reaching the
  // vector.
  return id >= 0 && id < int(list.size()) ? list[id] : nullptr;
}

}  // namespace

void AbilityBook::Clear() {
  // The reverse of the order in Init: what points to abilities goes before the abilities, and they
  // go before their positions.
  abilityList.clear();
  abilityActions.clear();
  abilitiesByID.clear();
  abilitiesByLink.clear();
  abilityPositions.clear();
}

engine::Routine AbilityBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  auto book = XMLBook::instance().abilityBook;
  for (const auto& raw : book->lstPosition) {
    abilityPositions.Add(std::string(raw.link.value_or("")), raw);
    if (XMLBook::instance().UpdateProcessingCount()) co_await engine::NextFrame();
  }
  for (const auto& raw : book->lstAbility) {
    std::string link(raw.link.value_or(""));
    // The id is the number of entries read so far, repeats included: links a, b, a get 0, 1 and 2.
    // The addresses of the actions are kept, so an ability's list of actions must not grow
    // afterwards.
    if (auto* ability = abilitiesByLink.Add(link, int(abilitiesByID.size()), raw))
      for (const auto& action : ability->actions) AddActionRef(action);
    abilitiesByID.push_back(abilitiesByLink.Find(link));
    if (XMLBook::instance().UpdateProcessingCount()) co_await engine::NextFrame();
  }
  for (const auto& raw : book->lstAbilities) {
    // If a link comes twice, try_emplace keeps the first list. Abilities that LookupLinks doesn't
    // find are left out of it.
    abilityList.try_emplace(std::string(raw.link.value_or("")), LookupLinks(raw.links.value_or("")));
    if (XMLBook::instance().UpdateProcessingCount()) co_await engine::NextFrame();
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

void AbilityBook::AddActionRef(const AbilityActionRef& action) { abilityActions.push_back(&action); }

const AbilityRef* AbilityBook::Lookup(int id) { return At(abilitiesByID, id); }
const AbilityActionRef* AbilityBook::LookupAction(int id) { return At(abilityActions, id); }

AbilityBook::Abilities AbilityBook::LookupIDs(const std::vector<int>& ids) {
  Abilities found;
  for (int id : ids)
    if (auto* ability = Lookup(id)) found.push_back(ability);
  return found;
}

const AbilityRef* AbilityBook::LookupLink(Link link) {
  return link ? std::as_const(abilitiesByLink).Find(*link) : nullptr;
}

AbilityBook::Abilities AbilityBook::LookupLinks(std::string_view links) {
  Abilities found;
  for (const auto& link : Util::GetStringArrayFromStringProperty(links))
    if (auto* ability = LookupLink(link)) found.push_back(ability);
  return found;
}

const AbilityBook::Abilities& AbilityBook::LookupAbilities(Link link) {
  // The result is a reference, so the empty list has to outlive the call.
  static const Abilities none;
  if (!link) return none;
  auto found = abilityList.find(*link);
  if (found != abilityList.end()) return found->second;
  D::LogError(D::BATTLE, fmt::format("AbilityBook null abilities for link {}", *link));
  return none;
}

const AbilityPositionRef* AbilityBook::LookupPositionLink(Link link) {
  return link ? std::as_const(abilityPositions).Find(*link) : nullptr;
}

}  // namespace stelmaran
