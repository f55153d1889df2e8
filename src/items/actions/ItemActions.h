#pragma once
#include "items/actions/ItemActionBase.h"

// What the actions do, for the table of ItemActionBase.cpp.
namespace stelmaran::ItemActions {

using Action = std::shared_ptr<ItemActionBase>;

void ToggleEquip(const Action& action);
void Use(const Action& action);
void Identify(const Action& action);
void Summon(const Action& action);

// ItemActionWindows.cpp
void Change(const Action& action);
void View(const Action& action);
void Exchange(const Action& action);
void Upgrade(const Action& action);
void Reforge(const Action& action);
void Trade(const Action& action);

// ItemActionBuy.cpp
void Buy(const Action& action);

// ItemActionRune.cpp
void Rune(const Action& action);

}  // namespace stelmaran::ItemActions
