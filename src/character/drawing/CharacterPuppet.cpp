/*
 * Dresses a rig by hanging pictures on named slots. Show takes over the flags and scale and passes
 * the equipment on to updateEquipment, which copies the displayed items for setItems; that merges
 * the overrides, finds a slot for each asset through GetKeyForAsset and FindSlot, and lets Place
 * make the picture and note it in placedItems. A timer then runs Reveal and RevealParts, which
 * bring back the parts hidden for loading and raise ON_ENABLED if the object is running. The later
 * methods animate, hide or re-sort what is there.
 */
#include "character/drawing/CharacterPuppet.h"

#include "assets/AssetLoader.h"
#include "assets/SWFAsset.h"
#include "core/Util.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteMask.h"
#include "items/model/equipment/Equipment.h"
#include "startup/GameData.h"
#include "startup/Main.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr int REVEAL_DELAY = 400;  // in milliseconds

// A picture goes one step before the sprite of its slot, or to the place of a stand-in called "remove".
void SortBefore(const SpriteRenderer& slot, Object* placed) {
  auto* sprite = placed->GetBelow<SpriteRenderer>();
  if (!sprite) return;
  Object* parent = sprite->object()->parent();
  Object* standIn = parent->child("remove") ? parent->child("remove") : parent->parent()->child("remove");
  auto* model = standIn ? standIn->Get<SpriteRenderer>() : nullptr;
  sprite->sortingOrder = model ? model->sortingOrder : slot.sortingOrder + 1;
  if (auto* group = placed->Get<SortingGroup>(); group && group->enabled())
    group->sortingOrder = sprite->sortingOrder;
}

}  // namespace

void CharacterPuppet::OnCreated() { ShowLoading(false); }

void CharacterPuppet::Show(const CharacterPuppetInfo& info) {
  _enableLoading = info.enableLoading;
  _showHelm = info.showHelm;
  _showBody = info.showBody;
  _showAccessory = info.showAccessory;
  // Has to precede SetEquipment, because Place scales a pet's particles by this object's scale.
  // The flags above are read there too, by IsShown and setItems.
  object()->SetLocalScale(object()->localScale() * info.scale);
  SetEquipment(info.equipment, info.equipmentOverride);
  // Collected after dressing, so that the equipment's pictures are included for
  // HideMaskedElements.
  auto sprites = object()->GetAllBelow<SpriteRenderer>(true);
  _childRenderers.assign(sprites.begin(), sprites.end());
}

void CharacterPuppet::Refuse(const CharacterPuppetInfo& info) const {
  throw std::invalid_argument(
      fmt::format("{}.SetCharacterPuppet() :: Trying to set with {}.", type().name, info.typeName()));
}

// ---- slots

int CharacterPuppet::Slot::sortingLayer() const {
  if (auto* group = node->Get<SortingGroup>()) return group->sortingOrder;
  auto* sprite = node->Get<SpriteRenderer>();
  return sprite ? sprite->sortingOrder : 0;
}

CharacterPuppet::Slot CharacterPuppet::FindAmong(std::string_view name,
                                                 std::initializer_list<NamedSlot> slots) {
  auto slot = std::ranges::find(slots, name, &NamedSlot::name);
  // An unknown name yields a slot without a node, which callers must check before use.
  return slot == slots.end() ? Slot{} : Slot{slot->node.get(), slot->offset};
}

CharacterPuppet::Slot CharacterPuppet::FindSlot(std::string_view name) const {
  return FindAmong(name, {
                             {BP_BACK, back, OFFSET_BACK},
                             {BP_BACK_EQUIPMENT, backEquipment, OFFSET_BACK},
                             {BP_RIGHT_HAND, rightHand, OFFSET_RIGHT_HAND},
                             {BP_RIGHT_HAND_UNDERSKIN, rightHandUnderSkin, OFFSET_RIGHT_HAND},
                             {BP_RIGHT_HAND_EQUIPMENT, rightHandEquipment, OFFSET_RIGHT_HAND},
                             {BP_RIGHT_HAND_OVERALL, rightHandOverall, OFFSET_RIGHT_HAND},
                             {BP_LEFT_HAND, leftHand, OFFSET_LEFT_HAND},
                             {BP_LEFT_HAND_UNDERSKIN, leftHandUnderSkin, OFFSET_LEFT_HAND},
                             {BP_LEFT_HAND_EQUIPMENT, leftHandEquipment, OFFSET_LEFT_HAND},
                             {BP_LEFT_HAND_OVERALL, leftHandOverall, OFFSET_LEFT_HAND},
                             {BP_RIGHT_FOOT, rightFoot, OFFSET_RIGHT_FOOT},
                             {BP_RIGHT_FOOT_UNDERSKIN, rightFootUnderSkin, OFFSET_RIGHT_FOOT},
                             {BP_RIGHT_FOOT_EQUIPMENT, rightFootEquipment, OFFSET_RIGHT_FOOT},
                             {BP_RIGHT_FOOT_OVERALL, rightFootOverall, OFFSET_RIGHT_FOOT},
                             {BP_LEFT_FOOT, leftFoot, OFFSET_LEFT_FOOT},
                             {BP_LEFT_FOOT_UNDERSKIN, leftFootUnderSkin, OFFSET_LEFT_FOOT},
                             {BP_LEFT_FOOT_EQUIPMENT, leftFootEquipment, OFFSET_LEFT_FOOT},
                             {BP_LEFT_FOOT_OVERALL, leftFootOverall, OFFSET_LEFT_FOOT},
                             {BP_TORSO, torso, OFFSET_TORSO},
                             {BP_TORSO_UNDERSKIN, torsoUnderSkin, OFFSET_TORSO},
                             {BP_TORSO_EQUIPMENT, torsoEquipment, OFFSET_TORSO},
                             {BP_TORSO_OVERALL, torsoOverall, OFFSET_TORSO},
                             {BP_HEAD, head, OFFSET_HEAD},
                             {BP_HEAD_UNDERSKIN, headUnderSkin, OFFSET_HEAD},
                             {BP_HEAD_HAIR, headHair, OFFSET_HEAD},
                             {BP_HEAD_EQUIPMENT, headEquipment, OFFSET_HEAD},
                             {BP_HEAD_OVERALL, headOverall, OFFSET_HEAD},
                             {BP_RIGHT_OBJECT, rightObject, OFFSET_RIGHT_OBJECT},
                             {BP_LEFT_OBJECT, leftObject, OFFSET_LEFT_OBJECT},
                             {BP_PET, pet, OFFSET_PET},
                             {BP_COVER, cover, OFFSET_COVER},
                         });
}

// ---- equipment

void CharacterPuppet::SetEquipment(std::shared_ptr<Equipment> equipment,
                                   std::shared_ptr<Items> equipmentOverride) {
  _equipment = std::move(equipment);
  // Null equipment leaves the pictures drawn so far and the former overrides in place, and makes
  // updateEquipment do nothing.
  if (!_equipment) return;
  _equipmentOverride = std::move(equipmentOverride);
  updateEquipment();
}
void CharacterPuppet::updateEquipment() {
  if (!_equipment) return;
  auto shown = _equipment->getDisplayItems();
  // setItems may replace or append entries, so it works on a list made for this call and the
  // equipment keeps its own.
  Items items(shown.begin(), shown.end());
  setItems(items);
}

void CharacterPuppet::setItems(Items& itemList) {
  if (_equipmentOverride) Override(itemList, *_equipmentOverride);
  // Cleared because RemoveItems may destroy that picture; Place sets it again if a main-hand item
  // is shown.
  _mainhandAsset = nullptr;
  if (itemList.empty()) return;
  bool hair = true, headSkin = true;
  for (auto* item : itemList) {
    if (!item || item->assets().empty() || !IsShown(item->equipmentType())) continue;
    // Runs once for an item, ahead of its assets, so these stay together; a second item of the
    // same type clears the first one's pictures.
    RemoveItems(item->equipmentType());
    for (auto& asset : item->assets()) {
      Slot slot = FindSlot(GetKeyForAsset(asset, item->equipmentType()));
      if (!slot.node) continue;
      if (Slot skin = FindSlot(fmt::format("{}_{}", asset.bodyPart, SUBPART_SKIN)); skin.node)
        skin.node->SetActive(asset.showSkin);
      bool onHead = asset.bodyPart == BP_HEAD || item->equipmentType() == EquipmentRef::EQUIPMENT_TYPE_HEAD;
      // Head pictures decide on hair and skin, the last one handled having the final say;
      // accessories have none. If one asset has showHair false and a later one true, the hair
      // shows.
      if (onHead && item->equipmentType() != EquipmentRef::EQUIPMENT_TYPE_ACCESSORY) {
        hair = asset.showHair;
        headSkin = asset.showSkin;
      }
      Place(asset, item->equipmentType(), slot);
    }
  }
  ShowHair(hair);
  ShowHeadSkin(headSkin);
  // Parts are hidden only with loading enabled, but the timer below doesn't depend on that, since
  // RevealParts also raises ON_ENABLED.
  if (_enableLoading) {
    SetAllActiveGameObjects(false);
    ShowLoading(true);
    EnableSortingGroups(false);
  }
  auto& main = GameData::instance().main;
  if (main && main->coroutineTimer) main->coroutineTimer->AddTimer(this, REVEAL_DELAY, [this] { Reveal(); });
}

// Each takes the place of the first item of its type, or comes on top.
void CharacterPuppet::Override(Items& items, const Items& overrides) {
  for (auto* item : overrides) {
    if (!item) continue;
    // With no item of type 4 present, a first override of type 4 is appended and a second one of
    // that type then replaces it.
    auto same = std::ranges::find_if(
        items, [&](auto* other) { return other && other->equipmentType() == item->equipmentType(); });
    if (same == items.end()) {
      items.push_back(item);
    } else {
      *same = item;
    }
  }
}

bool CharacterPuppet::IsShown(int equipmentType) const {
  return equipmentType == EquipmentRef::EQUIPMENT_TYPE_HEAD        ? _showHelm
         : equipmentType == EquipmentRef::EQUIPMENT_TYPE_BODY      ? _showBody
         : equipmentType == EquipmentRef::EQUIPMENT_TYPE_ACCESSORY ? _showAccessory
                                                                   : true;
}

// A sprite stands on its slot by its own offset, which points down; a layout is at home there.
void CharacterPuppet::Place(const EquipmentAssetRef& asset, int equipmentType, const Slot& slot) {
  Object* placed = AssetLoader::GetGameObjectAsset(AssetURL::EQUIPMENT, asset.url, slot.node);
  if (!placed) return;
  // ChangeSortingLayerForEquipment finds the picture again by this name, and RemoveItems by the
  // type noted below.
  placed->name = GetAssetKey(equipmentType, asset.url);
  placedItems.push_back({equipmentType, placed});
  if (AssetURL::IsPrefab(asset.url)) {
    placed->SetLocalPosition({});
    placed->SetLocalScale(1);
    placed->SetLocalRotation({});
  } else {
    // An asset offset of (10, 20) moves the picture by +10 and -20 times offsetDivider, which is a
    // factor here in spite of its name.
    Vector2 at = slot.offset + Vector2(asset.offset.x, -asset.offset.y) * Slot::offsetDivider;
    placed->SetLocalPosition({at.x, at.y, 0});
    placed->SetLocalScale(Slot::scale);
  }
  if (equipmentType == EquipmentRef::EQUIPMENT_TYPE_MAINHAND) _mainhandAsset = placed;
  if (equipmentType == EquipmentRef::EQUIPMENT_TYPE_PET) ScaleParticles(placed, object()->localScale().x);
}

void CharacterPuppet::RemoveItems(int equipmentType) {
  std::erase_if(placedItems, [&](auto& item) {
    if (item.equipmentType != equipmentType) return false;
    if (item.object) item.object->Destroy();
    return true;
  });
}

// Particles know no scale of their object.
void CharacterPuppet::ScaleParticles(Object* root, float scale) {
  // Values are multiplied in place, so this must run only once on a newly made object; a second
  // run would scale them again.
  for (auto* particles : root->GetAllBelow<ParticleSystem>()) {
    for (Vector2* range : {&particles->startSize, &particles->gravity, &particles->startSpeed})
      *range = {range->y * scale, range->y * scale};
    particles->shapePosition = particles->shapePosition * scale;
    particles->shapeScale = particles->shapeScale * scale;
    particles->shapeRadius *= scale / 100;
  }
}

std::string CharacterPuppet::GetKeyForAsset(const EquipmentAssetRef& asset, int equipmentType) {
  constexpr Name layered[] = {BP_HEAD, BP_TORSO, BP_RIGHT_HAND, BP_LEFT_HAND, BP_RIGHT_FOOT, BP_LEFT_FOOT};
  const std::string& part = asset.bodyPart;
  if (part == BP_BACK) return std::string(BP_BACK_EQUIPMENT);
  if (std::ranges::find(layered, part) == std::end(layered)) return part;
  bool overall = equipmentType == EquipmentRef::EQUIPMENT_TYPE_ACCESSORY;
  // underSkin outranks the type: an accessory on BP_HEAD goes to SUBPART_OVERALL, but to
  // SUBPART_UNDERSKIN when the flag is set.
  Name layer = asset.underSkin ? SUBPART_UNDERSKIN : overall ? SUBPART_OVERALL : SUBPART_EQUIPMENT;
  return fmt::format("{}_{}", part, layer);
}
std::string CharacterPuppet::GetAssetKey(int equipmentType, std::string_view url) {
  // Type 3 with "a.png" gives "asset_3_a.png", so the same picture worn as another type has
  // another name.
  return fmt::format("asset_{}_{}", equipmentType, url);
}

// ---- loading

void CharacterPuppet::EnableSortingGroups(bool enable) {
  for (auto* group : object()->GetAllBelow<SortingGroup>(true)) group->SetEnabled(enable);
}

// No routine: that would end with a hero who is put away meanwhile, and leave it without parts for good.
void CharacterPuppet::Reveal() {
  EnableSortingGroups(true);
  // An object that is not running gets its parts at once, with no delayed call and no ON_ENABLED.
  if (!running()) return RevealParts();
  CallLater("RevealParts", 0.1f);
}

void CharacterPuppet::RevealParts() {
  SetAllActiveGameObjects(true);
  if (_enableLoading) ShowLoading(false);
  if (running()) ON_ENABLED.Raise();
}

void CharacterPuppet::SetAllActiveGameObjects(bool active) {
  for (auto& part : {rightObject, leftObject, pet, cover, back, rightHand, leftHand, torso, head, leftFoot})
    part->SetActive(active);
  hidden = !active;
  // Same rule as in ShowLeg: the right foot is active only while the parts are shown and the leg
  // is wanted, so a rider's hidden leg stays hidden after the reveal.
  rightFoot->SetActive(active && _showLeg);
}

void CharacterPuppet::ShowLeg(bool show) {
  _showLeg = show;
  rightFoot->SetActive(show && !hidden);
}

// ---- motion

void CharacterPuppet::PlayAnimation(AnimationSequence sequence) {
  PlayAnimation(std::string(sequenceNames[sequence]));
}
void CharacterPuppet::PlayAnimation(const std::string& name) {
  currentSequence = GetSequenceByName(name);
  // Also restarts what ToggleRecursivelyAnimatorStatus turned off, nested animators and particle
  // emission included.
  if (!animator->enabled()) ToggleRecursivelyAnimatorStatus(true);
  animator->Play(name);
}

CharacterPuppet::AnimationSequence CharacterPuppet::GetSequenceByName(std::string_view name) {
  auto found = std::ranges::find(sequenceNames, name);
  // The index in sequenceNames is the enum's value, so both must keep the same order. A name not
  // found counts as trigger, though PlayAnimation still plays it by name.
  return found == std::end(sequenceNames) ? trigger : AnimationSequence(found - sequenceNames);
}

void CharacterPuppet::ToggleRecursivelyAnimatorStatus(bool enable) {
  animator->SetEnabled(enable);
  for (auto* below : object()->GetAllBelow<Animator>()) below->SetEnabled(enable);
  for (auto* particles : object()->GetAllBelow<ParticleSystem>()) particles->emission = enable;
}

// Whoever plays the hero, or the beast that it rides, tells of the blow.
void CharacterPuppet::OnTrigger() {
  if (auto* player = object()->GetAbove<SWFAsset>()) player->ANIMATION_TRIGGER.Raise(player);
}

// ---- what shows, and where

void CharacterPuppet::HideMaskedElements() {
  // Entries may be empty, as RemoveItems destroys pictures that were collected in Show.
  for (auto& sprite : _childRenderers)
    if (sprite && sprite->maskMode == MaskMode::Inside) sprite->object()->SetActive(false);
  for (auto* mask : object()->GetAllBelow<SpriteMask>(true)) mask->object()->SetActive(false);
}

void CharacterPuppet::ShowCharacter(bool show) {
  // Switches the drawing and not the objects, so parts that are inactive for loading or riding
  // stay as they are.
  for (auto* drawable : object()->GetAllBelow<Drawable>(true)) drawable->SetEnabled(show);
}

void CharacterPuppet::ChangeLayer(std::string_view sortingLayer) {
  for (auto* sprite : object()->GetAllBelow<SpriteRenderer>(true)) sprite->sortingLayer = sortingLayer;
}
void CharacterPuppet::ChangeSortingLayer(int newLayer) {
  // Keeps the last two digits: 305 with a newLayer of 200 becomes 205, and a later call with 400
  // makes it 405. Layers given in hundreds therefore preserve the order of sprites that shared a
  // hundred.
  for (auto* sprite : object()->GetAllBelow<SpriteRenderer>(true))
    if (sprite->enabled()) sprite->sortingOrder = newLayer + sprite->sortingOrder % 100;
}

void CharacterPuppet::ChangeSortingLayerForEquipment(int newLayer) {
  if (!_equipment) return;
  for (auto* item : _equipment->getDisplayItems()) {
    if (!item) continue;
    for (auto& asset : item->assets()) {
      Slot slot = FindSlot(asset.bodyPart);
      auto* sprite = slot.node ? slot.node->Get<SpriteRenderer>() : nullptr;
      if (!sprite) continue;
      auto children = slot.node->childList();  // by the whole name: that of a picture may look like a path
      auto placed = std::ranges::find(children, GetAssetKey(item->equipmentType(), asset.url), &Object::name);
      // An item that IsShown refused, such as a hidden helmet, has no picture here and must leave
      // the slot's order alone.
      if (placed == children.end()) continue;
      sprite->sortingOrder += newLayer + slot.sortingLayer();
      // Comes after the slot's own change because SortBefore reads the slot's new order.
      SortBefore(*sprite, *placed);
    }
  }
}

}  // namespace stelmaran
