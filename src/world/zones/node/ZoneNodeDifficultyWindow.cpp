/*
 * Shows the difficulties of a node as a row of tiles and refills them whenever the hero's
 * inventory changes. The window hands itself to each tile as owner, and the tile's buttons call
 * back into it to enter the dungeon or to show the loot. OpenFor sets nodeRef before LoadDetails,
 * which all the rest reads.
 */
#include "world/zones/node/ZoneNodeDifficultyWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "items/ItemScreens.h"
#include "items/model/goods/CurrencyBook.h"
#include "ui/framework/widgets/SpriteLibraries.h"
#include "ui/menu/modifiers/GameModifierList.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

void ZoneNodeDifficultyTile::LoadDetails(const ZoneNodeDifficultyRef& difficulty, ZoneEntryWindow& window) {
  difficultyRef = &difficulty;
  owner = &window;
  const Zones& progress = Character::Playing()->zones;
  const ZoneDifficultyRef* mode = difficulty.difficultyRef;
  bool unlocked = progress.nodeDifficultyIsUnlocked(difficulty);
  // The place of a button in the list is the id of its mode: id 1 shows the second button alone.
  // Without a mode id++ is never reached and no button shows.
  for (int id = 0; auto& button : buttonTemplates) {
    button->object()->SetActive(mode && mode->id == id++);
    if (!button->object()->activeSelf()) continue;
    button->object()->GetBelow<Text>()->SetText(mode->name());
    Util::SetButton(button.get(), unlocked);
  }
  energyTxt->SetText(Util::NumberFormat(difficulty.energy));
  StarHandler::ReplaceStar(placeholderStar.get(), progress.nodeDifficultyIsCompleted(difficulty));
  // Compares addresses, so the difficulty must be the node's own object and not a copy.
  arrow->SetActive(&difficulty != difficulty.getNodeRef()->getLastDifficultyRef());
  zoneBonusList->SetModifiers(difficulty.modifiers);
  noBonuses->SetActive(difficulty.modifiers.empty());
}

void ZoneNodeDifficultyTile::OnChestBtn() {
  // Loot is looked up by the id of the mode, so a difficulty without one shows none.
  if (auto* mode = difficultyRef->difficultyRef) owner->ShowPossibleLoot(mode->id);
}

// ---- the window

ZoneNodeDifficultyWindow* ZoneNodeDifficultyWindow::New(WindowGenerator& windows, const ZoneNodeRef& node,
                                                        WindowPlace place) {
  return OpenFor<ZoneNodeDifficultyWindow>(windows, node, place);
}

void ZoneNodeDifficultyWindow::LoadDetails() {
  topperTxt->SetText(Util::ParseString(nodeRef->name()));
  ShowView();
  Character::Playing()->AddListener(CharacterEvent::INVENTORY_CHANGE, this,
                                    &ZoneNodeDifficultyWindow::UpdateButtons);
  // The listener only hears later changes, so the first filling is done by hand, before the window
  // is created.
  UpdateButtons();
  CreateWindow();
}

void ZoneNodeDifficultyWindow::UpdateButtons() {
  consumablesBtn->object()->SetActive(!ItemScreens::Refills(CurrencyRef::CURRENCY_ENERGY).empty());
  for (int place = 0; auto& tile : tiles) {
    auto* difficulty = nodeRef->getDifficultyRef(place++);
    // A tile for whose place the node has no difficulty is hidden and not loaded.
    tile->object()->SetActive(difficulty);
    if (difficulty) tile->LoadDetails(*difficulty, *this);
  }
}

void ZoneNodeDifficultyWindow::OnConsumablesBtn() { ItemScreens::ShowRefills(CurrencyRef::CURRENCY_ENERGY); }

}  // namespace stelmaran
