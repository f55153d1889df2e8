/*
 * Builds the augments from the loaded book. Init fills the types first, because each AugmentRef
 * looks its type up by link as it is made and keeps a pointer into that catalogue.
 */
#include "character/AugmentBook.h"

#include "data/AugmentBookData.h"

namespace stelmaran {

namespace {

Catalogue<AugmentTypeRef> augmentTypes;

}  // namespace

AugmentRef::AugmentRef(int id, const BaseBookItem& raw)
    : ItemRef(id, ITEM_TYPE_AUGMENT), typeRef(AugmentBook::LookupTypeLink(raw.type)) {
  LoadDetails(raw);
}

engine::Routine AugmentBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().augmentBookData;
  items.clear(), augmentTypes.clear();
  for (const auto& raw : book->lstType) augmentTypes.Add(raw.id, raw);
  co_await Convert(book, &AugmentBookData::lstAugment, std::move(onUpdatedProgress));
}

const AugmentTypeRef* AugmentBook::LookupTypeLink(std::optional<std::string_view> link) {
  // No link, or an unknown one, gives null, and the augment's subtype is then 0.
  auto found = link ? std::ranges::find(augmentTypes, *link, &BaseRef::link) : augmentTypes.end();
  return found == augmentTypes.end() ? nullptr : &*found;
}

}  // namespace stelmaran
