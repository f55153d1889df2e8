/*
 * Switches a node between numbered variants, either by swapping its sprite or by showing one of
 * its children. ReadValue loads the series of sprites that decides between the two ways.
 */
#include "character/drawing/CharacterPuppetSkin.h"

namespace stelmaran {

using engine::SpriteRenderer;

bool ReadValue(std::string_view name, SpriteSeries& series) {
  // Its size is the next number to look for, so a gap ends the series: of 0, 1 and 3, two sprites
  // are loaded.
  std::vector<engine::SpriteRef> found;
  while (auto sprite = engine::FindSprite(fmt::format("{}{}", name, found.size()))) found.push_back(sprite);
  series.sprites = std::make_shared<const std::vector<engine::SpriteRef>>(std::move(found));
  return !series.empty();
}

void CharacterPuppetSkin::SetSkinColor(int idx) {
  _skinID = std::max(idx, 0);
  if (skins.empty()) {
    // Variant 3 shows child 2; variant 0 hides every child.
    for (int i = 0; i < object()->childCount(); ++i) object()->child(i)->SetActive(_skinID == i + 1);
  } else if (auto* own = Get<SpriteRenderer>()) {
    // Numbers past the end take the last sprite: 9 of a series of 6 gives sprite 5.
    own->sprite = (*skins.sprites)[std::min<size_t>(_skinID, skins.sprites->size() - 1)];
  }
}

void CharacterPuppetSkin::ChangeSortingOrder(int layer) {
  auto change = [&](engine::Object* node) {
    if (auto* sprite = node->Get<SpriteRenderer>()) sprite->sortingOrder = layer;
  };
  if (!skins.empty()) return change(object());
  for (engine::Object* child : object()->children()) change(child);
}

}  // namespace stelmaran
