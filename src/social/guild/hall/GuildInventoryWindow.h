/*
 * Pairs each tab with a list whose entries carry one flag worked out beforehand: unlocked for a
 * cosmetic, equipped for an item. The window sets the flags as it builds the entries, so they stay
 * as they are until the next rebuild. The item list does not call the server itself but reports
 * the player's choice through PLACE.
 */
#pragma once
#include "items/icon/ItemGrid.h"
#include "social/guild/GuildScreen.h"
#include "social/model/guild/GuildData.h"

namespace stelmaran {

class GuildHallCosmeticRef;

struct GuildCosmeticItem {
  // Borrowed from GuildHallBook, so the entry does not delete it.
  const GuildHallCosmeticRef* cosmeticRef = nullptr;
  bool unlocked = false;
};

struct GuildCosmeticRow : engine::ViewsHolder {
  Ref<Image> frame, asset;
  Ref<Text> nameTxt, typeTxt, levelTxt;
  MEMBERS(GuildCosmeticRow, (frame, "Frame"), (asset, "slot/Asset"), (nameTxt, "NameTxt"),
          (typeTxt, "TypeTxt"), (levelTxt, "LevelTxt"))
};

class GuildInventoryCosmeticsList : public engine::List<GuildCosmeticItem, GuildCosmeticRow> {
  void UpdateViewsHolder(GuildCosmeticRow& row) override;
  COMPONENT(GuildInventoryCosmeticsList, List)
};

struct GuildItem {
  ItemData itemData;
  bool equipped = false;
};

class GuildInventoryItemsList : public ItemGrid<GuildItem> {
 public:
  engine::Event<int, int> PLACE;  // an item's id, or 0 for none, and the place in the hall

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  COMPONENT(GuildInventoryItemsList, ItemGrid)
};

// What there is for the guild's hall: the looks that its level unlocks, and the furniture that it owns.
class GuildInventoryWindow : public GuildScreen {
 public:
  enum : int { TAB_COSMETICS, TAB_ITEMS };

  // The default tab of -1 states no preference and opens the cosmetics.
  static GuildInventoryWindow* New(WindowGenerator& windows, std::shared_ptr<GuildData> data, int tab = -1,
                                   WindowPlace place = {});
  void LoadDetails(std::shared_ptr<GuildData> data, int tab);
  void SetTab(int tab);

 private:
  void CreateCosmeticsList();
  void CreateItemsList();
  // An itemID of 0 empties the place given by itemType.
  void DoUpdateHallItemType(int itemID, int itemType);
  void OnTabBtn(int tab);

  Ref<Button> cosmeticsBtn, itemsBtn;
  Ref<GuildInventoryCosmeticsList> guildInventoryCosmeticsList;
  Ref<GuildInventoryItemsList> guildInventoryItemsList;
  // Shared with the caller and updated in place by the server's reply, so other holders see the
  // change.
  std::shared_ptr<GuildData> guildData;

  COMPONENT(GuildInventoryWindow, GuildScreen, cosmeticsBtn, itemsBtn, guildInventoryCosmeticsList,
            guildInventoryItemsList, OnTabBtn)
};

}  // namespace stelmaran
