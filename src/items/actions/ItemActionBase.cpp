/*
 * Ties each action type to a label and a function through one table, which both running and
 * creating an action consult. The factory settles the type, creates the action and hands it the
 * details that its function needs. Execute then passes the action to that function as a shared
 * pointer, so actions must be owned by one. What an action says can differ from what it does,
 * since labels follow tooltipType and Execute follows type.
 */
#include "items/actions/ItemActionBase.h"

#include "character/model/Character.h"
#include "character/model/slots/RuneBook.h"
#include "character/runes/RuneTile.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/actions/ItemActions.h"

namespace stelmaran {

namespace {

void DoNothing(const ItemActions::Action&) {}
// For types whose effect lies with the owner of the icon, such as selecting: the action does
// nothing but run the callback.
void TellOwner(const ItemActions::Action& action) { action->RunCallback(action->itemData); }

struct ActionKind {
  int type;
  std::string_view label;
  void (*execute)(const ItemActions::Action&);
};
using Act = ItemActionType;
// The entry for TYPE_NONE has to stay first, because ActionKindOf falls back to it for a type that
// isn't listed. A null function marks a type that has a label but nothing to run.
constexpr ActionKind actionKinds[] = {
    {Act::TYPE_NONE, LanguageLink::UI_QUESTION_MARK, DoNothing},
    {Act::TYPE_EQUIP, LanguageLink::UI_EQUIP, ItemActions::ToggleEquip},
    {Act::TYPE_UNEQUIP, LanguageLink::UI_UNEQUIP, ItemActions::ToggleEquip},
    {Act::TYPE_CHANGE, LanguageLink::UI_CHANGE, ItemActions::Change},
    {Act::TYPE_BUY, LanguageLink::UI_BUY, ItemActions::Buy},
    {Act::TYPE_SELL, LanguageLink::UI_SELL, nullptr},
    {Act::TYPE_USE, LanguageLink::UI_USE, ItemActions::Use},
    {Act::TYPE_VIEW, LanguageLink::UI_VIEW, ItemActions::View},
    {Act::TYPE_EXCHANGE, LanguageLink::UI_EXCHANGE, ItemActions::Exchange},
    {Act::TYPE_UPGRADE, LanguageLink::UI_UPGRADE, ItemActions::Upgrade},
    {Act::TYPE_SELECT, LanguageLink::UI_SELECT, TellOwner},
    {Act::TYPE_DESELECT, LanguageLink::UI_DESELECT, TellOwner},
    {Act::TYPE_REFORGE, LanguageLink::UI_REFORGE, ItemActions::Reforge},
    {Act::TYPE_RELEASE, LanguageLink::UI_RELEASE, TellOwner},
    {Act::TYPE_IDENTIFY, LanguageLink::UI_IDENTIFY, ItemActions::Identify},
    {Act::TYPE_TRADE, LanguageLink::UI_CRAFT, ItemActions::Trade},
    {Act::TYPE_SUMMON, LanguageLink::UI_SUMMON, ItemActions::Summon},
    {Act::TYPE_RUNE_INSERT, LanguageLink::UI_SELECT, ItemActions::Rune},
    {Act::TYPE_RUNE_EXCHANGE, LanguageLink::UI_SELECT, ItemActions::Rune},
    {Act::TYPE_RUNE_SWITCH, LanguageLink::UI_SELECT, ItemActions::Rune},
    {Act::TYPE_RUNE_ARMORY_SWITCH, LanguageLink::UI_SELECT, ItemActions::Rune},
};

const ActionKind& ActionKindOf(int type) {
  auto found = std::ranges::find(actionKinds, type, &ActionKind::type);
  return found != std::end(actionKinds) ? *found : actionKinds[0];
}

}  // namespace

// itemRef() reads itemData, so that member must stay declared before shownType. The shown type is
// fixed here and doesn't follow a later change of the item's override.
ItemActionBase::ItemActionBase(Model model, int type)
    : itemData(std::move(model)),
      shownType(itemRef() ? itemRef()->itemType() : int(ItemRef::ITEM_TYPE_NONE)),
      type(type) {}

void ItemActionBase::Execute() {
  // An action without an item does nothing, so the functions in the table can count on itemRef()
  // not being null.
  if (auto execute = ActionKindOf(type).execute; execute && itemRef()) execute(shared_from_this());
}

// A name given for this action goes before the label, even when another tooltip type is set.
std::string ItemActionBase::getTypeName() const {
  return altName ? *altName : Language::GetString(ActionKindOf(tooltipType()).label);
}

std::optional<std::string> ItemActionBase::getTypeDesc() const {
  if (tooltipType() == TYPE_NONE) return std::nullopt;
  return Language::GetString(LanguageLink::UI_ITEM_TOOLTIP_DESC, {getTypeName()});
}

const ItemRef* ItemActionBase::itemRef() const { return itemData ? itemData->itemRef() : nullptr; }

std::shared_ptr<ItemActionBase> ItemActionFactory::Create(ItemActionBase::Model itemData, int type) {
  return Create(std::move(itemData), type, {});
}

std::shared_ptr<ItemActionBase> ItemActionFactory::Create(ItemActionBase::Model itemData, int type,
                                                          Details details) {
  using Base = ItemActionBase;
  // Taken before itemData is moved into the action. It stays usable afterwards, since the action
  // then holds the model.
  auto* item = itemData ? itemData->itemRef() : nullptr;
  if (type == Base::TYPE_DEFAULT) {
    if (!item) return nullptr;
    // The default type leaves the choice to the item, which may decide by the hero in play.
    type = item->getItemTooltipType(Character::Playing());
  }
  auto execute = ActionKindOf(type).execute;
  // A type with nothing to run is stored as TYPE_NONE: TYPE_SELL, whose function is null, ends up
  // with the question mark as its label and no description.
  auto action =
      std::make_shared<Base>(std::move(itemData), !execute || execute == DoNothing ? Base::TYPE_NONE : type);
  // Comparing the function covers both equipping and unequipping, which share it.
  if (execute == ItemActions::ToggleEquip) action->objParameter = details.itemIcon;
  if (type == Base::TYPE_CHANGE) action->altName = std::move(details.altName);
  if (type == Base::TYPE_USE) action->forceConsume = details.forceConsume;
  // The four rune actions share one function, which gets the rune's tile here. For other items the
  // cast gives null and the parameter stays as it was.
  if (auto* rune = dynamic_cast<const RuneRef*>(item); rune && execute == ItemActions::Rune)
    action->objParameter = rune->runeTile();
  return action;
}

}  // namespace stelmaran
