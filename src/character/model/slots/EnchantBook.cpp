#include "character/model/slots/EnchantBook.h"

#include "core/util/Parse.h"
#include "data/RarityBook.h"
#include "items/model/AssetAudit.h"

namespace stelmaran {

namespace {

Catalogue<EnchantSlotRef> enchantSlots;
Catalogue<EnchantModifierRef> enchantModifiers;

}  // namespace

EnchantSlotRef::EnchantSlotRef(const EnchantBookData::Slot& raw) : BaseRef(raw.id), levelReq(raw.levelReq) {
  LoadDetails(raw);
}

EnchantModifierRef::EnchantModifierRef(const EnchantBookData::Modifier& raw)
    : BaseRef(raw.id),
      rarityRef(RarityBook::Lookup(raw.rarity)),
      modifiers(GameModifier::GetGameModifierFromData(nullptr, raw.lstModifier)) {
  LoadDetails(raw);
}

EnchantRef::EnchantRef(int id, const EnchantBookData::Enchant& raw)
    : ItemRef(id, ITEM_TYPE_ENCHANT),
      statsMin(raw.stats - 1),
      statsMax(raw.stats + 1),
      modsMin(raw.modsMin),
      modsMax(raw.modsMax),
      allowReroll(Util::GetBoolFromStringProperty(raw.allowReroll, true)) {
  LoadDetails(raw);
}

void EnchantBook::Clear() {
  ItemCatalogue::Clear();
  enchantSlots.clear();
  enchantModifiers.clear();
}

engine::Routine EnchantBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().enchantBookData;
  Clear();
  for (const auto& raw : book->lstSlot) enchantSlots.Add(raw.id, raw);
  for (const auto& raw : book->lstModifier)
    if (!enchantModifiers.Add(raw.id, raw))
      D::LogWarning(fmt::format("EnchantBook, modifier duplicated for ID: {}", raw.id));
  co_await Convert(book, &EnchantBookData::lstEnchant, std::move(onUpdatedProgress));
}

EnchantBook::Modifiers EnchantBook::lookupModifiers(const std::vector<int>& ids) {
  Modifiers found;
  for (int id : ids)
    if (auto* modifier = enchantModifiers.Find(id)) found.push_back(modifier);
  return found;
}

const EnchantSlotRef* EnchantBook::LookupSlot(int slot) { return enchantSlots.Find(slot); }

std::vector<std::string> EnchantBook::CheckAsset() {
  AssetAudit icons;
  for (const EnchantRef& item : items)
    icons.Check(AssetURL::ENCHANT_ICON, item.icon(), "Missing Enchant Icon {} ({})", item);
  return icons.missing;
}

}  // namespace stelmaran
