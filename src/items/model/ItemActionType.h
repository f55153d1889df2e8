#pragma once

namespace stelmaran {

// What the button of an item does.
struct ItemActionType {
  enum : int {
    TYPE_DEFAULT = -1,  // for the factory: the item's own
    TYPE_NONE,
    TYPE_EQUIP,
    TYPE_UNEQUIP,
    TYPE_CHANGE,
    TYPE_BUY,
    TYPE_SELL,
    TYPE_USE,
    TYPE_VIEW,
    TYPE_EXCHANGE,
    TYPE_UPGRADE,
    TYPE_SELECT,
    TYPE_DESELECT,
    TYPE_REFORGE,
    TYPE_RELEASE,
    TYPE_IDENTIFY,
    TYPE_TRADE,
    TYPE_SUMMON,
    TYPE_RUNE_INSERT,
    TYPE_RUNE_EXCHANGE,
    TYPE_RUNE_SWITCH,
    TYPE_RUNE_ARMORY_SWITCH,
  };
};

}  // namespace stelmaran
