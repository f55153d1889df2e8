/*
 * Moves familiars between a hero's bag and the stable, tells where a familiar can be met, and lets
 * heroes summon, ride, release, reroll and upgrade mounts. Everything owned lies in the hero's
 * record, while kinds, prices and places come from the world's books. The mount handlers work on
 * an OwnedMounts, a copy of the record's list, and their changes count only once Store has written
 * it back. Handlers that cost something make their other checks first, then pay, and change the
 * record only after the payment went through.
 */
#include "events/model/EventRef.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Campaign.h"
#include "practice/GearSets.h"
#include "practice/SetUp.h"
#include "practice/areas/Rolls.h"
#include "practice/battle/Fights.h"
#include "practice/events/Event.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;

// The stable of familiars, and mounts.
namespace practice {

namespace {

constexpr int wildHoney = 9;

// ---- familiars

int Boarded(const ServerObject& hero, int familiar) {
  // A familiar without a row has no copies in the stable, which is the same as a row of 0.
  for (const auto& row : hero.GetObjects(FAMILIARS))
    if (row.GetInt(FAMILIAR_ID) == familiar) return row.GetInt(FAMILIAR_QTY);
  return 0;
}

void SetBoarded(ServerObject& hero, int familiar, int qty) {
  auto rows = hero.GetObjects(FAMILIARS);
  // Taking out the old row first keeps one row per familiar. The new one goes to the end, and a
  // quantity of 0 leaves a row behind.
  std::erase_if(rows, [&](auto& row) { return row.GetInt(FAMILIAR_ID) == familiar; });
  rows.push_back({{FAMILIAR_ID, familiar}, {FAMILIAR_QTY, qty}});
  hero.Put(FAMILIARS, rows);
}

Answer MovingOne(bool boarding) {
  return [boarding](Session& s, const ServerObject& request) -> Reply {
    Stack one{request.GetInt(FAMILIAR_ID), ItemRef::ITEM_TYPE_FAMILIAR};
    // With 3 in the stable, boarding makes 4 and releasing makes 2. With none, releasing gives -1,
    // which is refused below.
    int after = Boarded(s.hero, one.id) + (boarding ? 1 : -1);
    if (!s.world.books.Item(one.id, one.type)) return Refuse(Refusal::NOT_ALLOWED);
    if (after < 0) return Refuse(Refusal::TOO_FEW_INGREDIENTS);
    // The limit is checked only on the way in, so a stable that is already over it can still be
    // emptied.
    if (boarding && after > s.world.books.Variable("familiarStableMaxQty").text().as_int())
      return Refuse(ErrorCode::FAMILIAR_STABLE_MAX);
    // Boarding takes the copy out of the bag, releasing puts it back. A failed payment returns
    // before the stable is touched, so no copy is made or lost.
    if (!boarding)
      Ledger(s).Give({one});
    else if (auto refusal = Ledger(s).Pay({one}))
      return refusal;
    SetBoarded(s.hero, one.id, after);
    return ItemList({one}).Put(FAMILIARS, s.hero.GetObjects(FAMILIARS));
  };
}

// An unknown encounter gives an empty node, whose search finds nothing, so the answer is simply
// no.
bool Meets(World& world, const char* encounterLink, const char* npc) {
  auto encounter = world.books["EncounterBook"].find_child_by_attribute("link", encounterLink);
  return bool(encounter.find_child_by_attribute("npc", "link", npc));
}

bool Harbours(World& world, const char* dungeonLink, const char* npc) {
  // The foes may sit at any depth below the dungeon; find_node goes through all its descendants
  // and stops at the first that fits.
  auto meets = [&](pugi::xml_node foes) { return Meets(world, foes.attribute("encounter").value(), npc); };
  return bool(
      world.books["DungeonBook"].find_child_by_attribute("dungeon", "link", dungeonLink).find_node(meets));
}

Reply FindFamiliar(Session& s, const ServerObject& request) {
  // These numbers go out as BATTLE_TYPE in the reply, so they can't be renumbered here alone.
  enum : int { InZone = 1, InRaid = 4, InInvasion = 8, InBrawl = 9, OnExpedition = 11 };
  auto familiar = s.world.books.Item(request.GetInt(FAMILIAR_ID), ItemRef::ITEM_TYPE_FAMILIAR);
  if (!familiar) return Refuse(Refusal::NOT_ALLOWED);
  const char* npc = familiar.attribute("npc").value();
  auto leadsToIt = [&](pugi::xml_node way) {
    // Some records name their way in with one attribute, some with the other; the singular wins if
    // both are there.
    auto dungeon = way.attribute("dungeon") ? way.attribute("dungeon") : way.attribute("dungeons");
    return Harbours(s.world, dungeon.value(), npc);
  };
  std::vector<ServerObject> places;
  auto search = [&](int type, pugi::xml_node zone, pugi::xml_node node) {
    // The link may be on the node itself or on something beneath it. A node is listed once,
    // however many of its ways lead to the familiar.
    if (leadsToIt(node) || node.find_node(leadsToIt))
      places.push_back({{BATTLE_TYPE, type},
                        {ZONE_ID, zone.attribute("id").as_int()},
                        {ZONE_NODE_ID, node.attribute("id").as_int()}});
  };
  // Used for the campaign and for expeditions. Only the campaign leaves out nodes that IsOver
  // reports for this hero; the type is tested first, so expeditions never ask.
  auto searchZones = [&](int type, pugi::xml_node book) {
    for (auto zone : book.select_nodes(".//zone"))
      for (auto node : zone.node().select_nodes(".//node"))
        if (type != InZone || !Campaign::IsOver(s.hero, zone.node().attribute("id").as_int(), node.node()))
          search(type, zone.node(), node.node());
  };
  // Each campaign zone has a book of its own, named like its file without the extension:
  // "Zone_2.xml" is looked up as "Zone_2".
  for (const auto& [file, text] : s.world.books.Texts())
    if (file.starts_with("Zone_")) searchZones(InZone, s.world.books[std::filesystem::path(file).stem()]);
  // A raid stands for both the zone and the node, so both ids in the reply are its own.
  for (auto raid : s.world.books["RaidBook"].children("raid")) search(InRaid, raid, raid);
  // Brawls name their encounter directly, with no dungeon between, and have no node to report.
  for (auto brawl : s.world.books["BrawlBook"].child("brawls"))
    if (Meets(s.world, brawl.attribute("encounters").value(), npc))
      places.push_back({{BATTLE_TYPE, int(InBrawl)}, {ZONE_ID, brawl.attribute("id").as_int()}});
  searchZones(OnExpedition, s.world.books["GvEEventBook"]);
  // There may be no invasion now, so the event is tested before its record is read. It is reported
  // by name and not by an id.
  if (auto invasion = Event::Current(s.world, stelmaran::EventRef::EVENT_TYPE_INVASION);
      invasion && Meets(s.world, invasion->record.attribute("encounter").value(), npc))
    places.push_back(
        {{BATTLE_TYPE, int(InInvasion)}, {ROOM_ZONE_NAME, invasion->record.attribute("name").value()}});
  return ServerObject{{FAMILIAR_ZONES, places}};
}

// ---- mounts

// The mounts in a hero's record, taken out to be changed, and the one that a request names.
struct OwnedMounts {
  OwnedMounts(Session& session, const ServerObject& request) : s(session), uid(request.GetLong(MOUNT_UID)) {}

  // Points into the list, so adding or erasing a mount makes the pointer useless. It is null when
  // the hero doesn't own the mount named.
  ServerObject* named() {
    auto found = std::ranges::find(list, uid, [](auto& one) { return one.GetLong(MOUNT_UID); });
    return found == list.end() ? nullptr : &*found;
  }
  // Only the list and the mount ridden are replaced; whatever else the record holds under MOUNTS
  // stays.
  void Store() {
    s.hero.Put(MOUNTS, s.hero.GetObject(MOUNTS).Put(MOUNT_LIST, list).Put(MOUNT_EQUIPPED, ridden));
  }

  // This must stay the first member: those below are initialized in the order of their
  // declaration, and two of them read the hero through it.
  Session& s;
  int64_t uid, ridden = s.hero.GetObject(MOUNTS).GetLong(MOUNT_EQUIPPED);
  std::vector<ServerObject> list = s.hero.GetObject(MOUNTS).GetObjects(MOUNT_LIST);
};

pugi::xml_node KindOfMount(World& world, const ServerObject& mount) {
  return world.books.Item(mount.GetInt(MOUNT_ID), ItemRef::ITEM_TYPE_MOUNT);
}

pugi::xml_node RanksOfMount(World& world, const ServerObject& mount) {
  return world.books["MountBook"]
      .child("rarities")
      .find_child_by_attribute("link", KindOfMount(world, mount).attribute("rarity").value());
}

void RollMount(World& world, ServerObject& mount) {
  // The three shares add up to 100 and none falls below 15. A power of 40 leaves 15 to 45 for
  // stamina; if that becomes 30, agility gets the other 30. A power of 50 leaves stamina at most
  // 35, which still keeps 15 for agility.
  int power = world.random.Between(15, 50), stamina = world.random.Between(15, 85 - power);
  mount.Put(MOUNT_POWER_MULT, float(power) / 100)
      .Put(MOUNT_STAMINA_MULT, float(stamina) / 100)
      .Put(MOUNT_AGILITY_MULT, float(100 - power - stamina) / 100);
  // MOUNT_ID must be set before, as the kind and its rarity decide what can be rolled. The rank
  // isn't touched, so a reroll keeps it.
  mount.Put(MOUNT_MODIFIERS,
            Rolls::Modifiers(world, "MountBook", KindOfMount(world, mount), RanksOfMount(world, mount)));
}

Reply SummonMount(Session& s, const ServerObject& request) {
  OwnedMounts owned(s, request);
  Stack used{request.GetInt(MOUNT_ID), ItemRef::ITEM_TYPE_MOUNT};
  if (!s.world.books.Item(used.id, used.type)) return Refuse(Refusal::NOT_ALLOWED);
  // Checked before paying, so a full stable doesn't cost the hero the item.
  if (std::ssize(owned.list) >= s.world.books.Variable("mountMax").text().as_int())
    return Refuse(ErrorCode::MAX_MOUNTS);
  if (auto refusal = Ledger(s).Pay({used})) return refusal;
  ServerObject mount{{MOUNT_UID, int64_t{s.world.records.NextId()}},
                     {MOUNT_ID, used.id},
                     {MOUNT_RANK, 1},
                     {MOUNT_REROLLS, 0}};
  RollMount(s.world, mount);
  owned.list.push_back(mount);
  owned.Store();
  return Rolls::WithStack(mount, used);
}

Reply RideMount(Session& s, const ServerObject& request) {
  OwnedMounts owned(s, request);
  if (s.world.runs.contains(s.heroID())) return Refuse(ErrorCode::ALREADY_IN_DUNGEON);
  if (IsFighting(s.world, s.heroID())) return Refuse(ErrorCode::ALREADY_IN_BATTLE);
  // A uid of -1 means to dismount. It passes without naming a mount and is stored as 0, the mark
  // for riding none.
  if (owned.uid != -1 && !owned.named()) return Refuse(Refusal::NOT_ALLOWED);
  owned.ridden = std::max<int64_t>(0, owned.uid);
  owned.Store();
  return ServerObject{{MOUNT_EQUIPPED, owned.ridden}};
}

Reply ReleaseMount(Session& s, const ServerObject& request) {
  OwnedMounts owned(s, request);
  if (!owned.named()) return Refuse(Refusal::NOT_ALLOWED);
  // Must come before the erasing, since the kind is read from the mount itself.
  auto remains = Rolls::MeltDown(s, KindOfMount(s.world, *owned.named()), wildHoney);
  // The copy is needed: erasing shifts the elements of the list, and a reference into it would
  // change while it is being compared.
  std::erase(owned.list, ServerObject(*owned.named()));
  if (owned.ridden == owned.uid) owned.ridden = 0;
  owned.Store();
  // Gear sets remember a mount by its uid. Those that named this one are cleared, so that none
  // refers to a mount that is gone.
  auto sets = GearSets::Of(s.hero);
  for (auto& set : sets)
    if (set.GetLong(AE_MOUNT) == owned.uid) set.Put(AE_MOUNT, int64_t{0});
  if (!sets.empty()) GearSets::Store(s.hero, sets);
  return ItemList(remains).Put(MOUNT_UID, owned.uid).Put(MOUNT_EQUIPPED, owned.ridden);
}

Reply RerollMount(Session& s, const ServerObject& request) {
  OwnedMounts owned(s, request);
  ServerObject* mount = owned.named();
  // A kind that says nothing about rerolls can be rerolled.
  if (!mount || !KindOfMount(s.world, *mount).attribute("rerollable").as_bool(true))
    return Refuse(Refusal::NOT_ALLOWED);
  int rerolls = mount->GetInt(MOUNT_REROLLS);
  // The price depends on the rerolls made so far, so it is worked out before the count goes up.
  Stacks price = Rolls::RerollPrice(s.world, "mount", KindOfMount(s.world, *mount), rerolls);
  if (auto refusal = Rolls::PayReroll(s, price)) return refusal;
  RollMount(s.world, mount->Put(MOUNT_REROLLS, rerolls + 1));
  owned.Store();
  // ITEM_REMOVED is put on a copy, so it belongs to the reply and not to the mount.
  return ServerObject(*mount).Put(ITEM_REMOVED, ItemList(price));
}

Reply UpgradeMount(Session& s, const ServerObject& request) {
  OwnedMounts owned(s, request);
  ServerObject* mount = owned.named();
  if (!mount) return Refuse(Refusal::NOT_ALLOWED);
  int rank = mount->GetInt(MOUNT_RANK);
  // The entry for the present rank names the recipe that leads to the next: at rank 2, entry 2 is
  // looked up and the mount becomes rank 3. Where no recipe is found, the mount can't rise
  // further.
  auto step = WithID(RanksOfMount(s.world, *mount), "rank", rank);
  auto recipe = s.world.books["CraftBook"]
                    .child("upgrades")
                    .find_child_by_attribute("link", step.attribute("upgrade").value());
  if (!recipe) return Refuse(Refusal::NOT_ALLOWED);
  Stacks cost = Documents::StacksIn(recipe.child("requirements"));
  if (auto refusal = Ledger(s).Pay(cost)) return refusal;
  mount->Put(MOUNT_RANK, rank + 1);
  owned.Store();
  return Ledger(s).WithTotals(*mount).Put(ITEM_REMOVED, ItemList(cost));
}

// "boarded 3 10": so many copies of that familiar are in its stable.
const SetUp boardedWord{"boarded", [](World&, ServerObject& hero, SetUp::Words words) {
                          // Both numbers are required; at throws if one is missing.
                          auto numbers = SetUp::Numbers(words);
                          SetBoarded(hero, numbers.at(0), numbers.at(1));
                        }};

const Answers companions(ServerExtension::CHARACTER_DALC,
                         {{CharacterDALC::FAMILIAR_STABLE_BOARD, MovingOne(true)},
                          {CharacterDALC::FAMILIAR_STABLE_RELEASE, MovingOne(false)},
                          {CharacterDALC::GET_FAMILIAR_ENCOUNTER_INFO, FindFamiliar},
                          {CharacterDALC::MOUNT_USE, SummonMount},
                          {CharacterDALC::MOUNT_EQUIP, RideMount},
                          {CharacterDALC::MOUNT_DESTROY, ReleaseMount},
                          {CharacterDALC::MOUNT_REROLL, RerollMount},
                          {CharacterDALC::MOUNT_UPGRADE, UpgradeMount}});

}  // namespace

}  // namespace practice
