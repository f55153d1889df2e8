/*
 * Fills and shows the two item cards, which are made on first use and then kept in GameData. New
 * readies the main card far off the screen, SetItemData takes what it needs from the icon, Fill
 * writes texts, stats and picture, and OfferAction sets up the hint or the button. DrawOnPlace
 * then waits a moment and moves the card beside its icon, and may bring in the second card for a
 * comparison. Hiding a card also hides the comparison linked to it.
 */
#include "items/tooltip/ItemTooltipContainer.h"

#include "companions/model/FamiliarBook.h"
#include "companions/model/Mounts.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointers.h"
#include "engine/ui/LayoutGroup.h"
#include "items/model/RarityRef.h"
#include "items/model/equipment/EquipmentRef.h"
#include "items/model/equipment/Worn.h"
#include "items/tooltip/ItemTooltipText.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

void ShowLine(Text& line, std::string text) {
  line.object()->SetActive(!text.empty());
  line.SetText(std::move(text));
}

CharacterStats StatsOfRow(const BaseModelData& row) { return {row.power(), row.stamina(), row.agility()}; }

// An item's stats, and those that they are measured against.
std::pair<CharacterStats, CharacterStats> StatsOnCard(const BaseModelData& row, int tier) {
  const ItemRef& item = *row.itemRef();
  CharacterStats own;
  if (dynamic_cast<const EquipmentRef*>(&item)) {
    auto* worn = Worn::EquipmentFor(item);
    return {StatsOfRow(row),
            worn ? CharacterStats{worn->power, worn->stamina, worn->agility} : CharacterStats()};
  }
  if (auto* kind = dynamic_cast<const MountRef*>(&item)) {
    auto* mount = dynamic_cast<const MountData*>(&row);
    // A row that is a MountData answers with its own stats; for other rows the fixed stats of the
    // kind are taken.
    own = mount ? mount->getStats(tier) : kind->getFixedStats(tier);
    auto ridden = Worn::MountFor(item);
    // With no mount ridden the stats are compared with themselves, so the tiles show no change.
    // Equipment differs: there a default CharacterStats stands in for the missing piece.
    return {own, ridden ? StatsOfRow(*ridden) : own};
  }
  if (auto* familiar = dynamic_cast<const FamiliarRef*>(&item)) own = familiar->getStats();
  if (item.type == ItemRef::ITEM_TYPE_ENCHANT) own = StatsOfRow(row);
  return {own, own};
}

}  // namespace

// ---- the two cards

ItemTooltipContainer* ItemTooltipContainer::New(WindowGenerator& windows, ItemIcon* icon,
                                                std::shared_ptr<CharacterData> wearer,
                                                std::shared_ptr<ArmoryEquipment> loadout) {
  auto* card = Ready(windows, GameData::instance().windowTooltipContainer);
  if (card) card->SetItemData(icon, std::move(wearer), std::move(loadout));
  return card;
}

ItemTooltipContainer* ItemTooltipContainer::NewForComparison(WindowGenerator& windows,
                                                             std::shared_ptr<BaseModelData> item) {
  auto* card = Ready(windows, GameData::instance().windowTooltipContainerCompare);
  if (!card) return nullptr;
  card->object()->SetLast();
  card->SetItemDataForComparisson(std::move(item));
  return card;
}

ItemTooltipContainer* ItemTooltipContainer::Ready(WindowGenerator& windows,
                                                  engine::Ref<ItemTooltipContainer>& kept) {
  constexpr float OUT_OF_SIGHT = 800000;
  if (!kept) {
    // A failed attempt leaves the reference empty and returns null, so the next call tries to make
    // the card again.
    if (!(kept = windows.MakeOverlay<ItemTooltipContainer>(windows.ITEM))) return nullptr;
    windows.CONTAINER->AddToLayer(kept->object(), GameContainer::LAYER_TOOLTIP, {.center = false});
  }
  kept->object()->SetActive(true);
  // Measure may have shrunk the card for the item before, so the full scale is set again on each
  // use.
  kept->object()->SetLocalScale(ItemTooltipContainer::SCALE);
  // The card has to be active for its layout to be measured, so it is kept far away until
  // DrawOnPlace gives it a position.
  kept->object()->SetLocalPosition({OUT_OF_SIGHT, OUT_OF_SIGHT, 0});
  return kept.get();
}

// ---- filling

void ItemTooltipContainer::SetItemData(ItemIcon* icon, std::shared_ptr<CharacterData> wearer,
                                       std::shared_ptr<ArmoryEquipment> loadout) {
  constexpr float POINTER_RESTS = 0.1f;
  // The card is reused, so a placement still waiting for the previous icon must stop before it can
  // move the card for this one.
  StopRoutines();
  HideComparisson();
  if (!icon || !icon->itemRef()) return Hide();
  // Listeners of the previous item stay on the old messenger and don't hear the button of this
  // one.
  messenger = std::make_shared<Messenger>();
  reference = icon;
  itemData = icon->item();
  itemActionBase = icon->itemActionBase();
  characterData = std::move(wearer);
  armoryEquipment = std::move(loadout);

  auto* stack = dynamic_cast<const ItemData*>(itemData.get());
  auto* cosmetic = icon->cosmetic() ? icon->cosmetic()->itemRef() : nullptr;
  // The words get plain pointers into the members set above, so those must be assigned first. A
  // row that isn't an ItemData is described as well; just a stack marked as cosmetic goes without
  // a description.
  Fill({*itemData, cosmetic, characterData.get(), armoryEquipment.get()}, !stack || !stack->isCosmetic);
  OfferAction();
  StartRoutine(DrawOnPlace(POINTER_RESTS));
}

void ItemTooltipContainer::SetItemDataForComparisson(std::shared_ptr<BaseModelData> item) {
  itemData = std::move(item);
  if (!itemData || !itemData->itemRef()) return Hide();
  Fill({*itemData}, true);
}

void ItemTooltipContainer::Fill(const ItemTooltipText& words, bool described) {
  const ItemRef& item = *itemData->itemRef();
  WindowsMain::CheckAsianFont(object());
  nameContainer->color = itemDataContainer->color = item.isNFT() ? NFT_BG : REGURAL_BG;
  nameTxt->SetText(item.coloredName());
  ShowLine(*rarityTxt, item.rarityRef() ? item.rarityRef()->coloredName() : "");
  typeTxt->SetText(words.GetDisplayType());
  bindTypeTxt->SetText(item.bindTypeString());
  int tier = words.getItemTier();
  // A tier below 1 hides the line, and getItemTier gives 0 for a mount when there is nobody to
  // take the tier from.
  ShowLine(*tierTxt,
           tier < 1 ? "" : Language::GetString(LanguageLink::UI_TIER_COUNT, {std::to_string(tier)}));
  SetStats(tier);

  // The sizes within a description count in the units of the card, so its text is scaled in a box of its own.
  descTxt->SetText(described ? words.GetDescription() : "");
  descBox->SetActive(!descTxt->text.empty());
  float height = descTxt->Preferred(engine::Axis::Height);
  descTxt->object()->SetSizeDelta({descTxt->object()->size().x, height});
  // The layout counts in the units of the card, the text in its own scaled ones: a text 100 high
  // at a scale of 0.4 needs 40 here.
  descBox->Get<engine::LayoutElement>()->preferredHeight = height * descTxt->object()->localScale().y;

  // The same icon serves one item after another, so the looks of the last one go before the new
  // data comes in.
  itemIcon->ResetLooks();
  itemIcon->SetItemData(itemData, {.locked = reference && reference->alphaLocked()});
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  itemIcon->SetHidden(item.isHidden());
  itemIcon->SetClickable(false);
  // Both start hidden, and OfferAction shows the one that fits the platform. It isn't called for a
  // comparison, so that card has neither.
  tooltipTxt->object()->SetActive(false);
  selectBtn->object()->SetActive(false);
  // On mobile the card must catch input for its button to be tapped; elsewhere it has no button
  // and lets the input through.
  Get<engine::GroupAlpha>()->blocksInput = AppInfo::IsMobile();
}

void ItemTooltipContainer::SetStats(int tier) {
  bool worn = Worn::IsEquipped(*itemData->itemRef());
  equippedBG->SetActive(worn);
  containerBG->sprite = worn ? containerEquippedBGSprite : containerBGSprite;
  auto [own, compared] = StatsOnCard(*itemData, tier);
  stats->SetActive(own.power || own.stamina || own.agility);
  // The place of a tile in the list is also its stat number: 0 is power, 1 stamina, 2 agility. The
  // tile itself subtracts the compared value.
  for (int stat = 0; stat < std::ssize(itemToolTipStats); ++stat)
    itemToolTipStats[stat]->LoadDetails(stat, own.get(stat), compared.get(stat));
}

void ItemTooltipContainer::OfferAction() {
  auto hint = itemActionBase ? itemActionBase->getTypeDesc() : std::nullopt;
  // Away from mobile the action is just a line of text, which ShowLine hides when it is empty, and
  // the selection stays untouched.
  if (!AppInfo::IsMobile()) return ShowLine(*tooltipTxt, Util::ParseString(hint.value_or("")));
  selectBtn->object()->SetActive(hint.has_value());
  if (hint) selectBtn->object()->GetBelow<Text>(true)->SetText(itemActionBase->getTypeName());
  // A tap elsewhere takes the selection away, and that closes the card.
  selecting = true;
  // Moving the selection can take it from another part of this same card, and OnDeselect would
  // then hide the card that is just opening. The flag around the call prevents that.
  engine::Pointers::Select(hint ? selectBtn->object() : object());
  selecting = false;
}

// ---- closing

void ItemTooltipContainer::OnSelectBtn() {
  // The copies keep this item's action and messenger even if the card is refilled for another item
  // while the action runs. The action needs no null check, as OfferAction shows the button only
  // when there is one.
  auto action = itemActionBase;
  auto listeners = messenger;
  if (reference && action->getType() == ItemActionBase::TYPE_EQUIP) reference->ShowEquippedText();
  Hide();
  action->Execute();
  listeners->Broadcast(BUTTON_CHANGE_SELECTED);
}

void ItemTooltipContainer::OnDeselect() {
  // While a tutorial step is showing, the card has to stay, since the step may point at its
  // button.
  if (AppInfo::IsMobile() && !selecting && !TutorialManager::IsShowing()) Hide();
}

void ItemTooltipContainer::Hide() {
  HideComparisson();
  object()->SetActive(false);
}

void ItemTooltipContainer::HideComparisson() {
  // The second card is kept for later use, so it is only switched off and the link to it dropped.
  // Calling this again does nothing.
  if (equippedContainer) equippedContainer->object()->SetActive(false);
  equippedContainer = nullptr;
}

}  // namespace stelmaran
