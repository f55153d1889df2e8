/*
 * Runs the arena's main window: it shows the defending team, opens the history and the choice of a
 * team, and pays for an entry that brings opponents. ShowEvent and each change of the hero's teams
 * lead to CreateTiles, which rebuilds the team's list from the stored team. If none is stored for
 * the event's rules, one is picked and stored first.
 */
#include "events/pvp/PvPEventWindow.h"

#include "character/drawing/Portrait.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "companions/model/FamiliarBook.h"
#include "events/pvp/PvPEventHistoryWindow.h"
#include "net/areas/EventDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

void PvPTeamList::UpdateViewsHolder(PvPTeamCell& cell) {
  const TeammateData& member = *Data[cell.itemIndex];
  const auto& hero = member.characterData();
  // A cell is reused for heroes and familiars alike, so each part is switched on or off every
  // time. A familiar's cell is finished at the return below; a member with neither stays empty.
  cell.portrait->object()->SetActive(bool(hero));
  cell.rim->object()->SetActive(bool(hero));
  cell.itemIcon->object()->SetActive(member.familiarRef());
  if (auto* familiar = member.familiarRef()) {
    cell.itemIcon->SetItemData(ItemData(familiar, 1));
    return cell.itemIcon->SetItemActionType(ItemActionBase::TYPE_VIEW);
  }
  if (!hero) return;
  cell.portrait->Show(*hero);
  cell.rim->color = Portrait::FrameColor(hero.get());
  auto* button = cell.portrait->object()->Get<Button>();
  // The button outlives the member it was set up for. Without this, a cell used for three heroes
  // would open three profiles at one click.
  button->clicked.Clear();
  button->clicked.Add(this, [id = member.id] { Current::windows().ShowPlayer(id); });
}

PvPEventWindow* PvPEventWindow::New(WindowGenerator& windows) {
  auto place = WindowPlace().Showing({windows.CURRENCY_CREDITS_TILE, windows.CURRENCY_TICKETS_TILE});
  return windows.Open<PvPEventWindow>(windows.PVP, place);
}

void PvPEventWindow::LoadDetails() {
  pvpTeamList->Start();
  Character::Playing()->teams.AddListener(CustomServerEvent::CHANGE, this, &PvPEventWindow::CreateTiles);
  SCROLL_IN_COMPLETE.Add(this, &PvPEventWindow::CheckTutorial);
  LoadMode(EventRef::EVENT_TYPE_PVP);
}

void PvPEventWindow::ShowEvent() {
  // With one slot there is nobody to choose, so the button needs at least two.
  teamBtn->SetInteractable(eventRef && eventRef->teamRules.slots > 1);
  CreateTiles();
}

void PvPEventWindow::CreateTiles() {
  // Cleared before the check, so that no team of an earlier event stays on screen when there is
  // none now.
  pvpTeamList->ClearList();
  if (!eventRef) return;
  Character& hero = *Character::Playing();
  const TeamRules& rules = eventRef->teamRules;
  if (!hero.teams.hasTeam(TeamData::TYPE_PVP, rules)) {
    auto picked = hero.getAutoAssignedTeam(rules);
    hero.teams.setTeam(TeamData::TYPE_PVP, rules, {picked.begin(), picked.end()});  // and so here again
    return;
  }
  PvPTeamList::Rows rows;
  for (auto& member : hero.teams.getTeammates(TeamData::TYPE_PVP, rules))
    rows.push_back(std::make_shared<TeammateData>(member));
  pvpTeamList->SetItems(std::move(rows));
}

void PvPEventWindow::CheckTutorial() {
  // Removed before the checks, so the tutorial gets one chance per opening, even if it isn't
  // shown.
  SCROLL_IN_COMPLETE.Remove(this, &PvPEventWindow::CheckTutorial);
  if (!TutorialManager::CanShow() || !eventRef || Character::Playing()->tickets <= 0) return;
  if (!tutorialTarget->activeSelf()) return;  // loot waits in its place
  TutorialManager::ShowStep(
      Tutorial::PVP_PLAY_BUTTON, tutorialTarget.get(),
      {.popup = {.arrowPosition = 4, .width = 300}, .stageTrigger = true, .shadow = false, .save = true});
}

void PvPEventWindow::Play() {
  if (disabled() || !DoAllowEnter()) return;
  EnterForOpponents(PvPDALC::instance().doEventEnter(GetSelectedBonusID()));
}

void PvPEventWindow::OnHistoryBtn() { windows().NewPvPEventHistoryWindow(object()); }

void PvPEventWindow::OnTeamBtn() {
  ChooseTeam([](auto&) { CloseTeamWindow(); }, false);
}

}  // namespace stelmaran
