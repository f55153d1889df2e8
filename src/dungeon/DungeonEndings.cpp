// The windows with which a run ends.
#include "assets/AssetLoader.h"
#include "audio/PlaySoundLink.h"
#include "battle/results/DefeatableVictoryWindow.h"
#include "battle/results/DungeonVictoryWindow.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/Dungeon.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

// Only the cancel button, labelled UI_TOWN, has a handler, and it leads to the window that ends
// the run. The other button just lets the run go on.
void DungeonExtension::ShowComplete() {
  if (dialog || leaving()) return;
  dialog = Current::windows().NewPromptMessageWindow(
      {.title = Language::GetString(LanguageLink::UI_COMPLETE),
       .description = Language::GetString(LanguageLink::UI_COMPLETE_DUNGEON),
       .okLabel = Language::GetString(LanguageLink::UI_CONTINUE),
       .cancelLabel = Language::GetString(LanguageLink::UI_TOWN),
       .onCancel = [this] { ShowDungeonCompleteWindow(); },
       .asker = this,
       .cancelColor = int(ButtonSquareColor::Red)});
}

void DungeonExtension::ShowCleared() {
  if (!dialog) ShowDungeonCompleteWindow();
}

// Does not test dialog, because the prompt's own cancel button leads here while that prompt may
// still be set.
void DungeonExtension::ShowDungeonCompleteWindow() {
  auto* window = dungeon && !leaving() ? Current::windows().NewDungeonVictoryWindow() : nullptr;
  if (!window) return;
  window->LoadDetails(0, Character::Playing()->dungeonLootItems(), repeatable(),
                      WhileAlive(this, [this] { OnExitYes(); }));
  window->ON_RERUN.Add(this, &DungeonExtension::OnExitRerun);
  HaltBehind(*window);  // which has seen the auto-pilot
  // From here on messages collect in the queue; DoPlayerExit plays them out before it asks to
  // leave.
  SetPaused(true);
}

// Until it has gone, and the party with it.
void DungeonExtension::HaltBehind(WindowsMain& window) {
  dialog = &window;
  window.GoWith(this);
  dungeon->Halt();
  // Holding this pointer holds the pause, and DoPlayerExit ends it by letting go.
  pause = Current::project().PauseDungeon();
  window.DESTROYED.Add(this, &DungeonExtension::DoPlayerExit);
}

void DungeonExtension::ShowQuitWindow() {
  if (!dungeon || leaving()) return;
  auto* window = Current::windows().NewDefeatableVictoryWindow(
      VictoryDetails{.items = Character::Playing()->dungeonLootItems(), .isVictorious = false});
  // With no window there is nothing the player could close, so the run is left at once.
  if (!window) return DoPlayerExit();
  HaltBehind(*window);
  // Closing and destroying both lead to DoPlayerExit; whichever comes second finds the run already
  // leaving and does nothing.
  window->ON_CLOSE.Add(this, &DungeonExtension::DoPlayerExit);
}

void DungeonExtension::OnExitYes() {
  if (!leaving()) PlaySoundLink("dungeoncomplete");
  DoPlayerExit();
}

void DungeonExtension::OnExitRerun() {
  // Set before the exit, since DoPlayerExit plays the queue and sends the request straight away.
  // OnRefusal takes it back.
  rerunDungeon = true;
  DoPlayerExit();
}

// After a new login nobody knows the party any more.
bool DungeonExtension::repeatable() const {
  Character* hero = Character::Playing();
  if (!dungeon || !hero || hero->selectedTeammates.empty()) return false;
  // With teammates known, a raid can be repeated, a zone only if its node says so, and no other
  // type.
  if (dungeon->dungeonType != Dungeon::TYPE_ZONE) return dungeon->dungeonType == Dungeon::TYPE_RAID;
  auto* played = ZoneBook::GetDungeonZoneNodeDifficultyRef(*dungeon->dungeonRef);
  return played && played->getNodeRef() && played->getNodeRef()->repeatable;
}

}  // namespace stelmaran
