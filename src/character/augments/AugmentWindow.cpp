#include "character/augments/AugmentWindow.h"

#include "character/augments/AugmentSelectWindow.h"
#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "companions/model/FamiliarBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/lists/ItemSearchWindow.h"
#include "items/model/ItemDescriptions.h"
#include "net/areas/CharacterDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

AugmentWindow* AugmentWindow::New(WindowGenerator& windows, std::shared_ptr<AugmentData> augment,
                                  WindowPlace place) {
  return windows.Open<AugmentWindow>(windows.AUGMENT, place, augment);
}

void AugmentWindow::LoadDetails(std::shared_ptr<AugmentData> augment) {
  augmentData = std::move(augment);
  if (auto* list = windows().GetDialogByClass<AugmentSelectWindow>()) target = list->target;
  if (auto* options = windows().GetDialogByClass<AugmentOptionsWindow>()) target = options->target;
  Present(augmentData, ItemRef::ITEM_TYPE_AUGMENT, true);
  DoUpdate();
  SCROLL_IN_COMPLETE.Add(this, &AugmentWindow::CheckTutorial);
  CreateWindow();
}

void AugmentWindow::DoUpdate() {
  int rank = augmentData->getRank(Character::Playing()->familiarStable().get());
  auto values = Util::DescriptionValuesOf(*augmentData);
  std::vector<std::string> bonuses;
  for (const auto& modifier : augmentData->getGameModifiers(rank))
    bonuses.push_back(modifier->GetTileDesc(values));
  ShowRoll(bonuses, augmentData->rerolls);
  ShowEquipped(augmentData->equipped());
  wearerTxt->SetText(augmentData->equipped() ? Language::GetString(LanguageLink::UI_EQUIPPED_TO,
                                                                   {augmentData->familiarRef->coloredName()})
                                             : augmentData->augmentRef->typeRef->name());
}

void AugmentWindow::CheckTutorial() {
  if (!TutorialManager::CanShow() || !TutorialRef::IsDue(TutorialRef::AUGMENT_SHOP)) return;
  if (augmentData->equipped() || !Character::Playing()->tutorial.GetState(Tutorial::AUGMENTS_IDENTIFY_TILE))
    return;
  TutorialManager::ShowStep(Tutorial::AUGMENTS_EQUIP_BUTTON, equipBtn->object(), {.save = true});
}

void AugmentWindow::OnHelpBtn() { AugmentSelectWindow::ShowHelp(); }

// ---- placing it

void AugmentWindow::OnEquipBtn() {
  if (target.familiarRef && target.slot >= 0) return Place(target, augmentData.get());
  auto known = Character::Playing()->inventory.GetKnownItemsByType(ItemRef::ITEM_TYPE_FAMILIAR);
  if (known.empty()) return;
  auto slots = AugmentBook::GetTypeSlots(augmentData->augmentRef->subtype());
  ItemData::List wearers;
  for (auto* stack : known) {
    const auto& familiar = static_cast<const FamiliarRef&>(*stack->itemRef());
    if (std::ranges::any_of(slots, [&](auto* slot) { return familiar.allowAugmentSlot(slot->id); }))
      wearers.push_back(*stack);
  }
  auto* search = windows().NewItemSearchWindow(
      wearers, ItemSearch{.name = Language::GetString(LanguageLink::UI_SELECT),
                          .closeOnSelect = true,
                          .hint = Language::GetString(LanguageLink::UI_SELECT_AUGMENT_FAMILIAR)});
  search->SELECT.Add(this, [this](ItemSearchWindow* from) {
    auto* familiar = dynamic_cast<const FamiliarRef*>(from->selectedItem);
    from->OnClose();
    if (familiar) OnFamiliarChosen(familiar);
  });
}

void AugmentWindow::OnFamiliarChosen(const FamiliarRef* familiar) {
  auto slots = AugmentBook::GetTypeSlots(augmentData->augmentRef->subtype());
  if (slots.empty()) return;
  if (slots.size() == 1) return Place({familiar, slots.front()->id}, augmentData.get());
  windows().NewAugmentSlotSelectWindow(augmentData, familiar)->SELECT.Add(this, [this](AugmentSlot place) {
    Place(place, augmentData.get());
  });
}

void AugmentWindow::OnUnequipBtn() { Place({augmentData->familiarRef, augmentData->slot}, nullptr); }

void AugmentWindow::Place(const AugmentSlot& place, const AugmentData* augment) {
  place.DoAugmentEquip(augment, WhileAlive(this, [this] {
                         if (auto* chooser = windows().GetDialogByClass<AugmentSlotSelectWindow>())
                           chooser->OnClose();
                         DoUpdate();
                       }));
}

// ---- parting with it, and rolling it again

void AugmentWindow::DoExchange() {
  auto apply = [](const ServerObject& reply) {
    if (auto* options = windows().GetDialogByClass<AugmentOptionsWindow>()) options->OnClose();
    Character::Playing()->augments->removeAugment(reply.GetLong(ServerConstants::AUGMENT_UID));
    ReceiveItems(reply);
  };
  Ask(CharacterDALC::instance().doAugmentDestroy(augmentData->uid), [this](auto&) { OnClose(); },
      {.apply = apply});
}

void AugmentWindow::DoReroll() {
  auto apply = [](const ServerObject& reply) {
    if (auto rolled = AugmentData::fromServerObject(reply))
      Character::Playing()->augments->updateAugmentData(*rolled);
    PayForReroll(reply);
  };
  auto show = [this](const ServerObject&) {
    PlaySound("exchange");
    DoUpdate();
    Reveal();
  };
  Ask(CharacterDALC::instance().doAugmentReroll(augmentData->uid), show, {.apply = apply});
}

}  // namespace stelmaran
