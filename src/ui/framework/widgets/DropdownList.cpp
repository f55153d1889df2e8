/*
 * Builds the rows of a choice list, fills them from Data and reports the player's choice.
 * StartList stores the selected id and the handler before it starts the list, so that rows can
 * already compare against them. A click goes through Broad to the handler or, without one, as a
 * message to the parent.
 */
#include "ui/framework/widgets/DropdownList.h"

#include "data/AsianLanguageFontManager.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/UIUtil.h"

namespace stelmaran {

using namespace engine;

void DropdownList::StartList(Object* parent, int selected, OnClick handler) {
  p = parent;
  currentSeleted = selected;
  onClickDelegate = std::move(handler);
  Start();
}

std::unique_ptr<DropdownRow> DropdownList::CreateViewsHolder(int itemIndex) {
  auto row = List::CreateViewsHolder(itemIndex);
  auto* views = row.get();
  // The index is read at the click, not captured here, since the holder may show another item by
  // then.
  views->btn->clicked.Add(this, [this, views] { Broad(views->itemIndex); });
  views->btnHelp->clicked.Add(this, [this, views] { ShowHelp(views->itemIndex); });
  views->root->GetOrAdd<AsianLanguageFontManager>()->SetAsianFontsIfNeeded();
  return row;
}

void DropdownList::UpdateViewsHolder(DropdownRow& row) {
  auto& item = *Data[row.itemIndex];
  row.titleText->SetText(item.title);
  float middle = row.root->localBox().Center().y;  // a title alone stands there
  // Set in both cases, because the row may have shown the other kind of item before.
  row.titleText->object()->SetLocalPosition({row.titlePlace.x, item.desc ? row.titlePlace.y : middle, 0});
  row.descText->SetText(item.desc.value_or(""));
  row.descText->object()->SetActive(item.desc.has_value());
  row.btnHelp->object()->SetActive(item.btnHelp);
  // The current choice can't be picked again.
  row.btn->SetInteractable(item.id != currentSeleted && !item.locked);
}

void DropdownList::Broad(int row) {
  auto item = Data[row];  // the handler may empty the list
  if (!item) return;
  UIUtil::PlaySound();
  // Stored first, so that the handler already finds the new choice here.
  currentSeleted = item->id;
  if (onClickDelegate)
    onClickDelegate(*item);
  else if (p)
    p->Send("ReloadList", item->id);
}

void DropdownList::ShowHelp(int row) {
  auto item = Data[row];
  if (!item || item->modifiers.empty()) return;
  UIUtil::PlaySound();
  GameData::instance().windowGenerator->NewGameModifierListWindow(item->modifiers);
}

}  // namespace stelmaran
