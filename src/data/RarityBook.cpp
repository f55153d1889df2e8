/*
 * Holds the rarities and finds them by link or by number. Init and Lookup both lower the link, so
 * letter case doesn't matter as long as both keep doing so.
 */
#include "data/RarityBook.h"

#include "core/Lookups.h"
#include "core/Util.h"
#include "data/Catalogue.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

namespace {

Catalogue<RarityRef, std::string> rarities;

// Runs as the program starts and lends Lookups a function for the colored name. The rarity is
// looked up at each call, so the book may be filled later.
const bool raritiesKnown = (
    Lookups::Get().rarityName =
        [](std::string_view link) {
          auto* rarity = RarityBook::Lookup(link);
          return rarity ? std::optional(rarity->coloredName()) : std::nullopt;
        },
    true);

}  // namespace

void RarityBook::Clear() { rarities.clear(); }

engine::Routine RarityBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& raw : XMLBook::instance().rarityBook->lstRarity)
    rarities.Add(Util::ToLower(raw.link.value_or("")), rarities.size(), raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const RarityRef* RarityBook::Lookup(std::optional<std::string_view> link) {
  return link ? rarities.Find(Util::ToLower(*link)) : nullptr;
}

const RarityRef* RarityBook::LookupID(int id) { return rarities.At(id); }

// Unknown links are left out, so the result can be shorter than the list and its places needn't
// match. The order of the links is kept.
std::vector<const RarityRef*> RarityBook::LookupLinks(const std::vector<std::string>& links) {
  std::vector<const RarityRef*> found;
  for (const auto& link : links)
    if (auto* rarity = Lookup(link)) found.push_back(rarity);
  return found;
}

int RarityBook::size() { return rarities.size(); }

}  // namespace stelmaran
