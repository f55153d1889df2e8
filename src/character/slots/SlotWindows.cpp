#include "character/slots/SlotWindows.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/ItemRef.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

// ---- options

void SlotOptionsWindow::Offer(const Ref<Button>& button, std::string_view label,
                              std::function<void()> choice) {
  button->object()->GetBelow<Text>()->SetText(Language::GetString(label));
  button->clicked.Add(this, std::move(choice));
}

void SlotOptionsWindow::ShowSlotted(std::shared_ptr<BaseModelData> item) {
  if (slottedIcon->SetItemData(std::move(item))) slottedIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
}

void SlotOptionsWindow::Present() { CreateWindow(); }

// ---- the choice of a slot

void SlotChoiceWindow::Present(int itemType) {
  descTxt->SetText(Language::GetString(LanguageLink::UI_ENCHANT_SLOT_DESC, {ItemRef::GetItemName(itemType)}));
  CreateWindow();
}

// ---- pickers

void PickerWindow::Present(int itemType, std::string_view question, std::vector<std::string> answers) {
  topperTxt->SetText(ItemRef::GetItemNamePlural(itemType));
  title = Language::GetString(question);
  choices = std::move(answers);
  sortDropdown->clicked.Add(this, &PickerWindow::OnSortDropdown);
  itemList->bind = [this](ItemIcon& icon, const Row& row) { Bind(icon, row); };
  itemList->StartList();
  ShowChoice();
  CreateList();
  CreateWindow();
}

void PickerWindow::ShowRows(std::vector<Row> rows) { itemList->SetItems(std::move(rows)); }

void PickerWindow::ShowCount(size_t owned, int most) {
  countTxt->SetText(Util::NumberFormat(owned) + "/" + Util::NumberFormat(most));
}

void PickerWindow::ShowChoice() {
  dropTxt->SetText(choice >= 0 && choice < std::ssize(choices) ? choices[choice] : title);
}

void PickerWindow::OnSortDropdown() {
  std::vector<MyDropdownItemModel> options;
  for (const auto& text : choices) options.push_back({int(options.size()), text});
  Choose(title, options, choice, [this](const MyDropdownItemModel& option) {
    choice = option.id;
    ShowChoice();
    OnChosen();
  });
}

}  // namespace stelmaran
