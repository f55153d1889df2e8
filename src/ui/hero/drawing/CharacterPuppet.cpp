#include "ui/hero/drawing/CharacterPuppet.h"

#include "core/Util.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteMask.h"
#include "startup/GameData.h"
#include "startup/Main.h"

namespace stelmaran {

using namespace engine;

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
  object()->SetLocalScale(object()->localScale() * info.scale);
  SetEquipment(info.equipment, info.equipmentOverride);
  auto sprites = object()->GetAllBelow<SpriteRenderer>(true);
  _childRenderers.assign(sprites.begin(), sprites.end());
}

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
  return slot == std::end(slots) ? Slot{} : Slot{(this->*slot->node).get(), slot->offset};
}

void CharacterPuppet::SetEquipment(std::shared_ptr<Equipment> equipment,
                                   std::shared_ptr<Items> equipmentOverride) {
  _equipment = std::move(equipment);
  if (!_equipment) return;
  _equipmentOverride = std::move(equipmentOverride);
  updateEquipment();
}
void CharacterPuppet::updateEquipment() {}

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
  ON_ENABLED.Raise();
}

void CharacterPuppet::SetAllActiveGameObjects(bool active) {
  for (auto& part : {rightObject, leftObject, pet, cover, back, rightHand, leftHand, torso, head, leftFoot})
    part->SetActive(active);
  hidden = !active;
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
  if (!animator->enabled()) ToggleRecursivelyAnimatorStatus(true);
  animator->Play(name);
}

CharacterPuppet::AnimationSequence CharacterPuppet::GetSequenceByName(std::string_view name) {
  auto found = std::ranges::find(sequenceNames, name);
  return found == std::end(sequenceNames) ? trigger : AnimationSequence(found - sequenceNames);
}

void CharacterPuppet::ToggleRecursivelyAnimatorStatus(bool enable) {
  animator->SetEnabled(enable);
  for (auto* below : object()->GetAllBelow<Animator>()) below->SetEnabled(enable);
  for (auto* particles : object()->GetAllBelow<ParticleSystem>()) particles->emission = enable;
}

void CharacterPuppet::OnTrigger() {}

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
void CharacterPuppet::ChangeSortingLayer(int newLayer) {
  for (auto* sprite : object()->GetAllBelow<SpriteRenderer>(true))
    if (sprite->enabled()) sprite->sortingOrder = newLayer + sprite->sortingOrder % 100;
}
void CharacterPuppet::ChangeSortingLayerForEquipment(int) {}

}  // namespace stelmaran
