/*
 * Fills rows from Data and passes a choice on to the handler or, without one, to the parent.
 * StartList stores parent, selection and handler before it starts the list, because rows and
 * clicks depend on them. A click goes through OnRowBtn to Broad.
 */
#include "ui/framework/widgets/lists/DropdownList.h"

#include "data/language/AsianLanguageFontManager.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/modifiers/GameModifierWindows.h"

namespace stelmaran {

using namespace engine;

void DropdownList::StartList(Object* parent, int selected, OnClick handler) {
  p = parent;
  currentSeleted = selected;
  // An empty handler is not wrapped, since Broad tests it to decide between handler and message.
  onClickDelegate = parent && handler ? WhileAlive(parent, std::move(handler)) : handler;
  // Rows are copies of a layout that its window has given the language's font already.
  auto* fonts = object()->GetAbove<AsianLanguageFontManager>();
  (fonts ? fonts : object()->Add<AsianLanguageFontManager>())->SetAsianFontsIfNeeded();
  Start();
}

std::unique_ptr<DropdownRow> DropdownList::CreateViewsHolder(int itemIndex) {
  auto row = List::CreateViewsHolder(itemIndex);
  auto* views = row.get();
  // The index is read at the click and not captured, as the views may show another row by then.
  views->btn->clicked.Add(this, [this, views] { OnRowBtn(views->itemIndex); });
  views->btnHelp->clicked.Add(this, [this, views] { OnHelpBtn(views->itemIndex); });
  return row;
}

void DropdownList::UpdateViewsHolder(DropdownRow& row) {
  auto& item = *Data[row.itemIndex];
  row.titleText->SetText(item.title);
  float middle = row.root->localBox().Center().y;  // a title alone stands there
  // Worked out from titlePlace, not from where the title stands now, since an earlier item may
  // have moved it. With titlePlace.y at 10 and the middle at 0, an item with a second line gets
  // 10, one without gets 0.
  row.titleText->object()->SetLocalPosition({row.titlePlace.x, item.desc ? row.titlePlace.y : middle, 0});
  row.descText->SetText(item.desc.value_or(""));
  row.descText->object()->SetActive(item.desc.has_value());
  row.btnHelp->object()->SetActive(item.btnHelp);
  // The choice already made can't be clicked again.
  row.btn->SetInteractable(item.id != currentSeleted && !item.locked);
  if (row.mark) row.mark->SetActive(item.id == currentSeleted);
  for (auto& text : {row.titleText, row.descText}) text->color.a = item.locked ? 0.5f : 1;
}

void DropdownList::OnRowBtn(int row) {
  if (auto item = Data[row]) Broad(*item);  // held: the handler may empty the list
}

void DropdownList::Broad(const MyDropdownItemModel& item) {
  if (auto handler = onClickDelegate) {  // a copy: it may start the list anew
    handler(item);
  } else if (p) {
    p->Send("ReloadList", item.id);
  }
  // Comes last, so the handler still finds the previous choice here.
  currentSeleted = item.id;
}

void DropdownList::OnHelpBtn(int row) {
  if (auto item = Data[row]; item && item->modifiers)
    Current::windows().NewGameModifierListWindow(*item->modifiers);
}

}  // namespace stelmaran
