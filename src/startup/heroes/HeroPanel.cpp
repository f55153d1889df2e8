/*
 * Shows the heroes as a row of tiles with the stats of the selected one. LoadDetails rebuilds all
 * tiles, makes sure that one is selected and scrolls to it. Selections come back through
 * OnHeroSelected, which updates the stats and tells the listeners.
 */
#include "startup/heroes/HeroPanel.h"

#include "character/model/others/CharacterData.h"

namespace stelmaran {

using namespace engine;

void HeroPanel::LoadDetails(Heroes heroList, std::shared_ptr<CharacterData> heroSelected) {
  _heroList = std::move(heroList);
  _heroSelected = std::move(heroSelected);
  CreateTiles();
}

CharacterData* HeroPanel::heroTileSelectedData() const {
  return _heroTileSelected ? _heroTileSelected->characterData() : nullptr;
}

void HeroPanel::CreateTiles() {
  ClearTiles();
  for (auto& hero : _heroList) CreateSingleTile(hero);
  // A free place keeps `tiles` filled, which CheckSelection needs for front().
  if (_heroList.empty()) CreateSingleTile(nullptr);
  CheckSelection();
  UpdateScrollView();
}

void HeroPanel::ClearTiles() {
  for (auto& tile : std::exchange(tiles, {})) tile->object()->Destroy();
}

void HeroPanel::CreateSingleTile(std::shared_ptr<CharacterData> hero) {
  int place = int(tiles.size());
  Object* made = heroTile->Copy(heroContent->object());
  made->name += fmt::to_string(place);
  made->SetActive(true);
  auto* tile = tiles.emplace_back(made->Get<HeroTileRenderTexture>()).get();
  tile->OnSelect.Add(this, &HeroPanel::OnHeroSelected);
  // Worked out before `hero` is moved into the tile. A free place is never preselected.
  bool isSelected = hero && hero->Equals(_heroSelected.get());
  tile->LoadDetails(std::move(hero), isSelected, figures.get(), place);
}

void HeroPanel::CheckSelection() {
  if (!_heroTileSelected) tiles.front()->SetSelected(true);
}

// Two stand in the middle; more begin at the left and can be moved.
void HeroPanel::UpdateScrollView() {
  bool many = tiles.size() > 2;
  scrollRect->elastic = many;
  heroContent->align = many ? Align::TopLeft : Align::Top;
  heroContent->padding.top = many ? 0 : 4;
  StartRoutine(ScrollToSelected());
}

Routine HeroPanel::ScrollToSelected() {
  co_await FrameEnd();  // the row is laid out
  Object* view = scrollRect->view();
  float aside =
      view->ToLocal(_heroTileSelected->object()->worldBox().Center()).x - view->localBox().Center().x;
  // With an offset of 50, a tile 300 right of the middle asks for 350. A range of 280 limits that
  // to 280.
  scrollRect->SetOffset({std::clamp(scrollRect->offset().x + aside, 0.f, scrollRect->range().x), 0});
}

void HeroPanel::OnHeroSelected(HeroTileRenderTexture* tile) {
  // The old tile is deselected while it is still known. Choosing the same tile again must not
  // deselect it.
  if (_heroTileSelected && _heroTileSelected != tile) _heroTileSelected->SetSelected(false);
  _heroTileSelected = tile;
  heroStats->SetStats(tile->characterData());
  // Raised last, so that listeners already find the new selection and stats.
  SELECTED.Raise(tile);
}

}  // namespace stelmaran
