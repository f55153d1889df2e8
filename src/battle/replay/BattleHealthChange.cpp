/*
 * Shows one change of a fighter's health, shield or gained damage and counts it for the battle's
 * statistics. DoActionHealthChange wraps the action in a HealthChange, sets the fighter's new
 * values, counts, then shows labels, amount and movement, and waits as long as the ability's
 * effect lasts. ShowLabels returns the delay with which ShowAmount lets the number follow. Count
 * finds fighters only in the record's list, which StartStatistics fills beforehand.
 */
#include "assets/SWFAsset.h"
#include "audio/AudioManager.h"
#include "audio/PlaySoundLink.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/fighters/BattleEntityOverlay.h"
#include "battle/fighters/BattleFigure.h"
#include "battle/model/AbilityActionRef.h"
#include "battle/model/BattleRecord.h"
#include "battle/replay/BattleActions.h"
#include "battle/text/BattleText.h"
#include "companions/model/FamiliarBook.h"
#include "core/Util.h"
#include "core/util/Saturating.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/ServerConstants.h"
#include "startup/GameData.h"
#include "ui/framework/widgets/effects/Shake.h"
#include "ui/framework/widgets/effects/SpritesFlash.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

struct BlowElement {
  std::string_view key, label;
  const char* color;
};
// The element is the first of these keys that the action has; with both fire and water present it
// is fire.
constexpr BlowElement blowElements[] = {
    {BATTLE_ENTITY_FIRE_HEALTH_CHANGE, LanguageLink::BATTLE_FIRE_DAMAGE, BattleText::COLOR_FIRE},
    {BATTLE_ENTITY_WATER_HEALTH_CHANGE, LanguageLink::BATTLE_WATER_DAMAGE, BattleText::COLOR_WATER},
    {BATTLE_ENTITY_ELECTRIC_HEALTH_CHANGE, LanguageLink::BATTLE_ELECTRIC_DAMAGE, BattleText::COLOR_ELECTRIC},
    {BATTLE_ENTITY_EARTH_HEALTH_CHANGE, LanguageLink::BATTLE_EARTH_DAMAGE, BattleText::COLOR_EARTH},
    {BATTLE_ENTITY_AIR_HEALTH_CHANGE, LanguageLink::BATTLE_AIR_DAMAGE, BattleText::COLOR_AIR},
};

// A word for a quality of a blow. One without a sound is a share, and says how large.
struct BlowLabel {
  std::string_view key, link;
  const char* sound = nullptr;
  // needsChange drops the word when the total is zero; inElement paints a share in the colour of
  // the blow's element, if it has one.
  bool needsChange = false, inElement = false;
  float rise = BattleStage::TEXT_OFFSET;  // to the next label
};
// The order here is the order of showing. A bonus matches two rows: the first moves the height by
// TEXT_OFFSET, the second stands there and moves it back, so a later label starts at the height of
// the first one, 0.2 seconds after it.
constexpr BlowLabel blowLabels[] = {
    {BATTLE_CRIT, LanguageLink::BATTLE_CRITICAL, "critical", true},
    {BATTLE_DOUBLE_HIT, LanguageLink::BATTLE_EMPOWERED, "critical", true},
    {BATTLE_BLOCK, LanguageLink::BATTLE_BLOCK, "block"},
    {BATTLE_EVADE, LanguageLink::BATTLE_EVADE, "evade"},
    {BATTLE_DEFLECT, LanguageLink::BATTLE_DEFLECT, "block"},
    {BATTLE_BONUS, LanguageLink::BATTLE_BONUS},
    {.key = BATTLE_BONUS,
     .link = LanguageLink::BATTLE_BONUS,
     .inElement = true,
     .rise = -BattleStage::TEXT_OFFSET},
    {BATTLE_REDUCE, LanguageLink::BATTLE_REDUCED},
    {BATTLE_REDIRECT, LanguageLink::BATTLE_REDIRECT, "block"},
    {BATTLE_ABSORB, LanguageLink::BATTLE_ABSORB, "block"},
};

}  // namespace

struct BattleActions::HealthChange {
  bool Is(std::string_view quality) const { return record.GetBool(quality); }
  // Summed in 64 bits and then clamped, as three ints may overflow: health -30 and shield -20 make
  // -50. The sign decides between a blow and a boon.
  int total() const { return Util::Saturated(int64_t(health) + shield + damageGain); }
  const BlowElement* element() const {
    auto found = std::ranges::find_if(blowElements, [&](auto& element) { return record.Has(element.key); });
    return found == std::end(blowElements) ? nullptr : found;
  }
  // The first match wins, so a loss takes its element's colour or red before any other quality is
  // asked about. What sets an unblocked critical loss apart is its larger scale in ShowAmount, not
  // its colour.
  const char* color() const {
    if (total() < 0) return element() ? element()->color : BattleText::COLOR_RED;
    if (shield > 0) return BattleText::COLOR_PINK;
    if (damageGain) return BattleText::COLOR_TEAL;
    if (gained > 0) return BattleText::COLOR_GREEN;
    if (isMighty()) return BattleText::COLOR_ORANGE;
    return Is(BATTLE_BLOCK) && !isStrong() ? BattleText::COLOR_PURPLE : BattleText::COLOR_RED;
  }
  bool isStrong() const { return Is(BATTLE_CRIT) || Is(BATTLE_DOUBLE_HIT); }
  bool isMighty() const { return gained <= 0 && isStrong() && !Is(BATTLE_BLOCK); }

  // Must stay the first field: the ones below are read from it while they are initialised, in the
  // order of declaration.
  ServerObject record;
  int health = record.GetInt(BATTLE_ENTITY_HEALTH_CHANGE);
  int shield = record.GetInt(BATTLE_ENTITY_SHIELD_CHANGE);
  int damageGain = record.GetInt(BATTLE_ENTITY_DAMAGE_GAINED_CHANGE);
  // The sign is turned round: a value of 40 becomes -40, a loss, and -25 becomes a gain of 25.
  // Widened before the negation because the lowest int has no positive counterpart.
  int64_t gained = -int64_t(record.GetInt(BATTLE_ENTITY_VALUE));  // as it is shown, whatever the total
};

engine::Routine BattleActions::DoActionHealthChange(ServerObject action) {
  BattleEntity* target = stage->FighterOf(action);
  if (!target) co_return;
  HealthChange change{action};
  // The action carries the new values themselves, so they are set and not added up; the changes
  // serve the showing and the statistics.
  target->SetShieldCurrent(action.GetInt(BATTLE_ENTITY_SHIELD_CURRENT));
  target->SetHealthCurrent(action.GetInt(BATTLE_ENTITY_HEALTH_CURRENT));
  if (change.damageGain) target->damageGained = action.GetInt(BATTLE_ENTITY_DAMAGE_GAINED);
  Count(*target, change);

  float delay = ShowLabels(*target, change);
  if (change.total()) ShowAmount(*target, change, delay);
  if (battleAnimations && (change.total() < 0 || change.Is(BATTLE_DEFLECT)))
    target->PlayAnimation(SWFAsset::ANIMATION_HIT);
  // Asks for health, not for the total: a critical blow taken wholly by the shield shakes nobody.
  if (change.Is(BATTLE_CRIT) && change.health)
    Util::Shake(target->figure->object(), stage->GetSpeed(), Vector2());

  // An action without an ID, or with one that finds no effect, waits the default time. At speed 2
  // the wait is halved.
  auto* effect =
      action.Has(BATTLE_ACTION_ID) ? AbilityBook::LookupAction(action.GetInt(BATTLE_ACTION_ID)) : nullptr;
  co_await engine::RealSeconds((effect ? effect->duration : AbilityActionRef::DEFAULT_DURATION) /
                               stage->GetSpeed());
}

// ---- what shows

float BattleActions::CaptionHeight(const BattleEntity& fighter) { return fighter.figure->height() * 0.6f; }

// Rounds first and then asks for zero, so 0.004 becomes 0 and gives no text at all.
std::string BattleActions::GetChangePercText(float fraction) {
  int percent = Util::Rounded(fraction * 100);
  return percent ? fmt::format(" ({}{}%)", percent > 0 ? "+" : "", Util::NumberFormat(percent)) : "";
}

// Each label shown adds 0.1 seconds, so two labels return 0.2. With battleText off the sounds
// still play, but the delay stays 0.
float BattleActions::ShowLabels(BattleEntity& target, const HealthChange& change) {
  float height = CaptionHeight(target) + BattleStage::TEXT_OFFSET, delay = 0;
  for (const BlowLabel& label : blowLabels) {
    if (!change.Is(label.key) || (label.needsChange && !change.total())) continue;
    if (label.sound) PlaySoundLink(label.sound);
    if (!battleText) continue;

    BattleStage::Caption caption{Language::GetString(label.link), BattleText::COLOR_YELLOW, height,
                                 BattleStage::TEXT_SCALE, delay};
    if (!label.sound) {
      caption.text += GetChangePercText(change.record.GetFloat(BATTLE_CHANGE_PERC));
      caption.color = label.inElement && change.element() ? change.element()->color : BattleText::COLOR_CYAN;
      caption.scale = BattleStage::TEXT_SCALE_SMALL;
    }
    stage->ShowText(target, caption);
    height += label.rise;
    delay += 0.1f;
  }
  return delay;
}

void BattleActions::ShowAmount(BattleEntity& target, const HealthChange& change, float delay) {
  bool hurts = change.total() < 0;
  const BlowElement* element = hurts ? change.element() : nullptr;
  if (battleText) {
    std::string text = (change.gained > 0 ? "+" : "") + Util::NumberFormat(change.gained);
    if (element) text += " " + Language::GetString(element->label);
    stage->ShowText(target,
                    {.text = text,
                     .color = change.color(),
                     .height = CaptionHeight(target) + (element ? 0 : 20) - stage->TakeNumberRow(target),
                     .scale = change.isMighty() ? 1.25f : 1,
                     .delay = delay,
                     .spread = 10,
                     .hangs = true});
  }

  if (battleEffects) {
    target.figure->Flash(stage->GetSpeed());
    target.overlay->object()->GetOrAdd<SpritesFlash>()->DoFlash(stage->GetSpeed());
    // A blow without an element bursts in pale yellow, though its number is red; everything else
    // takes the number's colour.
    auto color = engine::Color::Parse(hurts && !element ? "#FFF2B0" : change.color());
    target.figure->Burst(hurts ? "blow" : "boon", *color, stage->GetSpeed());
  }

  auto& audio = GameData::instance().audioManager;
  if (!audio) return;
  if (hurts) return audio->PlaySoundPoolLink("damage");
  if (change.health > 0 || change.shield > 0) audio->PlaySoundLink(change.health > 0 ? "heal" : "sheen");
}

// ---- statistics

void BattleActions::StartStatistics() {
  if (!record->MustSaveBattleStats()) return;
  auto& stats = record->battleStats;
  for (auto& fighter : stage->entities()) {
    bool hero = fighter->entityType == BattleEntity::TYPE_PLAYER;
    int familiar = fighter->familiarRef() ? fighter->familiarRef()->id : 0;
    // Heroes are listed by their own id, others by their familiar's, or 0 without one.
    stats.push_back({.id = hero ? fighter->id : familiar,
                     .type = hero ? BattleStat::TYPE_PLAYER : BattleStat::TYPE_FAMILIAR,
                     .idx = fighter->index,
                     .attacker = fighter->attacker,
                     .npcID = fighter->entityType == BattleEntity::TYPE_NPC ? fighter->id : -1});
  }
  std::ranges::sort(stats, {}, &BattleStat::idx);
}

// Fighters are matched by index, and unless both the acting and the affected one are in the list,
// nothing is counted.
void BattleActions::Count(const BattleEntity& target, const HealthChange& change) {
  if (!stage->currentEntity) return;
  auto& stats = record->battleStats;
  auto acting = std::ranges::find(stats, stage->currentEntity->index, &BattleStat::idx);
  auto affected = std::ranges::find(stats, target.index, &BattleStat::idx);
  if (acting == stats.end() || affected == stats.end()) return;

  auto addTo = [amount = std::abs(change.total())](int& sum) { sum = Util::Sum(sum, amount); };
  if (change.total() < 0) {
    // A blocked blow is still damage: a total of -50 adds 50 to damageBlocked, damageDone and
    // damageTaken alike.
    if (change.Is(BATTLE_BLOCK)) addTo(affected->damageBlocked);
    addTo(acting->damageDone);
    addTo(affected->damageTaken);
  } else if (change.health > 0) {
    addTo(acting->healingDone);
    addTo(affected->healingTaken);
  }
  if (change.shield > 0) addTo(acting->shielding);
}

}  // namespace stelmaran
