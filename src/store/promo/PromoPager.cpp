#include "store/promo/PromoPager.h"

#include "store/shop/ShopItemTile.h"
#include "ui/framework/widgets/hover/HoverImages.h"

namespace stelmaran {

using namespace engine;

void PromoPager::SetPages(std::vector<Page> all, PromoObject::TYPE pageKind, PromoObject::Date pageDate) {
  pages = std::move(all);
  kind = pageKind;
  date = pageDate;
  current = std::clamp(current, 0, std::max(0, pageCount() - 1));
  for (auto& arrow : {leftBtn, rightBtn}) arrow->SetActive(pageCount() > 1);
  if (Object* word = object()->child("emptyText")) word->SetActive(pages.empty());
  for (Object* old : dots->childList()) old->Destroy();
  for (int index = 0; index < pageCount(); ++index) {
    Object* made = dot->Copy(dots.get());
    made->SetActive(true);
    made->Get<Button>()->clicked.Add(this, [this, index] { ScrollToPage(index, true); });
  }
  for (auto& old : {shown, leaving})
    if (old) old->Destroy();
  if (!pages.empty()) CreatePage();
}

void PromoPager::ScrollToPage(int index, bool direct) {
  constexpr float SECONDS = 0.2f;
  int wanted = direct ? index : current + index;
  int target = wanted >= pageCount() ? 0 : wanted < 0 ? pageCount() - 1 : wanted;
  if (pages.empty() || target == current) return;
  float way = wanted > current ? view->size().x : -view->size().x;
  current = target;

  arrival.Kill();
  if (leaving) leaving->Destroy();
  leaving = shown;
  Tween::AnchoredPosition(leaving, {-way, 0}, SECONDS).InRealTime().Then(leaving.get(), [gone = leaving] {
    gone->Destroy();
  });
  CreatePage();
  shown->SetAnchoredPosition({way, 0});
  arrival = Tween::AnchoredPosition(shown, {}, SECONDS).InRealTime();
  PAGE_CHANGE.Raise();
}

void PromoPager::ScrollChangePage(int step) {
  TURNED_BY_HAND.Raise();
  ScrollToPage(step, false);
}

void PromoPager::OnEndDrag(const PointerEvent& event) {
  constexpr float SWIPE = 40;  // pixels
  float way = event.point.x - event.pressPoint.x;
  if (std::abs(way) > SWIPE && pageCount() > 1) ScrollChangePage(way < 0 ? 1 : -1);
}

void PromoPager::CreatePage() {
  shown = page->Copy(view.get());
  shown->SetActive(true);
  PromoObject::Create(*pages[current].promo, shown.get(), kind, date);
  auto* hover = shown->Get<HoverImages>();
  hover->active = kind == PromoObject::SHOP || pages[current].onClick || pages[current].item;
  hover->GetOwnTexts();
  auto* button = shown->Get<Button>();
  button->SetEnabled(bool(pages[current].onClick));
  if (auto& onClick = pages[current].onClick) button->clicked.Add(this, onClick);
  if (auto* item = pages[current].item) {
    Object* icon = itemIcon->Copy(shown.get());
    icon->SetActive(true);
    icon->Get<ItemIcon>()->SetItemData(ItemData(item, 1));
    icon->Get<ItemIcon>()->SetItemActionType(ShopItemTile::ActionFor(*item));
  }
  ColorDots();
}

void PromoPager::ColorDots() {
  constexpr Color CURRENT{0.5f, 1, 0.35f}, OTHER{1, 1, 1};
  for (Object* each : dots->children())
    each->child("mark")->Get<Image>()->color = each->siblingIndex() == current ? CURRENT : OTHER;
}

}  // namespace stelmaran
