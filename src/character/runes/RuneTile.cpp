#include "character/runes/RuneTile.h"

#include "character/model/Character.h"
#include "character/model/slots/Runes.h"
#include "character/runes/RunesWindow.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Sprite.h"
#include "items/lists/ItemListWindow.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

const Runes& OwnRunes() {
  static const Runes none;
  const auto& runes = Character::Playing()->runes();
  return runes ? *runes : none;
}

}  // namespace

void RuneTile::LoadDetails(int index, bool canChange) {
  slot = index;
  changeable = canChange;
  slotIcon->sprite = engine::FindSprite(fmt::format("ui/art/slots/rune_{}", RuneRef::RUNE_TYPES[runeType()]));
}

int RuneTile::runeType() const { return Runes::getSlotType(slot); }

void RuneTile::SetRune(const RuneRef* rune) {
  shown = rune;
  rune ? SetRuneData(rune) : EmptySlot(true);
  Offer(changeable ? CardAction() : ItemActionBase::TYPE_NONE);
}

int RuneTile::CardAction() const { return ItemActionBase::TYPE_CHANGE; }
int ArmoryRuneTile::CardAction() const { return ItemActionBase::TYPE_RUNE_EXCHANGE; }

void RuneTile::DoSelected() {
  if (OwnRunes().getRuneSlotMemory(slot).empty()) return ShowUsableRunes();
  Current::windows().NewRuneOptionsWindow(slot, this);
}

void ArmoryRuneTile::DoSelected() {
  ShowRunes(OwnRunes().getChangeableArmoryRunes(slot), ItemActionBase::TYPE_RUNE_ARMORY_SWITCH, nullptr);
}

// ---- the lists

void RuneTile::ShowUsableRunes(Object* parent) {
  ShowRunes(Character::Playing()->getAvailableRunes(slot), ItemActionBase::TYPE_RUNE_INSERT, parent);
}

void RuneTile::ShowChangeableRunes(Object* parent) {
  ShowRunes(OwnRunes().getChangeableRunes(slot), ItemActionBase::TYPE_RUNE_SWITCH, parent);
}

void RuneTile::ShowExchangeableRunes(Object* parent) {
  ShowRunes(OwnRunes().getChangeableRunes(slot), ItemActionBase::TYPE_RUNE_EXCHANGE, parent);
}

void RuneTile::ShowRunes(const ItemData::List& runes, int actionType, Object* parent) {
  auto& windows = Current::windows();
  auto* ofSet = dynamic_cast<ArmoryRuneTile*>(this);
  if (runes.empty()) {
    bool inserts = ofSet || actionType == ItemActionBase::TYPE_RUNE_INSERT;
    auto why =
        inserts ? LanguageLink::ERROR_RUNE_INSERT_UNAVAILABLE : LanguageLink::ERROR_RUNE_CHANGE_UNAVAILABLE;
    windows.NewConfirmMessageWindow(windows.GetErrorName(), Language::GetString(why));
    return;
  }
  auto offer = std::make_shared<const RuneOffer>(actionType, this);
  for (const auto& stack : runes) static_cast<const RuneRef&>(*stack.itemRef()).offer = offer;
  auto* list = windows.ShowItems(runes, {.name = RuneRef::getRuneTypeName(runeType()),
                                         .compare = false,
                                         .select = true,
                                         .forceNonEquipment = !ofSet,
                                         .dialogParent = parent});
  if (list) list->DESTROYED.Add(list, [offer](WindowsMain*) {});
}

}  // namespace stelmaran
