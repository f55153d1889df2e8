/*
 * Dresses the rig of a hero and runs its motion. Show takes the settings and hands the equipment
 * to SetEquipment, from where updateEquipment and setItems put the assets on the rig:
 * GetKeyForAsset names the slot, FindSlot finds its node, and Place loads the asset there and
 * notes it in placedItems for RemoveItems. With loading on, the parts stay hidden until a timer
 * calls Reveal, and RevealParts raises ON_ENABLED once they are out. The flags hidden and _showLeg
 * together decide on the right foot, which a mount may hide.
 */
#include "ui/hero/drawing/CharacterPuppet.h"

#include "core/Util.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteMask.h"
#include "items/Equipment.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "startup/assets/AssetLoader.h"
#include "startup/assets/SWFAsset.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float UNIT = 0.01f;      // of the rig: a pixel
constexpr int REVEAL_DELAY = 400;  // in milliseconds

}  // namespace

// Case doesn't matter: "F" and "f" are female, "n" is neutral, and anything else, an empty text
// too, is male.
CharacterPuppet::Gender CharacterPuppet::ParseGenderFromString(std::string_view text) {
  std::string letter = Util::ToLower(text);
  return letter == "f" ? Gender::FEMALE : letter == "n" ? Gender::NEUTRAL : Gender::MALE;
}

void CharacterPuppet::OnCreated() { ShowLoading(false); }

void CharacterPuppet::Show(const CharacterPuppetInfo& info) {
  _enableLoading = info.enableLoading;
  _showHelm = info.showHelm;
  _showBody = info.showBody;
  _showAccessory = info.showAccessory;
  // Multiplies the scale that the rig has: 2 on a rig of 1.5 gives 3, and a second Show multiplies
  // again.
  object()->SetLocalScale(object()->localScale() * info.scale);
  SetEquipment(info.equipment, info.equipmentOverride);
  // Gathered after SetEquipment, so that the sprites of items just placed are among them for
  // HideMaskedElements.
  auto sprites = object()->GetAllBelow<SpriteRenderer>(true);
  _childRenderers.assign(sprites.begin(), sprites.end());
}

// Looks a name up in the table, case included. An unknown name gives an empty Slot, so callers
// test its node before they use it.
CharacterPuppet::Slot CharacterPuppet::FindSlot(std::string_view name) const {
  using P = CharacterPuppet;
  constexpr Vector2 back{0, 0.02f}, torso{0, 0.01f}, head{0.02f, -0.07f};
  constexpr Vector2 rightHand{-0.005f, 0.04f}, leftHand{0.005f, 0.045f};
  constexpr Vector2 rightFoot{-0.005f, 0.03f}, leftFoot{0.005f, 0.03f};
  static constexpr struct {
    std::string_view name;
    Part P::*node;
    Vector2 offset;
  } slots[] = {
      {"back", &P::back, back},
      {"back_equipment", &P::backEquipment, back},
      {"rightHand", &P::rightHand, rightHand},
      {"rightHand_underSkin", &P::rightHandUnderSkin, rightHand},
      {"rightHand_skin", &P::rightHandSkin, {}},
      {"rightHand_equipment", &P::rightHandEquipment, rightHand},
      {"rightHand_overall", &P::rightHandOverall, rightHand},
      {"rightObject", &P::rightObject, {}},
      {"rightFoot", &P::rightFoot, rightFoot},
      {"rightFoot_underSkin", &P::rightFootUnderSkin, rightFoot},
      {"rightFoot_skin", &P::rightFootSkin, {}},
      {"rightFoot_equipment", &P::rightFootEquipment, rightFoot},
      {"rightFoot_overall", &P::rightFootOverall, rightFoot},
      {"leftFoot", &P::leftFoot, leftFoot},
      {"leftFoot_underSkin", &P::leftFootUnderSkin, leftFoot},
      {"leftFoot_skin", &P::leftFootSkin, {}},
      {"leftFoot_equipment", &P::leftFootEquipment, leftFoot},
      {"leftFoot_overall", &P::leftFootOverall, leftFoot},
      {"torso", &P::torso, torso},
      {"torso_underSkin", &P::torsoUnderSkin, torso},
      {"torso_skin", &P::torsoSkin, {}},
      {"torso_equipment", &P::torsoEquipment, torso},
      {"torso_overall", &P::torsoOverall, torso},
      {"head", &P::head, head},
      {"head_underSkin", &P::headUnderSkin, head},
      {"head_skin", &P::headSkin, {}},
      {"head_equipment", &P::headEquipment, head},
      {"head_hair", &P::headHair, head},
      {"head_overall", &P::headOverall, head},
      {"leftHand", &P::leftHand, leftHand},
      {"leftHand_underSkin", &P::leftHandUnderSkin, leftHand},
      {"leftHand_skin", &P::leftHandSkin, {}},
      {"leftHand_equipment", &P::leftHandEquipment, leftHand},
      {"leftHand_overall", &P::leftHandOverall, leftHand},
      {"pet", &P::pet, {}},
      {"leftObject", &P::leftObject, {}},
      {"cover", &P::cover, {}},
  };
  auto slot = std::ranges::find(slots, name, [](auto& s) { return s.name; });
  // The table holds pointers to members, not nodes, so one static copy serves every puppet;
  // this->* picks the node of this one.
  return slot == std::end(slots) ? Slot{} : Slot{(this->*slot->node).get(), slot->offset};
}

void CharacterPuppet::SetEquipment(std::shared_ptr<Equipment> equipment,
                                   std::shared_ptr<Items> equipmentOverride) {
  _equipment = std::move(equipment);
  if (!_equipment) return;
  _equipmentOverride = std::move(equipmentOverride);
  updateEquipment();
}
void CharacterPuppet::updateEquipment() {
  auto shown = _equipment->getDisplayItems();
  Items items(shown.begin(), shown.end());
  setItems(items);
}

void CharacterPuppet::setItems(Items& itemList) {
  if (_equipmentOverride) Override(itemList, *_equipmentOverride);
  _mainhandAsset = nullptr;
  if (itemList.empty()) return;
  bool hair = true, headSkin = true;
  for (auto* item : itemList) {
    if (!item || item->assets().empty() || !IsShown(item->equipmentType())) continue;
    // Once per item and before its assets: an item may have several, and clearing inside the loop
    // below would destroy those just placed. Of two items of one type, the later one stays.
    RemoveItems(item->equipmentType());
    for (auto& asset : item->assets()) {
      Slot slot = FindSlot(GetKeyForAsset(asset, item->equipmentType()));
      if (!slot.node) continue;
      // A part without a skin, such as "pet", finds no "pet_skin" in the table and skips this.
      if (Slot skin = FindSlot(asset.bodyPart + "_skin"); skin.node) skin.node->SetActive(asset.showSkin);
      // Hair and head skin follow the last head asset that has a slot; an accessory on the head
      // has no say. With no such asset both stay true.
      bool onHead = asset.bodyPart == "head" || item->equipmentType() == EquipmentRef::EQUIPMENT_TYPE_HEAD;
      if (onHead && item->equipmentType() != EquipmentRef::EQUIPMENT_TYPE_ACCESSORY) {
        hair = asset.showHair;
        headSkin = asset.showSkin;
      }
      Place(asset, item->equipmentType(), slot);
    }
  }
  ShowHair(hair);
  ShowHeadSkin(headSkin);
  if (_enableLoading) {
    SetAllActiveGameObjects(false);
    ShowLoading(true);
  }
  auto& main = GameData::instance().main;
  // Timed with loading off too: the parts are then in view all along, and Reveal still follows.
  // With loading on, these 400 ms and the 0.1 s in RevealParts keep them hidden for about half a
  // second.
  if (main && main->coroutineTimer) main->coroutineTimer->AddTimer(this, REVEAL_DELAY, [this] { Reveal(); });
}

// Each takes the place of the first item of its type, or comes on top.
void CharacterPuppet::Override(Items& items, const Items& overrides) {
  // Items of types 1 and 3 with overrides of types 3 and 5 become 1, the new 3 and 5. Null entries
  // are passed over on both sides.
  for (auto* item : overrides) {
    if (!item) continue;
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
  placed->name = GetAssetKey(equipmentType, asset.url);
  // RemoveItems finds the object by this entry; without it the object would stay on the rig after
  // a change of items.
  placedItems.push_back({equipmentType, placed});
  if (AssetURL::IsPrefab(asset.url)) {
    placed->SetLocalPosition({});
    placed->SetLocalScale(1);
    placed->SetLocalRotation({});
  } else {
    // Turns the asset's y round and its pixels into rig units: on the back slot (0, 0.02), an
    // offset of (10, 5) gives x = 0.1 and y = 0.02 - 0.05 = -0.03.
    Vector2 at = slot.offset + Vector2(asset.offset.x, -asset.offset.y) * UNIT;
    placed->SetLocalPosition({at.x, at.y, 0});
    placed->SetLocalScale(UNIT);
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
  for (auto* particles : root->GetAllBelow<ParticleSystem>()) {
    for (Vector2* range : {&particles->startSize, &particles->gravity, &particles->startSpeed})
      *range = {range->y * scale, range->y * scale};
    particles->shapePosition = particles->shapePosition * scale;
    particles->shapeScale = particles->shapeScale * scale;
    particles->shapeRadius *= scale / 100;
  }
}

// Names the slot for an asset. underSkin counts before the type: an accessory on "torso" goes to
// "torso_underSkin" with it and to "torso_overall" without, while other items get
// "torso_equipment". A part outside the list, such as "pet", is its own slot name.
std::string CharacterPuppet::GetKeyForAsset(const EquipmentAssetRef& asset, int equipmentType) {
  constexpr std::string_view covered[] = {"head", "torso", "rightHand", "leftHand", "rightFoot", "leftFoot"};
  const std::string& part = asset.bodyPart;
  if (part == "back") return "back_equipment";
  if (std::ranges::find(covered, part) == std::end(covered)) return part;
  return part + (asset.underSkin                                           ? "_underSkin"
                 : equipmentType == EquipmentRef::EQUIPMENT_TYPE_ACCESSORY ? "_overall"
                                                                           : "_equipment");
}
std::string CharacterPuppet::GetAssetKey(int equipmentType, std::string_view url) {
  return fmt::format("asset_{}_{}", equipmentType, url);
}

// ---- loading

void CharacterPuppet::Reveal() {
  if (running()) {
    StartRoutine(RevealParts());
  } else {
    SetAllActiveGameObjects(true);
    ShowLoading(false);
  }
}

Routine CharacterPuppet::RevealParts() {
  co_await Seconds(0.1);
  SetAllActiveGameObjects(true);
  ShowLoading(false);
  // Raised last, so that listeners find the parts active: CharacterDisplay measures its bounds on
  // this.
  ON_ENABLED.Raise();
}

void CharacterPuppet::SetAllActiveGameObjects(bool active) {
  for (auto& part : {rightObject, leftObject, pet, cover, back, rightHand, leftHand, torso, head, leftFoot})
    part->SetActive(active);
  hidden = !active;
  // Apart from the rest, because a mount may have hidden the leg and revealing must not bring it
  // back. In turn, hidden keeps ShowLeg from showing the foot during loading.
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
  // An unknown name is noted as trigger, yet the animator is still asked to play it.
  currentSequence = GetSequenceByName(name);
  if (!animator->enabled()) ToggleRecursivelyAnimatorStatus(true);
  animator->Play(name);
}

// The place of a name in sequenceNames is its enum value, so the two must keep the same order.
CharacterPuppet::AnimationSequence CharacterPuppet::GetSequenceByName(std::string_view name) {
  auto found = std::ranges::find(sequenceNames, name);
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
  for (auto& sprite : _childRenderers)
    if (sprite && sprite->maskMode == MaskMode::Inside) sprite->object()->SetActive(false);
  for (auto* mask : object()->GetAllBelow<SpriteMask>(true)) mask->object()->SetActive(false);
}

void CharacterPuppet::ShowCharacter(bool show) {
  for (auto* drawable : object()->GetAllBelow<Drawable>(true)) drawable->SetEnabled(show);
}

void CharacterPuppet::ChangeLayer(std::string_view sortingLayer) {
  for (auto* sprite : object()->GetAllBelow<SpriteRenderer>(true)) sprite->sortingLayer = sortingLayer;
}
// Swaps the hundreds and keeps the order within them: 312 with a newLayer of 500 becomes 512. Give
// multiples of 100, or part of newLayer is taken for the sprite's own order next time.
void CharacterPuppet::ChangeSortingLayer(int newLayer) {
  for (auto* sprite : object()->GetAllBelow<SpriteRenderer>(true))
    if (sprite->enabled()) sprite->sortingOrder = newLayer + sprite->sortingOrder % 100;
}
void CharacterPuppet::ChangeSortingLayerForEquipment(int) {}

}  // namespace stelmaran
