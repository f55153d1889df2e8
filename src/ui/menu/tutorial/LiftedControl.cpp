/*
 * Moves a control below another object and leaves a placeholder at its old index, with its box and
 * its layout wishes. Meanwhile Follow copies size and position from the placeholder, which still
 * takes part in the window's layout. PutBack undoes it all and has to be called, as no destructor
 * does it.
 */
#include "ui/menu/tutorial/LiftedControl.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Away.h"
#include "engine/ui/LayoutGroup.h"

namespace stelmaran {

using namespace engine;

namespace {

void PlaceAlike(Object& object, const Object& model) {
  model.hasBox() ? object.SetBox(model.box()) : object.SetLocalPosition(model.localPosition());
  object.SetLocalScale(model.localScale());
  object.SetLocalRotation(model.localRotation());
}

}  // namespace

LiftedControl::LiftedControl(Object& lifted, Object& above, int orders) : control(&lifted), orders(orders) {
  placeholder = Object::New("Target tutorial placeholder", lifted.parent());
  placeholder->SetSiblingIndex(lifted.siblingIndex());
  PlaceAlike(*placeholder, lifted);
  if (auto* wishes = lifted.Get<LayoutElement>()) {
    auto* same = placeholder->Add<LayoutElement>();
    // Without these the layout would give the placeholder another size, and the neighbours would
    // shift.
    same->preferredWidth = wishes->preferredWidth;
    same->preferredHeight = wishes->preferredHeight;
    same->grow = wishes->grow;
    same->ignored = wishes->ignored;
  }
  lifted.GetOrAdd<Away>()->home = placeholder;
  lifted.SetParent(&above, true);
  for (auto* canvas : lifted.GetAllBelow<Canvas>(true)) canvases.emplace_back(canvas)->sortingOrder += orders;
  for (auto* group : lifted.GetAllBelow<SortingGroup>(true)) {
    // A group inside another one is sorted within it, so raising the outer one is enough. The
    // control must have its new parent by now, since the search upwards has to end at the group of
    // `above`.
    bool nested = group->object() != &lifted &&
                  group->object()->parent()->GetAbove<SortingGroup>() != above.Get<SortingGroup>();
    if (!nested) groups.emplace_back(group)->sortingOrder += orders;
  }
  Follow();
}

void LiftedControl::Follow() {
  if (isLost()) return;
  if (control->hasBox()) control->SetSize(placeholder->size());
  control->SetPosition(placeholder->position());
}

bool LiftedControl::isInSight() const {
  // The placeholder is asked because it is still in the window and is hidden with it; the control
  // no longer is.
  if (!placeholder->active()) return false;
  return !control->hasBox() || control->parent()->worldBox().Contains(control->worldBox().Center());
}

void LiftedControl::PutBack() {
  if (control && placeholder) {
    control->SetParent(placeholder->parent());
    // The placeholder's present index, not the one from the start, as siblings may have come or
    // gone.
    control->SetSiblingIndex(placeholder->siblingIndex());
    PlaceAlike(*control, *placeholder);
    // Subtracted, not reset, so that a change of order made meanwhile survives.
    for (auto& canvas : canvases)
      if (canvas) canvas->sortingOrder -= orders;
    for (auto& group : groups)
      if (group) group->sortingOrder -= orders;
  } else if (control) {
    control->Destroy();
  }
  if (placeholder) placeholder->Destroy();
}

}  // namespace stelmaran
