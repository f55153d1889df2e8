#include "items/actions/ItemActionBase.h"

#include "character/model/Character.h"
#include "character/model/slots/RuneBook.h"
#include "character/runes/RuneTile.h"
#include "data/language/Language.h"
#include "items/actions/ItemActions.h"

namespace stelmaran {

namespace {

void DoNothing(const ItemActions::Action&) {}
void TellOwner(const ItemActions::Action& action) { action->RunCallback(action->itemData); }

struct ActionKind {
  int type;
  std::string_view label;
  void (*execute)(const ItemActions::Action&);
};
using Act = ItemActionType;
constexpr ActionKind actionKinds[] = {
    {Act::TYPE_NONE, "ui_question_mark", DoNothing},
    {Act::TYPE_EQUIP, "ui_equip", ItemActions::ToggleEquip},
    {Act::TYPE_UNEQUIP, "ui_unequip", ItemActions::ToggleEquip},
    {Act::TYPE_CHANGE, "ui_change", ItemActions::Change},
    {Act::TYPE_BUY, "ui_buy", ItemActions::Buy},
    {Act::TYPE_SELL, "ui_sell", nullptr},
    {Act::TYPE_USE, "ui_use", ItemActions::Use},
    {Act::TYPE_VIEW, "ui_view", ItemActions::View},
    {Act::TYPE_EXCHANGE, "ui_exchange", ItemActions::Exchange},
    {Act::TYPE_UPGRADE, "ui_upgrade", ItemActions::Upgrade},
    {Act::TYPE_SELECT, "ui_select", TellOwner},
    {Act::TYPE_DESELECT, "ui_deselect", TellOwner},
    {Act::TYPE_REFORGE, "ui_reforge", ItemActions::Reforge},
    {Act::TYPE_RELEASE, "ui_release", TellOwner},
    {Act::TYPE_IDENTIFY, "ui_identify", ItemActions::Identify},
    {Act::TYPE_TRADE, "ui_craft", ItemActions::Trade},
    {Act::TYPE_SUMMON, "ui_summon", ItemActions::Summon},
    {Act::TYPE_RUNE_INSERT, "ui_select", ItemActions::Rune},
    {Act::TYPE_RUNE_EXCHANGE, "ui_select", ItemActions::Rune},
    {Act::TYPE_RUNE_SWITCH, "ui_select", ItemActions::Rune},
    {Act::TYPE_RUNE_ARMORY_SWITCH, "ui_select", ItemActions::Rune},
};

const ActionKind& ActionKindOf(int type) {
  auto found = std::ranges::find(actionKinds, type, &ActionKind::type);
  return found != std::end(actionKinds) ? *found : actionKinds[0];
}

}  // namespace

ItemActionBase::ItemActionBase(Model model, int type)
    : itemData(std::move(model)),
      shownType(itemRef() ? itemRef()->itemType() : int(ItemRef::ITEM_TYPE_NONE)),
      type(type) {}

void ItemActionBase::Execute() {
  if (auto execute = ActionKindOf(type).execute; execute && itemRef()) execute(shared_from_this());
}

std::string ItemActionBase::getTypeName() const {
  return altName ? *altName : Language::GetString(ActionKindOf(tooltipType()).label);
}

std::optional<std::string> ItemActionBase::getTypeDesc() const {
  if (tooltipType() == TYPE_NONE) return std::nullopt;
  return Language::GetString("ui_item_tooltip_desc", {getTypeName()});
}

const ItemRef* ItemActionBase::itemRef() const { return itemData ? itemData->itemRef() : nullptr; }

std::shared_ptr<ItemActionBase> ItemActionFactory::Create(ItemActionBase::Model itemData, int type) {
  return Create(std::move(itemData), type, {});
}

std::shared_ptr<ItemActionBase> ItemActionFactory::Create(ItemActionBase::Model itemData, int type,
                                                          Details details) {
  using Base = ItemActionBase;
  auto* item = itemData ? itemData->itemRef() : nullptr;
  if (type == Base::TYPE_DEFAULT) {
    if (!item) return nullptr;
    type = item->getItemTooltipType(Character::Playing());
  }
  auto execute = ActionKindOf(type).execute;
  auto action =
      std::make_shared<Base>(std::move(itemData), !execute || execute == DoNothing ? Base::TYPE_NONE : type);
  if (execute == ItemActions::ToggleEquip) action->objParameter = details.itemIcon;
  if (type == Base::TYPE_CHANGE) action->altName = std::move(details.altName);
  if (type == Base::TYPE_USE) action->forceConsume = details.forceConsume;
  if (auto* rune = dynamic_cast<const RuneRef*>(item); rune && execute == ItemActions::Rune)
    action->objParameter = rune->runeTile();
  return action;
}

}  // namespace stelmaran
