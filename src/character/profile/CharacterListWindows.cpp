/*
 * Fills two list windows: one lays out sections of text as tiles, the other shows found heroes as
 * rows. In the second, a click on a row travels through the list's SELECT or SHOW event to the
 * window, which hands the choice to the caller's callback or opens the hero's card. The window
 * keeps its own copies of what it is given.
 */
#include "character/profile/CharacterListWindows.h"

#include "core/util/Literal.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterInfoListWindow* CharacterInfoListWindow::New(WindowGenerator& windows,
                                                      const std::vector<CharacterInfoData>& sections,
                                                      const std::string& title, WindowPlace place) {
  return windows.Open<CharacterInfoListWindow>(windows.CHARACTER, place, sections, title);
}

CharactersSearchListWindow* CharactersSearchListWindow::New(WindowGenerator& windows,
                                                            const std::vector<CharacterHeroTagData>& found,
                                                            Select onSelect, WindowPlace place) {
  return windows.Open<CharactersSearchListWindow>(windows.CHARACTER, place, found, onSelect);
}

void CharacterInfoListWindow::LoadDetails(const std::vector<CharacterInfoData>& sections,
                                          const std::string& title) {
  info = sections;
  // An empty title leaves the topper's text as it is.
  if (!title.empty()) topperTxt->SetText(title);
  CreateTiles(info);
  CreateWindow();
}

void CharactersSearchList::UpdateViewsHolder(CharacterSearchRow& row) {
  // The row knows its hero only by itemIndex, and the click handlers look it up in the same way.
  const auto& hero = *Data[row.itemIndex];
  // A hero Aldo with herotag 1234 at level 12 reads "Aldo #1234 (12)".
  row.nameTxt->SetText(fmt::format("{}<color=#9FA9B5> #{} ({})</color>", hero.parsedName(),
                                   Util::Literal(hero.herotag), hero.level));
  row.selectBtn->SetActive(showSelect);
}

void CharactersSearchListWindow::LoadDetails(const std::vector<CharacterHeroTagData>& found,
                                             Select onSelect) {
  list = found;
  selectCallback = std::move(onSelect);
  // Has to be set before the items, since UpdateViewsHolder reads it for each row.
  charactersSearchList->showSelect = bool(selectCallback);
  charactersSearchList->SELECT.Add(this, &CharactersSearchListWindow::OnTileSelect);
  charactersSearchList->SHOW.Add(this, &CharactersSearchListWindow::OnTileShow);
  charactersSearchList->Start();
  CharactersSearchList::Rows rows;
  for (const auto& hero : list) rows.push_back(std::make_shared<CharacterHeroTagData>(hero));
  charactersSearchList->SetItems(std::move(rows));
  CreateWindow();
}

void CharactersSearchListWindow::OnTileSelect(const CharacterHeroTagData& hero) {
  // Joined without a space, as in "Aldo#1234", unlike the row's text.
  nameSelected = hero.name + "#" + hero.herotag;
  if (selectCallback) selectCallback(nameSelected);
  OnClose();
}

void CharactersSearchListWindow::OnTileShow(const CharacterHeroTagData& hero) {
  windows().ShowPlayer(hero.charID);
}

}  // namespace stelmaran
