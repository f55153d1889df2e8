#include "character/slots/RolledItemWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layout.h"
#include "items/model/RarityRef.h"
#include "net/ServerConstants.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/modifiers/GameModifierBtn.h"

namespace stelmaran {

void RolledItemWindow::Present(std::shared_ptr<BaseModelData> owned, int itemType, bool rerollable) {
  constexpr float SLIDE_SECONDS = 0.3f;
  item = std::move(owned);
  allowReroll = rerollable;
  auto kind = ItemRef::GetItemName(itemType);
  topperTxt->SetText(kind);
  nameTxt->SetText(item->itemRef()->coloredName());
  rerollDescTxt->SetText(
      Language::GetString(rerollable ? LanguageLink::UI_REROLL_DESC : LanguageLink::UI_NO_REROLL, {kind}));
  costTxt->SetText(rerollable ? Language::GetString(LanguageLink::UI_COST) + ":" : "");
  if (auto* rarity = item->itemRef()->rarityRef(); rarity && !rarity->objectColor.empty())
    rays->color = flash->color = Util::GetColorFromHex("#" + rarity->objectColor);
  rays->color.a = 0.45f;

  equipBtn->clicked.Add(this, &RolledItemWindow::OnEquipBtn);
  unequipBtn->clicked.Add(this, &RolledItemWindow::OnUnequipBtn);
  destroyBtn->clicked.Add(
      this, [this] { Confirm(LanguageLink::UI_DESTROY_CONFIRM, &RolledItemWindow::DoExchange); });
  rerollBtn->clicked.Add(this,
                         [this] { Confirm(LanguageLink::UI_REROLL_CONFIRM, &RolledItemWindow::DoReroll); });
  CREATED.Add(this, [this](WindowsMain*) { Reveal(SLIDE_SECONDS); });
}

void RolledItemWindow::Confirm(std::string_view question, void (RolledItemWindow::*deed)()) {
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         Language::GetString(question, {item->itemRef()->coloredName()}), [this, deed] { (this->*deed)(); });
}

void RolledItemWindow::ShowRoll(const std::vector<std::string>& bonuses, int rerolls) {
  mainItemIcon->SetItemData(item);
  mainItemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  for (auto& line : std::exchange(lines, {})) line->Destroy();
  for (const auto& bonus : bonuses) {
    lines.push_back(engine::Layout::Open("ui/slots/BonusLine", modifierList.get()));
    lines.back()->GetBelow<GameModifierBtn>()->SetText(bonus);
  }

  rerollTxt->SetText(RerollLabel(Language::GetString(LanguageLink::UI_REROLL),
                                 rerolls > 0 ? fmt::format("({})", Util::NumberFormat(rerolls)) : ""));
  Util::SetButton(rerollBtn.get(), allowReroll && costList->LoadDetails(*item->itemRef(), rerolls));
}

std::string RolledItemWindow::RerollLabel(const std::string& reroll, const std::string& times) const {
  return times.empty() ? reroll : reroll + " " + times;
}

void RolledItemWindow::ShowEquipped(bool equipped) {
  equipBtn->object()->SetActive(!equipped);
  unequipBtn->object()->SetActive(equipped);
  equipped ? mainItemIcon->PlayComparison("E") : mainItemIcon->HideComparison();
}

void RolledItemWindow::Reveal(float delay) {
  using engine::Tween;
  constexpr float ICON_SCALE = 1.7f, LINE_SECONDS = 0.15f;
  mainItemIcon->object()->SetLocalScale({1, 1, 1});
  Tween::Scale(mainItemIcon->object(), {ICON_SCALE, ICON_SCALE, 1}, 0.4f)
      .Ease(engine::Easing::OutBack)
      .Delay(delay);
  flash->color.a = 1;
  Tween::Alpha(flash, 0.25f, 0.7f).Delay(delay);
  for (auto& line : lines) {
    auto* fade = line->Get<engine::GroupAlpha>();
    fade->alpha = 0;
    Tween::Alpha(fade, 1, LINE_SECONDS).Delay(delay += LINE_SECONDS);
  }
}

void RolledItemWindow::PayForReroll(const ServerObject& reply) {
  Character::Playing()->removeItems(
      ItemData::listFromServerObject(reply.GetObject(ServerConstants::ITEM_REMOVED)));
}

void RolledItemWindow::ReceiveItems(const ServerObject& reply) {
  auto items = ItemData::listFromServerObject(reply);
  if (items.empty()) return;
  Character::Playing()->addItems(items);
  windows().ShowItems(items, {.added = true});
}

}  // namespace stelmaran
