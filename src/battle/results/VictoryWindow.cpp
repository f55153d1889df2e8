#include "battle/results/VictoryWindow.h"

#include "audio/AudioManager.h"
#include "battle/Battle.h"
#include "device/PersistentPlayerData.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/goods/CurrencyBook.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

bool AnimatesVictories(const Character& hero) {
  auto& settings = Current::device();
  return settings.animations &&
         settings.GetAnimationsType(settings.ANIMATION_TYPE_VICTORY, settings.GetAnimationsTypes(hero.id));
}

// Only to be seen: the hero has it already.
void ListAmongLoot(ItemData::List& items, int currencyID, int64_t amount) {
  const ItemRef* currency = CurrencyBook::Lookup(currencyID);
  if (amount > 0 && !ItemData::listHasItem(items, currency))
    items.emplace_back(currency, int(std::min<int64_t>(amount, std::numeric_limits<int>::max())));
}

}  // namespace

VictoryWindow* VictoryWindow::New(WindowGenerator& windows, VictoryDetails details) {
  return windows.Open<VictoryWindow>(WindowGenerator::VICTORY, {}, std::move(details));
}

void VictoryWindow::LoadDetails(VictoryDetails details) {
  Character& hero = *Character::Playing();
  battleType = details.type;
  isRerunnable = details.isRerunnable;
  isAutoClosable = details.shieldText.empty();
  animate = AnimatesVictories(hero);
  CreateWindow({.closeWord = true, .scroll = false, .stayUp = true, .speedIn = 0.55f});
  animation->ShieldAnimation(object(), animate, details.shieldText, details.isVictorious);

  ListAmongLoot(details.items, CurrencyRef::CURRENCY_EXP, details.exp);
  ListAmongLoot(details.items, CurrencyRef::CURRENCY_GOLD, details.gold);
  results->LoadDetails(*this, details);

  equipmentPanel->LoadDetails(hero.toCharacterData(), true);
  equipmentPanel->UpdateLayer();
  hero.AddListener(CharacterEvent::STATS_CHANGE, this, &VictoryWindow::UpdateStats);
  if (hero.equipment)
    hero.equipment->OnChange.Add(equipmentPanel.get(), &CharacterEquipmentPanel::ShowChanges);

  if (auto& audio = GameData::instance().audioManager; audio && details.isVictorious) {
    audio->StopMusic(true);
    PlayVictoryMusic(*this);
  }
  ListenForForward([this] { isRerunnable ? OnCloseReRun() : OnClose(); });
}

void VictoryWindow::UpdateStats() { equipmentPanel->ShowOwnStats(); }

void VictoryWindow::UpdateSortingLayers(int order) {
  WindowsMain::UpdateSortingLayers(order);
  equipmentPanel->UpdateLayer();
}

// ---- one after the other

void VictoryWindow::OnAnimationComplete() {
  if (isAutoClosable && !animate) SCROLL_IN_COMPLETE.Add(this, &VictoryWindow::OnScrollInComplete);
  ForceScrollDown();
  results->Animate(animate);
}

void VictoryWindow::OnScrollInComplete() {
  SCROLL_IN_COMPLETE.Remove(this, &VictoryWindow::OnScrollInComplete);
  results->CheckTutorial();
}

void VictoryWindow::OnResultsComplete() {
  bool waitsForPlayer = BattleKind::Of(battleType).awaitsPlayer || TutorialManager::IsShowing();
  if (isAutoClosable && !waitsForPlayer && Character::Playing()->autoPilot) OnClose();
}

// ---- leaving

bool VictoryWindow::Leave() {
  if (!results->closeable() || std::exchange(left, true)) return false;
  WindowsMain::OnClose();
  if (auto& tutorial = GameData::instance().tutorialManager) tutorial->ClearTutorial();
  return true;
}

void VictoryWindow::OnLeaving() {
  if (results->awaitsLevelUp()) VictoryResults::RefillEnergy();  // the count hasn't come that far
  results->SetEnabled(false);
  animation->ForceTweenUp();
}

void VictoryWindow::OnClose() {
  if (Leave() && !isRerunnable) ON_CLOSE.Raise(this);
}

void VictoryWindow::OnCloseReRun() {
  if (Leave()) ON_RERUN.Raise();
}

}  // namespace stelmaran
