/*
 * Fades in with the catch and its weight, and hands the items to the hero when it goes. Closing
 * credits them, lists them and fades out, and the end of the fade destroys the window. The flag
 * credited is shared by both ways out, so a window destroyed without being closed credits the
 * items too, and neither way does it twice.
 */
#include "world/fishing/windows/FishingCaptureWindow.h"

#include "character/model/Character.h"
#include "core/util/Format.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/model/EventBooks.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/fishing/FishingBook.h"

namespace stelmaran {

FishingCaptureWindow* FishingCaptureWindow::New(WindowGenerator& windows, const FishingItemRef* caught,
                                                const ItemData::List& items, int weight) {
  return windows.OpenWith<FishingCaptureWindow>(
      windows.FISHING, {}, [&](auto& window) { window.LoadDetails(caught, items, weight); });
}

void FishingCaptureWindow::LoadDetails(const FishingItemRef* caught, const ItemData::List& items,
                                       int weight) {
  this->items = items;
  const ItemRef* item = caught ? caught->itemRef : nullptr;
  itemTxt->text = item ? item->coloredName() : "";
  icon->object()->SetActive(item);
  if (item) icon->SetItemData(ItemData(item, 1));
  icon->SetItemActionType(ItemActionBase::TYPE_NONE);
  ShowWeight(weight);

  AddBG(0.9f);
  ListenForForward([this] { OnClose(); });
  group = object()->GetOrAdd<engine::GroupAlpha>();
  group->alpha = 0;
  fade = engine::Tween::Alpha(group, 1, 0.5f).Ease(engine::Easing::Linear).Delay(0.1f);
  PlaySound("familiarsuccess");
  CreateWindow(
      {.closeWord = true, .buttonWord = Language::GetString(LanguageLink::UI_TRADE), .scroll = false});
  Enable();
}

void FishingCaptureWindow::ShowWeight(int weight) {
  // A weight of zero or no running contest hides both texts, as the contest's divider is needed
  // for the display.
  auto* contest = weight > 0 ? FishingEventBook::GetCurrentEventRef() : nullptr;
  weightNameTxt->object()->SetActive(contest);
  weightTxt->object()->SetActive(contest);
  if (!contest) return;
  weightNameTxt->text = Language::GetString(LanguageLink::UI_WEIGHT) + ":";
  // A weight of 1250 with a divider of 100 gives 12.5; the cast to double keeps the fraction.
  weightTxt->text = Language::GetString(LanguageLink::UI_WEIGHT_VALUE,
                                        {Util::NumberFormat(weight / double(contest->divider), false)});
}

void FishingCaptureWindow::Credit() {
  if (!std::exchange(credited, true) && Character::Playing()) Character::Playing()->addItems(items);
}

void FishingCaptureWindow::OnClose() {
  // Set since the first close, so a second click or key press during the fade does nothing.
  if (credited) return;
  WindowsMain::OnClose();
  Credit();
  windows().ShowItems(items, {.added = true});
  // If the window is closed early, the fade-in may still run and would pull the alpha the other
  // way.
  fade.Kill();
  fade = engine::Tween::Alpha(group, 0, 0.5f)
             .Ease(engine::Easing::Linear)
             .Then(this, &FishingCaptureWindow::DoDestroy);
}

void FishingCaptureWindow::DoDestroy() {
  Credit();
  WindowsMain::DoDestroy();
}

}  // namespace stelmaran
