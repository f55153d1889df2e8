#pragma once
#include "assets/AssetDisplayRef.h"
#include "data/BaseRef.h"
#include "data/DateRef.h"
#include "data/records/AssetDisplayData.h"
#include "engine/core/Math.h"

namespace stelmaran {

class DialogRef;
class ItemRewardRef;

// A step of what an object does all day.
struct InstanceActionRef {
  enum Type : int { TYPE_WAIT, TYPE_MOVE, TYPE_ANIMATE };
  static int getType(std::string_view name);  // -1 for an unknown one

  int index, type;
  // Of several one is drawn each time: tiles to walk to, or animations. A wait takes from one second count to
  // another.
  std::vector<std::string> values;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const std::string* getValue(int i) const {
    return size_t(i) < values.size() ? &values[size_t(i)] : nullptr;
  }
};

// Something that stands in a town: a shop, a portal, a tree.
class InstanceObjectRef : public BaseRef {
 public:
  enum Type : int {
    OBJECT_TYPE_NONE,
    OBJECT_TYPE_QUEST,
    OBJECT_TYPE_PVP,
    OBJECT_TYPE_LEADERBOARD,
    OBJECT_TYPE_PVP_STATUES,
    OBJECT_TYPE_CRAFT,
    OBJECT_TYPE_SHOP,
    OBJECT_TYPE_RAID,
    OBJECT_TYPE_DAILY_QUESTS,
    OBJECT_TYPE_FUSION,
    OBJECT_TYPE_MOUNTS,
    OBJECT_TYPE_RIFTS,
    OBJECT_TYPE_RUNE,
    OBJECT_TYPE_GAUNTLET,
    OBJECT_TYPE_FISHING,
    OBJECT_TYPE_INSTANCE,
    OBJECT_TYPE_GUILD_HALL_COSMETIC,
    OBJECT_TYPE_DIALOG,
    OBJECT_TYPE_FAMILIAR_STABLE,
    OBJECT_TYPE_ENCHANTS,
    OBJECT_TYPE_INVASION,
    OBJECT_TYPE_BRAWL,
    OBJECT_TYPE_REWARD,
    OBJECT_TYPE_FISHING_STATUES,
    OBJECT_TYPE_FISHING_EVENTS,
    OBJECT_TYPE_FISHING_SHOP,
    OBJECT_TYPE_FISHING_MODE,
    OBJECT_TYPE_AUGMENTS,
    OBJECT_TYPE_PLAYER_VOTING,
    OBJECT_TYPE_ARMORY_SLOT,
    OBJECT_TYPE_PLAYER_ARMORY_SLOT,
    OBJECT_TYPE_MYTHIC_AUGMENT_CRAFT,
    OBJECT_TYPE_MYTHIC_ENCHANT_CRAFT,
    OBJECT_TYPE_MYTHIC_RUNE_CRAFT,
    OBJECT_TYPE_NPC_SETS,
    OBJECT_TYPE_ARMORY_FORGE,
    OBJECT_TYPE_NPC_SETS_DEAD,
    OBJECT_TYPE_VIPGOR,
    OBJECT_TYPE_QUARNEL_WEBGL,
    OBJECT_TYPE_EVENT_SHOP,
    OBJECT_TYPE_EVENT_SHOP_MATERIAL_EXCHANGE,
  };
  static int getObjectType(std::string_view name);  // -1 for an unknown one, and a log entry

  InstanceObjectRef(int id, const AssetDisplayData& raw);

  const ItemRewardRef* getAvailableReward() const;  // none when there is nothing to have at the moment
  bool getClickable() const;
  const DialogRef* getDialogRef() const;
  const DialogRef* getBlockedDialogRef() const;  // instead, as long as its feature is closed
  bool getActive() const { return !dateRef || dateRef->getActive(); }

  int type, tileID, speed, order;
  std::optional<AssetDisplayRef> displayRef;  // its picture: an asset, a hero in some gear, or an item
  std::string definition;                     // the part of the picture that shows; all of it without one
  std::string value;                          // where a portal leads, which dialog to tell
  bool flipped, display, hidden;              // who is hidden comes only by its link
  engine::Vector2 offset;                     // to the right and down
  std::string dialog, blockedDialog;
  std::optional<DateRef> dateRef;
  std::vector<const ItemRewardRef*> rewards;
  std::vector<int> collision;  // tiles on which nobody walks while it stands
  std::vector<InstanceActionRef> actions;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const InstanceActionRef* getAction(int index) const;
};

}  // namespace stelmaran
