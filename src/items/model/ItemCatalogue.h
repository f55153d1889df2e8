/*
 * Turns the records of a game document into definitions and keeps them in one static catalogue per
 * Ref, where they are found by id. Convert empties the catalogue, adds the records over as many
 * frames as the time slice asks for, and reports progress last. Until then a lookup may miss an
 * item that is still to come.
 */
#pragma once
#include "core/D.h"
#include "data/Catalogue.h"
#include "data/TimeSlice.h"
#include "data/XMLBook.h"
#include "data/records/RawRecord.h"

namespace stelmaran {

// What the books of items have in common; each holds one kind of them, in the order of its document.
template <class Ref>
class ItemCatalogue {
 public:
  static const Ref* Lookup(int id) { return std::as_const(items).Find(id); }
  static int size() { return items.size(); }
  static void Clear() { items.clear(); }

  static std::vector<const Ref*> GetAll() {
    return Select([](auto&) { return true; });
  }
  static std::vector<const Ref*> Select(auto condition) {
    std::vector<const Ref*> found;
    for (const Ref& item : items)
      if (condition(item)) found.push_back(&item);
    return found;
  }

 protected:
  template <class Data, class List>
  static engine::Routine Convert(Book<Data> book, List Data::* records, XMLBook::Progress onUpdatedProgress) {
    items.clear();
    co_await Add(std::move(book), records);
    co_await XMLBook::Converted(std::move(onUpdatedProgress));
  }
  // The book is taken by value so that the coroutine keeps its records alive while it waits for
  // the next frame.
  template <class Data, class List>
  static engine::Routine Add(Book<Data> book, List Data::* records) {
    TimeSlice slice;
    for (const auto& raw : (*book).*records) {
      if (!items.Add(raw.id, raw.id, raw))
        D::LogError(D::ITEMS, fmt::format("There are two items {} of type {}", raw.id, Lookup(raw.id)->type));
      if (slice.IsUsedUp()) co_await engine::NextFrame();
    }
  }

  static inline Catalogue<Ref> items;
};

}  // namespace stelmaran
