#pragma once
#include <memory>
#include <string>

#include "data/records/RawRecord.h"

namespace stelmaran {

// What a record keeps of a RawText. Most records lack most texts, and pay a pointer for each of those.
class KeptText {
 public:
  KeptText(RawText raw = {}) : text(raw ? std::make_unique<std::string>(*raw) : nullptr) {}
  KeptText(std::string own) : text(std::make_unique<std::string>(std::move(own))) {}
  KeptText(const KeptText& other) : text(other ? std::make_unique<std::string>(*other) : nullptr) {}
  KeptText(KeptText&&) = default;
  KeptText& operator=(KeptText&&) = default;

  explicit operator bool() const { return bool(text); }
  const std::string& operator*() const { return text ? *text : none; }  // empty when there is none
  bool empty() const { return !text || text->empty(); }

 private:
  static inline const std::string none;
  std::unique_ptr<const std::string> text;
};

}  // namespace stelmaran
