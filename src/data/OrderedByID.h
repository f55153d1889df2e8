#pragma once

namespace stelmaran {

// For a record that is known by its `id` alone. No record is equal to none, and each comes before none.
template <class Record>
struct OrderedByID {
  bool Equals(const Record* other) const { return CompareTo(other) == 0; }
  int CompareTo(const Record* other) const {
    int id = static_cast<const Record*>(this)->id;
    return !other || id < other->id ? -1 : id > other->id;
  }
};

}  // namespace stelmaran
