#include "tests/samples/driver/Inspection.h"

#include <regex>

#include "assets/SpriteManager.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Away.h"
#include "engine/system/Screen.h"
#include "engine/text/InputField.h"
#include "engine/ui/ScrollView.h"
#include "items/tooltip/ItemTooltipContainer.h"
#include "tests/samples/driver/Reach.h"
#include "ui/framework/WindowsMain.h"
#include "ui/menu/GameNotification.h"

using namespace engine;
using stelmaran::GameNotification, stelmaran::WindowsMain;

namespace driver {

namespace {

constexpr float smallestReadable = 7;  // on the stage of 800 × 480
constexpr size_t fewestLetters = 8;    // before a "…"

// Not what is faded out, on its way, or waits above the screen.
bool IsOnShow(const Object& object) {
  auto* window = object.GetAbove<WindowsMain>();
  if (window && (window->scrollingIn || window->scrollingOut)) return false;
  if (window && window->panel && !WholeScreen().Overlaps(ScreenBox(*window->panel))) return false;
  for (const Object* around = &object; around; around = around->parent()) {
    auto* group = around->Get<GroupAlpha>();
    if (around->tag == "uninspected" || (group && group->enabled() && group->alpha < 0.5f)) return false;
  }
  return true;
}

bool IsInView(const Object& object, Rect box) {
  return WholeScreen().Intersection(ClipOf(object)).Overlaps(box);
}

// By how much the inner one juts out, sideways and up or down.
Vector2 Excess(Rect inner, Rect outer) {
  return {std::max({0.f, outer.x - inner.x, inner.Right() - outer.Right()}),
          std::max({0.f, outer.y - inner.y, inner.Top() - outer.Top()})};
}

// The same beyond the screen and the masks, in the directions in which the player can't scroll to it.
Vector2 OutOfReach(const Object& object, Rect box) {
  Vector2 excess = Excess(box, WholeScreen().Intersection(ClipOf(object)));
  for (const Object* around = object.parent(); around; around = around->parent())
    if (auto* list = around->Get<ScrollView>(); list && list->content && object.IsBelow(list->content.get()))
      excess = excess * Vector2(list->horizontal ? 0 : 1, list->vertical ? 0 : 1);
  return excess;
}

// In the source, what a player wrote can't be taken for a gap.
std::string FaultOfWords(const std::string& shown, const std::string& source) {
  static const std::regex link(R"(^@\w+$|(^|\s)[a-z][a-z0-9]*(_[a-z0-9]+)+($|[\s.,:!?]))"),
      gap(R"(#value\d+#)");
  if (shown.find_first_of("@_#") == shown.npos) return "";
  if (std::regex_search(source, gap)) return "has an unfilled value";
  return std::regex_search(shown, link) ? "shows a bare link" : "";
}

// A line is higher than its letters, so a little of it may jut out above and below.
std::string FaultOfFit(const Text& text, Rect onScreen) {
  const TextLayout& layout = text.layout();
  const Object& object = *text.object();
  Rect box = object.localBox();
  Vector2 slack{1.5f, 0.4f * layout.fontSize()}, excess = Excess(layout.bounds(), box);
  if ((box.width > 0 && excess.x > slack.x) || (box.height > 0 && excess.y > slack.y))
    return fmt::format("leaves its box of {:.0f} x {:.0f}", box.width, box.height);
  bool mayBeCut = text.ellipsis || text.text.find("…") != std::string::npos;  // as an endless name has been
  if (!mayBeCut && std::ranges::any_of(layout.lines(), &TextLayout::Line::shortened))
    return fmt::format("is too long for its box of {:.0f} x {:.0f}", box.width, box.height);
  if (layout.lines().back().shortened && layout.glyphs().size() <= fewestLetters) return "is cut to a stub";
  if (!text.isInterface()) return "";

  float pixels = onScreen.height / layout.bounds().height;
  Vector2 hidden = OutOfReach(object, onScreen) / pixels;
  if (hidden.x > slack.x || hidden.y > slack.y) return "is cut off by a mask or the screen's edge";
  return layout.fontSize() * pixels / Screen::StageScale() < smallestReadable - 0.05f ? "is too small to read"
                                                                                      : "";
}

std::string FaultOfText(const Text& text) {
  const Object& object = *text.object();
  if (text.color.a < 0.5f || text.layout().glyphs().empty() || object.Get<InputText>()) return "";
  Rect onScreen = ToScreen(object, object.toWorld().Bounds(text.layout().bounds()));
  if (onScreen.height <= 0 || !IsInView(object, onScreen)) return "";
  std::string shown = RichText(text.text, text.richText).shown, fault = FaultOfWords(shown, text.text);
  if (fault.empty()) fault = FaultOfFit(text, onScreen);
  std::ranges::replace(shown, '\n', ' ');
  return fault.empty() ? "" : fmt::format("{}: \"{:.60}\"", fault, shown);
}

std::string FaultOfPicture(const Object& object, const SpriteRef& sprite, Color color, Rect world) {
  bool isMissing = sprite && sprite == stelmaran::SpriteManager::missingSprite();
  return isMissing && color.a > 0 && IsInView(object, ToScreen(object, world)) ? "shows the question mark"
                                                                               : "";
}
std::string FaultOfImage(const Image& image) {
  return FaultOfPicture(*image.object(), image.sprite, image.color, image.object()->worldBox());
}
std::string FaultOfSprite(const SpriteRenderer& renderer) {
  return FaultOfPicture(*renderer.object(), renderer.sprite, renderer.color, renderer.bounds());
}

bool IsBackdrop(const Object& object) { return ScreenBox(object).width >= 0.9f * WholeScreen().width; }

std::string FaultOfControl(const Selectable& control) {
  const Object& object = *control.object();
  Rect box = ScreenBox(object);
  if (!control.usable() || !object.hasBox() || box.width <= 0 || IsBackdrop(object)) return "";
  auto* window = object.GetAbove<WindowsMain>();
  if (!window && !IsInView(object, box)) return "";  // the menu puts away what isn't wanted
  if (Vector2 hidden = OutOfReach(object, box); hidden.x > box.width / 4 || hidden.y > box.height / 4)
    return "lies off the screen or behind a mask";

  Object* top = ClipOf(object).Contains(box.Center()) ? TopAt(box.Center()) : nullptr;
  if (!top || top == &object || top->IsBelow(&object)) return "";
  auto* above = top->GetAbove<Selectable>();
  // The card of an item goes with the next touch, and a banner by itself.
  if (top->GetAbove<stelmaran::ItemTooltipContainer>() || (!above && !window)) return "";
  if (auto* away = top->GetAbove<Away>(); away && away->home) return "";  // a lesson has lifted it
  const Object& cover = above ? *above->object() : *top;
  if (object.IsBelow(&cover)) return "";
  if (top->GetAbove<GameNotification>() != object.GetAbove<GameNotification>()) return "";
  if (Object* sheet = Find("PretendSheet"); sheet && top->IsBelow(sheet)) return "";  // the phone's own
  bool isNeighbour = top->GetAbove<WindowsMain>() == window && IsOnShow(*top) && !IsBackdrop(cover);
  return isNeighbour ? "lies under " + PathOf(cover) : "";
}

// Under the tutorial's shade nothing else can be used: its box, its stage or the lifted control must answer.
std::string FaultOfLesson() {
  Object* box = Find("TutorialContainer/TutorialPopup");
  if (!box) return "";
  const Object& shade = *box->parent();
  for (Object* object : ActiveObjects())
    if (object->IsBelow(&shade) && KindsTakenBy(*object) & (PointerHandler::Press | PointerHandler::Click) &&
        PointOn(*object))
      return "";
  const Object& lifted = *shade.child(shade.childCount() - 1);
  return fmt::format("{} points at {}, which can't end the lesson", PathOf(*box), lifted.name);
}

template <class Kind>
void InspectAll(std::string (*faultOf)(const Kind&), std::set<std::string>& findings) {
  for (Kind* one : Scene::FindComponents<Kind>())
    if (auto fault = one->running() ? faultOf(*one) : ""; !fault.empty() && IsOnShow(*one->object()))
      findings.insert(PathOf(*one->object()) + " " + fault);
}

}  // namespace

std::set<std::string> Inspect() {
  std::set<std::string> findings;
  InspectAll(FaultOfText, findings);
  InspectAll(FaultOfImage, findings);
  InspectAll(FaultOfSprite, findings);
  InspectAll(FaultOfControl, findings);
  if (auto fault = FaultOfLesson(); !fault.empty()) findings.insert(fault);
  return findings;
}

}  // namespace driver
