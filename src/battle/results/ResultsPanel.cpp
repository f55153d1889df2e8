#include "battle/results/ResultsPanel.h"

#include "audio/PlaySoundLink.h"
#include "audio/SoundBook.h"
#include "battle/text/BattleText.h"
#include "character/model/Character.h"
#include "character/model/Levels.h"
#include "character/stats/CharacterStatWindow.h"
#include "core/Util.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clock.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/goods/CurrencyBook.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/hover/GlowNoOver.h"

namespace stelmaran {

using namespace engine;

namespace {

// "+120 ", as long as there is something to come.
std::string StillToCome(int64_t pending, std::string_view color) {
  return pending < 1 ? "" : Util::colorString("+" + Util::NumberFormat(pending), color) + " ";
}

Routine MusicAfter(float seconds, WindowsMain* window) {
  co_await RealSeconds(seconds);
  auto& audio = GameData::instance().audioManager;
  if (audio && !window->scrollingOut) audio->PlayMusicLink(MusicRef::LINK_VICTORY);
}

}  // namespace

void PlayVictoryMusic(WindowsMain& window) {
  auto& audio = GameData::instance().audioManager;
  const SoundRef* jingle = SoundBook::Lookup(SoundRef::VICTORY);
  if (!audio || !jingle) return;
  audio->PlaySound(jingle);
  window.StartRoutine(MusicAfter(jingle->duration(), &window));
}

void ResultsPanel::LoadGains(int battleType, int64_t exp, int gold, ItemData::List items) {
  Character& hero = *Character::Playing();
  this->battleType = battleType;
  this->exp = std::max<int64_t>(0, exp);
  this->gold = std::max(0, gold);
  this->items = Sorted(std::move(items));
  expTotal = hero.exp;
  goldTotal = hero.gold;
  firstLevel = Levels::getExpLevel(expTotal - this->exp);
  levelUp = Levels::getExpLevel(expTotal) > firstLevel;

  statsBtn->object()->SetActive(false);
  if (hero.equipment) hero.equipment->OnChange.Add(this, &ResultsPanel::CreateItems);
  hero.AddListener(CharacterEvent::STATS_CHANGE, this, &ResultsPanel::OnStatsChange);
  hero.AddListener(CharacterEvent::POINTS_CHANGE, this, &ResultsPanel::OnStatsChange);
  CreateItems();
  DoUpdate();
}

// Anew, since their markers compare them with what the hero wears.
void ResultsPanel::CreateItems() { battleResultsList->SetLoot(items, battleType); }

// ---- counting

void ResultsPanel::StartCounting(bool animate) {
  counting = true;
  if (!animate || AppInfo::TESTING || (exp == 0 && gold == 0)) counted = 1;
}

void ResultsPanel::OnFrame() {
  if (!counting) return;
  counted = std::min(1.f, counted + Clock::RealDelta() / COUNT_SECONDS);
  DoUpdate();
  if (counted < 1) return;
  counting = false;
  COUNTED.Raise();
}

void ResultsPanel::DoUpdate() {
  int64_t pendingExp = std::llround(double(exp) * (1 - counted)),
          pendingGold = std::lround(double(gold) * (1 - counted));
  int64_t currentExp = expTotal - pendingExp;
  int level = Levels::getExpLevel(currentExp);
  int64_t floor = Levels::getLevelExp(level), span = Levels::getLevelExp(level + 1) - floor;
  goldNameTxt->SetText(StillToCome(pendingGold, "#FFFF77") +
                       (namesGold ? CurrencyRef::GetCurrencyName(CurrencyRef::CURRENCY_GOLD) : ""));
  goldTxt->SetText(Util::NumberFormat(goldTotal - pendingGold));
  expNameTxt->SetText(StillToCome(pendingExp, "#FF77FF") +
                      CurrencyRef::GetCurrencyName(CurrencyRef::CURRENCY_EXP));
  expTxt->SetText(Util::NumberFormat(currentExp - floor) + " / " + Util::NumberFormat(span));
  expBar->UpdateBar(double(currentExp - floor), double(span));
  levelTxt->SetText(Util::NumberFormat(level));
  if (level > firstLevel && !std::exchange(celebrated, true)) Celebrate();
}

// ---- a new level

void ResultsPanel::Celebrate() {
  constexpr float half = STATSBTN_ANIM_DURATION / 2;
  placehoderLevelUp->SetActive(true);  // its clip plays
  PlaySoundLink(SoundRef::LEVEL_UP);
  Object* button = statsBtn->object();
  button->SetActive(true);
  button->SetLocalScale({2, 2, 1});
  Sequence(button)
      .Insert(0, engine::Tween::Scale(button, {0.9f, 0.9f, 1}, half))
      .Insert(half, engine::Tween::Scale(button, {1, 1, 1}, half));
  auto* glow = button->Get<GlowNoOver>();
  glow->ForceStart();
  glow->ON_ENTER.Add(glow, [glow] { glow->Destroy(); });  // the player has found it
  CallLater("StartGlow", 0.5f);
  PembroltAnalytics::updateCommonFields();
  Character::Playing()->updateAchievements();
  LEVELED_UP.Raise();
}

void ResultsPanel::StartGlow() {
  if (auto* glow = statsBtn->Get<GlowNoOver>(); glow && glow->running()) glow->StartGlow();
}

void ResultsPanel::OnStatsBtn() { Current::windows().NewCharacterStatWindow(object(), "OnStatWindowClosed"); }

void ResultsPanel::OnStatsChange() {
  CreateItems();
  if (Character::Playing()->points <= 0) statsBtn->object()->SetActive(false);
}

}  // namespace stelmaran
