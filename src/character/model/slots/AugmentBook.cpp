/*
 * Converts raw augment data into catalogues of types, slots and items. Init fills the types first,
 * because slots and items find theirs by link among them; modifiers live inside their type, and
 * ranks inside their modifier. The lists of modifiers and slots hold pointers into these
 * catalogues, so they are good only until Clear, which Init calls too.
 */
#include "character/model/slots/AugmentBook.h"

#include "data/RarityBook.h"
#include "data/TimeSlice.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

namespace {

Catalogue<AugmentTypeRef> augmentTypes;
Catalogue<AugmentSlotRef> augmentSlots;

// Asked before a slot or augment is added. GetTypeSlots relies on it, as it reads typeRef without
// a test.
bool NamesAugmentType(const BaseBookItem& raw, std::string_view what) {
  if (AugmentBook::LookupTypeLink(raw.type)) return true;
  D::LogWarning(fmt::format("AugmentBook: {} {} names no type and is left out", what, raw.id));
  return false;
}

}  // namespace

// ---- modifiers

AugmentModifierRankRef::AugmentModifierRankRef(const AugmentBookData::Rank& raw)
    : BaseRef(raw.id), modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
  LoadDetails(raw);
}

AugmentModifierRef::AugmentModifierRef(const AugmentBookData::Modifier& raw)
    : BaseRef(raw.id), rarityRef(RarityBook::Lookup(raw.rarity)) {
  // Room for all ranks at once, so that they aren't moved while the vector fills.
  ranks.reserve(raw.lstRank.size());
  for (const auto& rank : raw.lstRank) ranks.emplace_back(rank);
  LoadDetails(raw);
}

const AugmentModifierRankRef* AugmentModifierRef::getRank(int rank) const {
  return rank >= 0 && rank < std::ssize(ranks) ? &ranks[rank] : nullptr;
}

// A rank outside the list falls back to getFirstModifier(), and if that gives none, to an empty
// list. Ranks count from 0, so with three of them rank 3 is already outside.
GameModifiers AugmentModifierRef::getRankModifiers(int rank) const {
  auto* found = getRank(rank) ? getRank(rank) : getFirstModifier();
  return found ? found->modifiers : GameModifiers();
}

// ---- types, slots and items

AugmentTypeRef::AugmentTypeRef(const AugmentBookData::Type& raw) : BaseRef(raw.id) {
  for (const auto& modifier : raw.lstModifier) pool.Add(modifier.id, modifier);
  LoadDetails(raw);
}

std::string AugmentTypeRef::GetName(int typeID) {
  constexpr std::string_view links[] = {LanguageLink::UI_AUGMENT_PUMP, LanguageLink::UI_AUGMENT_LINING,
                                        LanguageLink::UI_AUGMENT_STIMULATOR, LanguageLink::UI_AUGMENT_CHIP};
  // Tested before the table is read: -1 gives "AUGMENT_TYPE_-1". The table has four links, so a
  // higher AUGMENT_TYPE_COUNT needs more of them.
  if (typeID < 0 || typeID >= AUGMENT_TYPE_COUNT) return fmt::format("AUGMENT_TYPE_{}", typeID);
  return Language::GetString(links[typeID]);
}

AugmentModifierRef::List AugmentTypeRef::modifiers() const {
  AugmentModifierRef::List all;
  for (const auto& modifier : pool) all.push_back(&modifier);
  return all;
}

AugmentModifierRef::List AugmentTypeRef::getRarityModifiers(int rarityID) const {
  auto found = modifiers();
  // A modifier without a rarityRef fits no rarity and is dropped.
  std::erase_if(found,
                [&](auto* modifier) { return !modifier->rarityRef || modifier->rarityRef->id != rarityID; });
  return found;
}

AugmentSlotRef::AugmentSlotRef(const AugmentBookData::Slot& raw)
    : BaseRef(raw.id), typeRef(AugmentBook::LookupTypeLink(raw.type)), levelReq(raw.levelReq) {
  LoadDetails(raw);
}

AugmentRef::AugmentRef(int id, const BaseBookItem& raw)
    : ItemRef(id, ITEM_TYPE_AUGMENT), typeRef(AugmentBook::LookupTypeLink(raw.type)) {
  LoadDetails(raw);
  // Comes last, because the raw record reaches the base class only through LoadDetails, and
  // rarity() is needed here. Without a type the list stays empty.
  if (typeRef) modifiers = typeRef->getRarityModifiers(rarity());
}

// ---- the book

void AugmentBook::Clear() {
  // Items and slots hold pointers to types, so the types go last.
  items.clear();
  augmentSlots.clear();
  augmentTypes.clear();
}

engine::Routine AugmentBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().augmentBookData;
  // Without this, a second run would meet the entries of the first.
  Clear();
  TimeSlice slice;
  for (const auto& raw : book->lstType) {
    augmentTypes.Add(raw.id, raw);
    // Long lists are spread over several frames, so that the game isn't held up.
    if (slice.IsUsedUp()) co_await engine::NextFrame();
  }
  for (const auto& raw : book->lstSlot)
    if (NamesAugmentType(raw, "slot")) augmentSlots.Add(raw.id, raw);
  for (const auto& raw : book->lstAugment)
    if (NamesAugmentType(raw, "augment") && !items.Add(raw.id, raw.id, raw))
      D::LogWarning(fmt::format("Augment with ID: {} already added to the dictionary. Skipping", raw.id));
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const AugmentSlotRef* AugmentBook::LookupSlot(int slot) { return augmentSlots.Find(slot); }

const AugmentTypeRef* AugmentBook::LookupTypeLink(std::optional<std::string_view> link) {
  // A missing link isn't searched for and ends as null, like an unknown one.
  auto found = link ? std::ranges::find(augmentTypes, *link, &BaseRef::link) : augmentTypes.end();
  return found == augmentTypes.end() ? nullptr : &*found;
}

// IDs that the type doesn't have are dropped, so the result can be shorter than ids and its
// positions needn't match. Order and repeats are kept.
AugmentModifierRef::List AugmentBook::LookupModifiers(const AugmentTypeRef& type,
                                                      const std::vector<int>& ids) {
  AugmentModifierRef::List found;
  for (int id : ids)
    if (auto* modifier = type.getModifier(id)) found.push_back(modifier);
  return found;
}

std::vector<const AugmentSlotRef*> AugmentBook::GetTypeSlots(int typeID) {
  std::vector<const AugmentSlotRef*> found;
  for (const auto& slot : augmentSlots)
    if (slot.typeRef->id == typeID) found.push_back(&slot);
  return found;
}

const Catalogue<AugmentTypeRef>& AugmentBook::GetTypes() { return augmentTypes; }

}  // namespace stelmaran
