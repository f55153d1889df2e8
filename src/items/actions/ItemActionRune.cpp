#include "audio/PlaySoundLink.h"
#include "character/model/Character.h"
#include "character/model/slots/Runes.h"
#include "character/runes/RuneTile.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/language/LanguageLink.h"
#include "items/ItemScreens.h"
#include "items/actions/ItemActions.h"
#include "items/model/ItemAnalytics.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran::ItemActions {

namespace {

// A rune, and the tile that it was offered for.
struct RuneChoice {
  const RuneRef* rune;
  Ref<RuneTile> tile;
  int slot;
};

void CloseRunePickers() {
  for (auto picker : {"ItemListWindow", "RuneOptionsWindow"})
    if (auto* window = Current::windows().GetDialogByClass(picker)) window->OnClose();
}

void TakeRunes(Character& hero, const ServerObject& reply) {
  if (auto runes = Runes::fromServerObject(reply)) hero.runes = runes;
}

void OnRuneInserted(Character& hero, const RuneChoice& choice, const ServerObject& reply) {
  auto before = hero.runes();
  auto spent = ItemData::listFromServerObject(reply);
  TakeRunes(hero, reply);
  hero.removeItems(spent);
  PembroltAnalytics::checkEconomyTransaction({.type = AnalyticsTerms::ECONOMY_TYPE_RUNE,
                                              .context = AnalyticsTerms::ECONOMY_CONTEXT_GAME,
                                              .currencyType = AnalyticsTerms::CURRENCY_TYPE_EARNED},
                                             Traded(spent, {}), reply);
  PlaySoundLink("upgradeitem");
  if (choice.tile) choice.tile->INSERTED.Raise(before ? *before : Runes());
  hero.tutorial.SetState(Tutorial::RUNES_EQUIP);
  Current::project().CheckTutorialChanges();
}

void OnRuneSwitched(Character& hero, const RuneChoice&, const ServerObject& reply) {
  TakeRunes(hero, reply);
  PlaySoundLink("equip");
}

void OnRuneExchanged(Character& hero, const RuneChoice& choice, const ServerObject& reply) {
  if (hero.armory) hero.armory->RemoveRuneFromArmoryIfEquipped(choice.rune, choice.slot);
  auto given = ItemData::listFromServerObject(reply.GetObject(ServerConstants::ITEM_ADDED));
  TakeRunes(hero, reply);
  hero.addItems(given);
  Current::windows().ShowItems(given, {.added = true});
  PlaySoundLink("exchange");
}

struct RuneRequest {
  Request (CharacterDALC::*send)(int runeID, int slot);
  void (*onReply)(Character& hero, const RuneChoice& choice, const ServerObject& reply);
};
constexpr RuneRequest INSERT_RUNE{&CharacterDALC::doRuneUse, OnRuneInserted},
    SWITCH_RUNE{&CharacterDALC::doRuneChange, OnRuneSwitched},
    EXCHANGE_RUNE{&CharacterDALC::doRuneExchange, OnRuneExchanged};

void SendRune(const Action& action, const RuneChoice& choice, const RuneRequest& request) {
  action->RunCallback(action->itemData);
  auto onReply = [choice, request](const ServerObject& reply) {
    CloseRunePickers();
    if (auto* hero = Character::Playing()) request.onReply(*hero, choice, reply);
  };
  Current::project().request((CharacterDALC::instance().*request.send)(choice.rune->id, choice.slot),
                             onReply);
}

// The set takes the rune at once, and keeps it whatever the server says.
void SwitchArmoryRune(const Action& action, const RuneChoice& choice) {
  action->RunCallback(action->itemData);
  auto* set = Armory::CurrentSet();
  if (!set || !set->runes) return;
  CharacterDALC::instance().doArmoryRuneChange(choice.rune->id, choice.slot, -1).Forget();
  CloseRunePickers();
  set->runes->setRuneSlot(choice.rune, choice.slot);
  set->SetRunes(set->runes);
  PlaySoundLink("equip");
}

}  // namespace

void Rune(const Action& action) {
  auto* rune = dynamic_cast<const RuneRef*>(action->itemRef());
  auto* tile = dynamic_cast<RuneTile*>(action->objParameter.get());
  if (!rune || !tile) return;
  RuneChoice choice{rune, tile, tile->slot};
  switch (action->tooltipType()) {
    case ItemActionBase::TYPE_RUNE_INSERT:
      return ItemScreens::Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_RUNE_INSERT_CONFIRM,
                                  rune->coloredName(), [=] { SendRune(action, choice, INSERT_RUNE); });
    case ItemActionBase::TYPE_RUNE_EXCHANGE:
      if (Current::windows().HasDialogByClass("ArmoryRunesWindow")) return;
      return ItemScreens::Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_EXCHANGE_CONFIRM_ITEM,
                                  rune->coloredName(), [=] { SendRune(action, choice, EXCHANGE_RUNE); });
    case ItemActionBase::TYPE_RUNE_SWITCH:
      return SendRune(action, choice, SWITCH_RUNE);
    case ItemActionBase::TYPE_RUNE_ARMORY_SWITCH:
      return SwitchArmoryRune(action, choice);
  }
}

}  // namespace stelmaran::ItemActions
