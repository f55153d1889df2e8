/*
 * Makes figures of heroes and beasts, hangs them in a window's node, and fills the card behind an
 * NFT hero's portrait. Each figure is fetched at a scale that suits its frame, then gets its
 * parent and position and loses its hit boxes. Where no figure can be had, the result is null,
 * which callers have to expect.
 */
#include "character/drawing/Portrait.h"

#include "assets/AssetDisplayRef.h"
#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/others/CharacterData.h"
#include "core/util/Interface.h"
#include "engine/draw/HitBox.h"

namespace stelmaran {

using namespace engine;

namespace {

// The pointer is for what lies around it.
Object* Hang(Object* figure, Object* place, Vector2 at) {
  figure->SetParent(place);
  // Comes after SetParent, because a local position counts from the parent.
  figure->SetLocalPosition(at);
  for (HitBox* box : figure->GetAllBelow<HitBox>(true)) box->SetEnabled(false);
  return figure;
}

Object* HangInFrame(Object* figure, Object* frame, float feet) {
  Util::ChangeLayer(figure, "UI");
  return Hang(figure, frame, {0, feet});
}

}  // namespace

Object* Portrait::Of(const CharacterData& hero, Object* frame) {
  CharacterDisplay* display = hero.toCharacterDisplay({.scale = 2, .displayMount = false});
  if (!display) return nullptr;
  display->characterPuppet()->StopAllAnimations();
  display->HideMaskedElements();
  // In a frame about 40 high, feet 68 below the middle lie far outside, so the upper part of the
  // hero fills it.
  return HangInFrame(display->object(), frame, -68);
}

Object* Portrait::Of(const AssetDisplayRef* beast, Object* frame) {
  // Divides by the beast's own scale: one of 1.5 asks for 0.6, one of 3 for 0.3.
  Object* figure = beast ? beast->getAsset(true, 0.9f / beast->scale) : nullptr;
  return figure ? HangInFrame(figure, frame, -19) : nullptr;
}

// Unlike the portraits in frames, this one keeps its animations running and its layer unchanged.
Object* Portrait::Standing(const CharacterData& hero, Object* place) {
  constexpr float feetAtOrigin = 3;  // a scale
  CharacterDisplay* display =
      hero.toCharacterDisplay({.scale = feetAtOrigin, .displayMount = false, .enableLoading = false});
  return display ? Hang(display->object(), place, {}) : nullptr;
}

void Portrait::ShowCard(const CharacterData* hero, AvatarBackground& card, AvatarGenerationBanner& pennant) {
  bool hasCard = hero && hero->isIMXG0();
  // Both are switched before the early return, so a card used for another hero before doesn't stay
  // visible.
  card.object()->SetActive(hasCard);
  pennant.object()->SetActive(hasCard);
  if (!hasCard) return;
  card.LoadDetails(hero->nftBackground(), hero->nftFrameSimple(), hero->nftFrameSeparator());
  pennant.LoadDetails(hero->nftGeneration(), hero->nftRarity(), false);
}

Color Portrait::FrameColor(const CharacterData* hero) {
  return hero && hero->isIMXG0() ? hero->nftRarityColor() : Color{1, 1, 1, 1};
}

}  // namespace stelmaran
