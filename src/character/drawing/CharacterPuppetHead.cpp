/*
 * Keeps the looks of a head and puts them on its nodes. The setters store a value and call the
 * matching update, which writes to the man's and the woman's nodes alike; SetGenre switches which
 * of the two shows.
 */
#include "character/drawing/CharacterPuppetHead.h"

#include "character/drawing/CharacterPuppetDefault.h"

namespace stelmaran {

using engine::SpriteRenderer;

void CharacterPuppetHead::SetGenre(Gender gender) {
  _genre = gender;
  // Index 0 is the man's node and 1 the woman's, so both lists need two entries.
  for (int i : {0, 1}) {
    hairs[i]->object()->SetActive(i == own());
    skins[i]->object()->SetActive(i == own());
  }
}

void CharacterPuppetHead::SetSkinColor(int id) {
  _skinColor = id;
  UpdateSkinColor();
}
void CharacterPuppetHead::SetHairID(int id) {
  _hairID = id;
  UpdateHairID();
}
void CharacterPuppetHead::SetHairColor(int id) {
  // Stays within the colour table: 40 becomes 10, the last one.
  _hairColor = std::clamp(id, 0, CharacterPuppetDefault::HAIR_COLORS_SPECIAL - 1);
  UpdateHairColor();
}
void CharacterPuppetHead::SetScale(float scale) {
  _scale = scale;
  // Multiplies the node's present scale, so two calls with 2 make it four times as large.
  object()->SetLocalScale(object()->localScale() * scale);
}

void CharacterPuppetHead::UpdateSkinColor() {
  for (auto& skin : skins) skin->SetSkinColor(_skinColor);
}
void CharacterPuppetHead::UpdateHairID() {
  // Picks a hair style, not a colour: the skin component just switches between numbered variants.
  for (auto& hair : hairs) hair->SetSkinColor(_hairID);
}
void CharacterPuppetHead::UpdateHairColor() {
  auto color = engine::Color::Parse(CharacterPuppetDefault::GetHairColor(_hairColor));
  // Hidden styles are coloured too, so the colour stays right when the style changes. Each child
  // needs a SpriteRenderer.
  for (auto& hair : hairs)
    for (engine::Object* style : hair->object()->children()) style->Get<SpriteRenderer>()->color = *color;
}

void CharacterPuppetHead::ShowSkin(bool show) {
  skins[own()]->object()->SetActive(show);
  if (auto* face = object()->child(CharacterPuppetDefault::BP_HEAD_EYESMOUTH)) face->SetActive(show);
}
void CharacterPuppetHead::ShowHair(bool show) { hairs[own()]->object()->SetActive(show); }

void CharacterPuppetHead::ChangeHairSortingOrder(int order) {
  for (auto& hair : hairs) hair->ChangeSortingOrder(order);
}
int CharacterPuppetHead::getHighestSortingOrder() const {
  // Measured on the man's first style, so it speaks for the others as long as they share one
  // order.
  return hairs[0]->object()->child(0)->Get<SpriteRenderer>()->sortingOrder + 1;
}

}  // namespace stelmaran
