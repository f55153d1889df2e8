#pragma once
#include "engine/ui/Button.h"

namespace engine {
class ListView;
}

namespace stelmaran {

// A row of tabs that share its width ("ui/shop/TabBar"). What a tab shows is its window's matter.
class TabBar : public engine::Component {
 public:
  engine::Button* Add(const std::string& label);  // named "tab" and its number
  void Hide(int index) { tabs.at(index)->object()->SetActive(false); }
  void Select(int index);  // none for one that it doesn't have
  // The same for tabs that share a list. Each finds it scrolled to where it was left, or else as `fill` has
  // it.
  void Select(int index, engine::ListView& list, const std::function<void()>& fill);
  int count() const { return int(tabs.size()); }

  engine::Event<int> CHOSEN;  // by the player

 protected:
  void OnLateFrame() override;

 private:
  engine::Ref<engine::Object> tab;
  std::vector<engine::Ref<engine::Button>> tabs;

  int listed = -1;                // the tab whose rows are in the list
  std::map<int, float> scrolled;  // of those that were
  COMPONENT(TabBar, Component, tab)
};

}  // namespace stelmaran
