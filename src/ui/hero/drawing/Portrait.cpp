#include "ui/hero/drawing/Portrait.h"

#include "character/CharacterData.h"
#include "core/util/Interface.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/HitBox.h"
#include "startup/assets/AssetDisplayRef.h"
#include "ui/hero/drawing/CharacterDisplay.h"

namespace stelmaran {

using namespace engine;

Object* Portrait::Of(const CharacterData& hero, Object* frame) {
  CharacterDisplay* display = hero.toCharacterDisplay(2, false);
  if (!display) return nullptr;
  display->characterPuppet()->StopAllAnimations();
  display->HideMaskedElements();
  return Hang(display->object(), frame, -68);
}

Object* Portrait::Of(const AssetDisplayRef* beast, Object* frame) {
  Object* figure = beast ? beast->getAsset(true, 0.9f / beast->scale) : nullptr;
  return figure ? Hang(figure, frame, -19) : nullptr;
}

Object* Portrait::Hang(Object* figure, Object* frame, float feet) {
  figure->SetParent(frame);
  figure->SetLocalPosition({0, feet});
  Util::ChangeLayer(figure, "UI");
  for (HitBox* box : figure->GetAllBelow<HitBox>(true)) box->SetEnabled(false);
  figure->GetOrAdd<SortingGroup>()->sortingLayer = "UI";
  figure->Add<Portrait>()->OnLateFrame();
  return figure;
}

void Portrait::OnLateFrame() {
  if (auto* canvas = object()->GetAbove<Canvas>())
    Get<SortingGroup>()->sortingOrder = canvas->sortingOrder + 1;
}

}  // namespace stelmaran
