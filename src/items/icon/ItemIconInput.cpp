// What an icon does under the pointer: its action and its cards.
#include "audio/PlaySoundLink.h"
#include "battle/text/BattleText.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "items/icon/ItemIcon.h"
#include "items/model/ItemRef.h"
#include "items/tooltip/ItemTooltipContainer.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// ---- the action

void ItemIcon::Act(int type, std::optional<std::string> altName, bool consumeAtOnce) {
  // Lives until the method ends, so the role is in place while the factory builds the action.
  std::optional<ItemRole> role;
  if (itemRef()) role.emplace(*itemRef(), shownType);
  // The new action replaces the former one together with its callback, so a callback must be added
  // after the type is set.
  itemIconAction = ItemActionFactory::Create(
      model, type, {.altName = std::move(altName), .itemIcon = this, .forceConsume = consumeAtOnce});
}

void ItemIcon::SetItemActionType(int type, ItemActionBase::Callback afterwards) {
  Act(type);
  AddOnItemIconActionPostExecuteCallback(std::move(afterwards));
}

void ItemIcon::SetItemActionTypeForced(int type, bool consumeAtOnce) {
  forceConsume = consumeAtOnce;
  Act(type, {}, consumeAtOnce);
}

void ItemIcon::SetItemActionTypeWithName(int type, const std::string& altName) { Act(type, altName); }

void ItemIcon::AddOnItemIconActionPostExecuteCallback(ItemActionBase::Callback afterwards) {
  // Replaces an earlier callback instead of joining it; without an action the callback is dropped.
  if (itemIconAction) itemIconAction->onPostExecuteCallback = std::move(afterwards);
}

void ItemIcon::RunAction() {
  // This copy keeps the action alive while it executes, even if that fills the icon again and
  // replaces itemIconAction.
  auto action = itemIconAction;
  if (!action) return;
  // The word is placed by the icon's position, so it is made before Execute can change anything.
  if (action->getType() == ItemActionBase::TYPE_EQUIP) ShowEquippedText();
  action->Execute();
}

// ---- the pointer

void ItemIcon::OnPointerClick(const engine::PointerEvent& event) {
  if (event.button != engine::PointerButton::Left || !usable()) return;
  // A listener of Click may destroy this icon, and the reference shows whether it still exists.
  // Click also runs before clickable is checked, so that flag holds back only the sound, the
  // tooltip and the action.
  Ref<ItemIcon> self = this;
  Click();
  if (!self || !clickable) return;
  // Only an action of TYPE_NONE is idle and silent on a desktop. An icon with no action at all
  // still makes the sound.
  bool idle = itemIconAction && itemIconAction->getType() == ItemActionBase::TYPE_NONE;
  if (!idle || AppInfo::IsMobile()) PlaySoundLink("buttonclick");
  if (AppInfo::IsMobile()) {
    CreateTooltip();
    return;
  }
  if (itemIconAction && !idle) DestroyTooltip();  // what it tells is about to change
  RunAction();
}

void ItemIcon::OnPointerEnter(const engine::PointerEvent& event) {
  Button::OnPointerEnter(event);
  if (clickable && !AppInfo::IsMobile() && event.button == engine::PointerButton::Left) CreateTooltip();
}

void ItemIcon::OnPointerExit(const engine::PointerEvent& event) {
  Button::OnPointerExit(event);
  if (!AppInfo::IsMobile()) DestroyTooltip();
}

void ItemIcon::OnDisabled() {
  Button::OnDisabled();
  // An icon disabled under the pointer may get no exit event, so its card is closed here as well.
  DestroyTooltip();
}

ItemTooltipContainer* ItemIcon::CreateTooltip() {
  auto& windows = GameData::instance().windowGenerator;
  if (!itemRef() || !windows) return nullptr;
  // Spans the making of the card, so the card is built with the item in the type the icon shows.
  ItemRole role(*itemRef(), shownType);
  auto* card = windows->NewItemToolTipContainer(this, characterData, armoryEquipment);
  tooltip = card ? card->Get<ItemTooltipContainer>() : nullptr;
  return tooltip.get();
}

void ItemIcon::DestroyTooltip() {
  // Another icon may have taken the card over.
  if (tooltip && tooltip->reference == this) tooltip->Hide();
  tooltip = nullptr;
}

void ItemIcon::ShowEquippedText() {
  auto& windows = GameData::instance().windowGenerator;
  Object* word = windows ? windows->GetFromResources("ui/battle/BattleTextUIFix") : nullptr;
  if (!word) return;
  // Neither centred nor resized by the layer, since LoadDetails is given the middle of the icon as
  // its place.
  windows->CONTAINER->AddToLayer(word, GameContainer::LAYER_LOADING, {.center = false, .resize = false});
  auto* canvas = word->GetOrAdd<engine::Canvas>();
  canvas->overrideSorting = true;
  // The word sits in the loading layer but takes its sorting order from the debugger layer.
  canvas->sortingOrder = GameContainer::LAYER_DEBUGGER * GameContainer::ORDERS;
  word->Get<BattleTextUI>()->LoadDetails({.text = Language::GetString(LanguageLink::UI_EQUIPPED),
                                          .color = BattleText::COLOR_YELLOW,
                                          .duration = 0.5f,
                                          .distance = -20,
                                          .flash = false},
                                         object()->worldBox().Center());
}

}  // namespace stelmaran
