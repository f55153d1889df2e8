/*
 * Draws fusions as short rows and sends one off after a prompt. FusionList hands each row its
 * fusion, SetItemData keeps the pointer and paints icon, ingredients and button from it, and
 * FusionDialog later reads that pointer.
 */
#include "crafting/recipes/FusionList.h"

#include "companions/model/FusionBook.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "crafting/model/CraftOutcome.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/RarityRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void ItemCraftIcon::SetItemData(const ItemRef* item) {
  fusion = dynamic_cast<const FusionRef*>(item);
  // Another kind of item leaves fusion null, so FusionDialog then does nothing, though the old
  // drawing stays.
  if (!fusion) return;
  bool payable = fusion->tradeRef.requirementsMet();
  auto& background = Get<engine::Image>()->color;
  if (auto* rarity = fusion->rarityRef()) background = Util::GetColorFromHex(rarity->objectColor);
  // Set after the rarity colour, which would overwrite the opacity.
  background.a = payable ? 0.5f : 1;
  Util::SetButton(btnCraft.get(), payable);
  result->SetItemData(fusion->tradeRef.resultItem);
  slots->Show(fusion->tradeRef.requiredItems, [](auto& required, ItemIcon& icon, engine::Text& quantity) {
    icon.SetItemData(required);
    quantity.SetText(std::to_string(required.qty()));
  });
}

// The row may show another fusion by the time of the answer.
void ItemCraftIcon::FusionDialog() {
  if (!fusion) return;
  std::string names;
  // Names the first two ingredients, whatever their kind, as "A, B"; a third is left out. With no
  // ingredients the other question is asked.
  for (const auto& stack : fusion->tradeRef.requiredItems | std::views::take(2))
    names += (names.empty() ? "" : ", ") + stack.itemRef()->coloredName();
  auto confirm = Language::GetString(LanguageLink::UI_CONFIRM);
  Current::windows().NewPromptMessageWindow(
      {.title = confirm,
       .description = Language::GetString(
           names.empty() ? LanguageLink::UI_FUSE_CONFIRM_NO_FAMILIARS : LanguageLink::UI_FUSE_CONFIRM,
           {names}),
       .okLabel = confirm,
       .cancelLabel = Language::GetString(LanguageLink::UI_CANCEL),
       .onConfirm = [asked = fusion] { CraftOutcome::Fuse(*asked); },
       .asker = this});
}

void FusionList::UpdateViewsHolder(engine::ViewsHolder& row) {
  row.root->Get<ItemCraftIcon>()->SetItemData(Data[row.itemIndex]->fusionRef);
}

}  // namespace stelmaran
