/*
 * Makes the tutorial's speech box: fits it around its text, places it beside its target and
 * animates it. LoadDetails sets the target, the side, the button and the text before it calls
 * Place, which measures the result. One index for the side, with 0 for no arrow, is shared by
 * awayFromTarget, oppositeArrow and the arrows in ShowArrow, so their order must agree. Place
 * reckons in the parent's coordinates, into which TargetBox converts whatever the target is.
 */
#include "ui/menu/tutorial/TutorialPopup.h"

#include "core/util/Markup.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "items/tooltip/ItemTooltipContainer.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/widgets/hover/GlowNoOver.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr Vector2 speechPadding{28, 22};
constexpr float narrowestSpeech = 120;
constexpr float arrowReach = 14;   // from the box to its target
constexpr float arrowCorner = 16;  // no arrow comes nearer to a corner of the box
constexpr float screenMargin = 5, BUTTON_OFFSET = 6, aboveFigure = 140;

// From the target to the box, by the side of its arrow.
constexpr Vector2 awayFromTarget[] = {{0, 0}, {1, 0}, {-1, 0}, {0, -1}, {0, 1}};
// Sides swap in pairs, 1 with 2 and 3 with 4. No arrow stays no arrow, so Place has no choice to
// make then.
constexpr int oppositeArrow[] = {0, 2, 1, 4, 3};

// How far a box must move to lie inside another.
Vector2 WayInto(const Rect& room, const Rect& box) {
  // Zero on an axis where the box fits. In a room from 0 to 100, a box from 90 to 130 must move by
  // -30.
  return {std::max(0.f, room.x - box.x) + std::min(0.f, room.Right() - box.Right()),
          std::max(0.f, room.y - box.y) + std::min(0.f, room.Top() - box.Top())};
}

}  // namespace

void TutorialPopup::LoadDetails(const TutorialPopUpSettings& settings) {
  target = settings.target;
  shift = settings.position;
  // Another value is ignored and the side stays as it was, since it serves as an index later.
  if (settings.arrowPosition > 0 && settings.arrowPosition <= ARROW_POSITION_DOWN)
    arrowPosition = settings.arrowPosition;
  // Must come before Place, which keeps room for the button only while it is active.
  closeBtn->object()->SetActive(settings.button);
  SetText(Util::ParseString(settings.text), float(settings.width));
  if (auto* control = std::get_if<Ref<Object>>(&target); control && *control && settings.glow)
    StartGlow(**control);
  Place();

  auto* fade = Get<GroupAlpha>();
  fade->alpha = 0;
  Tween::Alpha(fade, 1, 0.5f).Ease(Easing::OutCubic);
  Sequence zoom(this);
  zoom.Insert(0, Tween::Scale(object(), {0.9f, 0.9f, 1}, 0.25f).Ease(Easing::InCubic));
  zoom.Insert(0.25f, Tween::Scale(object(), {1, 1, 1}, 0.25f).Ease(Easing::InCubic));
  // Waits until the zoom is over. Without an arrow ShowArrow returns before it has placed the
  // indicator, so it isn't shown then.
  if (settings.indicator && arrowPosition != ARROW_POSITION_NONE)
    zoom.Then(this, &TutorialPopup::ShowIndicator);
}

void TutorialPopup::SetText(const std::string& text, float width) {
  displayTxt->SetText(text);
  // Measuring changes the text's object: it really gets this width and wraps anew.
  auto sizeAt = [this](float width) {
    displayTxt->object()->SetSize({width, displayTxt->object()->size().y});
    return displayTxt->layout().bounds().Size();
  };
  // As narrow as it gets without another line, so that no last word stands alone.
  constexpr float step = 10;
  // From 250 it tries 240, 230 and so on while the height holds. The end may lie a little under
  // narrowestSpeech, as 125 still tries 115.
  float height = sizeAt(width).y;
  while (width > narrowestSpeech && sizeAt(width - step).y <= height) width -= step;
  // The last try may have left the text a step too narrow, so the chosen width is set and measured
  // again.
  Vector2 size = sizeAt(width);
  displayTxt->object()->SetSize({width, size.y});
  border->SetSize(size + speechPadding);
}

void TutorialPopup::StartGlow(Object& control) {
  glowComponent = control.GetOrAdd<GlowNoOver>();
  glowComponent->active = glowComponent->canGlow = true;  // an earlier step may have pointed at it
  glowComponent->ForceStart(true);
  glowComponent->StartGlow();
}

// The glow sits on the control, which can outlive this box, so it would go on if it weren't
// stopped here.
void TutorialPopup::OnDestroyed() {
  if (!glowComponent) return;
  glowComponent->StopGlowing();
  glowComponent->active = false;
}

// A control gives its box, a point or an object without a box gives a rectangle without size. If
// the object is gone there is none, and Place puts the box at `shift` from the origin.
std::optional<Rect> TutorialPopup::TargetBox() const {
  Object* stage = object()->parent();
  auto seenBy = [stage](Camera* camera, Vector2 world) {
    auto& main = GameData::instance().main;
    Camera* ui = main && main->uiCamera ? main->uiCamera.get() : Camera::Main();
    // Goes over the screen: the camera that sees the target projects the point, and the
    // interface's camera takes it back into the world. If one of them is missing, the point is
    // used as it is.
    Vector2 at = stage->ToLocal(camera && ui ? ui->ScreenToWorld(camera->WorldToScreen(world)) : world);
    return Rect{at.x, at.y, 0, 0};
  };
  if (auto* point = std::get_if<Vector2>(&target)) return seenBy(Camera::Main(), *point);
  Object* thing = std::get<Ref<Object>>(target).get();
  if (!thing) return std::nullopt;
  if (thing->hasBox()) return stage->toWorld().Inverse().Bounds(thing->worldBox());
  auto& main = GameData::instance().main;
  Camera* camera = main && main->entitiesCamera ? main->entitiesCamera.get() : Camera::Main();
  return seenBy(camera, Vector2(thing->position()) + Vector2(0, aboveFigure));
}

// How far the box must slide to leave the item's card to be read, which shows beside its target.
float TutorialPopup::PastCard(const Rect& box, const Rect& room) const {
  constexpr float gap = 3;
  auto& card = GameData::instance().windowTooltipContainer;
  auto* control = std::get_if<Ref<Object>>(&target);
  // If the target lies on the card itself, the box has to stay by it and doesn't give way.
  if (!card || !card->object()->active() || (control && *control && (*control)->IsBelow(card->object())))
    return 0;
  Rect taken = object()->parent()->toWorld().Inverse().Bounds(card->worldBox());
  if (!taken.Overlaps(box)) return 0;
  // For a box from 100 to 200 and a card from 150 to 300, left is 150 - 3 - 200 = -53 and right is
  // 300 + 3 - 100 = 203. If both fit in the room the shorter way wins, here -53; if neither fits,
  // the box stays.
  float left = taken.x - gap - box.Right(), right = taken.Right() + gap - box.x;
  bool fitsLeft = box.x + left >= room.x, fitsRight = box.Right() + right <= room.Right();
  if (fitsLeft && fitsRight) return -left < right ? left : right;
  return fitsLeft ? left : fitsRight ? right : 0;
}

void TutorialPopup::Place() {
  if (!object()->parent()) return;
  Rect screen = object()->parent()->localBox();
  Rect room = Rect::Between(screen.Min() + Vector2(screenMargin, screenMargin),
                            Vector2(screen.Right() - screenMargin, screen.Top() - screenMargin));
  auto aimedAt = TargetBox();
  Rect aim = aimedAt.value_or(Rect());
  Vector2 half = border->size() / 2;
  float buttonRoom = closeBtn->object()->activeSelf() ? closeBtn->object()->size().y + BUTTON_OFFSET : 0;

  // The box beside its target, and how far it would have to move to be all on the screen, with its button.
  auto beside = [&](int side) {
    // Multiplying by awayFromTarget keeps one axis: on side 1, a target 40 wide and a box 200 wide
    // have their centers 20 + 100 + 14 = 134 apart.
    Vector2 reach = aimedAt ? aim.Size() / 2 + half + Vector2(arrowReach, arrowReach) : Vector2();
    Vector2 center = aim.Center() + awayFromTarget[side] * reach + shift;
    Rect all = Rect::Between(center - half, center + half);
    all.height += buttonRoom;
    // The added height reaches upwards, which suits a box above its target, with its button on
    // top. Otherwise the button hangs below, and the rectangle is lowered by as much.
    if (side != ARROW_POSITION_DOWN) all.y -= buttonRoom;
    return std::pair(center, WayInto(room, all));
  };
  // Only the move along the side's own axis counts, as it is the one that can push the box over
  // its target.
  auto overlap = [&](int side) { return (beside(side).second * awayFromTarget[side]).Length(); };
  int opposite = oppositeArrow[arrowPosition];
  // On a tie the side that was asked for stays.
  int side = overlap(opposite) < overlap(arrowPosition) ? opposite : arrowPosition;

  auto [center, way] = beside(side);
  // Asked with the box already moved onto the screen, since only there does it show whether it
  // covers the card.
  way.x += PastCard(Rect::Between(center + way - half, center + way + half), room);
  object()->SetLocalPosition(center + way);
  ShowArrow(side, aim.Center() - center - way);
  float buttonY = half.y + BUTTON_OFFSET + closeBtn->object()->size().y / 2;
  closeBtn->object()->SetAnchoredPosition({0, side == ARROW_POSITION_DOWN ? buttonY : -buttonY});
}

// The arrow slides along its side to where the target is.
void TutorialPopup::ShowArrow(int side, Vector2 tip) {
  Object* arrows[] = {nullptr, arrowLeft.get(), arrowRight.get(), arrowTop.get(), arrowBottom.get()};
  for (int i = 1; i < std::ssize(arrows); ++i) arrows[i]->SetActive(i == side);
  if (!arrows[side]) return;
  Vector2 half = border->size() / 2;
  auto within = [](float at, float half) {
    // With a half of 100 the arrow can slide from -84 to 84; with 16 or less it stays in the
    // middle.
    float limit = std::max(0.f, half - arrowCorner);
    return std::clamp(at, -limit, limit);
  };
  bool upright = awayFromTarget[side].x == 0;
  arrows[side]->SetAnchoredPosition(upright ? Vector2(within(tip.x, half.x), 0)
                                            : Vector2(0, within(tip.y, half.y)));
  clickIndicator->SetLocalPosition(tip);
}

void TutorialPopup::ShowIndicator() { clickIndicator->SetActive(true); }

}  // namespace stelmaran
