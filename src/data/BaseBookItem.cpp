/*
 * Turns the raw texts of a record into flags and numbers, with a default for absent ones: true for
 * both flags, -1 for a number.
 */
#include "data/BaseBookItem.h"

#include <strings.h>

#include "data/AssetDisplayData.h"

namespace stelmaran {

namespace {

// The size is compared first, as a string_view need not end in a zero; "TRUE" passes, "true " does
// not.
bool IsTrue(std::string_view text) { return text.size() == 4 && strncasecmp(text.data(), "true", 4) == 0; }

// Text that is present but no number gives 0, as atoi does.
int Number(const RawText& text) { return text ? std::atoi((*text).data()) : -1; }

}  // namespace

bool BaseBookItem::loadLocal() const { return !loadLocalText || IsTrue(*loadLocalText); }

bool BaseBookItem::exchangeable() const {
  if (!exchangeableText) return true;
  std::string_view text = *exchangeableText;
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front()))) text.remove_prefix(1);
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
  return IsTrue(text);
}

int AssetDisplayData::tile() const { return Number(tileText); }
int AssetDisplayData::itemID() const { return Number(itemIDText); }

}  // namespace stelmaran
