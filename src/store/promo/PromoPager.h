#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "store/promo/PromoObject.h"

namespace stelmaran {

// Promotions one at a time, with arrows and a dot for each; a finger turns them, too. It goes round at both
// ends. Only the page in view exists, and the one that is leaving.
//   <object name="pager" use="ui/promo/PromoPager" size="420 260"/>
class PromoPager : public engine::Component, public engine::PointerHandler {
 public:
  struct Page {
    const PromoRef* promo;
    std::function<void()> onClick;  // without one the page doesn't react
    const ItemRef* item = nullptr;  // stands in its corner, to be bought or looked into
  };

  void SetPages(std::vector<Page> all, PromoObject::TYPE kind,
                PromoObject::Date date = {});   // stays on its page
  void StartAt(int index) { current = index; }  // before SetPages
  void ScrollToPage(int index, bool direct);    // unless direct, so many pages on
  void ScrollChangePage(int step);              // as the player does
  int pageCount() const { return int(pages.size()); }
  int currentItemIndex() const { return current; }

  engine::Event<> PAGE_CHANGE, TURNED_BY_HAND;

  int Takes() const override { return Drag; }
  void OnEndDrag(const engine::PointerEvent& event) override;
  void OnCancelDrag(const engine::PointerEvent&) override {}

 private:
  void CreatePage();
  void ColorDots();

  engine::Ref<engine::Object> view, page, itemIcon, dots, dot, leftBtn, rightBtn;
  engine::Ref<engine::Object> shown, leaving;
  engine::Tween arrival;
  std::vector<Page> pages;
  PromoObject::TYPE kind = PromoObject::SHOP;
  PromoObject::Date date;
  int current = 0;

  COMPONENT(PromoPager, Component, view, page, itemIcon, dots, dot, leftBtn, rightBtn, ScrollChangePage)
};

}  // namespace stelmaran
