/*
 * Holds the definitions of one item class in a static catalogue, which Convert fills from raw
 * records and the lookups read. Each Ref class has a catalogue of its own.
 */
#pragma once
#include "core/D.h"
#include "data/Catalogue.h"
#include "data/RawRecord.h"
#include "data/XMLBook.h"

namespace stelmaran {

// What the books of items have in common; each holds one kind of them, in the order of its document.
template <class Ref>
class ItemCatalogue {
 public:
  static const Ref* Lookup(int id) { return std::as_const(items).Find(id); }
  static int size() { return items.size(); }

  static std::vector<const Ref*> GetAll() {
    return Select([](auto&) { return true; });
  }
  // The pointers lead into the catalogue itself, so they must not be kept across a Convert, which
  // clears it.
  static std::vector<const Ref*> Select(auto condition) {
    std::vector<const Ref*> found;
    for (const Ref& item : items)
      if (condition(item)) found.push_back(&item);
    return found;
  }

 protected:
  static void Add(const auto& records) {
    // The first record of an id stays and a later one is refused, so the lookup for the log finds
    // the first.
    for (const auto& raw : records)
      if (!items.Add(raw.id, raw.id, raw))
        D::LogError(D::ITEMS, fmt::format("There are two items {} of type {}", raw.id, Lookup(raw.id)->type));
  }
  template <class Record>
  static engine::Routine Convert(RawList<Record> records, XMLBook::Progress onUpdatedProgress) {
    // Without this, loading a second time would report the ids already held as duplicates.
    items.clear();
    Add(records);
    co_await XMLBook::Converted(std::move(onUpdatedProgress));
  }

  static inline Catalogue<Ref> items;
};

}  // namespace stelmaran
