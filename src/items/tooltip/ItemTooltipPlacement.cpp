// Where the cards stand, and the steps of the tutorial that point at their button.
#include "character/model/Character.h"
#include "companions/model/Mounts.h"
#include "items/model/equipment/EquipmentRef.h"
#include "items/model/equipment/Worn.h"
#include "items/tooltip/ItemTooltipContainer.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

// A step is due between two others; -1 asks for nothing.
struct CardHint {
  // The action is matched against the tooltipType of the card's action. The step is shown once
  // after has been seen, as long as neither before nor the step itself has.
  int action, step, after, before;
  bool save;
};
using CardAction = ItemActionBase;
// The order counts, because CheckTutorial shows the first entry that is due: for an equip action
// the item step is tried first, then the pet, then the accessory.
constexpr CardHint cardHints[] = {
    {CardAction::TYPE_EQUIP, Tutorial::ITEM_EQUIP_BUTTON, Tutorial::ITEM_EQUIP_ICON, Tutorial::SHOP_BUTTON,
     true},
    {CardAction::TYPE_EQUIP, Tutorial::PET_TOOLTIP_EQUIP_BUTTON, Tutorial::PET_EQUIP_BUTTON,
     Tutorial::PET_UPGRADE_BUTTON, true},
    {CardAction::TYPE_EQUIP, Tutorial::ACCESSORY_TOOLTIP_EQUIP_BUTTON, Tutorial::ACCESSORY_EQUIP_BUTTON,
     Tutorial::ACCESSORY_UPGRADE_BUTTON, true},
    {CardAction::TYPE_CHANGE, Tutorial::CRAFT_UPGRADE_ITEM_VIEW_BUTTON,
     Tutorial::CRAFT_UPGRADE_ITEM_TILE_BUTTON, Tutorial::CRAFT_UPGRADE_UPGRADE_BUTTON, false},
    {CardAction::TYPE_BUY, Tutorial::ITEM_PURCHASE_BUTTON, Tutorial::SHOP_ITEM_TILE,
     Tutorial::SHOP_ITEM_CONFIRM, false},
    {CardAction::TYPE_USE, Tutorial::CONSUMABLE_USE_ICON_TOOLTIP, -1, -1, true},
    {CardAction::TYPE_UPGRADE, Tutorial::ITEM_UPGRADE_BUTTON, Tutorial::CRAFT_UPGRADE_ICON,
     Tutorial::CRAFT_UPGRADE_BUTTON, true},
    {CardAction::TYPE_SELECT, Tutorial::CRAFT_EXCHANGE_ITEMICON_MOBILE, Tutorial::CRAFT_EXCHANGE_ITEMICON, -1,
     false},
    {CardAction::TYPE_REFORGE, Tutorial::REFORGE_ICON_TOOLTIP, Tutorial::REFORGE_ICON,
     Tutorial::REFORGE_BUTTON, false},
    {CardAction::TYPE_IDENTIFY, Tutorial::ENCHANTS_ITEM_IDENTIFY_BUTTON, Tutorial::ENCHANTS_ENCHANTS_BUTTON,
     Tutorial::ENCHANTS_IDENTIFY_TILE, false},
    {CardAction::TYPE_IDENTIFY, Tutorial::AUGMENTS_IDENTIFY_TOOLTIP_BUTTON,
     Tutorial::AUGMENTS_IDENTIFY_BUTTON, Tutorial::AUGMENTS_EQUIP_BUTTON, false},
    {CardAction::TYPE_SUMMON, Tutorial::MOUNT_SUMMON_TOOLTIP_BUTTON, Tutorial::MOUNT_SUMMON, -1, false},
    {CardAction::TYPE_RUNE_INSERT, Tutorial::RUNES_SELECT_BUTTON, Tutorial::RUNES_RUNE_TILE, -1, false},
};

}  // namespace

// The card stands beside its icon, towards the middle of the screen, and the comparison beyond it. Both are
// measured before either shows, so that neither has to move again.
engine::Routine ItemTooltipContainer::DrawOnPlace(float seconds) {
  co_await engine::Seconds(seconds);
  // The icon can go away during the wait, and everything below reads its box.
  if (!reference) {
    Hide();
    co_return;
  }
  // This comes before measuring, as it decides whether there is a second card to find room for.
  CheckEquipped();
  Object* canvas = Current::windows().canvas.get();
  engine::Rect screen = canvas->worldBox(), icon = reference->object()->worldBox();
  // The gap is 3 canvas units turned into world units. On a screen 10 high with a canvas of 600 it
  // is 0.05, which leaves a room of 9.9.
  float gap = 3 * screen.height / canvas->size().y, room = screen.height - 2 * gap;
  engine::Vector2 size = Measure(room);
  engine::Vector2 otherSize = equippedContainer ? equippedContainer->Measure(room) : engine::Vector2();

  float height = std::max(size.y, otherSize.y);
  // This is the upper edge, shared by both cards; the middle of the main card would be level with
  // the top of the icon. The taller card decides how far both must move up. On a screen from 0 to
  // 10 with a gap of 0.05, an icon 1 high centred at 1 and a card 4 high give 3.5, which is raised
  // to 4.05 so that the lower edge stays at 0.05.
  float top = std::max(std::min(icon.Center().y + (size.y + icon.height) / 2, screen.Top() - gap),
                       screen.y + gap + height);
  // An icon in the left half gets its card on the right; one in the right half or exactly in the
  // middle gets it on the left.
  float side = icon.Center().x < screen.Center().x ? 1 : -1;
  float x = icon.Center().x + side * ((icon.width + size.x) / 2 + gap);
  float z = reference->object()->position().z;
  object()->SetPosition({x, top, z});
  if (equippedContainer) {
    float otherX = x + side * ((size.x + otherSize.x) / 2 + gap);
    // Both edges must lie within the screen: if it is 16 wide and the card 4, the centre may be up
    // to 6 from the middle.
    bool fits = std::abs(otherX - screen.Center().x) <= (screen.width - otherSize.x) / 2;
    // With no room beyond the main card, the comparison goes to the opposite side of the icon.
    if (!fits) otherX = icon.Center().x - side * ((icon.width + otherSize.x) / 2 + gap);
    equippedContainer->object()->SetPosition({otherX, top, z});
  }
  // This comes last, since the step points at the button, which has to be in its final place.
  CheckTutorial();
}

engine::Vector2 ItemTooltipContainer::Measure(float room) {
  // The texts have just changed, so without a rebuild the box would still have its old size.
  engine::Layouts::RebuildNow(containerBG->object());
  // A card 20 high in a room of 10 goes from scale 3 to 1.5. Its width shrinks too, so the size is
  // read again afterwards.
  if (float height = worldBox().height; height > room) object()->SetLocalScale(SCALE * room / height);
  return worldBox().Size();
}

void ItemTooltipContainer::CheckEquipped() {
  if (!reference->compare || itemData->qty() < 1) return;
  const ItemRef& item = *itemData->itemRef();
  ItemRole role(item, reference->itemType());
  std::shared_ptr<BaseModelData> worn;
  if (auto* equipment = Worn::EquipmentFor(item)) worn = std::make_shared<ItemData>(equipment, 0);
  if (dynamic_cast<const MountRef*>(&item)) worn = Worn::MountFor(item);
  // An item with the same id as the worn one gets no comparison.
  if (worn && worn->itemRef()->id != item.id)
    equippedContainer = Current::windows().NewItemToolTipContainerComparisson(std::move(worn));
}

void ItemTooltipContainer::CheckTutorial() {
  // An active button also means that OfferAction found an action, so itemActionBase can be used
  // below. Away from mobile the button stays off and no step is shown.
  if (!selectBtn->object()->activeSelf() || !TutorialManager::CanShow()) return;
  Character& hero = *Character::Playing();
  int action = itemActionBase->tooltipType();
  if (action == ItemActionBase::TYPE_USE && !reference->forceConsume) return;
  for (const CardHint& hint : cardHints) {
    const Tutorial& seen = hero.tutorial;
    // For an equip action, the first entry is due once ITEM_EQUIP_ICON has been seen, and ends
    // when its own step or SHOP_BUTTON has.
    bool due = hint.action == action && !seen.GetState(hint.step) &&
               (hint.after < 0 || seen.GetState(hint.after)) &&
               (hint.before < 0 || !seen.GetState(hint.before));
    if (!due) continue;
    if (action == ItemActionBase::TYPE_SELECT && TutorialManager::SkipExchangeSteps()) return;
    TutorialManager::ShowStep(hint.step, selectBtn->object(),
                              {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP},
                               .closeTooltip = false,
                               .save = hint.save});
    // One step at most is shown for each opening of the card.
    return;
  }
}

}  // namespace stelmaran
