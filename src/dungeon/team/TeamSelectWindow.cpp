/*
 * Lets the player pick one member from those who can join, and hands it to the opener. LoadDetails
 * works out joinable once; OnSortBtn reorders it, and DoSearch copies those that match both kind
 * and name into the list. Each change of sorting or filter ends in DoSearch, since the list holds
 * copies and shows nothing new until then. A press on a row's select button raises SELECT, and
 * OnItemSelected passes the member on before closing.
 */
#include "dungeon/team/TeamSelectWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Sort.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/model/TeamLineup.h"
#include "items/model/ItemRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

void TeamSelectList::SetCandidates(const TeammateData::List& candidates, const TeamRules& teamRules) {
  rules = teamRules;
  reference = {};
  Rows rows;
  for (const auto& candidate : candidates) {
    // Covers just the candidates passed in, so filtering can change the colour of the same number.
    reference.Include(candidate.statsUnder(rules));
    rows.push_back(std::make_shared<std::optional<TeammateData>>(candidate));
  }
  Start();
  SetItems(std::move(rows));
}

// Returns a copy, so the candidate stays valid even if a listener has the rows replaced.
TeammateData TeamSelectList::Pressed(Object* button) { return **Data[HolderOf(button)->itemIndex]; }

void TeamSelectList::OnMemberClick(Object* button) {
  TeammateData candidate = Pressed(button);
  auto& windows = Current::windows();
  candidate.familiarRef() ? windows.ShowFamiliar(candidate.id) : windows.ShowPlayer(candidate.id);
}

// ---- the window

TeamSelectWindow* TeamSelectWindow::New(WindowGenerator& windows, const TeamCandidates& offered,
                                        OnSelected onSelected, WindowPlace place) {
  return windows.Open<TeamSelectWindow>(windows.TEAM, place, offered, onSelected);
}

void TeamSelectWindow::LoadDetails(const TeamCandidates& offered, OnSelected onSelected) {
  rules = offered.rules;
  joinable = TeamLineup::Joinable(offered.allowed, offered.used, rules);
  onItemSelected = std::move(onSelected);
  teamSelectList->SELECT.Add(this, &TeamSelectWindow::OnItemSelected);
  searchTxt->SEARCH.Add(this, &TeamSelectWindow::DoSearch);
  DoSearch();
  CreateWindow();
}

void TeamSelectWindow::DoSearch() {
  TeammateData::List found;
  // Copying keeps the order of joinable, so a new filter doesn't undo the last sorting.
  std::ranges::copy_if(joinable, std::back_inserter(found), [&](const TeammateData& candidate) {
    bool isOfKind = selectedCompanionType == ALL_KINDS || candidate.type == selectedCompanionType;
    return isOfKind && searchTxt->Matches(candidate.nameColorlessOnly());
  });
  teamSelectList->SetCandidates(found, rules);
  // Tells an empty result under a filter from having nobody to offer at all.
  bool filtered = selectedCompanionType != ALL_KINDS || !searchTxt->isEmpty();
  emptyTxt->SetText(Language::GetString(filtered ? LanguageLink::UI_SELECT_TEAMMATE_EMPTY_FILTER
                                                 : LanguageLink::UI_SELECT_TEAMMATE_EMPTY));
  emptyTxt->object()->SetActive(found.empty());
}

void TeamSelectWindow::OnSortBtn(int stat) {
  // A button's place is the stat it sorts by: for stat 1 the second button gets 1.4 and the others
  // go back to 1.
  for (int other = 0; auto& button : sortButtons)
    Util::adjustBrightness(button->Get<Image>(), other++ == stat ? 1.4f : 1.f);
  // Sorts by the stats under the rules, the same ones that the rows show.
  auto shown = [&](const TeammateData& candidate) { return candidate.statsUnder(rules).get(stat); };
  joinable = Util::SortVector(std::move(joinable), Util::ARRAY_DESCENDING, shown);
  DoSearch();
}

void TeamSelectWindow::OnFilterDropdown() {
  // DoSearch compares these ids with candidate.type, except ALL_KINDS, which lets everyone
  // through.
  const std::vector<MyDropdownItemModel> kinds{
      {.id = ALL_KINDS, .title = Language::GetString(LanguageLink::UI_ALL)},
      {.id = TeammateData::TYPE_PLAYER, .title = Language::GetString(LanguageLink::UI_PLAYERS)},
      {.id = TeammateData::TYPE_FAMILIAR, .title = ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_FAMILIAR)}};
  Choose(Language::GetString(LanguageLink::UI_FILTER), kinds, selectedCompanionType,
         [this](const MyDropdownItemModel& kind) {
           selectedCompanionType = kind.id;
           dropdownTxt->SetText(kind.title);
           DoSearch();
         });
}

void TeamSelectWindow::OnItemSelected(const TeammateData& member) {
  onItemSelected(member);
  OnClose();
}

}  // namespace stelmaran
