/*
 * Runs the offer to win a creature over. LoadDetails fills in texts and costs and starts
 * StepForward, which walks the creature into place, enables the window and hands over to a
 * tutorial lesson or to the auto-pilot. The buttons and the auto-pilot meet in DoCapturePurchase,
 * which asks for confirmation, and then in DoCaptureAccept, which sends the request. The window
 * closes after an accepted request, after a confirmed decline, or when the creature is gone and no
 * request is under way.
 */
#include "battle/capture/BattleCaptureWindow.h"

#include "battle/fighters/BattleEntity.h"
#include "battle/stage/BattleStage.h"
#include "battle/text/BattleText.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FamiliarStable.h"
#include "core/Util.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/Canvas.h"
#include "items/model/RarityRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"
#include "net/areas/BattleDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "store/TransactionManager.h"
#include "store/widgets/ServiceCost.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

namespace {

// A price in credits takes precedence: a service that costs 5 credits and 100 gold is paid in
// credits, and gold is used only when there is no credits price.
int CurrencyOfCapture(const ServiceRef& service) {
  return service.costCredits() > 0 ? CurrencyRef::CURRENCY_CREDITS : CurrencyRef::CURRENCY_GOLD;
}

// A missing service counts as one that can't be paid, so callers may pass on what ServiceFor
// returns without a test.
bool CanPayCapture(const ServiceRef* service) {
  if (!service) return false;
  int currency = CurrencyOfCapture(*service);
  return Character::Playing()->getItemQty(CurrencyBook::Lookup(currency)) >= service->getCost(currency, 1);
}

// The auto-pilot spends gold and credits by a setting for each.
bool CanPayCaptureIn(int currency, const ServiceRef* service) {
  return CanPayCapture(service) && CurrencyOfCapture(*service) == currency;
}

}  // namespace

// An offer without a service disappears altogether, button included.
void BattleCaptureOffer::ShowCost(const ServiceRef* service) {
  object()->SetActive(service);
  if (!service) return;
  ShowServiceCost(*service, CurrencyOfCapture(*service), {*costTxt, *goldIcon, *creditsIcon});
}

BattleCaptureWindow* BattleCaptureWindow::New(WindowGenerator& windows, BattleEntity* entity,
                                              WindowPlace place) {
  place.Showing({windows.CURRENCY_CREDITS_TILE, windows.CURRENCY_GOLD_TILE});
  return windows.Open<BattleCaptureWindow>(windows.BATTLE, place, entity);
}

// The creature must have a captureFamiliarRef, because ShowTexts and UpdateCost read it straight
// away; BattleEnding::OfferCapture opens no window without one.
void BattleCaptureWindow::LoadDetails(BattleEntity* entity) {
  this->entity = entity;
  familiar = entity->captureFamiliarRef;
  entity->ToggleBarsVisibility(false);
  // With a parent window set, BattleEntity::SetDrawOrder places the creature in that window's
  // layer instead of the stage's.
  entity->classParent = this;
  ShowTexts();
  UpdateCost();
  Character::Playing()->AddListener(CharacterEvent::SHOP_ROTATION_ID_CHANGE, this,
                                    &BattleCaptureWindow::UpdateCost);
  if (auto& tutorial = GameData::instance().tutorialManager)
    tutorial->STEP_ENDED.Add(this, &BattleCaptureWindow::UpdateLesson);
  // The forward input is the same as the persuade button, never the bribe.
  ListenForForward([this] { DoCapture(false); });
  windows().ShowCurrencies(true);
  CreateWindow(
      {.closeWord = true, .buttonWord = Language::GetString(LanguageLink::UI_DECLINE), .scroll = false});
  StartRoutine(StepForward());
}

void BattleCaptureWindow::OnDestroyed() {
  // Undoes the ShowCurrencies(true) of LoadDetails, whichever way the window went; the generator
  // itself may already be gone.
  if (auto& stack = GameData::instance().windowGenerator) stack->ShowCurrencies(false);
}

engine::Routine BattleCaptureWindow::StepForward() {
  constexpr engine::Vector2 SPOTLIGHT{0, -90};
  // At speed 2 the delay is 0.05 seconds. The fade takes the same delay and duration as the walk,
  // so that both end together.
  float delay = 0.1f / entity->battle->GetSpeed();
  float seconds = entity->battle->GetMovementDuration(entity->point(), SPOTLIGHT);
  auto* group = object()->GetOrAdd<engine::GroupAlpha>();
  group->alpha = 0;
  engine::Tween::Alpha(group, 1, seconds).Delay(delay).Ease(engine::Easing::Linear);
  co_await entity->WalkTo(SPOTLIGHT, seconds, delay);
  // Comes after the walk, since DoCaptureAccept ignores a choice while the window is disabled.
  Enable();
  // A due lesson takes precedence, so the auto-pilot doesn't decide on a creature that is meant to
  // teach the player.
  if (DueTutorialStep()) {
    CheckTutorial();
  } else if (Character::Playing()->autoPilot) {
    CheckAutoPersuade();
  }
  // An offer ends with its creature; but one that was taken, with the reply.
  co_await engine::Until{[this] { return !entity && !disabled(); }};
  DoDestroy();
}

// Counts familiars in the inventory and in the stable together: 2 and 1 show as a green 3, and
// none as a red 0.
void BattleCaptureWindow::ShowTexts() {
  Character& hero = *Character::Playing();
  int owned = hero.getItemQty(familiar) +
              (hero.familiarStable ? hero.familiarStable->getFamiliarQty(familiar->id) : 0);
  auto count =
      Util::colorString(Util::NumberFormat(owned), owned ? BattleText::COLOR_GREEN : BattleText::COLOR_RED);
  captureText->SetText(Language::GetString(LanguageLink::BATTLE_CAPTURE_CONTEXT, {familiar->coloredName()}));
  ownedText->SetText(Language::GetString(LanguageLink::BATTLE_CAPTURE_OWNED,
                                         {count, ItemRef::GetItemName(ItemRef::ITEM_TYPE_FAMILIAR)}));
  if (auto* rarity = familiar->rarityRef())
    chance->successTxt->SetText(
        Language::GetString(LanguageLink::BATTLE_CAPTURE_CHANCE, {rarity->getCaptureSuccessString()}));
  // The bribe's figure is a fixed 100, while the one for persuading comes from the rarity and
  // stays unset without one.
  guarantee->successTxt->SetText(
      Language::GetString(LanguageLink::BATTLE_CAPTURE_CHANCE, {Util::NumberFormat(100)}, true));
}

// Runs on loading and again when the shop rotation changes, so the services are looked up anew
// each time.
void BattleCaptureWindow::UpdateCost() {
  chance->ShowCost(ServiceFor(false));
  guarantee->ShowCost(ServiceFor(true));
}

// Null when the familiar has no rarity or the rarity has no such service, so a result has to be
// tested before it is dereferenced.
const ServiceRef* BattleCaptureWindow::ServiceFor(bool bribe) const {
  auto* rarity = familiar->rarityRef();
  if (!rarity) return nullptr;
  return bribe ? rarity->captureGuaranteeServiceRef() : rarity->captureChanceServiceRef();
}

bool BattleCaptureWindow::GetPersuadeAvailable() const { return CanPayCapture(ServiceFor(false)); }

// ---- the first captures

std::optional<int> BattleCaptureWindow::DueTutorialStep() const {
  // The lesson has the player press the persuade button, so none is due while he can't pay for it.
  // The first unseen step wins; the third also needs its own tutorial to be due.
  if (!GetPersuadeAvailable()) return std::nullopt;
  const Tutorial& seen = Character::Playing()->tutorial;
  for (int step : {Tutorial::FAMILIAR_CAPTURE_FIRST, Tutorial::FAMILIAR_CAPTURE_SECOND})
    if (!seen.GetState(step)) return step;
  if (TutorialRef::IsDue(TutorialRef::PERSUADE_TUBBO) && !seen.GetState(Tutorial::FAMILIAR_CAPTURE_THIRD))
    return Tutorial::FAMILIAR_CAPTURE_THIRD;
  return std::nullopt;
}

void BattleCaptureWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  // StepForward calls this only when a step is due, which the dereference relies on.
  TutorialManager::ShowStep(*DueTutorialStep(), chance->button->object());
  UpdateLesson();
}

// However the lesson ends, the player has both offers again.
void BattleCaptureWindow::UpdateLesson() {
  bool shows = ShowsLesson();
  // While the lesson points at the persuade button, the bribe is locked and both chances are
  // hidden.
  guarantee->button->SetInteractable(!shows);
  for (auto& offer : {chance, guarantee}) offer->successTxt->object()->SetActive(!shows);
}

bool BattleCaptureWindow::ShowsLesson() const {
  auto& tutorial = GameData::instance().tutorialManager;
  return tutorial && tutorial->TargetObjectEquals(chance->button->object());
}

// ---- under auto-pilot

void BattleCaptureWindow::CheckAutoPersuade() {
  // Gold is tried first and only for persuading, credits only for the bribe. If persuading costs
  // credits, or the rarity isn't chosen for gold, the check falls through to the bribe, which has
  // its own setting and its own rarities.
  auto& device = Current::device();
  auto* rarity = familiar->rarityRef();
  if (device.autopersuadeFamiliarsGold && CanPayCaptureIn(CurrencyRef::CURRENCY_GOLD, ServiceFor(false)) &&
      HeroRecords::GetAutopersuadeGoldFamiliarRarity(rarity,
                                                     device.GetAutopersuadeFamiliarsGoldRarities(heroID()))) {
    automatic = StartRoutine(AutoPersuade(false));
  } else if (device.autopersuadeFamiliarsGems &&
             CanPayCaptureIn(CurrencyRef::CURRENCY_CREDITS, ServiceFor(true)) &&
             HeroRecords::GetAutopersuadeGemsFamiliarRarity(
                 rarity, device.GetAutopersuadeFamiliarsGemsRarities(heroID()))) {
    automatic = StartRoutine(AutoPersuade(true));
  }
}

// The question shows for a moment. If the player answers it first, his answer counts.
engine::Routine BattleCaptureWindow::AutoPersuade(bool bribe) {
  constexpr double MOMENT = 0.5;
  co_await engine::RealSeconds(MOMENT);
  // Calls this rather than DoCapture, which would stop the very routine that is running here.
  DoCapturePurchase(bribe);
  co_await engine::RealSeconds(MOMENT);
  // A dialog that is gone or scrolling out has had its answer from the player, so nothing more is
  // done.
  if (!dialogPurchase || dialogPurchase->scrollingOut) co_return;
  dialogPurchase->CloseWithoutConfirmation();
  DoCaptureAccept(*ServiceFor(bribe));
}

// ---- the player's choice

void BattleCaptureWindow::DoCapture(bool bribe) {
  // Any choice by the player ends the automatic one, which could otherwise go on to accept a
  // different offer.
  automatic.Stop();
  if (ServiceFor(bribe)) DoCapturePurchase(bribe);
}

void BattleCaptureWindow::DoCapturePurchase(bool bribe) {
  // The service must exist: DoCapture tests for it, and the auto-pilot starts only after
  // CanPayCaptureIn has.
  const ServiceRef& service = *ServiceFor(bribe);
  if (ShowsLesson()) return DoCaptureAccept(service);  // which isn't asked about

  int currency = CurrencyOfCapture(service);
  std::string question = Language::GetString(
      bribe ? LanguageLink::PURCHASE_BRIBE_CONFIRM : LanguageLink::PURCHASE_PERSUADE_CONFIRM,
      {familiar->coloredName(), Util::NumberFormat(service.getCost(currency, 1)),
       CurrencyBook::Lookup(currency)->name()});
  // The dialog may still be open when this window is gone; WhileAlive keeps the callback from
  // using it then.
  auto accept = WhileAlive(
      this, [this, &service](const TransactionManager::PurchaseObject&) { DoCaptureAccept(service); });
  dialogPurchase = TransactionManager::instance().ConfirmItemPurchase(
      service, {.context = "Battle", .text = question, .onConfirm = accept});
}

void BattleCaptureWindow::DoCaptureAccept(const ServiceRef& service) {
  // Disabling makes a second confirmation do nothing while the first request is under way. It also
  // keeps StepForward from closing the window before the reply, even if the creature leaves the
  // stage meanwhile.
  if (disabled() || !entity) return;
  Disable();
  // Used for an accepted and for a refused request alike, so the currencies follow the reply in
  // both cases.
  auto pay = [](const ServerObject& reply) {
    PembroltAnalytics::checkEconomyTransaction({.type = AnalyticsTerms::ECONOMY_TYPE_BATTLE_CAPTURE,
                                                .context = AnalyticsTerms::ECONOMY_CONTEXT_BATTLE,
                                                .currencyType = AnalyticsTerms::CURRENCY_TYPE_SPENT},
                                               {}, reply);
    Character::Playing()->checkCurrencyChanges(reply, true);
  };
  auto leave = [this](const ServerObject&) {
    Current::project().CheckTutorialChanges();
    PlaySound("purchase");
    DoDestroy();
  };
  int currency = CurrencyOfCapture(service);
  Ask(BattleDALC::instance().doCaptureAccept(entity->index, service.id, currency,
                                             service.getCost(currency, 1)),
      leave, {.apply = pay, .refused = pay});
}

// Looking at the familiar counts as doing something, so the auto-pilot steps back.
void BattleCaptureWindow::OnViewBtn() {
  automatic.Stop();
  windows().ShowFamiliar(familiar->id);
}

// The creature may leave while the question is open, hence the test inside. A confirmed decline
// removes it here, whereas an accepted offer leaves it on stage for BattleEnding to play the
// outcome.
void BattleCaptureWindow::OnClose() {
  automatic.Stop();
  auto question = Language::GetString(LanguageLink::BATTLE_CAPTURE_DECLINE,
                                      {ItemRef::GetItemName(ItemRef::ITEM_TYPE_FAMILIAR)});
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM), question, [this] {
    if (!entity) return;
    PlaySound("familiardecline");
    BattleDALC::instance().doCaptureDecline(entity->index).Forget();
    entity->Remove();
    DoDestroy();
  });
}

}  // namespace stelmaran
