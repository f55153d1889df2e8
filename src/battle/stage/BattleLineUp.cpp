#include "battle/fighters/BattleEntity.h"
#include "battle/stage/BattleStage.h"
#include "net/ServerConstants.h"

namespace stelmaran {

namespace {

BattleEntity* FirstFighter(const BattleStage::Fighters& fighters, auto test) {
  auto found = std::ranges::find_if(fighters, [&](auto& fighter) { return test(*fighter); });
  return found == fighters.end() ? nullptr : found->get();
}

}  // namespace

BattleEntity* BattleStage::GetEntity(int index) const {
  return FirstFighter(fighters, [&](auto& fighter) { return fighter.index == index; });
}

BattleEntity* BattleStage::FighterOf(const ServerObject& action) const {
  return GetEntity(action.GetInt(ServerConstants::BATTLE_ENTITY_INDEX));
}

BattleEntity* BattleStage::getEntityByID(int id) const {
  return FirstFighter(fighters, [&](auto& fighter) { return fighter.id == id; });
}

BattleEntity* BattleStage::GetEnemy(const BattleEntity& of) const {
  return FirstFighter(fighters, [&](auto& fighter) { return fighter.attacker != of.attacker; });
}

BattleEntity* BattleStage::GetPlayerEntity() const {
  return FirstFighter(fighters, [](auto& fighter) { return fighter.isMe(); });
}

BattleStage::Fighters BattleStage::Select(const std::function<bool(const BattleEntity&)>& test) const {
  Fighters chosen;
  std::ranges::copy_if(fighters, std::back_inserter(chosen), [&](auto& fighter) { return test(*fighter); });
  return chosen;
}

BattleStage::Fighters BattleStage::GetTeam(bool attacker) const {
  return Select([&](auto& fighter) { return fighter.attacker == attacker; });
}

BattleStage::Fighters BattleStage::GetControlledEntities() const { return Select(&BattleEntity::isMine); }

bool BattleStage::GetAttackerFocus() const {
  auto* own = FirstFighter(fighters, [](auto& fighter) { return fighter.isMine(); });
  return !own || own->attacker;
}

bool BattleStage::GetMyTurn() const { return currentEntity && currentEntity->isMine(); }

// Those who are named take each other's places in the list. On the screen the player has moved them himself.
void BattleStage::Reorder(const std::vector<int>& indexes) {
  Fighters named;
  for (int index : indexes)
    if (auto* fighter = GetEntity(index); fighter && std::ranges::count(named, Fighter(fighter)) == 0)
      named.push_back(fighter);
  auto next = named.begin();
  for (auto& fighter : fighters)
    if (std::ranges::count(named, fighter) > 0) fighter = *next++;
}

void BattleStage::SwapPlaces(BattleEntity& one, BattleEntity& other) {
  Vector2 slot = one.position;
  one.SetPosition(other.position);
  other.SetPosition(slot);
}

}  // namespace stelmaran
