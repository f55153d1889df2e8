#pragma once
#include <optional>
#include <string_view>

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

struct RawListBase {
  void* items = nullptr;
  unsigned count = 0, capacity = 0;
};

// Child records in document order.
template <class T>
class RawList : RawListBase {
 public:
  const T* begin() const { return static_cast<const T*>(items); }
  const T* end() const { return begin() + count; }
  const T& operator[](size_t i) const { return begin()[i]; }
  size_t size() const { return count; }
  bool empty() const { return count == 0; }
};

}  // namespace stelmaran
