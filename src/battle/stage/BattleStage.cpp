/*
 * Runs the arena of a battle: it fits camera and background to the screen, places the fighters,
 * moves them and lends them floating texts. AddEntities turns the server's record into fighters,
 * gives them their slots and leaves the living ones beyond the screen's edge; its result then goes
 * to TweenEntityPositions, which walks them in. Walks and scrolling are timed through GetSpeed,
 * and the draw order is worked out anew on each late frame. The texts sit in a pool held by
 * GameData, so the next stage can take them up.
 */
#include "battle/stage/BattleStage.h"

#include "assets/SWFAsset.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/BattleTriggerRef.h"
#include "battle/stage/BattleBackground.h"
#include "battle/text/BattleText.h"
#include "character/model/Character.h"
#include "core/Const.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/system/Screen.h"
#include "net/ServerConstants.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "world/model/NPCRef.h"

namespace stelmaran {

namespace {

constexpr float ENTITY_POSITION_OFFSET_X = 200, ENTITY_POSITION_OFFSET_Y = -75,
                ENTITY_POSITION_START_OFFSET = 150;
constexpr int ENTITY_SPREAD_X = 260;
constexpr float TESTING_SPEED = 3;
constexpr std::array<float, 5> ENTITY_POSITIONS{-75, -107, -43, -91, -59};  // the rows, taken in turn

// What the screen shows of the arena: as much as of a window, whatever the last place did to the camera.
engine::Vector2 ArenaView() { return engine::Screen::Size() / engine::Screen::StageScale(); }

// Deep colours would be lost among the fighters in a dark outline.
engine::Color OutlineFor(std::string_view color) {
  auto [red, green, blue, alpha] = engine::Color::Parse(color).value_or(engine::Color());
  // With channels from 0 to 1, pure red weighs 0.3 and gets the light outline; pure green weighs
  // 0.59 and gets the dark one.
  bool deep = 0.3f * red + 0.59f * green + 0.11f * blue < 0.5f;
  return engine::Color::FromBytes(deep ? 0xfff6e4ff : 0x120c1aff);
}

void LoadAssetsOf(const AbilityBook::Abilities& abilities) {
  for (auto* ability : abilities)
    for (auto& action : ability->actions) action.loadAssets();
}

}  // namespace

// ---- the screen

void BattleStage::MoveToScene() {
  barsAboveAll = Current::device().battleBarOverlay;
  FillScreen();
  engine::Screen::Resized().Add(this, &BattleStage::FillScreen);
  background->PlayAssetAnimation(SWFAsset::ANIMATION_WALK, GetSpeed());
}

void BattleStage::FillScreen() {
  if (auto* camera = engine::Camera::Main()) camera->halfHeight = ArenaView().y / 2;
  background->ResizeSpriteToScreen(ArenaView());
}

void BattleStage::OnLateFrame() {
  auto* camera = engine::Camera::Main();
  Vector2 middle = camera ? Vector2(camera->object()->position()) : Vector2();
  if (middle != Vector2(object()->position())) object()->SetPosition(middle);
  UpdateEntityParents();
}

// From the rearmost row to the foremost; whoever is under the pointer comes before them all.
void BattleStage::UpdateEntityParents() {
  constexpr int HIGHLIGHTED = 20;
  Fighters rearFirst = fighters;
  // A higher y lies further back: -43 is drawn before -107. Equal rows keep their list order, so
  // they don't swap from frame to frame.
  std::ranges::stable_sort(rearFirst, {}, [](auto& fighter) { return -fighter->point().y; });
  int order = 0;
  for (auto& fighter : rearFirst) {
    ++order;
    fighter->SetDrawOrder(fighter->highlighted ? HIGHLIGHTED : order, barsAboveAll);
  }
}

float BattleStage::GetOffscreenPosition(bool left) {
  return (ArenaView().x / 2 + ENTITY_POSITION_START_OFFSET) * (left ? -1 : 1);
}

engine::Vector2 BattleStage::SideOf(bool focused) {
  return {focused ? -ENTITY_POSITION_OFFSET_X : ENTITY_POSITION_OFFSET_X, ENTITY_POSITION_OFFSET_Y};
}

engine::Vector2 BattleStage::GetCenterPoint(const Fighters& fighters) {
  Vector2 sum;
  for (auto& fighter : fighters) sum += fighter->position;
  return fighters.empty() ? sum : sum / float(fighters.size());
}

engine::Routine BattleStage::DoScreenMove() {
  Fighters party = Select([](auto& fighter) { return fighter.focused; });
  for (auto& fighter : party) fighter->PlayAnimation(SWFAsset::ANIMATION_WALK);
  co_await background->Scroll(std::nearbyint(ArenaView().x), 1.5f / GetSpeed());
  for (auto& fighter : party) fighter->PlayAnimation(SWFAsset::ANIMATION_IDLE);
}

// An index outside the table counts as the first speed. At index 0 the hero's bonus is left out;
// at index 1, outside testing, a bonus of 0.2 makes 3 + 0.2 * 3 = 3.6, and a negative one is
// ignored. The result is at least 1, so callers can divide by it.
float BattleStage::GetSpeed(std::optional<int> speedIndex) const {
  int index = speedIndex.value_or(this->speedIndex);
  float speed = BATTLE_SPEEDS[index >= 0 && index < std::ssize(BATTLE_SPEEDS) ? index : 0];
  if (AppInfo::TESTING) speed *= TESTING_SPEED;
  auto* hero = index != 0 ? Character::Playing() : nullptr;
  float haste = hero ? hero->getGameModifierValueTotal(GameModifier::TYPE_MOVEMENT_SPEED_MULT) : 0;
  return speed + std::max(haste, 0.f) * speed;
}

// ---- coming and going

BattleStage::Fighters BattleStage::AddEntities(const ServerObject& record) {
  Fighters comers;
  for (const auto& one : record.GetObjects(ServerConstants::BATTLE_ENTITIES)) {
    if (FighterOf(one)) continue;
    auto* fighter = engine::Layout::Open("ui/battle/BattleEntity", arenaContainer.get())->Get<BattleEntity>();
    fighter->LoadDetails(*this, one);
    fighters.push_back(fighter);
    comers.push_back(fighter);
  }

  // Settled after the newcomers have joined the list and then kept, so that later arrivals are
  // sorted by the same side.
  if (!attackerFocus) attackerFocus = GetAttackerFocus();
  Fighters sides[2];
  for (auto& fighter : comers) {
    fighter->focused = fighter->attacker == *attackerFocus;
    fighter->UpdateAsset();
    sides[fighter->focused].push_back(fighter);
    LoadAssetsOf(fighter->abilities);
    for (auto& modifier : fighter->GetModifiers())
      for (auto& trigger : modifier->triggers) LoadAssetsOf(trigger.abilities);
  }
  // Only the newcomers are lined up; those who stood here before keep their slots.
  for (bool focused : {true, false}) SetEntityPositions(sides[focused], focused);
  return comers;
}

// In whole units, from the front backwards, and centred on the side's middle.
void BattleStage::SetEntityPositions(const Fighters& side, bool focused) {
  int count = int(side.size());
  // All in whole numbers: three fighters get (260 - 86) / 2 = 87, and their forward distances
  // become 86, -1 and -88. A lone one gets 0, which also avoids dividing by count - 1.
  int step = count > 1 ? (ENTITY_SPREAD_X - ENTITY_SPREAD_X / count) / (count - 1) : 0;
  for (int i = 0; i < count; ++i) {
    BattleEntity& fighter = *side[i];
    auto* npc = fighter.npcRef();
    float forward = float(step / 2 * (count - 1) - i * step);
    // The sixth fighter starts again at the first row; an NPC with anchorTop takes the highest,
    // -43.
    float row = npc && npc->anchorTop ? std::ranges::max(ENTITY_POSITIONS) : ENTITY_POSITIONS[i % 5];
    Vector2 slot = Vector2(SideOf(focused).x, row) +
                   fighter.Mirrored(Vector2(forward, 0) + (npc ? npc->offset : Vector2()));
    fighter.SetPosition({std::nearbyint(slot.x), std::nearbyint(slot.y)});
    // The living start level with their slot, beyond the edge; the dead are not sent out there.
    if (fighter.isAlive())
      fighter.UpdateGraphicalPosition({GetOffscreenPosition(focused), fighter.position.y});
  }
}

// The sides take turns, and each fighter sets off when the one before is halfway.
engine::Routine BattleStage::TweenEntityPositions(Fighters comers) {
  std::deque<Fighter> sides[2];
  for (auto& fighter : comers) sides[fighter->focused].push_back(fighter);
  float delay = 0.3f / GetSpeed();
  for (bool focused = true; !sides[0].empty() || !sides[1].empty(); focused = !focused) {
    auto& side = sides[sides[focused].empty() ? !focused : focused];
    BattleEntity& fighter = *side.front();
    side.pop_front();
    if (fighter.point() == fighter.position) continue;
    float seconds = GetMovementDuration(fighter.point(), fighter.position);
    StartRoutine(fighter.WalkTo(fighter.position, seconds, delay));
    // At speed 1 a way of 300 units takes 0.5 seconds: the first sets off at 0.3, the next at
    // 0.55.
    delay += seconds / 2;
  }
  // By now `delay` reaches the middle of the last walk; 0.4 more covers its other half as long as
  // that walk takes no more than 0.8 seconds.
  co_await engine::RealSeconds(delay + 0.4f);
}

void BattleStage::RemoveEntity(BattleEntity& fighter) {
  std::erase(fighters, &fighter);
  fighter.object()->Destroy();
}

// ---- floating texts

void BattleStage::ShowText(const BattleEntity& fighter, const Caption& caption) {
  Vector2 at = Vector2(fighter.object()->position()) + Vector2(0, caption.height);
  BattleText* text = AddBattleTextObj();
  text->displayTxt->align = caption.hangs ? engine::Align::Top : engine::Align::Bottom;
  // Set before LoadDetails, because the flash puts this outline aside and brings it back.
  text->displayTxt->outlineColor = OutlineFor(caption.color);
  text->object()->SetPivot({0.5f, caption.hangs ? 1.f : 0.f});
  text->LoadDetails({.text = caption.text,
                     .color = caption.color,
                     .duration = caption.duration,
                     .spread = caption.spread,
                     .scale = caption.scale,
                     .distance = TEXT_DISTANCE,
                     .delay = caption.delay},
                    at);
}

// The first free row, or else the one whose number has faded most.
float BattleStage::TakeNumberRow(const BattleEntity& fighter) {
  constexpr float ROW_HEIGHT = 24, LEGIBLE_SECONDS = 2.3f;
  double now = engine::Clock::RealNow();
  auto& rows = numberRows[fighter.index];
  // A row whose time is past counts as `now`, and the first of equals wins. Four numbers at one
  // moment get 0, 24, 48 and 72; a fifth within 2.3 seconds goes back to 0.
  auto row = std::ranges::min_element(rows, {}, [now](double until) { return std::max(until, now); });
  *row = now + LEGIBLE_SECONDS;
  return ROW_HEIGHT * float(row - rows.begin());
}

// A text counts as taken only once its LoadDetails has run, so load each before asking for the
// next, or both may be the same.
BattleText* BattleStage::AddBattleTextObj() {
  auto& pool = GameData::instance().battleTextPool;
  if (!pool) pool = engine::Object::New("BattleTextPool");
  for (engine::Object* pooled : pool->children()) {
    auto* text = pooled->Get<BattleText>();
    if (!text || !text->readyForUse()) continue;
    pooled->SetActive(true);
    return text;
  }
  engine::Object* made = engine::Layout::Open("ui/battle/BattleTextFix", pool.get());
  made->name = fmt::format("battleText {}", pool->childCount());
  return made->Get<BattleText>();
}

void BattleStage::OnDestroyed() {
  // Switching a text off stops its flight and makes it ready again; otherwise it could float on
  // without the stage.
  if (auto& pool = GameData::instance().battleTextPool)
    for (engine::Object* text : pool->childList()) text->SetActive(false);
}

}  // namespace stelmaran
