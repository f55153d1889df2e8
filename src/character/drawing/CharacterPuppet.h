#pragma once
#include "character/model/others/BodyParts.h"
#include "character/model/others/CharacterPuppetInfo.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"

namespace stelmaran {

struct EquipmentAssetRef;

// A hero as a jointed figure of layered sprites: a layout of part nodes, into which the pictures of the
// equipment go. It is drawn once; whoever sees the equipment change makes a new one.
class CharacterPuppet : public engine::Component, public BodyParts {
 public:
  using Gender = stelmaran::Gender;
  using Items = CharacterPuppetInfo::Items;
  // Also the names of the rig's clips. Attacks call OnTrigger at the moment of the hit.
  enum AnimationSequence : int {
    idle,
    walk,
    attack1,
    attack2,
    attackAOE,
    attack4,
    attackStaff1,
    attackStaff2,
    attackStaff3,
    attackBow1,
    attackBow2,
    attackBow3,
    attackCrossbow1,
    attackCrossbow2,
    attackGun1,
    hit,
    fishingCastingStart,
    fishingCastingIdle,
    fishingCast,
    fishingCatchingStart,
    fishingCatchingIdle,
    trigger,
  };
  // clang-format off
  static constexpr std::string_view sequenceNames[] = {
      "idle", "walk", "attack1", "attack2", "attackAOE", "attack4", "attackStaff1", "attackStaff2",
      "attackStaff3", "attackBow1", "attackBow2", "attackBow3", "attackCrossbow1", "attackCrossbow2",
      "attackGun1", "hit", "fishingCastingStart", "fishingCastingIdle", "fishingCast", "fishingCatchingStart",
      "fishingCatchingIdle", "trigger"};
  // clang-format on

  engine::Event<> ON_ENABLED;  // the parts show, after loading

  static Gender ParseGenderFromString(std::string_view text) { return ParseGender(text); }
  virtual void SetCharacterPuppet(const CharacterPuppetInfo& info) = 0;  // throws for the other kind's info
  virtual void ShowHair(bool show) = 0;
  virtual void ShowHeadSkin(bool show) = 0;
  virtual void SetGender(Gender gender) { _genre = gender; }

  // ---- Equipment
  void SetEquipment(std::shared_ptr<Equipment> equipment, std::shared_ptr<Items> equipmentOverride);
  void updateEquipment();
  void setItems(Items& itemList);                                 // the overrides go into the list
  static void ScaleParticles(engine::Object* root, float scale);  // all below it, once
  static std::string GetKeyForAsset(const EquipmentAssetRef& asset, int equipmentType);
  static std::string GetAssetKey(int equipmentType, std::string_view url);
  engine::Object* mainHandAsset() const { return _mainhandAsset.get(); }
  engine::Object* petAsset() const { return pet.get(); }

  // ---- Motion
  void PlayAnimation(AnimationSequence sequence);
  void PlayAnimation(const std::string& name);
  static AnimationSequence GetSequenceByName(std::string_view name);  // trigger, when none has it
  void StopAllAnimations() { ToggleRecursivelyAnimatorStatus(false); }
  void ToggleRecursivelyAnimatorStatus(bool enable);  // the particles stop, too

  // ---- What shows, and where
  void HideMaskedElements();
  void ShowLeg(bool show);  // the one behind a mount
  void ShowShadow(bool show) { shadow->SetActive(show); }
  void ShowLoading(bool show) { loading->SetActive(show); }
  void SetAllActiveGameObjects(bool active);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Gender gender() const { return _genre; }
  void OnEquipmentChange() {}  // the screens make a new hero instead
  std::string_view label() const { return sequenceNames[currentSequence]; }
  void ShowCharacter(bool show);
  void ChangeLayer(std::string_view sortingLayer);
  void ChangeSortingLayer(int newLayer);              // orders within the rig are kept
  void ChangeSortingLayerForEquipment(int newLayer);  // of what lies on a slot with a sprite of its own

 protected:
  using Part = engine::Ref<engine::Object>;
  // A node that takes pictures, and where on it they stand.
  struct CharacterPuppetEquipmentRef {
    static constexpr float offsetDivider = 0.01f, scale = 0.01f;  // a pixel, in the rig's units
    engine::Object* node = nullptr;                               // none: the rig has no such slot
    engine::Vector2 offset;
    int sortingLayer() const;  // the order of its group, else of its sprite
  };
  using Slot = CharacterPuppetEquipmentRef;
  struct NamedSlot {
    std::string_view name;
    const Part& node;
    engine::Vector2 offset = {};
  };
  static Slot FindAmong(std::string_view name, std::initializer_list<NamedSlot> slots);

  // A kind of hero adds its own slots to these. Its SetCharacterPuppet takes the info As its own kind, puts
  // on its looks and ends with Show.
  virtual Slot FindSlot(std::string_view name) const;
  template <class Info>
  const Info& As(const CharacterPuppetInfo& info) const {
    auto* own = dynamic_cast<const Info*>(&info);
    if (!own) Refuse(info);
    return *own;
  }
  void Show(const CharacterPuppetInfo& info);

  void OnCreated() override;

 private:
  void OnTrigger();  // called by the clips
  [[noreturn]] void Refuse(const CharacterPuppetInfo& info) const;

  struct PlacedItem {
    int equipmentType;
    engine::Ref<engine::Object> object;
  };
  static void Override(Items& items, const Items& overrides);
  bool IsShown(int equipmentType) const;
  void Place(const EquipmentAssetRef& asset, int equipmentType, const Slot& slot);
  void RemoveItems(int equipmentType);
  void EnableSortingGroups(bool enable);
  void Reveal();
  void RevealParts();

  Gender _genre = Gender::MALE;
  AnimationSequence currentSequence = idle;
  bool _showHelm = true, _showBody = true, _showAccessory = true, _enableLoading = true;
  bool _showLeg = true, hidden = false;  // hidden: the parts, until all of them are there
  std::vector<engine::Ref<engine::SpriteRenderer>> _childRenderers;
  std::shared_ptr<Equipment> _equipment;
  std::shared_ptr<Items> _equipmentOverride;
  std::vector<PlacedItem> placedItems;
  engine::Ref<engine::Object> _mainhandAsset;

 protected:
  Part shadow, back, backEquipment;
  Part rightHand, rightHandUnderSkin, rightHandEquipment, rightHandOverall, rightObject;
  Part leftHand, leftHandUnderSkin, leftHandEquipment, leftHandOverall, leftObject;
  Part rightFoot, rightFootUnderSkin, rightFootEquipment, rightFootOverall;
  Part leftFoot, leftFootUnderSkin, leftFootEquipment, leftFootOverall;
  Part torso, torsoUnderSkin, torsoEquipment, torsoOverall;
  Part head, headUnderSkin, headEquipment, headHair, headOverall;
  Part pet, cover, loading;
  Part rightHandSkin, leftHandSkin, rightFootSkin, leftFootSkin, torsoSkin, headSkin;
  engine::Ref<engine::Animator> animator;

  COMPONENT(CharacterPuppet, Component, shadow, back, backEquipment, rightHand, rightHandUnderSkin,
            rightHandEquipment, rightHandOverall, rightObject, leftHand, leftHandUnderSkin, leftHandEquipment,
            leftHandOverall, leftObject, rightFoot, rightFootUnderSkin, rightFootEquipment, rightFootOverall,
            leftFoot, leftFootUnderSkin, leftFootEquipment, leftFootOverall, torso, torsoUnderSkin,
            torsoEquipment, torsoOverall, head, headUnderSkin, headEquipment, headHair, headOverall, pet,
            cover, rightHandSkin, leftHandSkin, rightFootSkin, leftFootSkin, torsoSkin, headSkin, loading,
            animator, OnTrigger, RevealParts)
};

}  // namespace stelmaran
