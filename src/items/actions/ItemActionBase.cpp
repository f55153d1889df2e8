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
  std::string_view label;
  void (*execute)(const ItemActions::Action&);
};

// By type.
constexpr ActionKind actionKinds[] = {
    {"ui_question_mark", DoNothing},
    {"ui_equip", ItemActions::ToggleEquip},
    {"ui_unequip", ItemActions::ToggleEquip},
    {"ui_change", ItemActions::Change},
    {"ui_buy", ItemActions::Buy},
    {"ui_sell", nullptr},
    {"ui_use", ItemActions::Use},
    {"ui_view", ItemActions::View},
    {"ui_exchange", ItemActions::Exchange},
    {"ui_upgrade", ItemActions::Upgrade},
    {"ui_select", TellOwner},
    {"ui_deselect", TellOwner},
    {"ui_reforge", ItemActions::Reforge},
    {"ui_release", TellOwner},
    {"ui_identify", ItemActions::Identify},
    {"ui_craft", ItemActions::Trade},
    {"ui_summon", ItemActions::Summon},
    {"ui_select", ItemActions::Rune},
    {"ui_select", ItemActions::Rune},
    {"ui_select", ItemActions::Rune},
    {"ui_select", ItemActions::Rune},
};

const ActionKind& ActionKindOf(int type) {
  return actionKinds[type >= 0 && type < std::ssize(actionKinds) ? type : ItemActionBase::TYPE_NONE];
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
