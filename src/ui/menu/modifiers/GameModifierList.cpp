/*
 * Turns bonuses into rows of text, with "-" standing in for a null one, and copies a row's text
 * into the view that shows it.
 */
#include "ui/menu/modifiers/GameModifierList.h"

namespace stelmaran {

void GameModifierList::SetModifiers(const GameModifiers& modifiers) {
  InitList();
  Rows rows;
  for (auto& modifier : modifiers)
    rows.push_back(std::make_shared<GameModifierItem>(modifier ? modifier->GetTileDesc() : "-"));
  SetItems(std::move(rows));
}

void GameModifierList::UpdateViewsHolder(GameModifierRow& row) {
  row.description->SetText(Data[row.itemIndex]->description);
}

}  // namespace stelmaran
