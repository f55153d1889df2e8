/*
 * Makes figures of heroes and beasts under an object the caller gives, and dresses the hero's card
 * and frame. The framed kinds end in HangInFrame, which parents, places and quiets the figure; the
 * standing one is only parented. A null result means there was no look to show.
 */
#include "ui/hero/drawing/Portrait.h"

#include "character/others/CharacterData.h"
#include "core/util/Interface.h"
#include "engine/draw/HitBox.h"
#include "startup/assets/AssetDisplayRef.h"
#include "ui/hero/drawing/AvatarBackground.h"
#include "ui/hero/drawing/AvatarGenerationBanner.h"
#include "ui/hero/drawing/CharacterDisplay.h"

namespace stelmaran {

using namespace engine;

namespace {

Object* HangInFrame(Object* figure, Object* frame, float feet) {
  figure->SetParent(frame);
  figure->SetLocalPosition({0, feet});
  Util::ChangeLayer(figure, "UI");
  // Keeps the figure's own boxes out of hit tests once it is part of a window.
  for (HitBox* box : figure->GetAllBelow<HitBox>(true)) box->SetEnabled(false);
  return figure;
}

}  // namespace

Object* Portrait::Of(const CharacterData& hero, Object* frame) {
  CharacterDisplay* display = hero.toCharacterDisplay(2, false);
  if (!display) return nullptr;
  display->characterPuppet()->StopAllAnimations();
  display->HideMaskedElements();
  // With a frame about 40 high, its lower edge lies near -20: feet at -68 fall outside it, while a
  // beast's at -19 stay just inside.
  return HangInFrame(display->object(), frame, -68);
}

Object* Portrait::Of(const AssetDisplayRef* beast, Object* frame) {
  // Dividing by the beast's own scale evens the sizes out: a scale of 1.5 asks for 0.6, a scale of
  // 3 for 0.3.
  Object* figure = beast ? beast->getAsset(true, 0.9f / beast->scale) : nullptr;
  return figure ? HangInFrame(figure, frame, -19) : nullptr;
}

Object* Portrait::Standing(const CharacterData& hero, Object* place) {
  constexpr float feetAtOrigin = 3;  // a scale
  CharacterDisplay* display = hero.toCharacterDisplay(feetAtOrigin, false, {}, false);
  if (!display) return nullptr;
  display->object()->SetParent(place);
  display->object()->SetLocalPosition({});
  return display->object();
}

void Portrait::ShowCard(const CharacterData* hero, AvatarBackground& card, AvatarGenerationBanner& pennant) {
  bool hasCard = hero && hero->isIMXG0();
  card.object()->SetActive(hasCard);
  pennant.object()->SetActive(hasCard);
  // A null hero stops here too, so the card's data is read only from a hero who has one.
  if (!hasCard) return;
  card.LoadDetails(hero->nftBackground(), hero->nftFrameSimple(), hero->nftFrameSeparator());
  pennant.LoadDetails(hero->nftGeneration(), hero->nftRarity(), false);
}

Color Portrait::FrameColor(const CharacterData* hero) {
  return hero && hero->isIMXG0() ? hero->nftRarityColor() : Color{1, 1, 1, 1};
}

}  // namespace stelmaran
