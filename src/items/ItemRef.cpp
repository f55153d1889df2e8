#include "items/ItemRef.h"

#include "core/D.h"
#include "core/Util.h"
#include "data/BaseBookItem.h"
#include "data/Language.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "items/RarityRef.h"

namespace stelmaran {

namespace {

// By item type; the armory's further types have no name.
constexpr std::string_view typeNames[] = {
    "none", "equipment", "material", "currency", "consumable", "service", "familiar", "fusion", "mount",
    "rune", "guild",     "enchant",  "fish",     "bait",       "bobber",  "augment",  "armory"};

}  // namespace

void ItemRef::LoadDetails(const BaseBookItem& raw) {
  BaseRef::LoadDetails(raw);
  if (raw.rarity) rarityRef = RarityBook::Lookup(raw.rarity);
  if (raw.probability) probabilityRef = ProbabilityBook::Lookup(raw.probability);
  costGold = raw.costGold;
  costCredits = raw.costCredits;
  sellGold = raw.sellGold;
  sellCredits = raw.sellCredits;
  tier = raw.tier;
  assetsSourceID = raw.assetsSourceID;
  setSourceID = raw.setSourceID;
  tutorialID = Util::GetIntFromStringProperty(raw.tutorial, -1);

  constexpr int gear = 1 << ITEM_TYPE_EQUIPMENT | 1 << ITEM_TYPE_MOUNT | 1 << ITEM_TYPE_RUNE |
                       1 << ITEM_TYPE_ENCHANT | 1 << ITEM_TYPE_AUGMENT;
  exchangeable = raw.exchangeableText ? raw.exchangeable() : gear >> type & 1;
  unique = Util::GetBoolFromStringProperty(raw.unique, false);
  allowQty = Util::GetBoolFromStringProperty(raw.allowQty, true);
  lootDisplay = Util::GetBoolFromStringProperty(raw.lootDisplay, true);
  cosmetic = Util::GetBoolFromStringProperty(raw.cosmetic, true);
  gacha = Util::GetBoolFromStringProperty(raw.gacha, false);
  assetsOverride = Util::GetBoolFromStringProperty(raw.assetsOverride, false);
  attachSource = Util::GetBoolFromStringProperty(raw.attachSource, false);
  bindType = raw.itemOwner == "player" ? BindType::player : BindType::hero;
}

std::string ItemRef::coloredName() const {
  std::string text = Util::FirstCharToUpper(name());
  return rarityRef ? rarityRef->ConvertString(text) : text;
}

int ItemRef::getItemType(std::optional<std::string_view> name) {
  auto found = name ? std::ranges::find(typeNames, *name) : std::end(typeNames);
  if (found != std::end(typeNames)) return found - typeNames;
  D::LogError(D::ITEMS, fmt::format("ItemRef::getItemType {}", name.value_or("")), true);
  return -1;
}

std::string_view ItemRef::getItemLink(int type) {
  return type >= 0 && type < int(std::size(typeNames)) ? typeNames[type] : "";
}

std::string ItemRef::GetItemName(int type) {
  return Language::GetString(fmt::format("item_type_{}_name", type));
}

std::string ItemRef::GetItemNamePlural(int type) {
  return Language::GetString(fmt::format("item_type_{}_plural_name", type));
}

}  // namespace stelmaran
