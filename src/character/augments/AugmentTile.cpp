#include "character/augments/AugmentTile.h"

#include "audio/PlaySoundLink.h"
#include "character/augments/AugmentSelectWindow.h"
#include "character/augments/AugmentWindow.h"
#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "companions/model/FamiliarBook.h"
#include "core/ErrorCode.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/SpriteLibraries.h"

namespace stelmaran {

// ---- the tile

void AugmentTile::LoadDetails(const AugmentSlot& place, std::shared_ptr<Augments> set, Use use) {
  slot = place.slot;
  familiarRef = place.familiarRef;
  this->use = use;
  if (auto former = std::exchange(augments, std::move(set))) former->OnChange.RemoveAll(this);
  if (augments) augments->OnChange.Add(this, &AugmentTile::Refresh);
  OverrideAugmentBG(slot);
  Refresh();
}

void AugmentTile::OverrideAugmentBG(int frameSlot) {
  AugmentsHandler::ReplaceAugmentBG(frame.get(), frameSlot);
  AugmentsHandler::ReplaceAugmentColor(frameColor.get(), frameSlot);
}

std::shared_ptr<AugmentData> AugmentTile::augmentData() const {
  return augments ? augments->getFamiliarAugmentSlot(familiarRef, slot) : nullptr;
}

bool AugmentTile::locked() const { return !Augments::getSlotUnlocked(*Character::Playing(), slot); }

void AugmentTile::Refresh() {
  constexpr engine::Color EMPTY{0.32f, 0.27f, 0.5f, 1};
  bool lacking = familiarRef && !familiarRef->allowAugmentSlot(slot);
  bool barred = !lacking && use != Use::Look && locked();
  if (!SetItemData(augmentData(), {.fullEmptySlot = true})) frameColor->color = EMPTY;
  frame->color.a = frameColor->color.a = barred || lacking ? 0.15f : 1;
  auto* slotRef = AugmentBook::LookupSlot(slot);
  ShowLock(barred && slotRef ? std::optional(slotRef->levelReq) : std::nullopt);
  Offer(use == Use::Select   ? ItemActionBase::TYPE_SELECT
        : use == Use::Change ? ItemActionBase::TYPE_CHANGE
                             : ItemActionBase::TYPE_NONE);
}

void AugmentTile::DoSelected() {
  if (use != Use::Select && augmentData())
    return void(Current::windows().NewAugmentOptionsWindow(familiarRef, slot));
  if (!locked())
    return use == Use::Select ? SELECT.Raise(slot) : AugmentSlot{familiarRef, slot}.ShowChangeableAugments();
  if (auto* slotRef = AugmentBook::LookupSlot(slot)) RefuseBelow(slotRef->levelReq);
}

// ---- a slot

std::shared_ptr<AugmentData> AugmentSlot::augment() const {
  return Character::Playing()->augments->getFamiliarAugmentSlot(familiarRef, slot);
}

void AugmentSlot::ShowChangeableAugments(Object* parent) const {
  auto* slotRef = AugmentBook::LookupSlot(slot);
  if (!slotRef || Character::Playing()->augments->getAugmentsByType(slotRef->typeRef->id).empty())
    return DoCreate();
  Current::windows().NewAugmentSelectWindow(parent, *this);
}

void AugmentSlot::DoCreate() const {
  auto& windows = Current::windows();
  Character& hero = *Character::Playing();
  if (std::ssize(hero.augments->augments) >= VariableBook::Get().augmentMax)
    return windows.ShowErrorCode(ErrorCode::MAX_AUGMENTS);
  auto* slotRef = AugmentBook::LookupSlot(slot);
  ItemData::List stacks;
  for (auto* stack :
       hero.inventory.GetItemsByType(ItemRef::ITEM_TYPE_AUGMENT, slotRef ? slotRef->typeRef->id : -1))
    stacks.push_back(*stack);
  if (stacks.empty())
    return windows.showAugmentError(Language::GetString(LanguageLink::ERROR_AUGMENT_INSERT_UNAVAILABLE));
  windows.ShowItems(stacks, {.name = Language::GetString(LanguageLink::UI_IDENTIFY),
                             .helpText = AugmentSelectWindow::HelpText(),
                             .compare = false,
                             .added = true,
                             .large = true});
}

void AugmentSlot::DoAugmentEquip(const AugmentData* augment, std::function<void()> then) const {
  Current::project().request(
      CharacterDALC::instance().doAugmentEquip(familiarRef ? familiarRef->id : -1, slot,
                                               augment ? augment->uid : -1),
      [*this, then](const ServerObject& reply) {
        Character::Playing()->augments->updateAugmentList(AugmentData::listFromServerObject(reply));
        PlaySoundLink(this->augment() ? "equip" : "unequip");
        if (then) then();
      });
}

void AugmentSlot::Fill(const AugmentData* augment) const {
  DoAugmentEquip(augment, [] {
    for (auto name : {"AugmentSelectWindow", "AugmentOptionsWindow"})
      if (auto* window = Current::windows().GetDialogByClass(name)) window->OnClose();
  });
}

// ---- its options

AugmentOptionsWindow* AugmentOptionsWindow::New(WindowGenerator& windows, const FamiliarRef* familiar,
                                                int slot) {
  return windows.Open<AugmentOptionsWindow>(windows.AUGMENT, {}, AugmentSlot{familiar, slot});
}

void AugmentOptionsWindow::LoadDetails(AugmentSlot place) {
  target = place;
  Offer(upperBtn, LanguageLink::UI_VIEW, [this] {
    if (auto augment = target.augment()) windows().NewAugmentWindow(augment);
  });
  Offer(changeBtn, LanguageLink::UI_SWITCH, [this] { target.ShowChangeableAugments(object()); });
  Offer(lowerBtn, LanguageLink::UI_REMOVE, [this] { target.Fill(nullptr); });
  Character& hero = *Character::Playing();
  hero.augments->OnChange.Add(this, &AugmentOptionsWindow::UpdateButtons);
  hero.AddListener(CharacterEvent::AUGMENTS_CHANGE, this, &AugmentOptionsWindow::UpdateButtons);
  UpdateButtons();
  Present();
}

void AugmentOptionsWindow::UpdateButtons() {
  auto augment = target.augment();
  ShowSlotted(augment);
  for (auto& button : {upperBtn, lowerBtn}) Util::SetButton(button.get(), bool(augment));
}

// ---- the choice of one

AugmentSlotSelectWindow* AugmentSlotSelectWindow::New(WindowGenerator& windows,
                                                      std::shared_ptr<AugmentData> augment,
                                                      const FamiliarRef* familiar) {
  return windows.Open<AugmentSlotSelectWindow>(windows.AUGMENT, {}, augment, familiar);
}

void AugmentSlotSelectWindow::LoadDetails(std::shared_ptr<AugmentData> augment, const FamiliarRef* familiar) {
  for (auto* slotRef : AugmentBook::GetTypeSlots(augment->augmentRef->subtype())) {
    auto* tile = engine::Layout::Open("ui/augment/AugmentTile", placeholderSlots.get())->Get<AugmentTile>();
    tile->object()->name = fmt::format("slot{}", slotRef->id);
    tile->LoadDetails({familiar, slotRef->id}, Character::Playing()->augments(), AugmentTile::Use::Select);
    tile->OverrideAugmentBG(Augments::SLOT_B);
    tile->SELECT.Add(this, [this, familiar](int slot) { SELECT.Raise({familiar, slot}); });
  }
  Present(ItemRef::ITEM_TYPE_AUGMENT);
}

}  // namespace stelmaran
