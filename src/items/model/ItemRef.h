#pragma once
#include "data/BaseRef.h"
#include "items/model/ItemUpgradeRef.h"

namespace stelmaran {

class Character;
class CraftTradeRef;
class ItemData;
class PaymentRef;
class ProbabilityRef;
class RarityRef;
class ServerObject;
struct PaymentData;

// The definition of any item. An item is known by its id together with its type. Whatever its document leaves
// out (texts, picture, rarity), an item takes from its assets source: the item that it looks like.
class ItemRef : public BaseRef {
 public:
  enum : int {
    ITEM_TYPE_NONE,
    ITEM_TYPE_EQUIPMENT,
    ITEM_TYPE_MATERIAL,
    ITEM_TYPE_CURRENCY,
    ITEM_TYPE_CONSUMABLE,
    ITEM_TYPE_SERVICE,
    ITEM_TYPE_FAMILIAR,
    ITEM_TYPE_FUSION,
    ITEM_TYPE_MOUNT,
    ITEM_TYPE_RUNE,
    ITEM_TYPE_GUILD,
    ITEM_TYPE_ENCHANT,
    ITEM_TYPE_FISH,
    ITEM_TYPE_BAIT,
    ITEM_TYPE_BOBBER,
    ITEM_TYPE_AUGMENT,
    ITEM_TYPE_ARMORY,
    ITEM_TYPE_ARMORY_MOUNT,
    ITEM_TYPE_ARMORY_ENCHANT,
    ITEM_TYPE_ARMORY_RUNE,
    ITEM_TYPE_COUNT = 22,
  };
  enum class BindType { hero, player };
  enum CurrencyTile { CurrencyCreditsTile, CurrencyGoldTile };
  using Items = std::vector<const ItemRef*>;

  ItemRef(int id, int type) : BaseRef(id), type(type) {}
  void LoadDetails(const BaseBookItem& raw) override;

  // The armory shows equipment, mounts and enchants as types of their own, within an ItemRole.
  int itemType() const { return overrideType == -1 ? type : overrideType; }
  void SetType(int newType) { type = newType; }
  virtual int subtype() const { return 0; }  // a slot of equipment, a kind of consumables…
  bool MatchesSubtype(int sub) const { return sub < 0 || sub == subtype(); }

  const std::string& name() const override;
  const std::string& desc() const override;
  const std::string& icon() const override;
  const std::string& statName() const override;
  std::string coloredName() const;  // in the colour of its rarity
  std::string bindTypeString() const;
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;
  static std::string getItemColorHex(const ItemRef& item);  // of its number beside it
  static std::string_view getItemSoundLink(const ItemRef& item);

  const RarityRef* rarityRef() const;
  int rarity() const;  // its number; generic without one
  int tier() const;
  bool exchangeable() const;

  // With a source, takes it; without one, looks up the one that the document names.
  void UpdateAssetsSource(const ItemRef* source = nullptr);
  const ItemRef* originSource() const;          // the end of the chain; none without a source
  void updateRanks(int newRank, int newRanks);  // all its sources learn how many ranks there are now

  using BaseRef::Equals;
  bool Equals(const ItemRef* other) const {
    return other && id == other->id && itemType() == other->itemType();
  }
  static bool Same(const ItemRef* a, const ItemRef* b) { return a ? a->Equals(b) : !b; }

  // What it costs the hero who plays: sales change the price.
  float getCostMult(int shopRotationID) const;
  int costGold() const;
  int costCredits() const;
  int getCost(int currencyID, int quantity) const;  // 0 for what it isn't sold for
  CurrencyTile getCostClasses() const;              // beside its price
  std::vector<int> getCostClassesArray() const { return {getCostClasses()}; }
  bool getPurchasable() const;
  bool allowPurchase() const;  // unless the hero has the only one that it may have
  const PaymentRef* getPaymentRef() const;
  const PaymentRef* getPaymentRefForBooster() const;
  const PaymentData* getPaymentData() const;

  // What becomes of it.
  bool hasUpgrade() const { return !upgrades.empty(); }
  bool canUpgrade() const;                // the hero has all that one of its upgrades takes
  Items getRankUpgrades(int rank) const;  // all that it can become with so many upgrades
  Items getReforgeableItems() const;      // may name one twice
  void addTrade(const CraftTradeRef* trade) const { trades.push_back(trade); }

  bool isNFT() const;
  bool isHidden() const;                                // familiars until the hero has met them
  bool isViewable() const;                              // has a window that tells more
  bool hasContents() const;                             // and one that tells what comes out of it
  int getItemTooltipType(const Character* hero) const;  // what its button does, of ItemActionBase

  // References to items in messages go by the type that they were made with, stacks by the one that they have
  // now.
  static const ItemRef* fromServerObject(const ServerObject& params);
  static Items listFromServerObject(const ServerObject& params, std::string_view key);
  ServerObject toServerObject() const;
  static bool listHasItem(const Items& items, const ItemRef* item);
  static std::vector<ItemData> listToItemDataList(const Items& items);  // one of each
  static Items& addItems(Items& items, const Items& more);

  // The number of a type's name; what is no such name is logged and gives -1.
  static int getItemType(std::optional<std::string_view> name);
  static std::string_view getItemLink(int type);
  static std::string GetItemName(int type, int subtype = -1);
  static std::string GetItemNamePlural(int type, int subtype = -1);

  int type;
  int costGoldRaw = 0, costCreditsRaw = 0, sellGold = 0, sellCredits = 0;
  int assetsSourceID = 0, setSourceID = 0, tutorialID = -1;
  int rank = 0;           // how often it was upgraded
  mutable int ranks = 0;  // how often that is possible
  bool unique = false, allowQty = true, lootDisplay = true, cosmetic = true, gacha = false;
  bool assetsOverride = false, attachSource = false;
  BindType bindType = BindType::hero;
  const ProbabilityRef* probabilityRef = nullptr;
  const ItemRef* assetsSource = nullptr;
  std::vector<ItemUpgradeRef> upgrades;
  std::vector<ItemReforgeRef> reforges;
  mutable std::vector<const CraftTradeRef*> trades;  // the recipes that take it

  // ---- The game's own interface names these too, but nobody in the game calls them.
  engine::Object* GetIconObject() const;  // a new one
  void setRarityRef(const RarityRef* rarity) { ownRarity = rarity; }
  bool isExchangeable() const { return exchangeable(); }
  static Items sortList(Items items);  // by rarity, type and id
  using BaseRef::CompareTo;
  int CompareTo(const ItemRef* other) const;  // by type, then id
  const ItemUpgradeRef* getUpgradeRef(int index) const;
  static ServerObject& listToServerObject(ServerObject& params, const Items& items, std::string_view key);

 protected:
  void OverrideItemType(int newType) const { overrideType = newType; }  // everybody who holds it sees that

 private:
  friend class ItemRole;
  int Reduced(int cost) const;

  mutable int overrideType = -1;

  const RarityRef* ownRarity = nullptr;
  int ownTier = 0;
  bool ownExchangeable = false;
};

// Shows an item as another type for as long as this lives, which is while an icon is filled or used. The icon
// remembers the role, and nobody else ever sees it.
class ItemRole {
 public:
  ItemRole(const ItemRef& item, int type) : item(item), former(item.overrideType) {
    item.OverrideItemType(type);
  }
  ~ItemRole() { item.OverrideItemType(former); }
  ItemRole(const ItemRole&) = delete;

 private:
  const ItemRef& item;
  const int former;
};

}  // namespace stelmaran
