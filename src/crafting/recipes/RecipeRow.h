#pragma once
#include "crafting/CostRow.h"
#include "engine/ui/list/List.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A recipe in a list, "ui/craft/RecipeRow": what it makes, what it takes, and the button that does it.
struct RecipeRow : engine::ViewsHolder {
  // A locked one keeps its secrets.
  void Show(const ItemData& made, const ItemData::List& required, std::string_view deed, bool locked = false);
  void ShowNote(const std::string& first, const std::string& second);  // in place of a recipe

  Ref<Object> recipe, note;
  Ref<Image> background;
  Ref<ItemIcon> result;
  Ref<Text> nameTxt, detailTxt, powerTxt, staminaTxt, agilityTxt, unlocksText1, unlocksText2;
  Ref<CostRow> cost;
  Ref<Button> craftBtn;
  MEMBERS(RecipeRow, (recipe, "Recipe"), (note, "Note"), (background, "Recipe"), (result, "Recipe/ResultImg"),
          (nameTxt, "Recipe/NameTxt"), (detailTxt, "Recipe/DetailTxt"), (powerTxt, "Recipe/Stats/PowerTxt"),
          (staminaTxt, "Recipe/Stats/StaminaTxt"), (agilityTxt, "Recipe/Stats/AgilityTxt"),
          (unlocksText1, "Note/UnlocksText1"), (unlocksText2, "Note/UnlocksText2"),
          (cost, "Recipe/RequiredPlaceholder"), (craftBtn, "Recipe/CraftBtn"))
};

// Familiars and chests can be looked at before they are made.
void OfferView(ItemIcon& result);

}  // namespace stelmaran
