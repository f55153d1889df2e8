/*
 * Builds the tables that say how likely each rarity is, and finds them by link. Init turns the raw
 * records into tables and resolves their rarities through RarityBook, which therefore has to be
 * filled before.
 */
#include "data/ProbabilityBook.h"

#include "data/Catalogue.h"
#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "data/records/ProbabilityBookData.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

namespace {

Catalogue<ProbabilityRef, std::string> probabilities;

}  // namespace

std::string ProbabilityRarityRef::name() const {
  // The share is a fraction, so 0.25 is written as 25.00%. A missing rarity leaves the percentage
  // and the space after it.
  return fmt::format("{:.2f}% {}", perc * 100, rarityRef ? Language::GetString(rarityRef->name) : "");
}

void ProbabilityBook::Clear() { probabilities.clear(); }

engine::Routine ProbabilityBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& raw : XMLBook::instance().probabilityBook->lstProbability) {
    auto* table = probabilities.Add(std::string(raw.link.value_or("")), probabilities.size());
    // Without a table from Add there is nothing to fill, so the record's rarities and lines are
    // dropped.
    if (!table) continue;
    table->LoadDetails(raw);
    for (const auto& rarity : raw.lstRarity)
      table->rarities.push_back({rarity.perc, RarityBook::Lookup(rarity.link)});
    for (const auto& line : raw.lstLine)
      table->lines.push_back({line.perc, std::string(line.link.value_or(""))});
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const ProbabilityRef* ProbabilityBook::Lookup(std::optional<std::string_view> link) {
  return link ? probabilities.Find(*link) : nullptr;
}

int ProbabilityBook::size() { return probabilities.size(); }

}  // namespace stelmaran
