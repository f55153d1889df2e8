#include "practice/Campaign.h"

#include "character/model/teams/TeammateData.h"
#include "core/util/Parse.h"
#include "items/model/ItemRef.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;
using pugi::xml_node;
using stelmaran::ItemRef;
using stelmaran::TeammateData;
namespace Util = stelmaran::Util;

namespace practice::Campaign {

namespace {

// ---- the documents

xml_node ZoneRecord(World& world, int zone) {
  auto listed = WithID(world.books["ZoneBook"].child("zones"), zone);
  return listed ? world.books[std::filesystem::path(listed.attribute("xml").value()).stem()].child("zone")
                : xml_node();
}

std::vector<int> IDsIn(xml_node record, const char* attribute) {
  return Util::GetIntListFromStringProperty(record.attribute(attribute).value());
}

// ---- progress

bool IsProgressOf(const ServerObject& progress, int zone, int difficulty) {
  return progress.GetInt(ZONE_ID) == zone && progress.GetInt(ZONE_DIFFICULTY) == difficulty;
}

bool HasWon(const ServerObject& hero, int zone, int node, int difficulty = 0) {
  for (const auto& progress : hero.GetObjects(CHARACTER_ZONES)) {
    auto wins = progress.GetInts(ZONE_NODE_COMPLETES);
    if (IsProgressOf(progress, zone, difficulty))
      return node >= 0 && node < std::ssize(wins) && wins[node] > 0;
  }
  return false;
}

std::vector<Entry> StarsOf(World& world, int zone) {
  std::vector<Entry> stars;
  for (auto node : ZoneRecord(world, zone).child("nodes"))
    if (node.attribute("repeatable").as_bool())
      for (auto record : node.child("difficulties"))
        stars.push_back(
            {zone, node.attribute("id").as_int(), ModeOf(world, record.attribute("type").value()), record});
  return stars;
}

xml_node NodeOf(const Entry& entry) { return entry.record.parent().parent(); }

bool HasStarsFor(World& world, const ServerObject& hero, const Entry& entry) {
  auto won = [&](const Entry& star) { return HasWon(hero, star.zone, star.node, star.difficulty); };
  return std::ranges::count_if(StarsOf(world, entry.zone), won) >=
         NodeOf(entry).attribute("requiredStars").as_int();
}

bool ZoneIsOpen(World& world, const ServerObject& hero, int zone) {
  return std::ranges::all_of(IDsIn(ZoneRecord(world, zone), "requiredZones"), [&](int before) {
    auto last = ZoneRecord(world, before).child("nodes").find_child_by_attribute("completeZone", "true");
    return last && HasWon(hero, before, last.attribute("id").as_int());
  });
}

bool IsOpen(World& world, const ServerObject& hero, const Entry& entry) {
  auto node = NodeOf(entry);
  auto completed = [&](int id) { return HasWon(hero, entry.zone, id); };
  if (IsOver(hero, entry.zone, node)) return false;
  if (!std::ranges::all_of(IDsIn(node, "requiredNodes"), completed)) return false;
  if (auto any = IDsIn(node, "unlockNodes"); !any.empty() && std::ranges::none_of(any, completed))
    return false;
  for (const auto& mode :
       Util::GetStringArrayFromStringProperty(entry.record.attribute("requiredDifficulties").value()))
    if (!HasWon(hero, entry.zone, entry.node, ModeOf(world, mode))) return false;
  return ZoneIsOpen(world, hero, entry.zone) && HasStarsFor(world, hero, entry);
}

// ---- teams

int FamiliarsOwned(const ServerObject& hero, int id) {
  for (const auto& stack : hero.GetObjects(CHARACTER_INVENTORY))
    if (stack.GetInt(ITEM_ID) == id && stack.GetInt(ITEM_TYPE) == ItemRef::ITEM_TYPE_FAMILIAR)
      return stack.GetInt(ITEM_QTY);
  return 0;
}

// How often one may stand in the hero's team.
int PlacesFor(const TeammateData& member, const ServerObject& hero, xml_node rules) {
  auto allows = [&](const char* whom) { return rules.attribute(whom).as_bool(true); };
  auto listed = [&](std::string_view list) {
    return std::ranges::any_of(hero.GetObjects(list),
                               [&](auto& user) { return user.GetInt(CHARACTER_ID) == member.id; });
  };
  if (member.type == TeammateData::TYPE_FAMILIAR)
    return allows("allowFamiliars") ? FamiliarsOwned(hero, member.id) : 0;
  if (member.type != TeammateData::TYPE_PLAYER) return 0;
  return member.id == hero.GetInt(CHARACTER_ID) || (allows("allowFriends") && listed(CHARACTER_FRIENDS)) ||
         (allows("allowGuildmates") && listed(GUILD_MEMBERS));
}

}  // namespace

Stacks Entry::rewards() const { return Documents::StacksIn(record.child("rewards")); }

int ModeOf(World& world, const std::string& link) {
  auto modes = world.books["ZoneBook"].child("difficulties");
  return modes.find_child_by_attribute("link", link.c_str()).attribute("id").as_int(-1);
}

bool TeamFits(const ServerObject& request, const ServerObject& hero, xml_node rules) {
  auto team = TeammateData::listFromServerObject(request);
  if (std::ssize(team) > rules.attribute("slots").as_int(1)) return false;
  if (!TeammateData::listHasTeammate(team, hero.GetInt(CHARACTER_ID), TeammateData::TYPE_PLAYER))
    return false;
  return std::ranges::all_of(team, [&](const TeammateData& member) {
    return std::ranges::count_if(team, [&](auto& other) { return member.Is(other); }) <=
           PlacesFor(member, hero, rules);
  });
}

std::optional<Entry> Find(World& world, int zone, int node, int difficulty) {
  for (auto record : WithID(ZoneRecord(world, zone).child("nodes"), node).child("difficulties"))
    if (ModeOf(world, record.attribute("type").value()) == difficulty)
      return Entry{zone, node, difficulty, record};
  return {};
}

std::optional<Entry> EntryFor(World& world, const ServerObject& hero, const ServerObject& request) {
  auto entry =
      Find(world, request.GetInt(ZONE_ID), request.GetInt(ZONE_NODE_ID), request.GetInt(ZONE_DIFFICULTY));
  bool allowed = entry && IsOpen(world, hero, *entry) && TeamFits(request, hero, entry->record);
  return allowed ? entry : std::nullopt;
}

Stacks PossibleLoot(World& world, const Entry& entry) {
  auto linked = [&](const char* book, const char* kind, const char* link) {
    return world.books[book].find_child_by_attribute(kind, "link", link);
  };
  auto dungeon = linked("DungeonBook", "dungeon", entry.dungeon().c_str());
  std::set<int> familiars;
  for (auto met : dungeon.select_nodes(".//@encounter"))
    for (auto npc : linked("EncounterBook", "encounter", met.attribute().value()).children("npc"))
      if (int id = linked("NPCBook", "npc", npc.attribute("link").value()).attribute("familiar").as_int())
        familiars.insert(id);
  Stacks loot = Documents::StacksIn(dungeon, "trophy");
  for (int id : familiars) loot.push_back({id, ItemRef::ITEM_TYPE_FAMILIAR});
  return loot;
}

bool HasWon(const ServerObject& hero, const Entry& entry) {
  return HasWon(hero, entry.zone, entry.node, entry.difficulty);
}

bool IsOver(const ServerObject& hero, int zone, pugi::xml_node node) {
  return !node.attribute("repeatable").as_bool() && HasWon(hero, zone, node.attribute("id").as_int());
}

bool Complete(ServerObject& hero, const Entry& entry) {
  auto all = hero.GetObjects(CHARACTER_ZONES);
  auto progress =
      std::ranges::find_if(all, [&](auto& one) { return IsProgressOf(one, entry.zone, entry.difficulty); });
  if (progress == all.end())
    progress =
        all.insert(all.end(), ServerObject{{ZONE_ID, entry.zone}, {ZONE_DIFFICULTY, entry.difficulty}});
  auto wins = progress->GetInts(ZONE_NODE_COMPLETES);
  wins.resize(std::max<size_t>(wins.size(), entry.node + 1));
  bool first = ++wins[entry.node] == 1;
  progress->Put(ZONE_NODE_COMPLETES, wins);
  hero.Put(CHARACTER_ZONES, all);
  if (entry.difficulty == 0 && NodeOf(entry).attribute("completeZone").as_bool())
    hero.Put(CHARACTER_ZONE_COMPLETED, std::max(hero.GetInt(CHARACTER_ZONE_COMPLETED), entry.zone));
  return first;
}

void Advance(World& world, ServerObject& hero, int zones, int nodes) {
  for (int zone = 1; zone <= zones + 1; ++zone)
    for (int node = 1; auto entry = Find(world, zone, node, 0); ++node) {
      if (zone > zones && node > nodes) break;
      // The latest stars, so that the first dungeon of a zone still has its own to give.
      auto stars = StarsOf(world, zone);
      for (const auto& star : stars | std::views::reverse)
        if (star.difficulty == 1 && star.node < node && !HasStarsFor(world, hero, *entry))
          Complete(hero, star);
      Complete(hero, *entry);
    }
}

}  // namespace practice::Campaign
