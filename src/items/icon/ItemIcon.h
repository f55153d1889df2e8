#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "items/actions/ItemActionBase.h"
#include "items/model/ItemData.h"

namespace stelmaran {

class ArmoryEquipment;
class CharacterData;
class ItemIconComparision;
class ItemIconRanks;
class ItemTooltipContainer;
class MountData;
class RarityRef;

// How an icon shows its item, where that isn't the usual way.
struct ItemLook {
  bool locked = false;                  // its background is pale
  int qty = -1;                         // shown in place of the row's own
  bool tint = true;                     // in the colour of its rarity
  engine::Image* background = nullptr;  // in place of the icon's own
  bool ranks = true;
  bool fullEmptySlot = false;         // without an item, the background stays as it is
  bool cosmetic = false;              // worn only for its looks: no stats, no description
  const RarityRef* rarity = nullptr;  // in place of the item's own
};

// An item wherever the game shows one: its picture on the colour of its rarity, its quantity, its marks. The
// pointer opens its tooltip and a click runs its action; on a phone a tap opens the tooltip, whose button
// does.
//   <object name="prize" use="ui/item/ItemIcon"/>         44 x 44; `size` or `scale` change that
//   prize->SetItemData(stack);
//   prize->SetItemActionType(ItemActionBase::TYPE_NONE);
// A derived tile's layout has base="ui/item/ItemIconViews". Filling gives the icon the item's own action and
// no marker, so set those afterwards; widgets, alpha and the hidden look stay until ResetLooks.
class ItemIcon : public engine::Button {
 public:
  using Model = std::shared_ptr<BaseModelData>;
  using Icons = std::vector<ItemIcon*>;

  // ---- Filling. Without an item the slot is empty, and the answer false. A stack is copied.
  bool SetItemData(Model model, const ItemLook& look = {});
  bool SetItemData(const ItemData& stack, const ItemLook& look = {});
  void EmptySlot(bool full = false);

  // These set the marker, too: that of a cosmetic, or the comparison with what is worn.
  void SetEquipmentData(const ItemRef* equipment, const ItemRef* cosmeticRef = nullptr, bool compares = true,
                        int quantity = 0);
  void SetEquipmentData(const ItemData& stack, const ItemRef* cosmeticRef = nullptr, bool compares = true,
                        int displayQty = -1);
  void SetMountData(std::shared_ptr<MountData> mount);
  void SetMountData(std::shared_ptr<MountData> mount, const ItemRef* cosmeticRef);
  void SetEnchantData(Model enchant, bool isLocked = false);
  void SetAugmentData(Model augment);
  void SetRuneData(const ItemRef* rune);

  const Model& item() const { return model; }
  const ItemRef* itemRef() const { return model ? model->itemRef() : nullptr; }
  int itemType() const { return shownType; }  // as which it shows its item
  const std::optional<ItemData>& cosmetic() const { return cosmeticStack; }

  // ---- The quantity shows from 2 on, unless it is asked for.
  int qty() const { return quantity; }
  void setQty(int newQty, bool show = false);
  void setQtyText(const std::string& text);

  // ---- Looks. Of those that dim the icon the last one counts.
  void SetAlpha(float alpha, bool animated = false);
  void AlphaBackground(engine::Image* image, bool isLocked);
  void DisableItem(bool disable, bool changeAction = true, bool changeClickable = true,
                   bool animated = false);
  void SetHidden(bool isHidden, bool isUnknown = false);  // a black shape, or just a question mark
  void ResetHidden();
  virtual void SetSelected(bool isSelected);
  void SetLocked(bool isLocked);
  void SetNotify(bool on);
  void SetLongNotify(bool on);  // the two share one widget: the first that was shown
  bool GetNotify() const { return notifyWidget && notifyWidget->activeSelf(); }
  void ResetLooks();  // all of the above, for a cell that is used again
  bool alphaLocked() const { return paleBackground; }

  // ---- The marker, by the labels of ItemCompareWidget
  void SetupItemComparision(bool showComparison, bool showCosmetic = false);
  void HideComparison();
  void PlayComparison(std::string_view label);
  std::string GetComparison() const;

  // ---- The action, by the types of ItemActionBase
  void SetItemActionType(int type, ItemActionBase::Callback afterwards = {});
  void SetItemActionTypeForced(int type, bool consumeAtOnce);
  void SetItemActionTypeWithName(int type, const std::string& altName);
  void AddOnItemIconActionPostExecuteCallback(ItemActionBase::Callback afterwards);
  const std::shared_ptr<ItemActionBase>& itemActionBase() const { return itemIconAction; }
  void RunAction();  // as a click does, or the button of the tooltip

  // ---- The tooltip, which all icons share
  ItemTooltipContainer* CreateTooltip();  // none for an empty slot
  void DestroyTooltip();
  void ShowEquippedText();
  void SetCharacterData(std::shared_ptr<CharacterData> wearer) { characterData = std::move(wearer); }
  void SetArmoryEquipment(std::shared_ptr<ArmoryEquipment> loadout) { armoryEquipment = std::move(loadout); }
  void SetClickable(bool reacts) { clickable = reacts; }
  void SetCompare(bool compares) { compare = compares; }

  void OnPointerClick(const engine::PointerEvent& event) override;
  void OnPointerEnter(const engine::PointerEvent& event) override;
  void OnPointerExit(const engine::PointerEvent& event) override;

  // ---- What the tutorial looks for in a list (ItemIconFinders.cpp)
  static ItemIcon* GetEquipmentTile(bool upgradeOnly, const Icons& icons);
  static Icons GetLowestRarityItems(const Icons& icons);
  static ItemIcon* GetAbilityChangeTile(const Icons& icons);  // a weapon that fights in another way
  static ItemIcon* GetItemTypeSubtypeTile(const Icons& icons, int type, int subtype);
  static ItemIcon* GetItemTypeTile(const Icons& icons, int type) {
    return GetItemTypeSubtypeTile(icons, type, -1);
  }

  bool clickable = true;
  bool compare = false;                          // the tooltip shows what is worn beside it
  bool isThumbnail = false;                      // shown small
  bool forceConsume = false;                     // its use asks nothing
  std::shared_ptr<CharacterData> characterData;  // whose gear the tooltip counts; none: the own hero's
  std::shared_ptr<ArmoryEquipment> armoryEquipment;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void SetItemDataNoDisplay(Model model);  // for tiles that draw themselves
  void SetFamiliarData(const ItemRef* familiar, const ItemRef* cosmeticRef = nullptr, bool compares = false);
  float alpha() const;
  bool selected() const { return selectedNow; }
  bool locked() const { return lockedNow; }
  bool hidden() const { return hiddenNow; }
  bool unknown() const { return unknownNow; }
  static int GetEquipmentTileIndex(bool upgradeOnly, const Icons& icons);

 protected:
  virtual void OnAssetRefreshed() {}  // it has another picture
  void OnDisabled() override;

  engine::Ref<engine::Image> asset;  // the picture of the item

 private:
  void Take(Model shown);
  void Act(int type, std::optional<std::string> altName = {}, bool consumeAtOnce = false);
  void ShowPicture(const ItemRef* shown);
  void ShowCompared(Model shown, bool compares, const ItemLook& look = {}, bool showCosmetic = false);
  void SetCosmetic(const ItemRef* cosmeticRef);
  void ShowRanks(bool show);
  void ShowNFT(bool isNFT);
  void ColorPicture(engine::Color color);
  void updateQty();
  engine::Object* ShowWidget(engine::Ref<engine::Object>& widget, std::string_view layout, bool on);
  void ShowNotify(std::string_view layout, bool on);

  engine::Ref<engine::Object> views, picture, nftDots, nftShine;
  engine::Ref<engine::Image> background, itemIconColor;
  engine::Ref<engine::Text> qtyTxt;
  engine::Ref<ItemIconRanks> ranks;
  engine::Ref<engine::Object> swfAsset, selectedWidget, lockedWidget, notifyWidget, unknownIcon;
  engine::Ref<ItemIconComparision> itemIconComparision;
  engine::Ref<ItemTooltipContainer> tooltip;

  Model model;
  std::optional<ItemData> cosmeticStack;
  std::shared_ptr<ItemActionBase> itemIconAction;
  int shownType = 0, quantity = 0;
  bool qtyShow = false;
  bool selectedNow = false, lockedNow = false, hiddenNow = false, unknownNow = false, paleBackground = false;

  COMPONENT(ItemIcon, engine::Button, (views, "Views"), (picture, "Picture?"), (background, "Background?"),
            (itemIconColor, "ItemIconColor?"), (asset, "Asset?"), (qtyTxt, "QtyTxt?"), (nftDots, "NFTDots?"),
            (nftShine, "NFTShine?"), isThumbnail)
};

}  // namespace stelmaran
