#include "character/runes/RunesWindow.h"

#include "character/model/Character.h"
#include "character/model/slots/Runes.h"
#include "character/runes/RuneTile.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Sort.h"
#include "crafting/model/CraftBook.h"
#include "crafting/recipes/CraftTradeWindow.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "items/model/armory/Armory.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "store/shop/ShopWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

auto RunesInTheBag() { return Character::Playing()->inventory.GetItemsByType(ItemRef::ITEM_TYPE_RUNE); }

}  // namespace

// ---- the hero's tablet

RunesWindow* RunesWindow::New(WindowGenerator& windows, std::shared_ptr<Runes> runes, bool changeable,
                              WindowPlace place) {
  return windows.Open<RunesWindow>(windows.RUNE, place, runes, changeable);
}

void RunesWindow::LoadDetails(std::shared_ptr<Runes> runes, bool changeable) {
  constexpr float FOOT = 42;
  topperTxt->SetText(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_RUNE));
  viewBtn->object()->SetActive(changeable);
  if (!changeable) SetSize(panel->size().x, panel->size().y - FOOT);
  viewBtn->clicked.Add(this, &RunesWindow::OnViewBtn);
  for (Object* socket : sockets->children()) {
    auto* tile = engine::Layout::Open(tileLayout(), socket)->Get<RuneTile>();
    tile->LoadDetails(int(tiles.size()), changeable);
    tile->INSERTED.Add(this, &RunesWindow::AnimateChanges);
    tiles.push_back(tile);
  }
  UpdateTiles(runes.get());
  if (changeable) FollowChanges();
  CreateWindow();
}

void RunesWindow::FollowChanges() {
  Character::Playing()->AddListener(CharacterEvent::RUNES_CHANGE, this,
                                    [this] { UpdateTiles(Character::Playing()->runes().get()); });
  SCROLL_IN_COMPLETE.Add(this, &RunesWindow::CheckTutorial);
}

void RunesWindow::UpdateTiles(const Runes* runes) {
  for (auto* tile : tiles) tile->SetRune(runes ? runes->getRuneSlot(tile->slot) : nullptr);
}

RuneTile* RunesWindow::GetRuneSlot(int slot) const {
  return slot >= 0 && slot < std::ssize(tiles) ? tiles[slot] : nullptr;
}

std::vector<RuneTile*> RunesWindow::GetRuneDifferenceTiles(const Runes& other) const {
  auto differing = tiles;
  std::erase_if(differing,
                [&](auto* tile) { return ItemRef::Same(tile->runeRef(), other.getRuneSlot(tile->slot)); });
  return differing;
}

void RunesWindow::AnimateChanges(const Runes& before) {
  for (auto* tile : GetRuneDifferenceTiles(before)) tile->Animate();
}

// The step has a flag of its own, and the text of the one before it.
void RunesWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  auto& tutorial = Character::Playing()->tutorial;
  if (!tutorial.GetState(Tutorial::RUNES_RUNES_BUTTON) || tutorial.GetState(Tutorial::RUNES_RUNE_TILE))
    return;
  tutorial.SetState(Tutorial::RUNES_RUNE_TILE);
  Current::project().CheckTutorialChanges();

  auto owned = RunesInTheBag();
  if (owned.empty()) return;
  auto tile = std::ranges::find(tiles, owned.front()->itemRef()->subtype(), &RuneTile::runeType);
  if (tile == tiles.end()) return;
  GameData::instance().tutorialManager->ShowTutorialForButton(
      (*tile)->object(), {.popup = {.text = Tutorial::GetText(Tutorial::RUNES_RUNES_BUTTON)}});
}

void RunesWindow::OnViewBtn() { Browse(); }

void RunesWindow::Browse() {
  if (!RunesInTheBag().empty()) return void(windows().NewRuneSelectWindow(object()));
  windows().NewClosablePromptMessageWindow(
      {.title = windows().GetErrorName(),
       .description = Language::GetString(LanguageLink::ERROR_NO_RUNES),
       .okLabel = Language::GetString(LanguageLink::UI_CRAFT),
       .cancelLabel = Language::GetString(LanguageLink::UI_SHOP),
       .onConfirm =
           [] { windows().NewCraftTradeWindow(CraftBook::getItemsByResultType(ItemRef::ITEM_TYPE_RUNE)); },
       .onCancel = [] { windows().NewShopWindow(); }});
}

// ---- that of a saved set

ArmoryRunesWindow* ArmoryRunesWindow::New(WindowGenerator& windows, std::shared_ptr<Runes> runes,
                                          bool changeable, WindowPlace place) {
  return windows.OpenWith<ArmoryRunesWindow>(windows.RUNE, place, [&](auto& window) {
    window.forceAnimation = true;
    window.LoadDetails(runes, changeable);
  });
}

void ArmoryRunesWindow::FollowChanges() {
  Character::Playing()->AddListener(ArmoryEvent::ARMORY_RUNE_CHANGE, this, [this] {
    if (auto* set = Armory::CurrentSet()) UpdateTiles(set->runes.get());
  });
}

void ArmoryRunesWindow::Browse() { windows().NewRuneSelectWindow(object()); }

// ---- the options of a slot

RuneOptionsWindow* RuneOptionsWindow::New(WindowGenerator& windows, int slot, RuneTile* tile,
                                          WindowPlace place) {
  return windows.Open<RuneOptionsWindow>(windows.RUNE, place, slot, Ref<RuneTile>(tile));
}

void RuneOptionsWindow::LoadDetails(int slot, Ref<RuneTile> tile) {
  auto list = [this, tile](void (RuneTile::*show)(Object*)) {
    return [this, tile, show] {
      if (tile) (tile.get()->*show)(object());
    };
  };
  Offer(upperBtn, LanguageLink::UI_INSERT, list(&RuneTile::ShowUsableRunes));
  Offer(changeBtn, LanguageLink::UI_SWITCH, list(&RuneTile::ShowChangeableRunes));
  Offer(lowerBtn, LanguageLink::UI_EXCHANGE, list(&RuneTile::ShowExchangeableRunes));
  const auto& runes = Character::Playing()->runes();
  for (auto& button : {changeBtn, lowerBtn})
    Util::SetButton(button.get(), runes && runes->canChangeSlot(slot));
  ShowSlotted(std::make_shared<ItemData>(runes ? runes->getRuneSlot(slot) : nullptr, 1));
  Present();
}

// ---- the bag

RuneSelectWindow* RuneSelectWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<RuneSelectWindow>(windows.RUNE, place);
}

void RuneSelectWindow::LoadDetails() {
  Character::Playing()->AddListener(CharacterEvent::INVENTORY_CHANGE, this, &RuneSelectWindow::CreateList);
  std::vector filters{Language::GetString(LanguageLink::UI_ALL)};
  for (int type = 1; type <= RuneRef::RUNE_TYPE_COUNT; ++type) {
    std::string& title = filters.emplace_back(RuneRef::RUNE_TYPES[type]);
    title.front() = char(std::toupper(title.front()));
  }
  Present(ItemRef::ITEM_TYPE_RUNE, LanguageLink::UI_FILTER, std::move(filters));
}

void RuneSelectWindow::CreateList() {
  std::vector<Row> rows;
  for (auto* stack : RunesInTheBag())
    if (choice < 1 || stack->itemRef()->subtype() == choice)
      rows.push_back(std::make_shared<ItemData>(*stack));
  ShowRows(Util::SortVector(
      std::move(rows), Util::ARRAY_ASCENDING,
      [](const Row& row) -> const std::string& { return row->itemRef()->name(); },
      [](const Row& row) { return -row->itemRef()->rarity(); }));
}

void RuneSelectWindow::Bind(ItemIcon& icon, const Row& row) {
  icon.SetItemData(row);
  icon.SetItemActionType(ItemActionBase::TYPE_EXCHANGE);
}

}  // namespace stelmaran
