#pragma once
#include "engine/ui/Button.h"

namespace stelmaran {

// A row of tabs that share its width ("ui/shop/TabBar"). What a tab shows is its window's matter.
class TabBar : public engine::Component {
 public:
  engine::Button* Add(const std::string& label);  // named "tab" and its number
  void Hide(int index) { tabs.at(index)->object()->SetActive(false); }
  void Select(int index);  // none for one that it doesn't have
  int count() const { return int(tabs.size()); }

  engine::Event<int> CHOSEN;  // by the player

 protected:
  void OnLateFrame() override;

 private:
  engine::Ref<engine::Object> tab;
  std::vector<engine::Ref<engine::Button>> tabs;

  COMPONENT(TabBar, Component, tab)
};

}  // namespace stelmaran
