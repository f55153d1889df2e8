/*
 * Searches for open rooms and lists what comes back. Opening the window and the refresh button
 * both go through DoSearch, which clears the list, sends the saved filters and counts the request
 * in pendingSearches. OnSearch counts it down again and fills the list when no other answer is
 * due.
 */
#include "events/brawl/lobby/BrawlWindow.h"

#include "character/model/Character.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "events/brawl/lobby/BrawlCreateWindows.h"
#include "events/brawl/lobby/BrawlFilterWindow.h"
#include "net/areas/BrawlDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

BrawlWindow* BrawlWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<BrawlWindow>(windows.BRAWL, place);
}

void BrawlWindow::LoadDetails() {
  // With the remembered choice gone, the next room window falls back on the setting saved on the
  // device.
  Character::Playing()->lastBrawlPrivateCheckbox.reset();
  brawlSearchList->Start();
  DoSearch();
  forceAnimation = true;
  CreateWindow();
}

void BrawlWindow::DoSearch() {
  ++pendingSearches;
  loadingIcon->SetActive(true);
  emptyText->SetActive(false);
  brawlSearchList->ClearList();
  refreshBtn->RestartRefreshTimer();
  // A refusal takes the same path as an answer, or the count would never return to zero and the
  // loading icon would stay.
  auto answered = [this](const ServerObject& reply) { OnSearch(reply); };
  auto& saved = Current::device();
  Ask(BrawlDALC::instance().doSearch(saved.GetBrawlFilter(), saved.GetBrawlTierFilter(),
                                     saved.GetBrawlDifficultyFilter()),
      answered, {.refused = answered, .loading = false});
}

void BrawlWindow::OnSearch(const ServerObject& reply) {
  // With two searches under way the first answer lowers the count to 1 and is dropped; the second
  // makes it 0 and is shown.
  if (--pendingSearches > 0) return;
  auto rooms = BrawlRoom::listFromServerObject(reply);
  std::ranges::stable_sort(rooms, std::greater(), [](auto& room) {
    return std::tuple(room->tierID(), room->difficultyID(), room->index);
  });
  loadingIcon->SetActive(false);
  emptyText->SetActive(rooms.empty());
  brawlSearchList->SetItems(std::move(rooms));
}

void BrawlWindow::OnHelpBtn() {
  windows().NewTextWindow(Language::GetString(LanguageLink::UI_BRAWL),
                          Language::GetString(LanguageLink::BRAWL_HELP_DESC), object());
}

void BrawlWindow::OnRefreshBtn() { DoSearch(); }

void BrawlWindow::OnFilterBtn() { windows().NewBrawlFilterWindow(object()); }

void BrawlWindow::OnCreateBtn() { windows().NewBrawlCreateWindow(object()); }

}  // namespace stelmaran
