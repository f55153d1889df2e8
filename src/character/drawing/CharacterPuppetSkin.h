#pragma once
#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

// All sprites of one name and a number, from 0 on. Figures share them.
struct SpriteSeries {
  std::shared_ptr<const std::vector<engine::SpriteRef>> sprites;
  bool empty() const { return !sprites || sprites->empty(); }
};
bool ReadValue(std::string_view name, SpriteSeries& series);

// One node of a hero in several variants: its own sprite changes, or, without a series of them, another child
// shows.
class CharacterPuppetSkin : public engine::Component {
 public:
  // Variant n is sprite n, but child n - 1.
  void SetSkinColor(int idx);
  void ChangeSortingOrder(int layer);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int skinID() const { return _skinID; }

 private:
  SpriteSeries skins;
  int _skinID = 0;
  COMPONENT(CharacterPuppetSkin, Component, skins)
};

}  // namespace stelmaran
