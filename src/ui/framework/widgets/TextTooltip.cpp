/*
 * Frames a text and sets the tooltip so that its arrow points at a target. Both LoadDetails put
 * the object on the target and lead to Begin, which fills in the text, hides it and starts a
 * routine. At the end of the frame Place sizes the frame and shifts the object, and only then does
 * the tooltip become visible.
 */
#include "ui/framework/widgets/TextTooltip.h"

#include "core/Util.h"
#include "data/language/AsianLanguageFontManager.h"
#include "engine/draw/Canvas.h"
#include "startup/Main.h"

namespace stelmaran {

using namespace engine;

void TextTooltip::LoadDetails(const std::string& text, int arrow, Vector2 target, float width) {
  object()->SetPosition({target, object()->position().z});
  targetSize.reset();
  Begin(text, arrow, width);
}

void TextTooltip::LoadDetails(const std::string& text, int arrow, Object* target, float width) {
  bool boxed = target && target->hasBox();
  // A target without a box counts as a point; with no target at all the tooltip stays where it is.
  Vector2 at = boxed ? target->worldBox().Center() : Vector2((target ? target : object())->position());
  LoadDetails(text, arrow, at, width);
  // Must follow the call, which clears it; Place reads it only at the frame's end.
  if (boxed) targetSize = target->size();
}

void TextTooltip::Begin(const std::string& text, int arrow, float width) {
  arrowPosition = arrow;
  displayTxt->object()->SetSize({width, displayTxt->object()->size().y});
  displayTxt->SetText(Util::ParseString(text));
  object()->GetOrAdd<AsianLanguageFontManager>()->SetAsianFontsIfNeeded();
  object()->GetOrAdd<GroupAlpha>()->alpha = 0;
  // Place shifts from the present position, so a second routine still waiting would shift it
  // twice.
  StopRoutines();  // it is moved aside once
  if (running()) StartRoutine(WaitToFixText());
}

Routine TextTooltip::WaitToFixText() {
  co_await FrameEnd();
  Place();
  Get<GroupAlpha>()->alpha = 1;
}

void TextTooltip::Place() {
  // The width is fixed, so the height has to fit the text before the border is measured from its
  // layout.
  displayTxt->object()->SetSize({displayTxt->object()->size().x, displayTxt->Preferred(Axis::Height)});
  border->object()->SetSize(displayTxt->layout().bounds().Size() + Vector2(10, 10));

  struct Side {
    Object* arrow;
    Vector2 away;  // from the target
  };
  const Side sides[] = {{arrowLeft.get(), {1, 0}},
                        {arrowRight.get(), {-1, 0}},
                        {arrowTop.get(), {0, -1}},
                        {arrowBottom.get(), {0, 1}}};
  // Positions count from 1, as in Arrow; with 0 all arrows are hidden and the object isn't
  // shifted.
  for (int position = 1; auto& side : sides) side.arrow->SetActive(position++ == arrowPosition);
  if (arrowPosition < 1 || arrowPosition > std::ssize(sides)) return;

  auto [arrow, away] = sides[arrowPosition - 1];
  float gap = std::trunc(10 * Main::SCREEN_SCALE);
  // Half the target plus the gap, of which away keeps one axis: beside a target 100 wide with a
  // gap of 10, that is 60. A point needs no distance.
  Vector2 distance = targetSize ? *targetSize / 2 + Vector2(gap, gap) : Vector2();
  // The arrow's tip, not the middle of the frame, comes to lie there.
  Vector2 tip = Vector2(arrow->localPosition()) * Vector2(border->object()->localScale());
  // With the left arrow at x = -80 and a scale of 1, those 60 become 60 + 80 = 140 to the right.
  object()->SetLocalPosition(object()->localPosition() + Vector3(away * distance - tip));
}

}  // namespace stelmaran
