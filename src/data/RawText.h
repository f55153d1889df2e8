#pragma once
#include <cstring>
#include <memory>
#include <optional>
#include <string_view>

namespace stelmaran {

// A text as a document gives it: absent, or present though perhaps empty. As small as a pointer, since a
// record has some twenty of them and most are absent.
class RawText {
 public:
  RawText() = default;
  explicit RawText(std::string_view text) : bytes(new char[text.size() + 1]) {
    text.copy(bytes.get(), text.size());
    bytes[text.size()] = 0;
  }
  RawText(const RawText& other) { *this = other; }
  RawText(RawText&&) = default;
  RawText& operator=(const RawText& other) { return *this = other ? RawText(*other) : RawText(); }
  RawText& operator=(RawText&&) = default;
  RawText& operator=(std::string_view text) { return *this = RawText(text); }

  explicit operator bool() const { return bytes != nullptr; }
  std::string_view operator*() const { return bytes.get(); }
  std::string_view value_or(std::string_view absent) const { return bytes ? **this : absent; }
  operator std::optional<std::string_view>() const { return bytes ? std::optional(**this) : std::nullopt; }
  friend bool operator==(const RawText& a, std::string_view b) { return a && *a == b; }
  friend bool operator==(const RawText& a, const RawText& b) { return a ? b == *a : !b; }

 private:
  std::unique_ptr<char[]> bytes;
};

}  // namespace stelmaran
