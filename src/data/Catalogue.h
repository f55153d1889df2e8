#pragma once
#include <deque>
#include <map>

namespace stelmaran {

// The converted records of a book: in the order of the document, and by their id or link. Of several records
// with one key the first counts.
//   Catalogue<ServiceRef> services;
//   services.Add(raw.id, raw.id, raw);
template <class Record, class Key = int>
class Catalogue {
 public:
  Catalogue() = default;
  Catalogue(Catalogue&&) = default;  // a copy would find the records of the original
  Catalogue& operator=(Catalogue&&) = default;

  // Makes a record of what follows the key; none when the key is taken.
  template <class... Args>
  Record* Add(const Key& key, Args&&... args) {
    auto [place, added] = byKey.try_emplace(key, nullptr);
    return added ? place->second = &records.emplace_back(std::forward<Args>(args)...) : nullptr;
  }

  const Record* Find(const auto& key) const {
    auto found = byKey.find(key);
    return found == byKey.end() ? nullptr : found->second;
  }
  Record* Find(const auto& key) { return const_cast<Record*>(std::as_const(*this).Find(key)); }
  const Record* At(int position) const {
    return position >= 0 && position < size() ? &records[position] : nullptr;
  }

  int size() const { return int(records.size()); }
  auto begin() const { return records.begin(); }
  auto end() const { return records.end(); }
  auto begin() { return records.begin(); }
  auto end() { return records.end(); }
  void clear() { byKey.clear(), records.clear(); }

 private:
  std::deque<Record> records;  // which stay where they are
  std::map<Key, Record*, std::less<>> byKey;
};

}  // namespace stelmaran
