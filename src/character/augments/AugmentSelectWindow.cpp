#include "character/augments/AugmentSelectWindow.h"

#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/filters/ItemFilterWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

std::string AugmentSelectWindow::HelpText() {
  return Util::parseMultiLine(Language::GetString(LanguageLink::AUGMENT_HELP_DESC));
}

void AugmentSelectWindow::ShowHelp() {
  windows().NewTextWindow(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_AUGMENT), HelpText());
}

AugmentSelectWindow* AugmentSelectWindow::New(WindowGenerator& windows, WindowPlace place,
                                              AugmentSlot target) {
  return windows.Open<AugmentSelectWindow>(windows.AUGMENT, place, target);
}

void AugmentSelectWindow::LoadDetails(AugmentSlot place) {
  target = place;
  Character& hero = *Character::Playing();
  hero.AddListener(CharacterEvent::AUGMENTS_CHANGE, this, &AugmentSelectWindow::CreateList);
  hero.augments->OnChange.Add(this, &AugmentSelectWindow::CreateList);
  SCROLL_IN_COMPLETE.Add(this, &AugmentSelectWindow::CheckTutorial);
  Present(ItemRef::ITEM_TYPE_AUGMENT, LanguageLink::UI_SORT,
          {Language::GetString(LanguageLink::UI_TYPE), Language::GetString(LanguageLink::UI_RARITY)});
}

bool AugmentSelectWindow::IsUsable(const AugmentData& augment) const {
  auto* slotRef = AugmentBook::LookupSlot(target.slot);
  return !slotRef || (augment.augmentRef->typeRef == slotRef->typeRef && &augment != target.augment().get());
}

void AugmentSelectWindow::CreateList() {
  auto augments = Character::Playing()->augments->augments;
  ShowCount(augments.size(), VariableBook::Get().augmentMax);
  ItemFilter filter(ItemFilter::AUGMENT);
  bool filtered =
      std::erase_if(augments, [&](auto& augment) { return filter.Hides(*augment->augmentRef); }) > 0;
  itemList->emptyText->SetText(Language::GetString(filtered ? LanguageLink::UI_NO_FILTERED_AUGMENTS
                                                            : LanguageLink::UI_NO_IDENTIFIED_AUGMENTS));

  std::ranges::stable_sort(augments, std::greater(), [this](const auto& augment) {
    int type = augment->augmentRef->subtype(), rarity = augment->augmentRef->rarity();
    return std::pair(IsUsable(*augment),
                     choice == SORT_RARITY ? std::pair(rarity, type) : std::pair(type, rarity));
  });
  ShowRows({augments.begin(), augments.end()});
}

void AugmentSelectWindow::Bind(ItemIcon& icon, const Row& row) {
  auto augment = std::static_pointer_cast<AugmentData>(row);
  icon.SetAugmentData(augment);
  if (!IsUsable(*augment))
    icon.DisableItem(true);
  else if (target.slot >= 0)
    icon.SetItemActionType(ItemActionBase::TYPE_SELECT,
                           WhileAlive(this, [this, augment](const Row&) { target.Fill(augment.get()); }));
  else
    icon.SetItemActionType(ItemActionBase::TYPE_VIEW);
  if (augment->equipped()) icon.PlayComparison("E");
}

void AugmentSelectWindow::CheckTutorial() {
  if (TutorialManager::CanShow() &&
      Character::Playing()->tutorial.GetState(Tutorial::AUGMENTS_AUGMENTS_BUTTON))
    TutorialManager::ShowStep(Tutorial::AUGMENTS_IDENTIFY_BUTTON, createBtn->object());
}

void AugmentSelectWindow::OnHelpBtn() { ShowHelp(); }

void AugmentSelectWindow::OnCreateBtn() { target.DoCreate(); }

void AugmentSelectWindow::OnFilterBtn() {
  if (auto* filter = windows().NewItemAugmentFilterWindow())
    filter->OnEventClose.Add(this, &AugmentSelectWindow::CreateList);
}

}  // namespace stelmaran
