#pragma once
#include "assets/Asset.h"
#include "character/drawing/CharacterPuppet.h"
#include "engine/draw/SpriteMask.h"

namespace stelmaran {

// A hero that can be put anywhere: its rig, and its mount below it.
class CharacterDisplay : public Asset {
 public:
  static constexpr float Y_POS_DEFAULT_PUPPET = 63, Y_POS_DUNGEON_PUPPET = 42;  // above the ground

  // Of that kind, still without its looks: SetCharacterDisplay gives it those.
  static CharacterDisplay* New(WindowGenerator& windows, const CharacterPuppetInfo& info);

  engine::Event<> BOUNDS_UPDATED;  // it may have another size

  void SetCharacterDisplay(const CharacterPuppetInfo& puppetInfo);
  void SetMount(std::shared_ptr<Mounts> mounts);
  void UpdateMount();  // by itself, whenever the hero rides another or it looks different
  bool hasMountEquipped() const { return bool(_mount); }
  void ResetPosition();  // of the rider, on the seat

  void SetLocalPosition(engine::Vector3 position) { object()->SetLocalPosition(position); }
  void HideMaskedElements() { _characterPuppet->HideMaskedElements(); }

  CharacterPuppet* characterPuppet() const { return _characterPuppet.get(); }
  engine::Object* mainhandAsset() const { return _characterPuppet->mainHandAsset(); }
  engine::Object* petAsset() const { return _characterPuppet->petAsset(); }
  // Of the figure, or of its mount, in the world.
  engine::Rect GetChildRenderersBounds() const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void ConvertToIcon(int sortingLayer, engine::Object* parent);  // within a frame of its own
  // What other assets can do and a hero can't. The first does nothing, the others throw.
  void SetEquipmentVisibility(const EquipmentRef*, bool) {}
  [[noreturn]] void convertToIcon(bool center, float scale);
  [[noreturn]] void remove();
  engine::Rect bounds() const { return _bounds; }  // of the figure, or of its mount, in the world

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void StandUp();
  bool placeholderExists();  // the mount has a seat; the rig then sits down on it

  engine::Ref<CharacterPuppet> _characterPuppet;
  engine::Ref<engine::Object> _loading;
  std::vector<engine::Ref<engine::SpriteMask>> iconMasks;
  std::shared_ptr<Mounts> _mounts;
  engine::Ref<engine::Object> _mount;
  engine::Vector3 standing, cPuppetScale;  // of the rig, on its own feet
  engine::Rect _bounds;

  COMPONENT(CharacterDisplay, Asset, (_characterPuppet, "characterPuppet?"), (_loading, "loading?"),
            iconMasks, ResetPosition)
};

// Marks a hero that stands in a window.
class UICharacter : public engine::Component {
  COMPONENT(UICharacter, Component)
};

}  // namespace stelmaran
