/*
 * Fills the enchant catalogue by passing the XML book's raw enchants and the progress callback to
 * Convert.
 */
#include "character/EnchantBook.h"

#include "data/EnchantBookData.h"

namespace stelmaran {

engine::Routine EnchantBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().enchantBookData, &EnchantBookData::lstEnchant,
                 std::move(onUpdatedProgress));
}

}  // namespace stelmaran
