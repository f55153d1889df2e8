/*
 * Fills one frame of a story dialog with a speaker's name, a figure and a text on its box.
 * LoadDetails arranges the words for the frame's side, chooses the figure and shows the first
 * content; later ones pass through GetNextContent and ShowContent, which share contentRef as the
 * place reached. The frame is kept as a pointer, so it has to outlive its use here, and
 * LoadDetails must run before ShowContent.
 */
#include "ui/framework/story/DialogFrame.h"

#include "assets/AssetDisplayRef.h"
#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "core/Util.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteMask.h"
#include "engine/draw/SpriteRenderer.h"
#include "ui/model/DialogRef.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float DEFAULT_SCALE = 8;  // of figures, of which the popup shows a third

}  // namespace

void DialogFrame::LoadDetails(const DialogFrameRef& toShow) {
  frame = &toShow;
  // Must precede ShowContent, which measures and places the box by the text's final position and
  // width.
  PlaceWords();
  // A portrait frame shows the player's own hero. Without a hero in play, the frame's own name and
  // display serve instead.
  const Character* hero = frame->portrait ? Character::Playing() : nullptr;

  std::string name = hero ? hero->name() : Util::ParseString(frame->name());
  nameTxt->SetText(Util::colorString(name, "#FFFF00"));
  // The test is on the plain name, as the coloured one carries markup even when there is no name.
  nameTxt->object()->SetActive(!name.empty());
  nameBg->object()->SetActive(!name.empty());

  if (auto* drawn = hero ? hero->toCharacterDisplay(
                               {.scale = DEFAULT_SCALE, .displayMount = false, .enableLoading = false})
                         : nullptr)
    PlaceFigure(drawn->object());
  else if (frame->displayRef)
    PlaceFigure(frame->displayRef->getAsset(true, DEFAULT_SCALE));
  ShowContent(frame->getContent(0));
  WindowsMain::CheckAsianFont(object());
}

void DialogFrame::PlaceWords() {
  bool left = frame->position == DialogFrameRef::POSITION_LEFT;
  bool right = frame->position == DialogFrameRef::POSITION_RIGHT;
  // The layout is made for the left, so the right side flips each x. This suits one run per
  // object: a second would flip them back.
  if (right) {
    Object* mirrored[] = {nameTxt->object(), nameBg->object(), contentTxt->object(), placeholderAsset.get()};
    for (Object* object : mirrored) {
      auto [x, y, z] = object->localPosition();
      object->SetLocalPosition({-x, y, z});
    }
  }
  if (!left && !right) return;
  Object* text = contentTxt->object();
  // An offset of 60 on the left moves the text 10 to the right and narrows it by 20. With a
  // centred pivot its right edge stays, and the left one makes room for the figure.
  int shift = frame->textOffset / 6;
  text->SetLocalPosition(text->localPosition() + Vector3(left ? shift : -shift, 0, 0));
  text->SetSizeDelta(text->box().sizeDelta - Vector2(frame->textOffset / 3, 0));
}

void DialogFrame::PlaceFigure(Object* figure) {
  if (!figure) return;
  // Comes first, because the scale and position below are relative to the placeholder.
  figure->SetParent(placeholderAsset.get());
  Vector3 scale = figure->localScale() / 3;
  figure->SetLocalScale({frame->position == DialogFrameRef::POSITION_LEFT ? scale.x : -scale.x, scale.y, 1});
  Vector2 at{0, -33};
  // A drawn character stands at y 4 instead of -33.
  if (figure->GetBelow<CharacterDisplay>(true)) at.y += 37;
  // The point's y runs the other way and shares the reduction to a third: (30, 60) adds (10, -20).
  if (frame->displayRef) at += frame->displayRef->point * Vector2(1, -1) / 3;
  figure->SetLocalPosition(at);
  figure->SetRenderLayer(RenderLayer("UI"));
  // The frame's mask takes the place of the figure's own.
  for (auto* mask : figure->GetAllBelow<SpriteMask>(true)) mask->SetEnabled(false);
  // Every sprite is now cut by the frame's mask. Those that were cut by a mask before are switched
  // off, since the figure's own masks no longer work.
  for (auto* sprite : figure->GetAllBelow<SpriteRenderer>(true))
    if (std::exchange(sprite->maskMode, MaskMode::Inside) == MaskMode::Inside) sprite->SetEnabled(false);
  if (auto* asset = figure->GetBelow<SWFAsset>(true)) asset->PlayAnimation("idle");
}

void DialogFrame::UpdateLayers(int order) {
  // The group sorts the figure's sprites as one, just above the given order.
  auto* group = placeholderAsset->GetOrAdd<SortingGroup>();
  group->sortingLayer = "UI";
  group->sortingOrder = order + 1;
}

// Only looks ahead; ShowContent is what moves on.
const DialogFrameContentRef* DialogFrame::GetNextContent() const {
  return contentRef ? frame->getContent(contentRef->index + 1) : nullptr;
}

void DialogFrame::ShowContent(const DialogFrameContentRef* content) {
  // Null is kept too, after which GetNextContent also gives null.
  contentRef = content;
  if (!content) return;
  contentTxt->SetText(Util::ParseString(content->text));
  contentBG->object()->SetActive(frame->textBG);
  Object *text = contentTxt->object(), *box = contentBG->object();  // whose corner lies at the text's
  // Measured after the text is set: bounds of 100 by 20 give a box of 103 by 23.
  box->SetSize(contentTxt->layout().bounds().Size() + Vector2(3, 3));
  // From the text's centre to its top left corner, then half the margin further out: a text area
  // of 120 by 40 gives an offset of (-61.5, 21.5).
  box->SetLocalPosition(text->localPosition() +
                        Vector3(text->size() * Vector2(-0.5f, 0.5f) + Vector2(-1.5f, 1.5f)));
}

}  // namespace stelmaran
