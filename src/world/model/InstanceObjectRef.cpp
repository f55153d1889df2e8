/*
 * Turns the raw record of an object in a town into typed values: numbers, flags, lists, dates and
 * actions. The constructor does the parsing once, and the getters then choose among the results.
 * Dialogs are the exception: they are kept by name and looked up at each call, so their book
 * needn't be filled when the object is built.
 */
#include "world/model/InstanceObjectRef.h"

#include "assets/AssetURL.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "engine/scene/ComponentClass.h"
#include "items/model/ItemRewardRef.h"
#include "ui/model/DialogBook.h"

namespace stelmaran {

namespace {

// A name's position is its number in the enum Type, so both must keep the same order: "craft"
// stands at 5, as OBJECT_TYPE_CRAFT does. The space at the end of each piece keeps the joined
// words apart.
constexpr std::string_view objectTypes =
    "none quest pvp leaderboard pvpstatues craft shop raid dailyquests fusion mounts rifts rune gauntlet "
    "fishing instance guildhallcosmetic dialog familiarstable enchants invasion brawl reward fishingstatues "
    "fishingevents fishingshop fishingmode augments playervoting armoryslot player_armoryslot mythic_augment "
    "mythic_enchant mythic_rune npc_sets armory_forge npc_sets_dead vipgorinstance quarnel_webgl eventshop "
    "eventshopmaterialexchange";

}  // namespace

int InstanceActionRef::getType(std::string_view name) {
  // The order matches the enum as well. Case doesn't matter here, whereas getObjectType passes the
  // name on unchanged.
  return engine::FindInList("wait move animate", Util::ToLower(name));
}

int InstanceObjectRef::getObjectType(std::string_view name) {
  int type = engine::FindInList(objectTypes, name);
  if (type < 0) D::LogError(fmt::format("InstanceObjectRef::getObjectType {} not found", name));
  return type;
}

InstanceObjectRef::InstanceObjectRef(int id, const AssetDisplayData& raw)
    : BaseRef(id),
      type(getObjectType(raw.type.value_or(""))),
      tileID(raw.tile()),
      speed(Util::GetIntFromStringProperty(raw.speed, 250)),
      order(raw.order),
      definition(raw.definition.value_or("")),
      value(raw.value.value_or("")),
      flipped(Util::parseBoolean(raw.flipped)),
      display(Util::parseBoolean(raw.display)),
      hidden(Util::parseBoolean(raw.hidden)),
      dialog(raw.dialog.value_or("")),
      blockedDialog(raw.blockedDialog.value_or("")),
      rewards(VariableBook::GetItemRewards(raw.rewards.value_or(""))),
      collision(Util::GetIntListFromStringProperty(raw.collision)) {
  AssetDisplayRef drawn(raw, AssetURL::INSTANCE_OBJECT);
  // `displayRef` stays empty unless there is something to draw: an asset, some equipment, or an
  // item with both its id and its type.
  if (!drawn.asset.empty() || !raw.lstEquipment.empty() || (drawn.itemID >= 0 && drawn.itemType >= 0))
    displayRef = std::move(drawn);
  auto shift = Util::GetIntListFromStringProperty(raw.offset);
  // Pads with zeros or cuts, so that both reads below are in range: a lone 12 becomes (12, 0).
  shift.resize(2);
  offset = {float(shift[0]), float(shift[1])};
  // It takes both dates; with just one the object has no `dateRef` and counts as active all the
  // time.
  if (raw.startDate && raw.endDate) dateRef.emplace(raw.startDate, raw.endDate);
  for (const auto& action : raw.lstAction) {
    int kind = InstanceActionRef::getType(action.type.value_or(""));
    if (kind < 0)
      D::LogWarning(D::DATA, fmt::format("Object {}: nothing is called {}", id, action.type.value_or("")));
    // The index counts the kept actions: of a wait, an unknown one and a move, the move gets 1. So
    // it equals the position getAction expects.
    actions.push_back({int(actions.size()), kind, Util::GetStringArrayFromStringProperty(action.values)});
  }
  LoadDetails(raw);
}

const ItemRewardRef* InstanceObjectRef::getAvailableReward() const {
  // The first available reward wins, and null entries are passed over.
  auto found = std::ranges::find_if(rewards, [](auto* reward) { return reward && reward->isAvailable(); });
  return found == rewards.end() ? nullptr : *found;
}

bool InstanceObjectRef::getClickable() const {
  return type != OBJECT_TYPE_NONE && type != OBJECT_TYPE_GUILD_HALL_COSMETIC;
}

const DialogRef* InstanceObjectRef::getDialogRef() const { return DialogBook::Lookup(dialog); }
const DialogRef* InstanceObjectRef::getBlockedDialogRef() const { return DialogBook::Lookup(blockedDialog); }

const InstanceActionRef* InstanceObjectRef::getAction(int index) const {
  return index < 0 || index >= int(actions.size()) ? nullptr : &actions[size_t(index)];
}

}  // namespace stelmaran
