/*
 * Pages through what can be summoned and reports the choice, after its story if that is still
 * unseen. The pager's current index also indexes pages, so both must keep the same order.
 */
#include "events/widgets/SummonCarousel.h"

#include "events/model/SummonedRef.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"

namespace stelmaran {

void SummonCarousel::SetPages(Pages all, PromoObject::TYPE kind, int selectedID,
                              std::function<void(int id)> onSummon) {
  pages = std::move(all);
  summoned = std::move(onSummon);
  std::vector<PromoPager::Page> pictures;
  for (auto* page : pages) pictures.push_back({&page->promoRef});
  auto selected = std::ranges::find(pages, selectedID, &BaseRef::id);
  // With pages 1, 2 and 4, a selected id of 4 starts at index 2, and an unknown id at 0.
  pager->StartAt(selected == pages.end() ? 0 : int(selected - pages.begin()));
  pager->SetPages(std::move(pictures), kind);
  for (auto& part : {captions, summon}) part->SetActive(!pages.empty());
  if (!pages.empty()) ShowCaptions();
}

void SummonCarousel::ShowCaptions() {
  const SummonedRef& page = *pages[pager->currentItemIndex()];
  titleTxt->SetText(page.coloredName());
  descTxt->SetText(page.desc());
}

void SummonCarousel::OnSummonBtn() {
  const SummonedRef& page = *pages[pager->currentItemIndex()];
  auto& windows = GameData::instance().windowGenerator;
  auto* story = page.getDialogEnter();
  DialogPopup* popup = story && !story->seen() ? windows->NewDialogPopup(*story) : nullptr;
  if (!popup || popup->cleared()) return summoned(page.id);
  // The id is copied, so paging on while the story runs doesn't change what is summoned.
  popup->CLEAR.Add(this, [this, id = page.id](DialogPopup*) { summoned(id); });
}

}  // namespace stelmaran
