#include "items/use/ItemUseSuccessWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "items/model/goods/ConsumableRef.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ItemUseSuccessWindow* ItemUseSuccessWindow::New(WindowGenerator& windows, const ConsumableRef* boost,
                                                WindowPlace place) {
  return windows.Open<ItemUseSuccessWindow>(windows.ITEM, place, boost);
}

void ItemUseSuccessWindow::LoadDetails(const ConsumableRef* boost) {
  itemTxt->SetText(boost->coloredName());
  itemIcon->SetItemData(ItemData(boost, 1));
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  itemIcon->SetClickable(false);
  AddBG(0.9f);
  gameModifierList->SetModifiers(boost->modifiers);
  FitList(int(boost->modifiers.size()));
  ListenForForward([this] { OnClose(); });
  Get<engine::GroupAlpha>()->alpha = 0;
  DoAlpha(1).Delay(0.1f);
  CreateWindow(
      {.closeWord = true, .buttonWord = Language::GetString(LanguageLink::UI_DONE), .scroll = false});
  Enable();
}

// Most boosts have one line: the list is no higher than it needs to be.
void ItemUseSuccessWindow::FitList(int lines) {
  constexpr float LIST_FRAME = 8;
  Object* list = gameModifierList->object();
  float needed = float(std::max(lines, 1)) * (gameModifierList->defaultRowSize() + gameModifierList->spacing);
  list->SetSize({list->size().x, std::min(list->size().y, needed + LIST_FRAME)});
}

engine::Tween& ItemUseSuccessWindow::DoAlpha(float alpha) {
  fade.Kill();
  fade = engine::Tween::Alpha(Get<engine::GroupAlpha>(), alpha, 0.5f);
  return fade.Ease(engine::Easing::Linear);
}

void ItemUseSuccessWindow::OnClose() {
  if (std::exchange(fadingOut, true)) return;
  WindowsMain::OnClose();
  DoAlpha(0).Then(this, [this] { DoDestroy(); });
}

}  // namespace stelmaran
