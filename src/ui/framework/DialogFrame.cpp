#include "ui/framework/DialogFrame.h"

#include "character/Character.h"
#include "core/Util.h"
#include "engine/draw/Canvas.h"
#include "startup/assets/AssetDisplayRef.h"
#include "startup/assets/SWFAsset.h"
#include "ui/framework/DialogRef.h"
#include "ui/hero/drawing/CharacterDisplay.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float DEFAULT_SCALE = 8;  // of figures, of which the popup shows a third
constexpr float HERO_SCALE = 6;     // whose own pixels are a third larger

}  // namespace

void DialogFrame::LoadDetails(const DialogFrameRef& toShow) {
  frame = &toShow;
  PlaceWords();
  const Character* hero = frame->portrait ? Character::Playing() : nullptr;

  std::string name = hero ? hero->name() : Util::ParseString(frame->name());
  nameTxt->SetText(Util::colorString(name, "#FFFF00"));
  nameTxt->object()->SetActive(!name.empty());
  nameBg->object()->SetActive(!name.empty());

  if (auto* drawn = hero ? hero->toCharacterDisplay(HERO_SCALE, false, false) : nullptr)
    PlaceFigure(drawn->object());
  else if (frame->displayRef)
    PlaceFigure(frame->displayRef->getAsset(true, DEFAULT_SCALE));
  ShowContent(0);
  WindowsMain::CheckAsianFont(object());
}

void DialogFrame::PlaceWords() {
  bool left = frame->position == DialogFrameRef::POSITION_LEFT;
  bool right = frame->position == DialogFrameRef::POSITION_RIGHT;
  if (right) {
    Object* mirrored[] = {nameTxt->object(), nameBg->object(), contentTxt->object(), placeholderAsset.get()};
    for (Object* object : mirrored) {
      auto [x, y, z] = object->localPosition();
      object->SetLocalPosition({-x, y, z});
    }
  }
  if (!left && !right) return;
  Object* text = contentTxt->object();
  int shift = frame->textOffset / 6;
  text->SetLocalPosition(text->localPosition() + Vector3(left ? shift : -shift, 0, 0));
  text->SetSizeDelta(text->box().sizeDelta - Vector2(frame->textOffset / 3, 0));
}

void DialogFrame::PlaceFigure(Object* figure) {
  if (!figure) return;
  figure->SetParent(placeholderAsset.get());
  Vector3 scale = figure->localScale() / 3;
  figure->SetLocalScale({frame->position == DialogFrameRef::POSITION_LEFT ? scale.x : -scale.x, scale.y, 1});
  Vector2 at{0, -33};
  if (figure->GetBelow<CharacterDisplay>(true)) at.y -= CharacterDisplay::Y_POS_DEFAULT_PUPPET / 3;
  if (frame->displayRef) at += frame->displayRef->point * Vector2(1, -1) / 3;
  figure->SetLocalPosition(at);
  figure->SetRenderLayer(RenderLayer("UI"));
  if (auto* asset = figure->GetBelow<SWFAsset>(true)) asset->PlayAnimation("idle");
}

void DialogFrame::UpdateLayers(int order) {
  auto* group = placeholderAsset->GetOrAdd<SortingGroup>();
  group->sortingLayer = "UI";
  group->sortingOrder = order + 1;
}

bool DialogFrame::ShowNextContent() { return ShowContent(page + 1); }

bool DialogFrame::ShowContent(int index) {
  auto* content = frame->getContent(index);
  if (!content) return false;
  page = index;
  contentTxt->SetText(Util::ParseString(*content));
  contentBG->object()->SetActive(frame->textBG);
  Object *text = contentTxt->object(), *box = contentBG->object();  // whose corner lies at the text's
  box->SetSize(contentTxt->layout().bounds().Size() + Vector2(3, 3));
  box->SetLocalPosition(text->localPosition() +
                        Vector3(text->size() * Vector2(-0.5f, 0.5f) + Vector2(-1.5f, 1.5f)));
  return true;
}

}  // namespace stelmaran
