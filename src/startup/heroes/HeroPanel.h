#pragma once
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "startup/heroes/HeroStats.h"
#include "startup/heroes/HeroTileRenderTexture.h"

namespace stelmaran {

// A tile for each place of the account, in a row, and the stats of the selected one.
class HeroPanel : public engine::Component {
 public:
  using Heroes = std::vector<std::shared_ptr<CharacterData>>;  // none: a free place
  engine::Event<HeroTileRenderTexture*> SELECTED;

  // Without a list there is one free place. Without a hero to begin with, the first tile is selected.
  void LoadDetails(Heroes heroList, std::shared_ptr<CharacterData> heroSelected);
  bool IsEmpty() const { return tiles.empty(); }  // no list came yet
  CharacterData* heroTileSelectedData() const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  CharacterData* heroSelected() const { return _heroSelected.get(); }  // to begin with

 private:
  void CreateTiles();
  void ClearTiles();
  void CreateSingleTile(std::shared_ptr<CharacterData> hero);
  void CheckSelection();
  void UpdateScrollView();
  engine::Routine ScrollToSelected();
  void OnHeroSelected(HeroTileRenderTexture* tile);

  Heroes _heroList;
  std::shared_ptr<CharacterData> _heroSelected;
  std::vector<engine::Ref<HeroTileRenderTexture>> tiles;
  engine::Ref<HeroTileRenderTexture> _heroTileSelected;
  engine::Ref<engine::HorizontalGroup> heroContent;
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::Object> heroTile;  // what each is a copy of
  engine::Ref<engine::Object> figures;   // off the screen: where the heroes stand for their pictures
  engine::Ref<HeroStats> heroStats;

  COMPONENT(HeroPanel, Component, heroContent, scrollRect, heroTile, figures, heroStats)
};

}  // namespace stelmaran
