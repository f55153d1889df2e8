/*
 * Keeps the state of a fighter in a battle and shows it on the stage. LoadDetails fills it from a
 * server record and has to come first, since the stage pointer and the totals it sets are used by
 * the other methods. The setters for health, shield, meter and time store a value and pass its
 * part of the total to the overlay, so fields and bars stay in step. Where there is characterData,
 * it takes precedence over the NPC or familiar found by id. Walking runs over many frames, so it
 * checks that the fighter still exists.
 */
#include "battle/fighters/BattleEntity.h"

#include "assets/AssetLoader.h"
#include "assets/SWFAsset.h"
#include "battle/abilities/AbilityTile.h"
#include "battle/fighters/BattleEntityOverlay.h"
#include "battle/fighters/BattleFigure.h"
#include "battle/hud/BattleUI.h"
#include "battle/model/AbilityRef.h"
#include "battle/stage/BattleStage.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/MountBook.h"
#include "companions/model/Mounts.h"
#include "core/Tween.h"
#include "core/util/Saturating.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "items/model/armory/Armory.h"
#include "net/ServerConstants.h"
#include "world/model/NPCBook.h"

namespace stelmaran {

using namespace ServerConstants;
using engine::Vector2;

namespace {

// A total of zero gives an empty bar instead of a division by zero.
float PartOfTotal(float value, float total) { return total > 0 ? value / total : 0; }

}  // namespace

std::vector<BattleAbilityData> BattleAbilityData::listFromServerObject(const ServerObject& params) {
  std::vector<BattleAbilityData> list;
  for (const auto& one : params.GetObjects(BATTLE_ABILITY_DATA_LIST))
    list.push_back({AbilityBook::Lookup(one.GetInt(BATTLE_ABILITY_ID)), one.GetInt(BATTLE_ABILITY_USES)});
  return list;
}

// ---- who it is

void BattleEntity::LoadDetails(BattleStage& stage, const ServerObject& record) {
  battle = &stage;
  // Both start from the same flag. The code here uses focused to decide which way offsets and the
  // figure are turned.
  focused = attacker = record.GetBool(BATTLE_ENTITY_ATTACKER);
  id = record.GetInt(BATTLE_ENTITY_ID);
  entityType = record.GetInt(BATTLE_ENTITY_TYPE);
  controller = record.GetInt(BATTLE_ENTITY_CONTROLLER);
  index = record.GetInt(BATTLE_ENTITY_INDEX);
  power = record.GetInt(BATTLE_ENTITY_POWER);
  stamina = record.GetInt(BATTLE_ENTITY_STAMINA);
  agility = record.GetInt(BATTLE_ENTITY_AGILITY);
  cooldown = record.GetLong(BATTLE_ENTITY_COOLDOWN);
  // A record without a total of its own gets the common full meter.
  meterTotal = record.Has(BATTLE_ENTITY_METER_TOTAL) ? record.GetInt(BATTLE_ENTITY_METER_TOTAL)
                                                     : VariableBook::Get().battleMeterMax;
  healthTotal = record.GetInt(BATTLE_ENTITY_HEALTH_TOTAL);
  shieldTotal = record.GetInt(BATTLE_ENTITY_SHIELD_TOTAL);
  damageGained = record.GetInt(BATTLE_ENTITY_DAMAGE_GAINED);
  consumables = record.GetInt(BATTLE_ENTITY_CONSUMABLES);
  characterData = CharacterData::fromServerObject(record);
  abilityData = BattleAbilityData::listFromServerObject(record);
  // These stand unless WearLoadout finds a loadout, which replaces them with the hero's own.
  abilities = AbilityBook::LookupIDs(record.GetInts(BATTLE_ABILITY_IDS));
  if (record.Has(BATTLE_ENTITY_CAPTURE_FAMILIAR_ID))
    captureFamiliarRef = FamiliarBook::Lookup(record.GetInt(BATTLE_ENTITY_CAPTURE_FAMILIAR_ID));

  if (characterData) {
    WearLoadout(record.GetLong(CHARACTER_ARMORY_ID));
    // Comes after the loadout, which sets the whole equipment and would put the pet back on.
    if (record.GetInt(BATTLE_ENTITY_SPECIAL_BAHAVIOUR) == BEHAVIOUR_NO_PET && characterData->equipment())
      characterData->equipment()->setEquipmentSlot(nullptr, Equipment::SLOT_TYPE_PET);
  }
  object()->name = characterData ? characterData->name : Name();  // without the initials of a guild
  // The setters from here on work out parts of a total, so the totals and the cooldown have to be
  // read before them.
  SetTimeElapsed(0);
  SetHealthCurrent(record.GetInt(BATTLE_ENTITY_HEALTH_CURRENT));
  SetShieldCurrent(record.GetInt(BATTLE_ENTITY_SHIELD_CURRENT));
  SetMeter(record.GetInt(BATTLE_ENTITY_METER));
  SetTurn(false);
  SetClickable(false);
}

// Changes nothing if the id isn't positive, the hero has no armory or the set isn't found; he then
// keeps what the record gave him.
void BattleEntity::WearLoadout(int64_t armoryID) {
  CharacterData& hero = *characterData;
  auto set = armoryID > 0 && hero.armory ? hero.armory->GetArmoryEquipmentByID(armoryID) : nullptr;
  if (!set) return;
  hero.setEquipment(ArmoryEquipment::ArmoryEquipmentToEquipment(*set));
  hero.runes = set->runes;
  hero.enchants = set->enchants;
  if (auto& mounts = hero.mounts()) {
    auto* mount = mounts->getMount(set->mount);
    mounts->setEquipped(mount);
    if (auto* cosmetic = MountBook::Lookup(set->mountCosmetic); mount && cosmetic)
      mounts->setCosmetic(cosmetic);
  }
  // Asked for last, when equipment, runes, enchants and mount are those of the loadout.
  abilities = hero.getAbilities();
}

std::string BattleEntity::Name() const {
  if (characterData) return characterData->parsedName();
  if (auto* npc = npcRef()) return npc->name();
  return familiarRef() ? familiarRef()->name() : "";
}

bool BattleEntity::isMine() const { return Character::Playing() && controller == Character::Playing()->id; }

const NPCRef* BattleEntity::npcRef() const { return entityType == TYPE_NPC ? NPCBook::Lookup(id) : nullptr; }

// Also answers for an NPC that is tied to a familiar. The familiar found through its link goes
// first; only if that gives 0 is the NPC's own familiar field used.
const FamiliarRef* BattleEntity::familiarRef() const {
  if (entityType == TYPE_FAMILIAR) return FamiliarBook::Lookup(id);
  auto* npc = npcRef();
  if (!npc) return nullptr;
  int tied = FamiliarBook::GetFamiliarIdFromNPCLink(npc->link);
  return FamiliarBook::Lookup(tied ? tied : npc->familiar);
}

GameModifiers BattleEntity::GetModifiers() const {
  if (characterData) return characterData->getModifiers();
  auto* familiar = entityType == TYPE_FAMILIAR ? familiarRef() : nullptr;
  return familiar ? familiar->modifiers() : GameModifiers();
}

// A familiar's stats are derived from the total stats of the hero being played. The type is tested
// because familiarRef also answers for NPCs, which get 0 here.
int BattleEntity::TotalOf(int stat, int (FamiliarRef::*ofFamiliar)(int, int) const) const {
  if (characterData) return characterData->getTotalStat(stat);
  auto* familiar = entityType == TYPE_FAMILIAR ? familiarRef() : nullptr;
  auto* hero = Character::Playing();
  return familiar && hero ? (familiar->*ofFamiliar)(hero->getTotalStats(), 0) : 0;
}

int BattleEntity::GetTotalPower() const {
  return TotalOf(CharacterStats::STAT_POWER, &FamiliarRef::getPower);
}
int BattleEntity::GetTotalStamina() const {
  return TotalOf(CharacterStats::STAT_STAMINA, &FamiliarRef::getStamina);
}
int BattleEntity::GetTotalAgility() const {
  return TotalOf(CharacterStats::STAT_AGILITY, &FamiliarRef::getAgility);
}

// ---- how it fares

float BattleEntity::healthPerc() const { return PartOfTotal(health, healthTotal); }

// An ability with uses of 0 has no limit. With a limit of 2 it is disabled once the record counts
// 2, and without a record it stays enabled.
bool BattleEntity::GetAbilityDisabled(const AbilityRef& ability) const {
  auto used = std::ranges::find(abilityData, &ability, &BattleAbilityData::abilityRef);
  return ability.uses > 0 && used != abilityData.end() && used->uses >= ability.uses;
}

void BattleEntity::SetHealthCurrent(int value) {
  health = value;
  overlay->SetHealthPerc(healthPerc());
}

// A point of shield is as long as a point of health.
void BattleEntity::SetShieldCurrent(int value) {
  // With 50 of 100 shield and 400 health in total, the bar is half full and a quarter as long as
  // the health bar. A shield larger than the health is capped at the full length.
  shield = value;
  overlay->SetShieldPerc(PartOfTotal(shield, shieldTotal),
                         std::min(PartOfTotal(shieldTotal, healthTotal), 1.f));
}

// The bar is measured against the common full meter, not against meterTotal. With 100 and 200 for
// these, a meter of 150 is passed on as 1.5.
void BattleEntity::SetMeter(int value) {
  meterCurrent = value;
  overlay->SetMeterPerc(PartOfTotal(value, VariableBook::Get().battleMeterMax));
}

void BattleEntity::AddMeter(int more) { SetMeter(std::min(Util::Sum(meterCurrent, more), meterTotal)); }

// Gains are collected here without showing, until PourMeterGain moves them to the meter; the sum
// never falls below zero.
void BattleEntity::AddMeterGain(int more) { pendingMeter = std::max(Util::Sum(pendingMeter, more), 0); }

// Of a pending 30, a call with 20 pours 20 and the next one the remaining 10.
void BattleEntity::PourMeterGain(int most) {
  int poured = std::min(most, pendingMeter);
  pendingMeter -= poured;
  AddMeter(poured);
}

void BattleEntity::SetTimeElapsed(float milliseconds) {
  elapsed = milliseconds;
  overlay->SetCooldownPerc(PartOfTotal(elapsed, cooldown));
}

// With a cooldown of 3000, going from 2900 by 200 gives 3100 and so wraps to 100. Landing exactly
// on 3000 stays there and shows a full bar.
void BattleEntity::AddTimeElapsed(float milliseconds) {
  float sum = elapsed + milliseconds;
  SetTimeElapsed(sum > cooldown ? sum - cooldown : sum);
}

// ---- where it stands

Vector2 BattleEntity::chest() const { return point() + Vector2(0, figure->height() / 2); }

// Offsets are written for a focused fighter: (30, 10) becomes (-30, 10) for one that isn't.
Vector2 BattleEntity::Mirrored(Vector2 offset) const { return {focused ? offset.x : -offset.x, offset.y}; }

// Starts from the pet or the main hand, whichever the action names. A fighter without a hero
// figure, or with nothing drawn there, shoots from the chest. The sprite's centre is converted to
// the parent's space before the offset is added.
Vector2 BattleEntity::GetProjectilePoint(const AbilityActionRef& action) const {
  engine::Object* held = nullptr;
  if (auto* hero = figure->hero())
    held = action.projectileSource == EquipmentRef::EQUIPMENT_TYPE_PET ? hero->petAsset()
                                                                       : hero->mainhandAsset();
  auto* drawn = held ? held->GetBelow<engine::SpriteRenderer>() : nullptr;
  Vector2 from = drawn ? object()->parent()->ToLocal(drawn->bounds().Center()) : chest();
  return from + Mirrored(action.projectileOffset);
}

void BattleEntity::SetPosition(Vector2 slot) {
  position = slot;
  UpdateGraphicalPosition(slot);
}

engine::Routine BattleEntity::MoveTo(Vector2 place, float seconds) {
  // The loop looks only at this local Ref, because the fighter may be destroyed while it waits.
  engine::Ref<engine::Object> moving = object();
  Tween::StartLocalMovement(object(), {place, seconds});
  while (Tween::ObjectIsMoving(moving.get())) co_await engine::NextFrame();
}

engine::Routine BattleEntity::WalkTo(Vector2 place, float seconds, float delay) {
  // The fighter may go during the delay or the walk, so self is tested after both before anything
  // of it is touched.
  engine::Ref<BattleEntity> self = this;
  if (delay > 0) co_await engine::RealSeconds(delay);
  if (!self) co_return;
  PlayAnimation(SWFAsset::ANIMATION_WALK);
  co_await MoveTo(place, seconds);
  if (self) PlayAnimation(SWFAsset::ANIMATION_IDLE);
}

// ---- what shows it

void BattleEntity::UpdateAsset() {
  figure->SetAsset(MakeAsset(), !focused && isAlive());
  // The height is read after the new figure is set, so the bars sit above that one and not the
  // last.
  overlayGroup->object()->SetLocalPosition({0, figure->height()});
  ToggleBarsVisibility(isAlive());
}

engine::Object* BattleEntity::MakeAsset() const {
  constexpr float scale = BattleStage::ASSET_SCALE;
  if (isDead()) {
    std::string_view path = VariableBook::Get().battleDeathAsset.value_or("");
    // Only what follows the last slash is the asset's name: "other/grave" gives "grave". Without a
    // slash, rfind returns npos, and adding 1 wraps to 0, so the whole path is used.
    auto* remains = AssetLoader::GetGameObjectAsset(AssetURL::BATTLE_OTHER, path.substr(path.rfind('/') + 1));
    if (remains) remains->SetLocalScale(scale);
    return remains;
  }
  if (characterData) {
    auto* hero = characterData->toCharacterDisplay({.scale = scale, .enableLoading = false});
    return hero ? hero->object() : nullptr;
  }
  // An NPC's own look goes first, since familiarRef may name a familiar for it too.
  auto* look = npcRef() ? npcRef()->displayRef() : familiarRef() ? familiarRef()->displayRef() : nullptr;
  return look ? look->getAsset(true, scale) : nullptr;
}

bool BattleEntity::PlayAnimation(std::string_view name) {
  return figure->PlayAnimation(name, battle->GetSpeed());
}

void BattleEntity::SetTurn(bool turn) {
  for (auto& mark : turnIndicator) mark->SetActive(turn);
}

void BattleEntity::ToggleBarsVisibility(bool visible) { overlay->object()->SetActive(visible); }

// Above a window it lies within that window's own orders, so that the next one to open covers it.
void BattleEntity::SetDrawOrder(int order, bool barsAboveAll) {
  constexpr int ABOVE_THE_CURRENCIES = 2, ABOVE_THE_FIGHTERS = 50;
  assetGroup->sortingLayer = classParent ? "UI" : "Default";
  // In a window whose layer is 100, order 3 gives 105 for the figure and 155 for the bars. Without
  // a window both stay at 3, and barsAboveAll lifts the bars by layer instead.
  assetGroup->sortingOrder = order + (classParent ? classParent->sortingLayer() + ABOVE_THE_CURRENCIES : 0);
  overlayGroup->sortingLayer = barsAboveAll && !classParent ? "Overall" : assetGroup->sortingLayer;
  overlayGroup->sortingOrder = assetGroup->sortingOrder + (classParent ? ABOVE_THE_FIGHTERS : 0);
}

const std::vector<engine::Ref<AbilityTile>>& BattleEntity::GetAbilityTiles(BattleUI& hud) {
  // The tiles are built once; later calls return the same ones, even if the abilities have changed
  // since.
  if (!abilityTiles.empty()) return abilityTiles;
  auto byCost = abilities;
  std::ranges::stable_sort(byCost, {}, &AbilityRef::meterCost);
  for (auto* ability : byCost) {
    int place = int(abilityTiles.size());
    AbilityTile* tile = hud.AddAbilityTile();
    tile->object()->name = fmt::format("AbilityTile_{}_EID_{}", place, id);
    // Keys count from 1 and places from 0, so the cheapest ability gets key 1. Where keys aren't
    // allowed the label is empty, which hides the badge.
    tile->LoadDetails(*ability, GetTotalPower(), place,
                      AppInfo::allowKeycodes() ? std::to_string(place + 1) : "");
    // Tiles start switched off, and AbilityTile::TweenAbility skips such tiles, so whoever shows
    // them has to switch them on first.
    tile->object()->SetActive(false);
    abilityTiles.push_back(tile);
  }
  return abilityTiles;
}

void BattleEntity::OnDestroyed() {
  // The tiles were made by the HUD, so they are destroyed explicitly here; some may have gone
  // before the fighter.
  for (auto& tile : abilityTiles)
    if (tile) tile->object()->Destroy();
}

}  // namespace stelmaran
