#pragma once
#include "engine/ui/list/List.h"
#include "events/brawl/BrawlViews.h"
#include "events/model/BrawlRoom.h"

namespace stelmaran {

// One slot of a listed room: its member, whose profile a click opens, or a dim place.
class BrawlSearchPlayerTile : public engine::Component {
 public:
  void LoadDetails(const BrawlPlayer* player);

 private:
  void OnTileClick();

  Ref<BrawlHeroCard> card;
  Ref<Button> button;
  int charID = 0;
  COMPONENT(BrawlSearchPlayerTile, Component, card, button, OnTileClick)
};

struct BrawlSearchRow : engine::ViewsHolder {
  Ref<BrawlPoster> poster;
  Ref<Object> players;
  std::vector<Ref<BrawlSearchPlayerTile>> tiles;  // kept for the next room
  MEMBERS(BrawlSearchRow, poster, (players, "PlaceholderPlayers"))
};

// The rooms that a search has found. Only the heroes of the rows in view are built.
class BrawlSearchList : public engine::List<BrawlRoom, BrawlSearchRow> {
  void UpdateViewsHolder(BrawlSearchRow& views) override;
  void OnBeforeRecycleOrDisableViewsHolder(BrawlSearchRow& views, int) override;
  void OnJoinBtn(Object* button);
  COMPONENT(BrawlSearchList, List, OnJoinBtn)
};

}  // namespace stelmaran
