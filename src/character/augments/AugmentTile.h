#pragma once
#include "character/slots/SlotTile.h"
#include "character/slots/SlotWindows.h"

namespace stelmaran {

class AugmentData;
class Augments;
class FamiliarRef;

// What tiles and windows alike do with a slot of one of the hero's familiars.
struct AugmentSlot {
  std::shared_ptr<AugmentData> augment() const;
  void ShowChangeableAugments(Object* parent = nullptr) const;  // or identifies, when none would fit
  void DoCreate() const;                                        // lists the items to identify
  // None empties it. `then` follows once the hero's augments have changed.
  void DoAugmentEquip(const AugmentData* augment, std::function<void()> then = {}) const;
  void Fill(const AugmentData* augment) const;  // the same, and the list and the options close

  const FamiliarRef* familiarRef = nullptr;
  int slot = -1;  // -1: none in particular
};

// One of a familiar's six places for augments, in the frame of its slot. It follows the set by itself.
//   tile->LoadDetails({familiar, 2}, augments, AugmentTile::Use::Change);
class AugmentTile : public SlotTile {
 public:
  // A click changes what sits there, by options, list or identifying, or only raises SELECT.
  enum class Use { Look, Change, Select };
  void LoadDetails(const AugmentSlot& place, std::shared_ptr<Augments> set, Use use);
  void OverrideAugmentBG(int frameSlot);
  std::shared_ptr<AugmentData> augmentData() const;
  bool locked() const;  // for the hero who plays

  engine::Event<int> SELECT;  // with its slot, unless that is locked

 private:
  void Refresh();
  void DoSelected() override;

  engine::Ref<engine::Image> frame, frameColor;
  std::shared_ptr<Augments> augments;
  const FamiliarRef* familiarRef = nullptr;
  Use use = Use::Look;
  COMPONENT(AugmentTile, SlotTile, (frame, "Background"), (frameColor, "ItemIconColor"))
};

// For a filled slot: view, switch, remove.
class AugmentOptionsWindow : public SlotOptionsWindow {
 public:
  static AugmentOptionsWindow* New(WindowGenerator& windows, const FamiliarRef* familiar, int slot);
  void LoadDetails(AugmentSlot place);

  AugmentSlot target;

 private:
  void UpdateButtons();
  COMPONENT(AugmentOptionsWindow, SlotOptionsWindow)
};

// Asks into which of a familiar's slots an augment is to go. Its opener closes it.
class AugmentSlotSelectWindow : public SlotChoiceWindow {
 public:
  static AugmentSlotSelectWindow* New(WindowGenerator& windows, std::shared_ptr<AugmentData> augment,
                                      const FamiliarRef* familiar);
  void LoadDetails(std::shared_ptr<AugmentData> augment, const FamiliarRef* familiar);

  engine::Event<AugmentSlot> SELECT;

 private:
  COMPONENT(AugmentSlotSelectWindow, SlotChoiceWindow)
};

}  // namespace stelmaran
