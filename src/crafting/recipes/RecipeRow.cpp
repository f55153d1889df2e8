/*
 * Paints a recipe or a note into a row, and decides whether a result icon can be opened. Show
 * leaves the icon without an action, so a caller that wants one calls OfferView after it.
 */
#include "crafting/recipes/RecipeRow.h"

#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/ItemRef.h"
#include "items/model/ItemTradeRef.h"

namespace stelmaran {

void RecipeRow::Show(const ItemData& made, const ItemData::List& required, std::string_view deed,
                     bool locked) {
  constexpr engine::Color UNKNOWN{0.3f, 0.3f, 0.3f, 0.9f}, TOO_DEAR{0.7f, 0.7f, 0.7f, 1};
  // Both parts are switched each time, as the row may have shown a note before.
  recipe->SetActive(true);
  note->SetActive(false);
  result->ResetLooks();
  result->SetItemData(made, {.locked = true});
  result->SetItemActionType(ItemActionBase::TYPE_NONE);
  nameTxt->SetText(locked ? Language::GetString(LanguageLink::UI_QUESTION_MARK)
                          : made.itemRef()->coloredName());
  cost->Show(required, locked);

  bool met = !locked && ItemTradeRef::HeroOwns(required);
  // Locked is dark grey, payable the default colour, too dear light grey; a locked recipe never
  // counts as payable, so its button stays off.
  background->color = locked ? UNKNOWN : met ? engine::Color() : TOO_DEAR;
  craftBtn->object()->GetBelow<Text>()->SetText(Language::GetString(deed));
  Util::SetButton(craftBtn.get(), met);
}

void RecipeRow::ShowNote(const std::string& first, const std::string& second) {
  recipe->SetActive(false);
  note->SetActive(true);
  unlocksText1->SetText(first);
  unlocksText2->SetText(second);
}

void OfferView(ItemIcon& result) {
  const ItemRef& item = *result.itemRef();
  bool viewable = item.itemType() == ItemRef::ITEM_TYPE_FAMILIAR || (item.isViewable() && item.hasContents());
  result.SetItemActionType(viewable ? ItemActionBase::TYPE_VIEW : ItemActionBase::TYPE_NONE);
}

}  // namespace stelmaran
