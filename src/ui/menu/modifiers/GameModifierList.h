/*
 * Ties a row of text, the view that displays it and the scrolling list of both together.
 */
#pragma once
#include "data/GameModifier.h"
#include "engine/text/Text.h"
#include "engine/ui/list/List.h"

namespace stelmaran {

struct GameModifierItem {
  std::string description;
};

struct GameModifierRow : engine::ViewsHolder {
  engine::Ref<engine::Text> description;
  MEMBERS(GameModifierRow, (description, "BonusDescTxt"))
};

// Bonuses, a line each: <object use="ui/game/GameModifierList"/>.
class GameModifierList : public engine::List<GameModifierItem, GameModifierRow> {
 public:
  // Runs the list's own Start. SetModifiers calls it before each new set of rows, so a caller
  // needs no call of its own.
  void InitList() { Start(); }
  void SetModifiers(const GameModifiers& modifiers);  // starts it too

 private:
  void UpdateViewsHolder(GameModifierRow& row) override;
  COMPONENT(GameModifierList, List)
};

}  // namespace stelmaran
