#include "startup/heroes/HeroPanel.h"

#include "character/CharacterData.h"

namespace stelmaran {

using namespace engine;

void HeroPanel::LoadDetails(const Heroes& heroList, const CharacterData* heroSelected) {
  for (Object* old : heroContent->object()->childList()) old->Destroy();
  tiles.clear();
  CreateTiles(heroList.empty() ? Heroes{nullptr} : heroList);
  UpdateScrollView();
  auto isChosen = [&](auto& tile) { return heroSelected && heroSelected->Equals(tile->characterData()); };
  auto chosen = std::ranges::find_if(tiles, isChosen);
  (chosen == tiles.end() ? tiles.front() : *chosen)->Select();
}

void HeroPanel::CreateTiles(const Heroes& heroList) {
  for (auto& hero : heroList) {
    Object* made = heroTile->Copy(heroContent->object());
    made->name += fmt::to_string(tiles.size());
    made->SetActive(true);
    auto* tile = tiles.emplace_back(made->Get<HeroTileRenderTexture>()).get();
    tile->OnSelect.Add(this, &HeroPanel::OnHeroSelected);
    tile->LoadDetails(hero, figures.get(), int(tiles.size()) - 1);
  }
}

// Two stand in the middle; more begin at the left and can be moved.
void HeroPanel::UpdateScrollView() {
  bool many = tiles.size() > 2;
  scrollRect->elastic = many;
  heroContent->align = many ? Align::TopLeft : Align::Top;
  heroContent->padding.top = many ? 0 : 4;
}

void HeroPanel::OnHeroSelected(HeroTileRenderTexture* tile) {
  selected = tile;
  for (auto& each : tiles) each->ShowSelected(each == tile);
  heroStats->SetStats(tile->characterData());
  SELECTED.Raise(tile);
}

}  // namespace stelmaran
