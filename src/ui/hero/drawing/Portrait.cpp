#include "ui/hero/drawing/Portrait.h"

#include "character/CharacterData.h"
#include "core/util/Interface.h"
#include "engine/draw/HitBox.h"
#include "startup/assets/AssetDisplayRef.h"
#include "ui/hero/drawing/CharacterDisplay.h"

namespace stelmaran {

using namespace engine;

namespace {

Object* HangInFrame(Object* figure, Object* frame, float feet) {
  figure->SetParent(frame);
  figure->SetLocalPosition({0, feet});
  Util::ChangeLayer(figure, "UI");
  for (HitBox* box : figure->GetAllBelow<HitBox>(true)) box->SetEnabled(false);
  return figure;
}

}  // namespace

Object* Portrait::Of(const CharacterData& hero, Object* frame) {
  CharacterDisplay* display = hero.toCharacterDisplay(2, false);
  if (!display) return nullptr;
  display->characterPuppet()->StopAllAnimations();
  display->HideMaskedElements();
  return HangInFrame(display->object(), frame, -68);
}

Object* Portrait::Of(const AssetDisplayRef* beast, Object* frame) {
  Object* figure = beast ? beast->getAsset(true, 0.9f / beast->scale) : nullptr;
  return figure ? HangInFrame(figure, frame, -19) : nullptr;
}

}  // namespace stelmaran
