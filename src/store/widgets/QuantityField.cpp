#include "store/widgets/QuantityField.h"

#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"

namespace stelmaran {

void QuantityField::OnCreated() {
  Get<Button>()->clicked.Add(this, &QuantityField::OnDropdown);
  dropTxt->SetText(TitleAt(chosen));
}

int QuantityField::QtyAt(int index) {
  const auto& quantities = VariableBook::Get().shopQuantities;
  return index < int(quantities.size()) ? Util::GetIntFromStringProperty(quantities[index]) : 1;
}

std::string QuantityField::TitleAt(int index) {
  return Language::GetString(LanguageLink::UI_NUMBER_MULTIPLIER, {Util::NumberFormat(QtyAt(index))});
}

void QuantityField::Choose(int index) {
  chosen = index;
  dropTxt->SetText(TitleAt(index));
  CHANGE.Raise();
}

void QuantityField::OnDropdown() {
  std::vector<MyDropdownItemModel> choices;
  for (int index = 0; index < int(VariableBook::Get().shopQuantities.size()); ++index)
    choices.push_back({index, TitleAt(index)});
  if (auto* list = Current::windows().NewDropdownWindow(Language::GetString(LanguageLink::UI_QUANTITY)))
    list->Offer(object(), choices, chosen, [this](const MyDropdownItemModel& choice) { Choose(choice.id); });
}

}  // namespace stelmaran
