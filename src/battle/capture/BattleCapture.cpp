/*
 * Handles captures at the end of a battle. One action adds creatures to captureEntities or takes
 * them out, and captive() picks the first that still exists. OfferCapture opens the window for a
 * creature or declines it at once, and ForgetCaptive drops the current one from the list.
 * DoActionCaptureComplete then plays the outcome that the action reports.
 */
#include "assets/SWFAsset.h"
#include "audio/PlaySoundLink.h"
#include "battle/capture/BattleCaptureWindow.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/fighters/BattleFigure.h"
#include "battle/replay/BattleEnding.h"
#include "battle/text/BattleText.h"
#include "character/model/Character.h"
#include "companions/familiars/FamiliarCaptureSuccessWindow.h"
#include "companions/model/FamiliarBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "net/areas/BattleDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace ServerConstants;

void BattleEnding::DoActionCaptureSet(Action action) {
  BattleStage::Fighter creature = stage->FighterOf(action);
  if (!creature) return;
  if (!action.GetBool(BATTLE_ENTITY_CAPTURE_ENABLED)) {
    std::erase(captureEntities, creature);
  } else if (std::ranges::count(captureEntities, creature) == 0) {
    // A creature is listed once, even if the same action arrives twice; the order of arrival is
    // the order in which captive() finds them.
    captureEntities.push_back(creature);
  }
}

// One that has left the stage is offered no more.
BattleEntity* BattleEnding::captive() const {
  auto first = std::ranges::find_if(captureEntities, [](auto& creature) { return bool(creature); });
  return first == captureEntities.end() ? nullptr : first->get();
}

// A familiar that the game data doesn't know can't be offered.
WindowsMain* BattleEnding::OfferCapture(BattleEntity& creature) {
  const FamiliarRef* familiar = creature.captureFamiliarRef;
  auto& device = Current::device();
  // With a known familiar, three things must hold together to decline it: the setting is on, the
  // hero has at least one, and its rarity is among those he declines. The null test comes first
  // because the rest read the familiar.
  bool unwanted =
      !familiar || (device.declineFamiliarDupes && Character::Playing()->getItemQty(familiar) > 0 &&
                    HeroRecords::GetDeclineFamiliarRarity(familiar->rarityRef(),
                                                          device.GetDeclineFamiliarRarities(heroID())));
  if (!unwanted) return Current::windows().NewBattleCaptureWindow(&creature);
  // The server still gets an answer when no window opens; null tells the caller that there is
  // none.
  BattleDALC::instance().doCaptureDecline(creature.index).Forget();
  return nullptr;
}

// The captive is looked up before the erasing starts, so the first living creature goes and the
// next one becomes the captive.
void BattleEnding::ForgetCaptive() { std::erase(captureEntities, captive()); }

engine::Routine BattleEnding::DoActionCaptureComplete(ServerObject action) {
  BattleStage::Fighter creature = stage->FighterOf(action);
  if (!creature) co_return;
  // An item in the action is added before the outcome is read, so it doesn't depend on the success
  // flag.
  if (auto won = ItemData::fromServerObject(action))
    Character::Playing()->addItem(*won, {.isDungeonLoot = true});
  // At speed 2 the pause is 0.125 seconds.
  float pause = 0.25f / stage->GetSpeed();
  BattleStage::Caption outcome{.height = creature->figure->height(), .scale = 1, .duration = 5};

  if (!action.GetBool(BATTLE_ENTITY_CAPTURE_SUCCESS)) {
    outcome.text = Language::GetString(LanguageLink::BATTLE_CAPTURE_FAILED);
    outcome.color = BattleText::COLOR_ORANGE;
    stage->ShowText(*creature, outcome);
    PlaySoundLink("familiarfail");
    creature->PlayAnimation(SWFAsset::ANIMATION_HIT);
    co_await engine::RealSeconds(pause);
    co_return;
  }

  PlaySoundLink("familiarsuccess");
  Character::Playing()->updateAchievements();
  outcome.text = Language::GetString(LanguageLink::BATTLE_CAPTURE_SUCCESS);
  outcome.color = BattleText::COLOR_YELLOW;
  auto& device = Current::device();
  // With either setting on, no card opens and nothing waits for the player: the caption shows at
  // once and the creature walks off at its own height.
  if (device.autopersuadeFamiliarsGems || device.autopersuadeFamiliarsGold) {
    stage->ShowText(*creature, outcome);
    engine::Vector2 away{BattleStage::GetOffscreenPosition(true), creature->point().y};
    co_await creature->WalkTo(away, stage->GetMovementDuration(creature->point(), away), pause);
    creature->Remove();
    co_return;
  }

  creature->Remove();
  replay->StopTimeoutTimer();  // he may admire it for as long as he likes
  // The Ref turns empty when the card is gone, which ends the wait below; only then does the
  // caption appear.
  Ref<WindowsMain> card = Current::windows().NewFamiliarCaptureSuccessWindow(*creature->captureFamiliarRef);
  while (card) co_await engine::NextFrame();
  stage->ShowText(*creature, outcome);
}

}  // namespace stelmaran
