/*
 * Lets the player form a team and saves it on accepting. LoadDetails creates the lineup, which
 * teamList then draws and edits through a pointer, so both work on the same slots. Changes made
 * here are followed by UpdateTiles, whose CHANGE event brings the total up to date. OnAcceptBtn
 * decides whether to save at once, ask first or offer to close gaps; SaveSlots stores the team,
 * sends it, equips a chosen loadout and calls the opener back.
 */
#include "dungeon/team/TeamWindow.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/team/TeamList.h"
#include "dungeon/team/TeamSelectWindow.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

namespace {

// Makes the loadout that was chosen for the hero the current one; none when it goes as it is.
const ArmoryEquipment* TakeChosenLoadout(Character& hero, const TeamData& team) {
  if (!hero.armory) return nullptr;
  // The flag is read and cleared in one step, so one accept uses it up.
  bool selected = std::exchange(hero.armory->battleArmorySelected, false);
  for (const auto& member : team.members())
    if (member.isOwnHero() && member.armoryID > 0) {
      hero.armory->SetCurrentArmoryEquipmentSlotByID(member.armoryID);
      selected = true;
    }
  // Having a current slot isn't enough: with the flag unset and an armoryID of 0 nothing was
  // chosen, and the result is null, as it is for a locked loadout.
  auto* loadout = hero.armory->currentArmoryEquipmentSlot();
  return selected && loadout && loadout->unlocked ? loadout : nullptr;
}

}  // namespace

TeamWindow* TeamWindow::New(WindowGenerator& windows, const TeamPurpose& purpose, OnTeam onComplete,
                            WindowPlace place) {
  return windows.Open<TeamWindow>(windows.TEAM, place, purpose, onComplete);
}

void TeamWindow::LoadDetails(const TeamPurpose& purpose, OnTeam onComplete) {
  auto& [type, rules, showArmoryButton] = purpose;
  const Character& hero = *Character::Playing();
  onTeamSelectedComplete = std::move(onComplete);
  lineup.emplace(type, rules);
  if (!hero.teams.hasTeam(type, rules) && hero.tutorial.GetState(Tutorial::TEAM_ADD_BUTTON))
    lineup->Fill(hero.getAutoAssignedTeam(rules));
  // Both listeners must be in place before InitList, which raises CHANGE through UpdateTiles and
  // so writes the first total.
  teamList->ADD.Add(this, &TeamWindow::OnAddButtonClicked);
  teamList->CHANGE.Add(this, &TeamWindow::UpdateStats);
  teamList->InitList(*lineup, showArmoryButton);

  SCROLL_IN_COMPLETE.Add(this, [this](WindowsMain*) { CheckTutorial(); });
  ListenForForward([this] { OnAcceptBtn(); });
  forceAnimation = true;
  CreateWindow();
}

void TeamWindow::OnLeaving() {
  // Drops a choice that no accept has used up. There may be no hero any more, hence the check.
  if (auto* hero = Character::Playing(); hero && hero->armory) hero->armory->battleArmorySelected = false;
}

// ---- forming the team

void TeamWindow::UpdateStats() { statsTxt->SetText(Util::NumberFormat(lineup->total(), false)); }

void TeamWindow::OnAddButtonClicked(int slot) {
  auto onSelected = [this, slot](const TeammateData& member) {
    lineup->Put(slot, member);
    teamList->UpdateTiles();
  };
  TeamCandidates offered{.allowed = Character::Playing()->getTeammates(teamRules()),
                         .used = lineup->members(),
                         .rules = teamRules()};
  windows().NewTeamSelectWindow(offered, WhileAlive(this, onSelected), object());
}

void TeamWindow::OnAutoBtn() {
  lineup->Fill(Character::Playing()->getAutoAssignedTeam(teamRules()));
  teamList->UpdateTiles();
}

void TeamWindow::OnClearBtn() {
  lineup->Clear();
  teamList->UpdateTiles();
}

void TeamWindow::OnStatsBG() {
  windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_STATS),
                                    Language::GetString(LanguageLink::UI_TOTAL_STATS));
}

// ---- accepting it

void TeamWindow::OnAcceptBtn() {
  if (clicked) return;
  if (lineup->isFull()) return SaveSlots();
  auto title = Language::GetString(LanguageLink::UI_TEAM);
  // Only a grouped lineup with gaps gets the other question, and agreeing to that one just closes
  // the gaps. Nothing is saved then, so the player has to accept again.
  if (!lineup->grouped() || !lineup->hasGaps())
    return Prompt(title, Language::GetString(LanguageLink::UI_TEAM_NOT_FULL_CONFIRM),
                  [this] { SaveSlots(); });
  Prompt(title, Language::GetString(LanguageLink::UI_TEAM_REORDER_CONFIRM), [this] {
    lineup->CloseGaps();
    teamList->UpdateTiles();
  });
}

void TeamWindow::SaveSlots() {
  Character& hero = *Character::Playing();
  // A copy: the server's echo, which knows no loadouts, may replace the saved one before the gear is on.
  TeamData team = hero.teams.setTeam(lineup->type(), teamRules(), lineup->slots());
  CharacterDALC::instance().doSaveTeam(team.toServerObject()).Forget();
  hero.lastEventType = team.type;
  clicked = true;

  // Holds its own copy of the team, since the answer may arrive after this method has returned.
  // The paths below all lead here, a refusal too; otherwise clicked would stay true and block
  // accepting.
  auto finish = [this, team](const ServerObject&) {
    CallLater("AllowAccept", 1);
    if (onTeamSelectedComplete) onTeamSelectedComplete(team);
  };
  auto* loadout = TakeChosenLoadout(hero, team);
  if (!loadout) return finish({});
  hero.rerunArmoryID = loadout->id;
  if (auto sent = hero.equipCurrentArmorySlot())
    Ask(std::move(sent), finish, {.refused = finish, .showError = false});  // which keeps nobody at home
  else
    finish({});
}

void TeamWindow::CheckTutorial() {
  if (!TutorialManager::CanShow() || !teamRules().allowFamiliars) return;
  auto pointAt = [](Button& button, int step) {
    return TutorialManager::ShowStep(step, button.object(), {.funcSameAsTargetFunc = true, .save = true});
  };
  // A grouped lineup, or one with no empty slot in view, has no add button to point at and goes
  // straight to the accept button.
  if (Button* add = lineup->grouped() ? nullptr : teamList->FirstAddButton()) {
    // A step that isn't due, or that ShowStep turns down, gives the next one its turn.
    if (TutorialRef::IsDue(TutorialRef::TEAMMATE_ADD) && pointAt(*add, Tutorial::TEAM_ADD_BUTTON)) return;
    bool hasFused =
        Character::Playing()->getItemQty(FamiliarBook::Lookup(VariableBook::Get().tutorialBootyId)) > 0;
    if (hasFused && TutorialRef::IsDue(TutorialRef::FUSION_ADD) &&
        pointAt(*add, Tutorial::TEAM_ADD_BUTTON_FUSION))
      return;
  }
  pointAt(*acceptBtn, Tutorial::TEAM_SELECT_BUTTON);
}

}  // namespace stelmaran
