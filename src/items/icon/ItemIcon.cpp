/*
 * Puts an item on an icon and keeps its marks in step with it. The setters for gear, mounts,
 * enchants, augments and runes go through ShowCompared to SetItemData, which stores the model with
 * Take, draws from it, then sets the default action and clears the marker. A comparison or a
 * cosmetic is therefore set only after that. The lock, the tick and the hidden look dim the icon
 * through one shared alpha, so the order of those calls matters.
 */
#include "items/icon/ItemIcon.h"

#include "assets/AssetLoader.h"
#include "companions/model/Mounts.h"
#include "core/Util.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layout.h"
#include "items/icon/ItemCompareWidget.h"
#include "items/icon/ItemIconComparision.h"
#include "items/icon/ItemIconRanks.h"
#include "items/model/ItemRef.h"
#include "items/model/RarityRef.h"
#include "items/tooltip/ItemTooltipContainer.h"

namespace stelmaran {

using engine::Color;

namespace {

constexpr float DIMMED_ICON = 0.5f;

ItemIcon::Model StackOf(const ItemRef* item, int quantity) {
  return std::make_shared<ItemData>(item, quantity);
}

}  // namespace

// ---- filling

bool ItemIcon::SetItemData(const ItemData& stack, const ItemLook& look) {
  return SetItemData(std::make_shared<ItemData>(stack), look);
}

bool ItemIcon::SetItemData(Model shown, const ItemLook& look) {
  if (unknownIcon) unknownIcon->SetActive(false);
  clickable = true;
  qtyShow = false;
  if (!shown || !shown->itemRef()) {
    EmptySlot(look.fullEmptySlot);
    return false;
  }
  // Must come before Take, while itemRef() is still the former item. The same item with another
  // quantity keeps its open tooltip.
  if (!ItemRef::Same(itemRef(), shown->itemRef())) DestroyTooltip();
  Take(std::move(shown));
  cosmeticStack.reset();
  // This changes the model itself, so a caller that passed a shared pointer sees its own stack
  // change.
  if (auto* stack = dynamic_cast<ItemData*>(model.get()); stack && look.cosmetic) stack->SetCosmeticStats();

  ShowPicture(itemRef());
  // A look.qty of 0 counts as given; only a negative one falls back to the model. As qtyShow was
  // reset above, a quantity of 1 leaves the text empty and 2 is written.
  quantity = look.qty >= 0 ? look.qty : model->qty();
  updateQty();
  paleBackground = look.locked;
  if (itemIconColor) itemIconColor->color = {};
  // Comes before the tint: without an itemIconColor the tint lands on look.background and replaces
  // the colour set here.
  AlphaBackground(look.background, look.locked);
  auto* rarity = itemRef()->rarityRef();
  auto* tinted = itemIconColor ? itemIconColor.get() : look.background;
  // The item's own rarity decides whether there is a tint at all, even where look.rarity then
  // supplies the colour.
  if (look.tint && tinted && rarity && !rarity->objectColor.empty())
    tinted->color = Util::GetColorFromHex("#" + (look.rarity ? look.rarity : rarity)->objectColor);
  ShowRanks(look.ranks);
  ShowNFT(itemRef()->isNFT());
  SetItemActionType(ItemActionBase::TYPE_DEFAULT);
  SetupItemComparision(false);
  return true;
}

// Remembers the item's type as it is now. Later actions, comparisons and tooltips build their
// ItemRole from this stored type.
void ItemIcon::Take(Model shown) {
  model = std::move(shown);
  shownType = itemRef() ? itemRef()->itemType() : int(ItemRef::ITEM_TYPE_NONE);
}

void ItemIcon::SetItemDataNoDisplay(Model shown) {
  Take(std::move(shown));
  clickable = true;
  SetItemActionType(ItemActionBase::TYPE_DEFAULT);
}

// The model goes first, because the marker and the ranks further down read it and must find
// nothing. Unless full is set, the colour layer turns faint and the background pale.
void ItemIcon::EmptySlot(bool full) {
  constexpr Color FAINT{1, 1, 1, 0.2f};
  DestroyTooltip();
  model = nullptr;
  itemIconAction = nullptr;
  quantity = 0;
  setQtyText("");
  if (itemIconColor) itemIconColor->color = full ? Color() : FAINT;
  if (!full) AlphaBackground(nullptr, true);
  SetupItemComparision(false);
  ShowPicture(nullptr);
  ShowRanks(false);
}

// The marker waits for a successful fill, since SetItemData clears it. The NFT marks are switched
// off first because EmptySlot leaves them alone.
void ItemIcon::ShowCompared(Model shown, bool compares, const ItemLook& look, bool showCosmetic) {
  ShowNFT(false);
  if (SetItemData(std::move(shown), look)) SetupItemComparision(compares, showCosmetic);
}

void ItemIcon::SetEquipmentData(const ItemRef* equipment, const ItemRef* cosmeticRef, bool compares,
                                int stackQty) {
  SetEquipmentData(ItemData(equipment, stackQty), cosmeticRef, compares);
}

void ItemIcon::SetEquipmentData(const ItemData& stack, const ItemRef* cosmeticRef, bool compares,
                                int displayQty) {
  ShowCompared(std::make_shared<ItemData>(stack), compares, {.qty = displayQty}, cosmeticRef);
  // Has to follow the fill, which resets cosmeticStack.
  SetCosmetic(cosmeticRef);
}

void ItemIcon::SetFamiliarData(const ItemRef* familiar, const ItemRef* cosmeticRef, bool compares) {
  SetEquipmentData(familiar, cosmeticRef, compares);
}

void ItemIcon::SetMountData(std::shared_ptr<MountData> mount) { ShowCompared(std::move(mount), true); }

void ItemIcon::SetMountData(std::shared_ptr<MountData> mount, const ItemRef* cosmeticRef) {
  // A mount whose cosmetic is the mount itself counts as having none, so it gets no cosmetic
  // marker.
  if (!mount || mount->mountRef == cosmeticRef) cosmeticRef = nullptr;
  ShowCompared(std::move(mount), false, {}, cosmeticRef);
  SetCosmetic(cosmeticRef);
}

void ItemIcon::SetEnchantData(Model enchant, bool isLocked) {
  ShowCompared(std::move(enchant), true, {.locked = isLocked});
}

void ItemIcon::SetAugmentData(Model augment) { ShowCompared(std::move(augment), true); }
void ItemIcon::SetRuneData(const ItemRef* rune) { ShowCompared(StackOf(rune, 0), false, {.tint = false}); }

void ItemIcon::SetCosmetic(const ItemRef* cosmeticRef) {
  cosmeticStack.reset();
  if (cosmeticRef) cosmeticStack.emplace(cosmeticRef, 1);
}

// The former SWF picture is destroyed first, or it would stay under the new one. An SWF is
// attached below the asset object, while other icons become its sprite. Without a sprite the image
// itself turns transparent, so it doesn't cover an SWF or an empty slot.
void ItemIcon::ShowPicture(const ItemRef* shown) {
  if (swfAsset) swfAsset->Destroy();
  if (!asset) return;
  asset->sprite = nullptr;
  if (shown && AssetLoader::UrlIsSWF(shown->icon())) {
    swfAsset =
        AssetLoader::GetTransformAsset(AssetURL::GetAssetType(shown, true), shown->icon(), asset->object());
    if (swfAsset) swfAsset->SetLocalPosition({});
  } else if (shown) {
    asset->sprite = shown->GetSpriteIcon();
  }
  asset->color = asset->sprite ? Color() : Util::WHITE_ALPHA_0;
  OnAssetRefreshed();
}

void ItemIcon::ShowRanks(bool show) {
  if (!ranks) ranks = object()->GetBelow<ItemIconRanks>(true);
  if (ranks) ranks->SetRank(model.get(), show);
}

void ItemIcon::ShowNFT(bool isNFT) {
  if (nftDots) nftDots->SetActive(isNFT);
  if (nftShine) nftShine->SetActive(isNFT);
}

// ---- the quantity

void ItemIcon::setQty(int newQty, bool show) {
  // Asking to show goes on even with an unchanged number: a quantity of 1 that was left blank
  // still has to be written.
  if (newQty == quantity && !show) return;
  quantity = newQty;
  qtyShow = show;
  updateQty();
}

void ItemIcon::updateQty() { setQtyText(quantity > 1 || qtyShow ? Util::QuantityFormat(quantity) : ""); }

void ItemIcon::setQtyText(const std::string& text) {
  if (qtyTxt) qtyTxt->SetText(text);
}

// ---- looks

// Only the picture fades, where the layout has one: a lock or a tick above it stays bright.
void ItemIcon::SetAlpha(float alpha, bool animated) {
  if (animated && asset) asset->color.a = 0;
  (picture ? picture.get() : object())->GetOrAdd<engine::GroupAlpha>()->alpha = alpha;
}

float ItemIcon::alpha() const {
  auto* group = (picture ? picture.get() : object())->Get<engine::GroupAlpha>();
  return group ? group->alpha : 1;
}

void ItemIcon::AlphaBackground(engine::Image* image, bool isLocked) {
  if (!image) image = background.get();
  if (image) image->color = isLocked ? Util::WHITE_ALPHA_50 : Color();
}

// Enabling again restores the alpha and, if asked, the clicks, but not the action: that stays
// TYPE_NONE until it is set anew.
void ItemIcon::DisableItem(bool disable, bool changeAction, bool changeClickable, bool animated) {
  if (disable && changeAction) SetItemActionType(ItemActionBase::TYPE_NONE);
  SetAlpha(disable ? DIMMED_ICON : 1, animated);
  if (changeClickable) clickable = !disable;
}

void ItemIcon::ColorPicture(Color color) {
  // Without a sprite the image is transparent, and a colour would make it visible over the SWF
  // picture.
  if (asset && asset->sprite) asset->color = color;
  if (!swfAsset) return;
  for (auto* image : swfAsset->GetAllBelow<engine::Image>(true)) image->color = color;
}

// A hidden item that is known becomes a dimmed black shape but keeps its action and clicks; an
// unknown one loses both and its picture. Passing false only records the flags, and ResetHidden
// restores the look.
void ItemIcon::SetHidden(bool isHidden, bool isUnknown) {
  hiddenNow = isHidden;
  unknownNow = isUnknown;
  if (!isHidden) return;
  ColorPicture({0, 0, 0, 1});
  DisableItem(true, isUnknown, isUnknown);
  if (!isUnknown) return;
  ShowWidget(unknownIcon, "ui/item/UnknownIcon", true);
  if (asset) asset->object()->SetActive(false);
}

void ItemIcon::ResetHidden() {
  ColorPicture({});
  SetAlpha(1, bool(swfAsset));
  clickable = true;
  if (unknownIcon) unknownIcon->SetActive(false);
  if (asset) asset->object()->SetActive(true);
}

// The widget, if there is one: it is made when it first shows.
engine::Object* ItemIcon::ShowWidget(Ref<Object>& widget, std::string_view layout, bool on) {
  // The layout counts only when the widget is first made. Until then switching it off returns
  // null, so SetSelected(false) on an icon that was never selected leaves its alpha alone.
  if (on && !widget) widget = engine::Layout::Open(layout, views.get());
  if (widget) widget->SetActive(on);
  return widget.get();
}

void ItemIcon::SetSelected(bool isSelected) {
  selectedNow = isSelected;
  if (ShowWidget(selectedWidget, "ui/item/ItemSelectWidget", isSelected))
    SetAlpha(isSelected ? DIMMED_ICON : 1);
}

void ItemIcon::SetLocked(bool isLocked) {
  lockedNow = isLocked;
  if (ShowWidget(lockedWidget, "ui/item/ItemLockWidget", isLocked)) SetAlpha(isLocked ? DIMMED_ICON : 1);
}

void ItemIcon::SetNotify(bool on) { ShowNotify("ui/item/ItemNotifyWidget", on); }
void ItemIcon::SetLongNotify(bool on) { ShowNotify("ui/item/ItemNotifyLongWidget", on); }

void ItemIcon::ShowNotify(std::string_view layout, bool on) {
  constexpr engine::Vector2 ON_THUMBNAIL{-11.2f, 13};
  if (ShowWidget(notifyWidget, layout, on) && isThumbnail) notifyWidget->SetAnchoredPosition(ON_THUMBNAIL);
}

void ItemIcon::ResetLooks() {
  SetSelected(false);
  SetLocked(false);
  SetNotify(false);
  SetHidden(false);
  // Comes last, as it sets the alpha back to 1 whatever dimmed the icon before.
  ResetHidden();
  forceConsume = false;
}

// ---- the marker

void ItemIcon::SetupItemComparision(bool showComparison, bool showCosmetic) {
  if (!itemIconComparision) itemIconComparision = object()->GetOrAdd<ItemIconComparision>();
  compare = showComparison;
  std::optional<ItemRole> role;
  // The role lives to the end of the method and so spans the Setup call.
  if (itemRef()) role.emplace(*itemRef(), shownType);
  itemIconComparision->Setup(model, showCosmetic, showComparison);
}

void ItemIcon::HideComparison() {
  if (itemIconComparision) itemIconComparision->HideComparison();
}

void ItemIcon::PlayComparison(std::string_view label) {
  // An equal label is ignored, so the current marker stays; HideComparison is the way to clear it.
  if (itemIconComparision && label != ItemCompareWidget::COMPARE_EQUAL)
    itemIconComparision->PlayComparison(label);
}

std::string ItemIcon::GetComparison() const {
  // An inactive icon answers with an empty label, so it isn't taken for an upgrade.
  return itemIconComparision && object()->activeSelf() ? itemIconComparision->currentLabel() : "";
}

}  // namespace stelmaran
