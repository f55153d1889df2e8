/*
 * Puts a party on the dungeon map as a line of walkers and keeps its members matched to them. The
 * party object is itself the walker at place 0 and followers[n - 1] is the one at place n, so
 * entities[n] is shown by WalkerAt(n). A path is set on the party alone, and each follower reacts
 * to the movement event of the walker before it. A new order of members changes the figures but
 * moves no walker.
 */
#include "dungeon/map/DungeonPlayer.h"

#include "character/model/Character.h"
#include "data/VariableBook.h"
#include "dungeon/map/DungeonMap.h"
#include "engine/scene/Layout.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

void DungeonWalker::Show(const DungeonEntity& member) {
  SetAsset(member.getAsset(DungeonMap::OBJECT_SCALE, object()));
  if (!moving()) PlayAnimation("idle");
}

// ---- followers

void DungeonFollower::Create(DungeonMap& map, GridObject& target) {
  LoadDetails(map, target.tile, DEFAULT_SPEED, false);
  target.MOVEMENT_CHANGE.Add(this, &DungeonFollower::OnTargetMovementChange);
}

void DungeonFollower::OnTargetMovementChange(Tile* reached) {
  auto path = grid->GeneratePath(*this, reached);
  // Without its last tile the path ends one short of the reached tile. A path of a single tile
  // becomes empty, and the follower stays where it is.
  if (!path.empty()) path.pop_back();
  if (!path.empty() && path.back() != GetTargetTile()) SetPath(std::move(path));
}

// ---- the party

DungeonPlayer* DungeonPlayer::FromServerObject(const ServerObject& record, DungeonMap& map) {
  DungeonNode* room = map.GetNode(record.GetInt(DUNGEON_PLAYER_ROW), record.GetInt(DUNGEON_PLAYER_COLUMN));
  if (!room) return nullptr;
  auto* party = Layout::Open("ui/dungeon/DungeonPlayer", map.object())->Get<DungeonPlayer>();
  party->dungeon = &map;
  party->charID = record.GetInt(CHARACTER_ID);
  for (auto& member : record.GetObjects(DUNGEON_ENTITIES))
    party->entities.push_back(DungeonEntity::FromServerObject(member));
  party->LoadDetails(map, room->GetTile(), DEFAULT_SPEED, false);
  map.AddObject(party, false);
  // The party must have its tile by now, as a follower starts on the tile of its target. The
  // figures come last, since they need the followers to show them.
  party->CreateFollowers();
  party->UpdateFormation();
  return party;
}

void DungeonPlayer::CreateFollowers() {
  for (size_t place = 1; place < entities.size(); ++place) {
    auto* follower =
        Object::New(fmt::format("DungeonFollower{}", place), dungeon->object())->Add<DungeonFollower>();
    follower->Create(*dungeon, WalkerAt(place - 1));
    followers.push_back(follower);
    dungeon->AddObject(follower, false);
  }
}

void DungeonPlayer::DoDestroy() {
  for (auto& follower : followers) dungeon->RemoveObject(follower.get());
  dungeon->RemoveObject(this);
}

bool DungeonPlayer::isMe() const { return Character::Playing() && Character::Playing()->id == charID; }

DungeonWalker& DungeonPlayer::WalkerAt(size_t place) {
  if (place == 0) return *this;
  return *followers[place - 1];
}

// ---- members

DungeonEntity* DungeonPlayer::GetEntity(int index) const {
  auto found = std::ranges::find(entities, index, &DungeonEntity::index);
  return found == entities.end() ? nullptr : found->get();
}

void DungeonPlayer::SetEntityOrder(const std::vector<int>& order) {
  // Members are moved over one by one, so an index that is unknown or comes twice is skipped, and
  // a member that the order leaves out drops from the party. Members 0, 1, 2 with the order 2, 0,
  // 2 become 2, 0.
  Entities rest = std::exchange(entities, {});
  for (int index : order) {
    auto found = std::ranges::find(rest, index, &DungeonEntity::index);
    if (found == rest.end()) continue;
    entities.push_back(*found);
    rest.erase(found);
  }
  UpdateFormation();
}

void DungeonPlayer::UpdateFormation() {
  // The number of walkers stays as it was at creation, so places without a member lose their
  // figure but keep their walker.
  for (size_t place = 0; place <= followers.size(); ++place) {
    if (place < entities.size())
      WalkerAt(place).Show(*entities[place]);
    else
      WalkerAt(place).SetAsset(nullptr);
  }
}

void DungeonPlayer::AddShrinePrompts(int index, const std::string& color, const std::string& text) {
  auto found = std::ranges::find(entities, index, &DungeonEntity::index);
  if (found != entities.end()) dungeon->ShowText(text, color, WalkerAt(size_t(found - entities.begin())));
}

bool DungeonPlayer::IsDead() const { return std::ranges::all_of(entities, &DungeonEntity::IsDead); }

bool DungeonPlayer::CheckTeamFullHealth() const {
  return std::ranges::all_of(entities, [](auto& one) { return one->healthCurrent == one->healthTotal; });
}

bool DungeonPlayer::CheckTeamFullSP() const {
  return std::ranges::all_of(entities,
                             [](auto& one) { return one->meter >= VariableBook::Get().battleMeterMax; });
}

// ---- walking

void DungeonPlayer::UpdateMovementSpeedMult() {
  if (!isMe()) return;
  // A modifier total of 0.25 gives 1.25. The followers get the same factor below, to keep pace
  // with the party.
  SetSpeedMult(1 + Character::Playing()->getGameModifierValueTotal(GameModifier::TYPE_MOVEMENT_SPEED_MULT));
  for (auto& follower : followers) follower->SetSpeedMult(speedMult);
}

void DungeonPlayer::SetPath(std::vector<Tile*> path) {
  UpdateMovementSpeedMult();
  GridObject::SetPath(std::move(path));
}

Vector2 DungeonPlayer::GetNodeTargetPoint(const DungeonNode& node, Vector2 offset) const {
  constexpr float wall = DungeonMap::NODE_BOUNDS / 2, open = std::numeric_limits<float>::infinity();
  float x = std::clamp(offset.x, node.left ? -open : -wall, node.right ? open : wall);
  float y = std::clamp(offset.y, node.up ? -open : -wall, node.down ? open : wall);
  int across = x < 0 ? -1 : 1, along = y < 0 ? -1 : 1;
  // Past both walls the point lies in a corner, which is closed without a loop, so one axis is cut
  // back to the wall. With a wall of 50 and an offset of 80, 70, a party in the middle column gets
  // 50, 70, and one further out in the side passage gets 80, 50.
  if (std::abs(x) > wall && std::abs(y) > wall && !node.HasLoop(across, along)) {
    bool inMiddleColumn = (position().x - node.point().x) * float(across) <= wall;
    if (inMiddleColumn)
      x = wall * float(across);
    else
      y = wall * float(along);
  }
  return node.point() + Vector2(x, -y);
}

void DungeonPlayer::AddFootstep(DungeonNode& node) {
  // Repeats are dropped just when they follow each other: rooms A, A, B, A are kept as A, B, A.
  if (footsteps.empty() || footsteps.back() != &node) footsteps.push_back(&node);
}

}  // namespace stelmaran
