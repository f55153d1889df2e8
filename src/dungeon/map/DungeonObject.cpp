/*
 * Makes the object of a room and takes it through its stages: created out of sight, placed on a
 * tile by SetNode, given its picture by Reveal, and in the end disabled or destroyed. A table by
 * type settles where the definition comes from and whether the object strolls. Those with a
 * definition take their picture from it, while enemies and bosses are drawn from their NPCs.
 * Strolling is a routine that starts with the placing, so it can run before there is a picture.
 * One that collides keeps a tile blocked, which has to be freed when it moves or goes.
 */
#include "dungeon/map/DungeonObject.h"

#include "assets/AssetLoader.h"
#include "assets/SWFAsset.h"
#include "core/D.h"
#include "core/util/Random.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/map/DungeonMap.h"
#include "dungeon/model/DungeonBook.h"
#include "engine/draw/HitBox.h"
#include "engine/scene/Layout.h"
#include "net/ServerConstants.h"
#include "startup/Current.h"
#include "world/model/NPCRef.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

namespace {

// The table needs functions that return exactly a const DungeonObjectRef*. This gives that
// signature to a lookup whose result merely converts to it.
template <auto lookup>
const DungeonObjectRef* Definition(int id) {
  return lookup(id);
}

// By type.
constexpr struct ObjectKind {
  // The rows are indexed by DungeonObject::Type and must stay in the order of that enum.
  const char* name;
  std::string_view link;
  // Null for enemies and bosses, which therefore never get an objectRef.
  const DungeonObjectRef* (*lookup)(int id);
  bool wanders;
} objectKinds[] = {
    {"Enemy", "dungeon_enemy", nullptr, true},
    {"Treasure", LanguageLink::DUNGEON_TREASURE_NAME, Definition<DungeonBook::LookupTreasure>, false},
    {"Boss", LanguageLink::UI_BRAWL_SHORT, nullptr, true},
    {"Shrine", "dungeon_shrine", Definition<DungeonBook::LookupShrine>, false},
    {"Lootable", LanguageLink::UI_LOOT, DungeonBook::LookupLootable, false},
    {"Merchant", LanguageLink::DUNGEON_MERCHANT_NAME, DungeonBook::LookupMerchant, true},
    {"Ad", "dungeon_ad", DungeonBook::LookupAd, false},
};

const ObjectKind& KindOf(int type) {
  static constexpr ObjectKind unknown{"Object", "", nullptr, true};
  // As a size_t, -1 becomes huge, so one comparison catches numbers off either end.
  return size_t(type) < std::size(objectKinds) ? objectKinds[type] : unknown;
}

// Around what is drawn, and never too small for a finger.
void AddHitBox(Object& picture) {
  constexpr float least = 28;
  // The least box is centred on the origin and stands on it: with nothing drawn, it is 28 by 28
  // with its middle at (0, 14).
  Rect drawn{-least / 2, 0, least, least};
  // Sprites report their bounds in the world, while the box is measured in the picture's own
  // space.
  Affine toLocal = picture.toWorld().Inverse();
  for (auto* sprite : picture.GetAllBelow<SpriteRenderer>())
    if (sprite->object()->tag != "glow") drawn = drawn.Union(toLocal.Bounds(sprite->bounds()));
  auto* box = picture.Add<HitBox>();
  box->size = drawn.Size();
  box->offset = Vector2(drawn.x, drawn.y) + box->size / 2;
}

}  // namespace

std::string DungeonObject::GetTypeName(int type) { return Language::GetString(KindOf(type).link); }

DungeonObject* DungeonObject::FromServerObject(const ServerObject& record, DungeonMap& map) {
  auto* made = Layout::Open("ui/dungeon/DungeonObject", map.object())->Get<DungeonObject>();
  made->dungeon = &map;
  made->id = record.GetInt(DUNGEON_OBJECT_ID);
  made->objectType = record.GetInt(DUNGEON_OBJECT_TYPE);
  made->items = ItemData::listFromServerObject(record);
  made->npcs = NPCRef::listFromServerObject(record).value_or(NPCRef::List());
  made->object()->name = fmt::format("DO{}-{}", made->id, made->objectType);
  const ObjectKind& kind = KindOf(made->objectType);
  // If the definition is not found, this is logged and the object is still made, with objectRef
  // null.
  if (kind.lookup) made->objectRef = kind.lookup(made->id);
  if (kind.lookup && !made->objectRef)
    D::LogError(D::WORLD, fmt::format("DungeonObject::Create {} produce null ObjectRef for ID:{}", kind.name,
                                      made->id));
  // clickable() reads objectRef, so the lookup has to come before this.
  made->LoadDetails(map, nullptr, SPEED, made->clickable());
  made->setPosition(DungeonNode::BELOW_FOG);
  return made;
}

// ---- what it is

bool DungeonObject::CanPath() const { return KindOf(objectType).wanders; }
bool DungeonObject::collision() const { return objectRef && objectRef->collision; }
bool DungeonObject::clickable() const { return !disabled && (!objectRef || objectRef->clickable); }
bool DungeonObject::instant() const { return objectRef && objectRef->instant; }
int DungeonObject::distance() const { return objectRef ? objectRef->distance : 0; }

bool DungeonObject::ignorePath() const {
  // A shrine left out of the clearing is left out of the way too. A boss is only skipped on the
  // way and still counts for the clearing.
  return ignoreClear() || (objectType == TYPE_BOSS && Current::device().ignoreBoss);
}
bool DungeonObject::ignoreClear() const {
  return objectType == TYPE_SHRINE && Current::device().ignoreShrines;
}

// ---- its place

void DungeonObject::SetNode(DungeonNode& room) {
  node = &room;
  // 0 is the middle tile, 1 one of the nine around it, and more any walkable tile of the room.
  // Those who stroll use 1, as Wander keeps to the same nine.
  int spread = CanPath() ? 1 : objectRef ? objectRef->spread : 0;
  SetTile(spread > 1    ? room.GetRandomWalkableTile()
          : spread == 1 ? room.GetRandomCenterTile()
                        : room.GetTile(),
          false);
  // Blocked once here, then again on each change of position, so that the block follows the
  // object.
  BlockTile(tile);
  POSITION_UPDATE.Add(this, [this](GridObject*) { BlockTile(tile); });
  StartPathing();
}

void DungeonObject::BlockTile(Tile* newTile) {
  if (!collision()) return;
  // The old tile is freed before the new one is blocked. If both are the same, it ends up blocked,
  // as it should.
  if (blockedTile) blockedTile->walkable = true;
  blockedTile = newTile;
  if (blockedTile) blockedTile->walkable = false;
}

void DungeonObject::DoDestroy() {
  // Without this the tile would stay closed after the object is gone.
  BlockTile(nullptr);
  dungeon->RemoveDungeonObject(this);
  // An active look means that Reveal has added the object to the map; one never revealed was not
  // added and is destroyed directly.
  if (look->activeSelf())
    dungeon->RemoveObject(this);
  else
    object()->Destroy();
}

void DungeonObject::StartPathing() {
  // This is remembered even if the routine cannot run yet, so that OnEnabled can start it.
  wanders = CanPath();
  // The former routine ends first, or two would steer the same object.
  timer.Stop();
  if (wanders && running()) timer = StartRoutine(Wander());
}

void DungeonObject::StopPathing() {
  // Cleared so that OnEnabled does not set it strolling again.
  wanders = false;
  timer.Stop();
  ClearPath();
}

Routine DungeonObject::Wander() {
  while (true) {
    // The pause also keeps the endless loop from running without a break.
    co_await Seconds(Util::randomInt(1, 4));
    SetPath(dungeon->GeneratePath(*this, node->GetRandomCenterTile(tile)));
  }
}

// After a battle.
void DungeonObject::OnEnabled() {
  ShowState();
  if (wanders) StartPathing();
}

// ---- its look

// Nobody needs the figures of rooms that are never seen.
void DungeonObject::Reveal() {
  // The active look doubles as the mark that this is done, so repeated calls neither load nor add
  // anything twice.
  if (look->activeSelf()) return;
  look->SetActive(true);
  LoadAsset();
  dungeon->AddObject(this, false);
}

void DungeonObject::LoadAsset() {
  const DungeonRef& place = *dungeon->dungeonRef;
  Object* picture = nullptr;
  if (objectRef)
    picture = objectRef->displayRef.getAsset(true, DungeonMap::OBJECT_SCALE, look.get());
  else if (objectType == TYPE_BOSS ? place.boss.has_value() : objectType == TYPE_ENEMY && place.getEnemy(id))
    picture = GetNPCAsset();
  // Without a picture the loading icon stays, and ShowState has nothing to work on.
  if (!picture) return;
  loadingIcon->SetActive(false);
  if (CanPath()) picture->GetOrAdd<SWFAsset>();
  AddHitBox(*picture);
  SetAsset(picture);
  // It may have set off before it was revealed, and idle would then replace its walk.
  if (!moving()) PlayAnimation("idle");
  // It may have been disabled before it had a picture; that state is applied now.
  ShowState();
}

// One of its bosses, else any of its NPCs.
Object* DungeonObject::GetNPCAsset() {
  // One is picked from the bosses first. If there are none, or the one picked has no figure, a
  // second pick is made from all NPCs.
  for (const auto& choice : {NPCRef::getBossesFromList(npcs), npcs}) {
    if (choice.empty()) continue;
    const NPCRef& npc = *choice[size_t(Util::randomInt(0, int(choice.size()) - 1))];
    Object* figure =
        npc.displayRef() ? AssetLoader::GetTransformAsset(npc.displayRef()->asset, look.get()) : nullptr;
    if (!figure) continue;
    figure->SetLocalScale(DungeonMap::OBJECT_SCALE * npc.scale);
    // The mark moves with the size of the figure: at a scale of 1.5 it sits half as far out again.
    // This multiplies the present place, so it must run only once for each object.
    exclamationIcon->object()->SetLocalPosition(Vector2(exclamationIcon->object()->localPosition()) *
                                                npc.scale);
    return figure;
  }
  return nullptr;
}

void DungeonObject::DisableObject() {
  disabled = true;
  SetClickable(false);
  ShowState();
}

void DungeonObject::ShowState() {
  // Before Reveal there is no asset; the disabled flag is kept, and LoadAsset calls this again.
  if (!asset) return;
  ChangeColliders(!disabled);
  auto* animator = objectType == TYPE_SHRINE ? asset->Get<Animator>() : nullptr;
  if (animator) animator->SetBool("Disabled", disabled);
}

}  // namespace stelmaran
