#include "store/widgets/TabBar.h"

#include "core/util/Interface.h"
#include "engine/ui/list/ListView.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

Button* TabBar::Add(const std::string& label) {
  Object* made = tab->Copy(object());
  made->name = fmt::format("tab{}", count());
  made->SetActive(true);
  made->GetBelow<Text>(true)->SetText(label);
  auto* button = made->Get<Button>();
  button->clicked.Add(this, [this, index = count()] { CHOSEN.Raise(index); });
  tabs.push_back(button);
  return button;
}

void TabBar::Select(int index) {
  for (int i = 0; i < count(); ++i) Util::SetTab(tabs[i].get(), i == index, true);
}

void TabBar::Select(int index, engine::ListView& list, const std::function<void()>& fill) {
  Select(index);
  if (listed >= 0) scrolled[listed] = list.offset().y;
  listed = index;
  list.ScrollTo(0);
  fill();
  if (auto left = scrolled.find(index); left != scrolled.end()) list.ScrollBy(list.offset().y - left->second);
}

void TabBar::OnLateFrame() {
  constexpr float WIDEST = 140, GAP = 4;
  auto shown = tabs | std::views::filter([](auto& each) { return each->object()->activeSelf(); });
  float step = std::min(WIDEST, (object()->size().x + GAP) / std::max<int>(1, std::ranges::distance(shown)));
  for (int place = 0; auto& each : shown) {
    engine::Box box = each->object()->box();
    box.sizeDelta.x = step - GAP;
    box.anchoredPosition.x = step * place++;
    if (box != each->object()->box()) each->object()->SetBox(box);
  }
}

}  // namespace stelmaran
