#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// One of the dots below a list of pages. The list names an operation "ScrollToPage" that glides to a page.
class RaidDotClick : public engine::Component {
 public:
  int id = 0;
  engine::Ref<engine::Object> raidList;

  void Click();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void SetID(int page) { id = page; }

  COMPONENT(RaidDotClick, Component, id, raidList, Click)
};

}  // namespace stelmaran
