#pragma once
#include "engine/text/Text.h"
#include "store/promo/PromoPager.h"

namespace stelmaran {

class SummonedRef;

// What the player may summon, a page at a time: its picture, name and description above one button. Without
// pages there is no button. It is 420 x 346, the button in the middle of its lowest 48.
//   <object name="raidList" use="ui/events/SummonCarousel" anchor="top" at="0 -30"/>
class SummonCarousel : public engine::Component {
 public:
  using Pages = std::vector<const SummonedRef*>;
  // It opens on the page with the selected id, else on the first. onSummon gets a page's id, once its story
  // has been told.
  void SetPages(Pages all, PromoObject::TYPE kind, int selectedID, std::function<void(int id)> onSummon);

 private:
  void OnCreated() override { pager->PAGE_CHANGE.Add(this, &SummonCarousel::ShowCaptions); }
  void ShowCaptions();
  void OnSummonBtn();

  engine::Ref<PromoPager> pager;
  engine::Ref<engine::Text> titleTxt, descTxt;
  engine::Ref<engine::Object> captions, summon;
  Pages pages;
  std::function<void(int id)> summoned;

  COMPONENT(SummonCarousel, Component, pager, titleTxt, descTxt, captions, summon, OnSummonBtn)
};

}  // namespace stelmaran
