#pragma once
#include "engine/text/Text.h"
#include "store/promo/PromoPager.h"

namespace stelmaran {

class DialogRef;

// What the player may summon, a page at a time: its picture, name and description above one button. Without
// pages there is no button. It is 420 x 346, the button in the middle of its lowest 48.
//   <object name="raidList" use="ui/events/SummonCarousel" anchor="top" at="0 -30"/>
class SummonCarousel : public engine::Component {
 public:
  struct Page {
    int id = 0;
    std::string title, description;  // the title in its colour
    const PromoRef* promo = nullptr;
    const DialogRef* story = nullptr;  // told before the first summoning
  };

  // It opens on the page with the selected id, else on the first. onSummon gets a page's id.
  void SetPages(std::vector<Page> all, PromoObject::TYPE kind, int selectedID,
                std::function<void(int id)> onSummon);

 private:
  void OnCreated() override { pager->PAGE_CHANGE.Add(this, &SummonCarousel::ShowCaptions); }
  void ShowCaptions();
  void OnSummonBtn();

  engine::Ref<PromoPager> pager;
  engine::Ref<engine::Text> titleTxt, descTxt;
  engine::Ref<engine::Object> captions, summon;
  std::vector<Page> pages;
  std::function<void(int id)> summoned;

  COMPONENT(SummonCarousel, Component, pager, titleTxt, descTxt, captions, summon, OnSummonBtn)
};

}  // namespace stelmaran
