/*
 * Shows two grids of familiars, those in the stable and those in the inventory, and moves copies
 * between them. Each window's LoadDetails ends in Present, which sets up the list and calls the
 * window's own CreateTiles, and this gathers stacks for ShowStacks. A chosen familiar passes
 * through a confirmation to Move, which asks the server, applies the reply to the hero and draws
 * the tiles again.
 */
#include "companions/familiars/FamiliarStableWindows.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarStable.h"
#include "core/ErrorCode.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/CharacterDALC.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

std::string StableQuestion(std::string_view link, const ItemRef& familiar) {
  return Language::GetString(link, {familiar.coloredName(), Language::GetString(LanguageLink::UI_STABLE)});
}

}  // namespace

void StableGridWindow::Present(int iconAction, std::function<void(const ItemRef&)> onChosen) {
  // Set before the list is started and filled, so that the first rows already have it.
  itemList->bind = [=, this](ItemIcon& icon, const PickerList::Row& row) {
    icon.SetItemData(row);
    // The boarding window shows what the hero holds, where the stable's limit has no meaning. In
    // the stable, three copies under a limit of ten read "3/10".
    if (iconAction != ItemActionBase::TYPE_SELECT)
      icon.setQtyText(Util::NumberFormat(row->qty()) + "/" +
                      Util::NumberFormat(VariableBook::Get().familiarStableMaxQty));
    // For another hero's stable onChosen is empty, and calling an empty std::function throws,
    // hence the test inside.
    icon.SetItemActionType(iconAction, WhileAlive(this, [onChosen](const ItemIcon::Model& chosen) {
                             if (onChosen) onChosen(*chosen->itemRef());
                           }));
  };
  itemList->StartList();
  CreateTiles();
  CreateWindow();
}

void StableGridWindow::ShowStacks(ItemData::List stacks) {
  PickerList::Rows rows;
  // The id breaks ties between stacks of equal rarity. Stacks with no copies left are dropped, so
  // a familiar leaves the boarding grid with its last copy.
  for (const auto& stack :
       ItemData::SortLoot(std::move(stacks), &ItemData::rarity, [](auto& each) { return -each.id(); }))
    if (stack.qty() > 0) rows.push_back(std::make_shared<ItemData>(stack));
  // Read before the rows are replaced and put back afterwards, so the player keeps their place in
  // the grid when moving several copies in turn.
  auto before = itemList->offset();
  itemList->SetItems(std::move(rows));
  itemList->SetOffset(before);
}

void StableGridWindow::Move(const ItemRef& familiar, bool boarding) {
  // The reply holds the new stable, which replaces the old one whole, and the items moved, which
  // leave or enter the inventory. The direction is captured by value because the reply comes after
  // Move has returned.
  auto apply = [boarding](const ServerObject& reply) {
    Character& hero = *Character::Playing();
    hero.familiarStable = FamiliarStable::fromServerObject(reply);
    auto moved = ItemData::listFromServerObject(reply);
    boarding ? hero.removeItems(moved) : hero.addItems(moved);
  };
  auto& area = CharacterDALC::instance();
  // CreateTiles reads the hero's data, so it shows the move only once apply has changed them.
  Ask(boarding ? area.doFamiliarStableBoard(familiar.id) : area.doFamiliarStableRelease(familiar.id),
      [this](auto&) { CreateTiles(); }, {.apply = apply});
}

// ---- the stable

FamiliarStableWindow* FamiliarStableWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FamiliarStableWindow>(windows.FAMILIAR, place, nullptr);
}

FamiliarStableWindow* FamiliarStableWindow::New(WindowGenerator& windows,
                                                std::shared_ptr<FamiliarStable> ofAnother) {
  // LoadDetails takes null to mean the hero's own stable. A missing stable of another hero thus
  // becomes an empty one, or the player would see their own familiars under the other's name.
  return windows.Open<FamiliarStableWindow>(windows.FAMILIAR, {},
                                            ofAnother ? ofAnother : std::make_shared<FamiliarStable>());
}

void FamiliarStableWindow::LoadDetails(std::shared_ptr<FamiliarStable> ofAnother) {
  foreignStable = std::move(ofAnother);
  descTxt->SetText(Language::GetString(LanguageLink::UI_BOARD_FAMILIAR_STABLE_DESC,
                                       {ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_FAMILIAR)}));
  addBtn->object()->SetActive(!foreignStable);
  // Returns before the listener is added: nothing here can be clicked, and changes to the playing
  // hero's stable don't concern this grid.
  if (foreignStable) return Present(ItemActionBase::TYPE_NONE, {});
  // Redraws on each change that the hero reports, not just after a release from this window.
  Character::Playing()->AddListener(CharacterEvent::FAMILIAR_STABLE_CHANGE, this,
                                    &FamiliarStableWindow::CreateTiles);
  Present(ItemActionBase::TYPE_RELEASE, [this](const ItemRef& familiar) { OnSelectedFamiliar(familiar); });
}

void FamiliarStableWindow::CreateTiles() {
  ItemData::List boarded;
  // Either stable may be null, and the grid is then empty.
  if (auto stable = foreignStable ? foreignStable : Character::Playing()->familiarStable())
    for (const auto& row : stable->familiars) boarded.emplace_back(row.itemRef(), row.qty());
  ShowStacks(std::move(boarded));
}

void FamiliarStableWindow::OnSelectedFamiliar(const ItemRef& familiar) {
  // The answer comes after this method has returned, so the familiar, held by reference, must
  // outlive the prompt.
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         StableQuestion(LanguageLink::UI_RELEASE_FAMILIAR_STABLE_CONFIRM, familiar),
         [this, &familiar] { Move(familiar, false); });
}

void FamiliarStableWindow::OnHelpBtn() {
  windows().NewTextWindow(Language::GetString(LanguageLink::UI_STABLE),
                          Language::GetString(LanguageLink::FAMILIAR_STABLE_HELP_DESC));
}

void FamiliarStableWindow::OnAddBtn() { windows().NewFamiliarStableBoardWindow(); }

// ---- boarding

FamiliarStableBoardWindow* FamiliarStableBoardWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FamiliarStableBoardWindow>(windows.FAMILIAR, place);
}

void FamiliarStableBoardWindow::LoadDetails() {
  descTxt->SetText(Language::GetString(LanguageLink::UI_BOARD_FAMILIAR_STABLE_SELECT,
                                       {ItemRef::GetItemName(ItemRef::ITEM_TYPE_FAMILIAR)}));
  Present(ItemActionBase::TYPE_SELECT, [this](const ItemRef& familiar) { OnSelectedFamiliar(familiar); });
}

void FamiliarStableBoardWindow::CreateTiles() {
  ItemData::List held;
  for (auto* stack : Character::Playing()->inventory.GetItemsByType(ItemRef::ITEM_TYPE_FAMILIAR))
    held.push_back(*stack);
  ShowStacks(std::move(held));
}

void FamiliarStableBoardWindow::OnSelectedFamiliar(const ItemRef& familiar) {
  auto stable = Character::Playing()->familiarStable();
  // The limit counts copies of this one familiar, not the whole stable. With a limit of five, a
  // hero who has boarded four may add another, and one who has five gets the error before any
  // prompt or request. Without a stable there is nothing to count.
  if (stable && stable->getFamiliarQty(&familiar) >= VariableBook::Get().familiarStableMaxQty)
    return windows().ShowErrorCode(ErrorCode::FAMILIAR_STABLE_MAX);
  windows().NewPromptMessageWindow(
      {.title = Language::GetString(LanguageLink::UI_CONFIRM),
       .description = StableQuestion(LanguageLink::UI_BOARD_FAMILIAR_STABLE_CONFIRM, familiar),
       .okLabel = Language::GetString(LanguageLink::UI_ACCEPT),
       .cancelLabel = Language::GetString(LanguageLink::UI_CANCEL),
       .onConfirm = [this, &familiar] { Move(familiar, true); },
       .asker = this});
}

}  // namespace stelmaran
