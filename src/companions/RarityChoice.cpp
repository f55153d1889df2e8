/*
 * Offers the rarities that occur in a collection and remembers the chosen one. The owner calls
 * Offer first, then asks Admits about each item and filters again whenever CHANGE is raised.
 */
#include "companions/RarityChoice.h"

#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/ItemRef.h"
#include "items/model/RarityRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"

namespace stelmaran {

void RarityChoice::Offer(const std::function<int(const RarityRef&)>& countOf) {
  // Ids without a rarity and rarities with a count of 0 are skipped, so the drop-down has no
  // choice that would have come up empty at this point.
  for (int id = 0; id < RarityBook::size(); ++id)
    if (auto* rarity = RarityBook::LookupID(id); rarity && countOf(*rarity) > 0) rarities.push_back(rarity);
  dropTxt->SetText(Language::GetString(LanguageLink::UI_ALL));
  Get<Button>()->clicked.Add(this, &RarityChoice::OnRarityDropdown);
}

bool RarityChoice::Admits(const ItemRef& item) const { return chosen < 0 || item.rarity() == chosen; }

void RarityChoice::OnRarityDropdown() {
  std::vector<MyDropdownItemModel> choices{{-1, Language::GetString(LanguageLink::UI_ALL)}};
  for (auto* rarity : rarities) choices.push_back({rarity->id, rarity->coloredName()});
  auto* list = Current::windows().NewDropdownWindow(Language::GetString(LanguageLink::UI_SORT));
  if (!list) return;
  list->Offer(object(), choices, chosen, [this](const MyDropdownItemModel& choice) {
    // Stored before CHANGE is raised, so that listeners calling Admits already get the new choice.
    chosen = choice.id;
    dropTxt->SetText(choice.title);
    CHANGE.Raise();
  });
}

}  // namespace stelmaran
