/*
 * Works out what the game shows and allows for an item definition: its texts, looks, price,
 * upgrades and the action a player is offered. LoadDetails copies the record first;
 * UpdateAssetsSource can then link the item to its source by the id that was loaded. Missing
 * texts, icon and rarity come from that source, and so does the tier. A source may have a source
 * itself, so the chain must not lead back to its start. Prices and ownership depend on the hero
 * who plays and are worked out at each call.
 */
#include "items/model/ItemRef.h"

#include "assets/AssetLoader.h"
#include "character/model/Character.h"
#include "character/model/slots/RuneBook.h"
#include "core/D.h"
#include "core/Util.h"
#include "crafting/model/CraftBook.h"
#include "data/HeroFacts.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "data/records/BaseBookItem.h"
#include "items/model/ItemActionType.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemKind.h"
#include "items/model/RarityRef.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentRef.h"
#include "items/model/goods/ConsumableRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/WalletBook.h"
#include "social/model/guild/GuildShopBook.h"
#include "store/model/PaymentBook.h"
#include "store/model/ShopBook.h"

namespace stelmaran {

namespace {

bool IsOwned(const ItemRef& item) {
  auto* hero = Character::Playing();
  return hero && hero->inventory.hasOwnedItem(&item);
}

// By the hero, or by its set of gear for an item of the armory.
bool IsWorn(const EquipmentRef& item, const Character* hero) {
  int slot = Equipment::getAvailableSlot(item.equipmentType());
  if (!hero || slot < 0) return false;
  // Plain equipment is compared with what the hero wears, armory items by id with the current
  // armory set.
  if (item.itemType() == ItemRef::ITEM_TYPE_EQUIPMENT)
    return hero->equipment && item.Equals(hero->equipment->getEquipmentSlot(slot));
  auto* gear = hero->armory ? hero->armory->currentArmoryEquipmentSlot() : nullptr;
  if (!gear) return false;
  auto worn = gear->armorySlots.find(slot);
  return worn != gear->armorySlots.end() && worn->second && worn->second->id == item.id;
}

}  // namespace

// Values that the record lacks get defaults that other methods build on: without a rarity of its
// own the item turns to its source, and a missing tutorial becomes -1.
void ItemRef::LoadDetails(const BaseBookItem& raw) {
  BaseRef::LoadDetails(raw);
  if (raw.rarity) ownRarity = RarityBook::Lookup(raw.rarity);
  if (raw.probability) probabilityRef = ProbabilityBook::Lookup(raw.probability);
  costGoldRaw = raw.costGold;
  costCreditsRaw = raw.costCredits;
  sellGold = raw.sellGold;
  sellCredits = raw.sellCredits;
  ownTier = raw.tier;
  assetsSourceID = raw.assetsSourceID;
  setSourceID = raw.setSourceID;
  tutorialID = Util::GetIntFromStringProperty(raw.tutorial, -1);

  // What the record says wins. Without it the traits decide: equipment and runes are gear and get
  // true, while armory items get false, as their rows have no traits.
  ownExchangeable = raw.exchangeableText ? raw.exchangeable() : ItemKind::Of(type).traits & ItemKind::IS_GEAR;
  unique = Util::GetBoolFromStringProperty(raw.unique, false);
  allowQty = Util::GetBoolFromStringProperty(raw.allowQty, true);
  lootDisplay = Util::GetBoolFromStringProperty(raw.lootDisplay, true);
  cosmetic = Util::GetBoolFromStringProperty(raw.cosmetic, true);
  gacha = Util::GetBoolFromStringProperty(raw.gacha, false);
  assetsOverride = Util::GetBoolFromStringProperty(raw.assetsOverride, false);
  attachSource = Util::GetBoolFromStringProperty(raw.attachSource, false);
  bindType = raw.itemOwner == "player" || raw.itemOwner == "1" ? BindType::player : BindType::hero;
}

// ---- what an item takes from its source when it has none of its own

const std::string& ItemRef::name() const {
  // The source answers through the same method, so the search goes up the chain until an item has
  // a name. desc, icon and statName work alike.
  const std::string& own = BaseRef::name();
  return own.empty() && assetsSource ? assetsSource->name() : own;
}

const std::string& ItemRef::desc() const {
  const std::string& own = BaseRef::desc();
  return own.empty() && assetsSource ? assetsSource->desc() : own;
}

const std::string& ItemRef::icon() const {
  const std::string& own = BaseRef::icon();
  return own.empty() && assetsSource ? assetsSource->icon() : own;
}

const std::string& ItemRef::statName() const {
  const std::string& own = BaseRef::statName();
  return own.empty() && assetsSource ? assetsSource->statName() : own;
}

const RarityRef* ItemRef::rarityRef() const {
  return !ownRarity && assetsSource ? assetsSource->rarityRef() : ownRarity;
}

int ItemRef::rarity() const { return rarityRef() ? rarityRef()->id : int(RarityRef::RARITY_TYPE_GENERIC); }
// The other way round from the texts: with a source the item's own tier is not used, and the end
// of the chain decides.
int ItemRef::tier() const { return assetsSource ? assetsSource->tier() : ownTier; }

bool ItemRef::exchangeable() const { return ownExchangeable && (!rarityRef() || rarityRef()->exchangeable); }

std::string ItemRef::coloredName() const {
  std::string text = Util::FirstCharToUpper(Language::GetString(name()));
  return rarityRef() ? rarityRef()->ConvertString(text) : text;
}

std::string ItemRef::bindTypeString() const {
  return Language::GetString(bindType == BindType::player ? LanguageLink::UI_PLAYER_BOUND
                                                          : LanguageLink::UI_HERO_BOUND);
}

// ---- its source

void ItemRef::UpdateAssetsSource(const ItemRef* source) {
  // A source passed in goes before the loaded id. The id is looked up in the book of the same
  // type, which must be filled by then; with neither, the present source stays.
  if (source)
    assetsSource = source;
  else if (assetsSourceID >= 1)
    assetsSource = ItemBook::Lookup(assetsSourceID, type);
}

// The last item of the chain, or null for an item that has no source.
const ItemRef* ItemRef::originSource() const {
  const ItemRef* source = assetsSource;
  while (source && source->assetsSource) source = source->assetsSource;
  return source;
}

// The rank belongs to this item alone, while the number of ranks is written to the whole chain up
// to the origin.
void ItemRef::updateRanks(int newRank, int newRanks) {
  rank = newRank;
  for (const ItemRef* item = this; item; item = item->assetsSource) item->ranks = newRanks;
}

int ItemRef::CompareTo(const ItemRef* other) const {
  if (!other) return -1;
  auto order = std::pair(itemType(), id) <=> std::pair(other->itemType(), other->id);
  return order < 0 ? -1 : order > 0;
}

// ---- its looks

std::shared_ptr<const engine::Sprite> ItemRef::GetSpriteIcon() const {
  if (!icon().empty()) return AssetLoader::GetSpriteAsset(AssetURL::GetAssetType(this, true), icon());
  D::LogError(D::ITEMS, fmt::format("ItemRef::GetSpriteIcon:: null icon for {} and type: {}", id, itemType()),
              true);
  return nullptr;
}

engine::Object* ItemRef::GetIconObject() const {
  return AssetLoader::GetGameObjectAsset(AssetURL::GetAssetType(this, true), icon());
}

std::string ItemRef::getItemColorHex(const ItemRef& item) {
  if (item.itemType() == ITEM_TYPE_CURRENCY) {
    if (item.id == CurrencyRef::CURRENCY_GOLD) return "FFE96A";
    if (item.id == CurrencyRef::CURRENCY_CREDITS) return "AEE5FF";
  }
  return item.rarityRef() ? item.rarityRef()->textColor : "FFFFFF";
}

std::string_view ItemRef::getItemSoundLink(const ItemRef& item) {
  if (item.itemType() != ITEM_TYPE_CURRENCY) return "";
  return item.id == CurrencyRef::CURRENCY_GOLD      ? "gold"
         : item.id == CurrencyRef::CURRENCY_CREDITS ? "credits"
                                                    : "";
}

// ---- its price

float ItemRef::getCostMult(int shopRotationID) const {
  auto* sale = ShopBook::GetItemSaleRef(this, shopRotationID);
  return sale ? sale->mult : 1;
}

int ItemRef::costGold() const { return Reduced(costGoldRaw); }
int ItemRef::costCredits() const { return Reduced(costCreditsRaw); }

// Halves go to the even number.
int ItemRef::Reduced(int cost) const {
  auto* hero = Character::Playing();
  // At a multiplier of 0.5, a cost of 5 gives 2.5 and so 2, while 7 gives 3.5 and so 4. With no
  // hero the sale is looked up for rotation -1.
  return int(std::nearbyint(getCostMult(hero ? hero->shopRotationID : -1) * float(cost)));
}

// The price of one is rounded before it is multiplied: 3 pieces of cost 5 at half price come to 3
// * 2 = 6. Honor prices come from the guild shop and take no multiplier here; other currencies
// give 0.
int ItemRef::getCost(int currencyID, int quantity) const {
  switch (currencyID) {
    case CurrencyRef::CURRENCY_GOLD:
      return quantity * costGold();
    case CurrencyRef::CURRENCY_CREDITS:
      return quantity * costCredits();
    case CurrencyRef::CURRENCY_HONOR: {
      auto* offer = GuildShopBook::LookupItem(this);
      return offer ? quantity * offer->costHonor : 0;
    }
  }
  return 0;
}

// Credits win when an item has both prices. The reduced price counts: 1 credit at half price
// rounds to 0 and gives the gold tile.
ItemRef::CurrencyTile ItemRef::getCostClasses() const {
  return costCredits() >= 1 ? CurrencyCreditsTile : CurrencyGoldTile;
}

bool ItemRef::getPurchasable() const {
  return costGold() > 0 || costCredits() > 0 || GuildShopBook::LookupItem(this) || getPaymentData();
}

bool ItemRef::allowPurchase() const { return getPurchasable() && !(unique && IsOwned(*this)); }

const PaymentRef* ItemRef::getPaymentRef() const { return PaymentBook::GetFirstPaymentByItem(this); }
const PaymentData* ItemRef::getPaymentData() const { return PaymentBook::GetPaymentRefData(getPaymentRef()); }
const PaymentRef* ItemRef::getPaymentRefForBooster() const {
  return PaymentBook::GetFirstPaymentByItemForBooster(this);
}

// ---- what becomes of it

const ItemUpgradeRef* ItemRef::getUpgradeRef(int index) const {
  // Goes by the id of the upgrade, not by its place in the list.
  auto found = std::ranges::find(upgrades, index, &ItemUpgradeRef::id);
  return found == upgrades.end() ? nullptr : &*found;
}

bool ItemRef::canUpgrade() const {
  return std::ranges::any_of(upgrades, [](const ItemUpgradeRef& upgrade) {
    auto* recipe = upgrade.getUpgradeRef();
    return recipe && recipe->RequirementsMet();
  });
}

// Walks the tree of upgrades depth first and gathers the items of the wanted rank. It goes on
// below a match too and ends where items have no upgrades, so upgrades must not form a ring.
ItemRef::Items ItemRef::getRankUpgrades(int wanted) const {
  Items found;
  for (const auto& upgrade : upgrades) {
    auto* next = upgrade.getUpgradeItemRef();
    if (!next) continue;
    if (next->rank == wanted) found.push_back(next);
    addItems(found, next->getRankUpgrades(wanted));
  }
  return found;
}

ItemRef::Items ItemRef::getReforgeableItems() const {
  Items found;
  // Items of the same rank that grew from the same origin count as reforgeable. originSource can't
  // be null here, since assetsSource is set.
  if (assetsSource && rank > 0) found = originSource()->getRankUpgrades(rank);
  for (const auto& reforge : reforges) found.push_back(reforge.itemRef());
  // The walk from the origin may find this item as well, and a reforge may have no item; both are
  // taken out.
  std::erase_if(found, [&](auto* item) { return !item || item->Equals(this); });
  return found;
}

// ---- what the player can do with it

bool ItemRef::isNFT() const { return WalletBook::isNFT(*this); }
bool ItemRef::isHidden() const { return type == ITEM_TYPE_FAMILIAR && !IsOwned(*this); }

bool ItemRef::isViewable() const { return !(ItemKind::Of(type).traits & ItemKind::IS_OPAQUE); }

bool ItemRef::hasContents() const {
  auto* consumable = dynamic_cast<const ConsumableRef*>(this);
  return consumable && consumable->consumableType == ConsumableRef::CONSUMABLE_TYPE_LOOT &&
         consumable->viewable;
}

// The casts rely on itemType matching the class: items of the equipment types must be
// EquipmentRef, those of the rune types RuneRef and consumables ConsumableRef, or the behavior is
// undefined.
int ItemRef::getItemTooltipType(const Character* hero) const {
  switch (itemType()) {
    case ITEM_TYPE_EQUIPMENT:
    case ITEM_TYPE_ARMORY:
      return IsWorn(static_cast<const EquipmentRef&>(*this), hero) ? ItemActionType::TYPE_UNEQUIP
                                                                   : ItemActionType::TYPE_EQUIP;
    case ITEM_TYPE_FAMILIAR:
      return ItemActionType::TYPE_VIEW;
    case ITEM_TYPE_MOUNT:
    case ITEM_TYPE_ARMORY_MOUNT:
      return ItemActionType::TYPE_SUMMON;
    case ITEM_TYPE_ENCHANT:
    case ITEM_TYPE_ARMORY_ENCHANT:
    case ITEM_TYPE_AUGMENT:
      return ItemActionType::TYPE_IDENTIFY;
    case ITEM_TYPE_RUNE:
    case ITEM_TYPE_ARMORY_RUNE:
      return static_cast<const RuneRef&>(*this).runeAction();
    case ITEM_TYPE_CONSUMABLE:
      // A consumable that can't be used leaves the switch and, like types without a case, may
      // still offer a trade.
      if (static_cast<const ConsumableRef&>(*this).inventoryUsable()) return ItemActionType::TYPE_USE;
  }
  return trades.empty() || HeroFacts::Get().isAway() ? ItemActionType::TYPE_NONE : ItemActionType::TYPE_TRADE;
}

// ---- types

int ItemRef::getItemType(std::optional<std::string_view> name) {
  // The armory's types without a name can't be found this way; a missing, empty or unknown name is
  // logged and gives -1.
  if (auto* kind = ItemKind::Named(name.value_or(""))) return kind->type;
  D::LogError(D::ITEMS, fmt::format("ItemRef::getItemType {}", name.value_or("")), true);
  return -1;
}

std::string_view ItemRef::getItemLink(int type) {
  const ItemKind& kind = ItemKind::Of(type);
  // ItemKind::Of answers with the row of no type for an unknown number, so the comparison keeps
  // "none" from being returned for it.
  return kind.type == type ? kind.name : "";
}

// A subtype of 0 or more names the kind of equipment or rune, a negative one the type as a whole:
// type 6 then reads the text "item_type_6_name".
std::string ItemRef::GetItemName(int type, int subtype) {
  if (subtype >= 0) {
    if (type == ITEM_TYPE_EQUIPMENT || type == ITEM_TYPE_ARMORY)
      return EquipmentRef::getEquipmentTypeName(subtype);
    if (type == ITEM_TYPE_RUNE) return RuneRef::getRuneTypeName(subtype);
    // With a subtype an armory enchant borrows the name of the plain enchant; without one it keeps
    // its own text key.
    if (type == ITEM_TYPE_ARMORY_ENCHANT) type = ITEM_TYPE_ENCHANT;
  }
  return Language::GetString(fmt::format("item_type_{}_name", type));
}

// Only equipment has plurals by subtype; runes take the one of their type.
std::string ItemRef::GetItemNamePlural(int type, int subtype) {
  if (subtype >= 0 && (type == ITEM_TYPE_EQUIPMENT || type == ITEM_TYPE_ARMORY))
    return EquipmentRef::GetEquipmentTypeNamePlural(subtype);
  return Language::GetString(fmt::format("item_type_{}_plural_name", type));
}

}  // namespace stelmaran
