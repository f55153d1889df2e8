/*
 * Keeps the party's panel and the exit button in step with the running dungeon. Events from the
 * members refresh the tiles, while SetObjects switches the whole display between usable and
 * waiting. Its last setting, lastFlag, is passed on to new tiles and also decides whether the exit
 * may be asked for.
 */
#include "dungeon/hud/DungeonUI.h"

#include "battle/text/BattleText.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/Dungeon.h"
#include "dungeon/map/DungeonPlayer.h"
#include "engine/input/Input.h"
#include "engine/scene/Layout.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/DialogWindow.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DungeonUI* DungeonUI::New(WindowGenerator& windows, Dungeon& dungeon) {
  return windows.OpenWith<DungeonUI>(WindowGenerator::DUNGEON, GameContainer::MENU_LAYER_DUNGEON,
                                     [&](DungeonUI& hud) { hud.LoadDetails(dungeon); });
}

void DungeonUI::LoadDetails(Dungeon& dungeon) {
  using E = DungeonEntity;
  this->dungeon = &dungeon;
  // Every event leads to the same refresh, so one ReadBars on a member refreshes the list three
  // times.
  for (auto& member : dungeon.party()->entities)
    for (auto event :
         {E::ENTITY_HEALTH, E::ENTITY_SHIELD, E::ENTITY_METER, E::ENTITY_UPDATE, E::CONSUMABLE_CHANGE})
      member->AddListener(event, this, &DungeonUI::UpdateEntityChanges);
  // The list needs the extension before its first tap or drop, as potions and the new order are
  // sent through it.
  dungeonEntitiesList->InitList(dungeon.extension);
  CreateWindow({.scroll = false, .back = false});
  Enable();
  UpdateExitBtn();
  SetObjects(true);
}

// ---- the party's panel

void DungeonUI::SetObjects(bool enabled) {
  // Stored first, because CreateEntityTiles copies it into each row.
  lastFlag = enabled;
  Util::SetButton(closeBtn.get(), enabled);
  if (enabled)
    loadingOverlay->Hide();
  else if (loadingOverlay->hidden())
    loadingOverlay->Show();
  // Enabling rebuilds the rows from the party's own order; disabling only locks the present ones,
  // so a tile just dropped doesn't jump back.
  if (running()) enabled ? CreateEntityTiles() : dungeonEntitiesList->Lock();
}

void DungeonUI::CreateEntityTiles() {
  TeamListOnDungeon::Rows rows;
  if (dungeon && dungeon->party())
    for (auto& member : dungeon->party()->entities)
      rows.push_back(std::make_shared<DungeonEntityTileModel>(DungeonEntityTileModel{member, lastFlag}));
  dungeonEntitiesList->SetItems(std::move(rows));
}

void DungeonUI::UpdateEntityChanges() { dungeonEntitiesList->Refresh(); }
void DungeonUI::CancelTeamListDrag() { dungeonEntitiesList->CancelTeamListDrag(); }

// The index is the member's own, not its row. No text appears if that tile is out of view.
void DungeonUI::AddTileText(int index, const std::string& text, const std::string& color) {
  Object* tile = dungeonEntitiesList->GetEntityTile(index);
  Object* made = tile ? engine::Layout::Open("ui/battle/BattleTextUIFix", object()) : nullptr;
  if (!made) return;
  engine::Vector2 place = tile->ToWorld(tile->localBox().Center());
  made->Get<BattleTextUI>()->LoadDetails({.text = text, .color = color}, place);
}

// For the staff, to see the bars move.
void DungeonUI::OnFrame() {
  Character* hero = Character::Playing();
  if (!engine::Input::IsKeyPressed("Keypad -") || !hero || !hero->admin || !dungeon || !dungeon->party())
    return;
  // Changes only the local copy and may go below zero: 5 becomes -5, which counts as dead and
  // draws an empty bar.
  for (auto& member : dungeon->party()->entities)
    if (member->type == DungeonEntity::TYPE_FAMILIAR)
      member->SetHealth(member->healthCurrent - 10, member->healthTotal);
}

// ---- the way out

void DungeonUI::UpdateExitBtn() {
  bool complete = dungeon && dungeon->extension.complete;
  closeBtn->Get<Image>()->sprite = complete ? exitGreenButtonUp : exitRedButtonUp;
  closeBtn->pressedSprite = complete ? exitGreenButtonDown : exitRedButtonDown;
  closeBtn->RefreshLook();
}

bool DungeonUI::DoExitConfirm() {
  if (!lastFlag || disabled()) return false;
  // This handle lasts until the function returns. The prompt takes a pause of its own before that,
  // so the dungeon stays paused while the question is open.
  auto pause = Current::project().PauseDungeon();
  if (!lastFlag) return false;  // the party has stopped, and found the dungeon cleared
  auto* question = windows().NewPromptMessageWindow(
      {.title = Language::GetString(LanguageLink::UI_EXIT),
       .description = Language::GetString(LanguageLink::DUNGEON_EXIT_CONFIRM),
       .onConfirm = [this] { CheckCompletion(); },
       .asker = this});
  if (question) question->PauseDungeon();
  return true;
}

// Completion is looked up when the player confirms, not when the question was put.
void DungeonUI::CheckCompletion() {
  if (!dungeon) return;
  if (dungeon->extension.complete)
    dungeon->extension.ShowDungeonCompleteWindow();
  else
    dungeon->extension.ShowQuitWindow();
}

}  // namespace stelmaran
