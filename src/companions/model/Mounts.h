#pragma once
#include "character/model/CharacterStats.h"
#include "companions/model/MountBook.h"
#include "data/records/BaseModelData.h"
#include "engine/core/Event.h"
#include "net/ServerObject.h"

namespace stelmaran {

// What the server has rolled for a mount.
struct MountRoll {
  float powerMult = 0, staminaMult = 0, agilityMult = 0;  // its shares of the stats of its rarity
  MountBook::Modifiers modifiers;
  int rank = 0, rerolls = 0;
};

// An owned mount.
class MountData : public BaseModelData, public engine::Mortal, public MountRoll {
 public:
  MountData(int64_t uid, const MountRef* mountRef, MountRoll roll = {});
  static std::shared_ptr<MountData> fromServerObject(
      const ServerObject& params);                    // none without a known mount
  static std::shared_ptr<MountData> fromXML(int id);  // only to look at

  CharacterStats getStats(int tier) const;
  int getTotalStat(int stat, int tier) const { return getStats(tier).get(stat); }
  GameModifiers getGameModifiers() const;
  int total() const { return power() + stamina() + agility(); }
  int rarity() const { return mountRef->rarity(); }
  int rankMax() const;
  const CraftUpgradeRef* getUpgradeRef() const;  // none at the highest rank
  void copyData(const MountData& other);         // what can be rolled anew

  const ItemRef* itemRef() const override { return mountRef; }
  int power() const override;  // at the tier of the hero who plays, as the other two
  int stamina() const override;
  int agility() const override;
  int type() const override { return ItemRef::ITEM_TYPE_MOUNT; }

  engine::Event<> CHANGE;
  const int64_t uid;
  const MountRef* const mountRef;  // never none
};

// The mounts of a hero: the one it rides, and the one that is seen instead.
class Mounts : public engine::Mortal {
 public:
  using List = std::vector<std::shared_ptr<MountData>>;

  explicit Mounts(int64_t equipped = 0, const MountRef* cosmetic = nullptr, List mounts = {})
      : mounts(std::move(mounts)), equipped(equipped), cosmeticRef(cosmetic) {}
  static std::shared_ptr<Mounts> fromServerObject(const ServerObject& params);  // none without them

  MountData* getMount(int64_t uid) const;
  MountData* getMountEquipped() const { return getMount(equipped); }
  int64_t getMountEquippedUID() const;
  const MountRef* cosmetic() const { return cosmeticRef; }
  const MountRef* getCosmeticMount(int id) const;  // owned, or free to show

  void setEquipped(const MountData* mount, bool doDispatch = true);
  void setCosmetic(const MountRef* mount);
  void addMount(std::shared_ptr<MountData> mount);  // unless it is there already
  void removeMount(int64_t uid);
  void updateMount(const MountData& rolled);  // copied into the one with its uid
  engine::Event<> OnChange, OnCosmeticChange;

  List mounts;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  GameModifiers getGameModifiers() const;  // of the one it rides

 private:
  int64_t equipped;
  const MountRef* cosmeticRef;
};

}  // namespace stelmaran
