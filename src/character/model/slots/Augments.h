#pragma once
#include "character/model/slots/AugmentBook.h"
#include "data/records/BaseModelData.h"
#include "engine/core/Event.h"
#include "net/ServerObject.h"

namespace stelmaran {

class FamiliarRef;
class FamiliarStable;

// An owned augment, with what the server has rolled for it and where it sits. News change it in place.
class AugmentData : public BaseModelData, public engine::Mortal {
 public:
  using List = std::vector<std::shared_ptr<AugmentData>>;

  AugmentData(int64_t uid, const AugmentRef* augmentRef) : uid(uid), augmentRef(augmentRef) {}
  static std::shared_ptr<AugmentData> fromServerObject(
      const ServerObject& params);  // none of an unknown kind
  static List listFromServerObject(const ServerObject& params);

  void copyData(const AugmentData& other);
  void setData(const FamiliarRef* familiar, int familiarSlot);
  void clearData() { setData(nullptr, -1); }
  int familiarID() const;  // -1 without one
  bool equipped() const { return familiarRef && slot >= 0; }

  // Every boarded copy of its familiar makes it one rank stronger.
  int getRankMax() const;
  int getRank(const FamiliarStable* stable) const;
  GameModifiers getGameModifiers(int rank) const;

  const ItemRef* itemRef() const override { return augmentRef; }
  int type() const override { return ItemRef::ITEM_TYPE_AUGMENT; }

  engine::Event<> OnChange;
  const int64_t uid;
  const AugmentRef* const augmentRef;  // never none
  AugmentModifierRef::List modifiers;
  const FamiliarRef* familiarRef = nullptr;
  int slot = -1;  // while it sits nowhere
  int rerolls = 0;
};

// All the augments of a hero, whether a familiar wears them or not.
class Augments : public engine::Mortal {
 public:
  enum : int { SLOT_A, SLOT_B, SLOT_C, SLOT_D, SLOT_E, SLOT_F, SLOTS };
  using List = AugmentData::List;

  explicit Augments(List augments = {}) : augments(std::move(augments)) {}
  static std::shared_ptr<Augments> fromServerObject(const ServerObject& params);

  std::shared_ptr<AugmentData> getAugment(int64_t uid) const;
  List getAugmentsByType(int typeID) const;
  List getFamiliarAugments(const FamiliarRef* familiar) const;
  List getFamiliarAugmentSlots(const FamiliarRef* familiar) const;  // by slot, up to the last filled one
  std::shared_ptr<AugmentData> getFamiliarAugmentSlot(const FamiliarRef* familiar, int slot) const;
  static bool getSlotUnlocked(const Character& hero, int slot);

  void addAugment(std::shared_ptr<AugmentData> augment);  // unless it is there already
  void removeAugment(int64_t uid);
  void updateAugmentData(const AugmentData& record,
                         bool dispatch = true);  // copied into the one with its uid
  void updateAugmentList(const List& records);

  engine::Event<> OnChange;
  List augments;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void clearFamiliarAugments(const FamiliarRef* familiar);  // only they themselves announce it
  void Broadcast() { OnChange.Raise(); }
};

}  // namespace stelmaran
