#pragma once
#include <iterator>
#include <optional>
#include <string_view>
#include <utility>

#include "engine/core/Members.h"

// What the members of raw records are made of. They point into the document that was read, and end with it:
// whatever is kept longer becomes a std::string, a std::vector or a record of its own. So raw records have
// nothing to copy or to free, however many there are.
namespace stelmaran {

// A text: absent, or present though perhaps empty.
class RawText {
 public:
  constexpr RawText(const char* text = nullptr) : text(text) {}

  explicit operator bool() const { return text; }
  std::string_view operator*() const { return text; }
  std::string_view value_or(std::string_view absent) const { return text ? text : absent; }
  operator std::optional<std::string_view>() const { return text ? std::optional(**this) : std::nullopt; }
  friend bool operator==(RawText a, std::string_view b) { return a && *a == b; }

 private:
  const char* text;
};

// Child records in document order. A pointer to the next stands before each, so that a list may grow while
// other records are read.
struct RawListBase {
  static void*& Next(void* record) { return static_cast<void**>(record)[-1]; }
  void *first = nullptr, *last = nullptr;
};

template <class T>
class RawList : RawListBase {
 public:
  class Iterator {
   public:
    using value_type = T;
    using difference_type = std::ptrdiff_t;

    explicit Iterator(void* record = nullptr) : record(record) {}
    const T& operator*() const { return *static_cast<const T*>(record); }
    const T* operator->() const { return &**this; }
    Iterator& operator++() { return record = Next(record), *this; }
    Iterator operator++(int) { return std::exchange(*this, Iterator(Next(record))); }
    bool operator==(const Iterator&) const = default;

   private:
    void* record;
  };

  Iterator begin() const { return Iterator(first); }
  Iterator end() const { return Iterator(); }
  bool empty() const { return !first; }
  // These two walk there.
  const T& operator[](size_t i) const { return *std::next(begin(), std::ptrdiff_t(i)); }
  size_t size() const { return size_t(std::distance(begin(), end())); }
};

}  // namespace stelmaran
