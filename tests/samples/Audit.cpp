/*
 * Compares what the client believes its hero has with the practice server's record, both as maps
 * from a name to a number. OnClient and OnServer fill these maps through the same code, so a name
 * means the same on either side. Differences lists the names that disagree, less the excuses and
 * expected payments of the session, and Watch calls it whenever the windows fall quiet. Tally and
 * Remember use the same maps to compare two moments instead of two sides.
 */
#include "tests/samples/Audit.h"

#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "character/model/slots/Enchants.h"
#include "companions/model/FamiliarStable.h"
#include "companions/model/Mounts.h"
#include "engine/system/Walk.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/Equipment.h"
#include "practice/Ledger.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace driver::Audit {

namespace {

using Holdings = std::map<std::string, int64_t>;  // what isn't named is 0

// The type belongs to the name because an id alone doesn't tell an item: equipment 1 and material
// 1 are different things.
std::string StackName(int id, int type) { return fmt::format("item {} of type {}", id, type); }

// What is worn at once, by the hero or in one of its saved sets.
void CountGear(Holdings& held, const std::string& whose, const Equipment::Slots& worn,
               const Equipment::Slots& looks, const Runes* runes, const Enchants* enchants, int64_t mount,
               int mountLook) {
  // An empty slot leaves no entry, which equals 0 when the maps are compared. The slot may be a
  // number or a word, as in "mount ridden".
  auto note = [&](std::string_view what, auto slot, int64_t id) {
    if (id > 0) held[fmt::format("{}{} {}", whose, what, slot)] = id;
  };
  for (auto [slot, item] : worn) note("gear in slot", slot, item ? item->id : 0);
  for (auto [slot, look] : looks) note("look in slot", slot, look ? look->id : 0);
  for (int slot = 0; runes && slot < Runes::SLOTS; ++slot)
    note("rune in slot", slot, runes->getRuneSlotID(slot));
  for (int slot = 0; enchants && slot < Enchants::SLOTS; ++slot)  // a set may still name one that has gone
    if (auto enchant = enchants->getSlot(slot)) note("enchant in slot", slot, enchant->uid);
  note("mount", "ridden", mount);
  note("mount", "seen", mountLook);
}

// What both sides have in the same form.
struct Collections {
  std::shared_ptr<Equipment> equipment;
  std::shared_ptr<Runes> runes;
  std::shared_ptr<Enchants> enchants;
  std::shared_ptr<Augments> augments;
  std::shared_ptr<Mounts> mounts;
  std::shared_ptr<Armory> armory;
  std::shared_ptr<FamiliarStable> stable;
  Zones zones;

  void CountInto(Holdings& held) const {
    auto countEach = [&](const char* kind, const auto& list) {
      // Counts instead of setting 1, so an item that one side lists twice shows up as 2 against 1.
      for (auto& one : list) ++held[fmt::format("{} {}", kind, one->uid)];
    };
    if (enchants) countEach("enchant", enchants->enchants);
    if (augments) countEach("augment", augments->augments);
    if (mounts) countEach("mount", mounts->mounts);
    if (augments)
      for (auto& augment : augments->augments)
        if (augment->equipped())
          held[fmt::format("augment {} in slot {} of familiar", augment->uid, augment->slot)] =
              augment->familiarID();
    // The refusal is asked on both sides alike; if just one left its gear out, everything worn
    // would be reported as missing.
    if (equipment && !ServerRefusesGear())
      CountGear(held, "", equipment->equipmentSlots(), equipment->cosmeticSlots(), runes.get(),
                enchants.get(), mounts ? mounts->getMountEquippedUID() : 0,
                mounts && mounts->cosmetic() ? mounts->cosmetic()->id : 0);
    if (armory && !ServerRefusesGear())
      for (auto& set : armory->armoryEquipmentSlots) CountSet(held, *set);
    if (stable)
      for (auto& boarded : stable->familiars) held[fmt::format("boarded {}", boarded.id())] = boarded.qty();
    held["stars"] = zones.getTotalStars();
    held["completed zones"] = zones.getHighestCompletedZoneID();
  }

  static void CountSet(Holdings& held, const ArmoryEquipment& set) {
    if (!set.unlocked) return;
    auto whose = fmt::format("set {}: ", set.id);
    // The set's name is part of the key, so a set renamed on one side gives two differences: the
    // old name has 1 against 0 and the new one 0 against 1.
    ++held[fmt::format("{}{}{}", whose, set.name, set.pprivate ? ", private" : "")];
    held[whose + "kind of battles"] = set.battleType;
    CountGear(held, whose, set.armorySlots, set.cosmeticSlots, set.runes.get(), set.enchants.get(), set.mount,
              set.mountCosmetic);
  }
};

// One row serves both sides: name is the key in Holdings, key finds the number in the server's
// record, and onClient is the client's own number.
struct Counter {
  const char* name;
  std::string_view key;
  int64_t onClient;
};

// These must be spelled as in CountersOf, since they are matched by text when they are excused or
// erased.
const std::set<std::string> refills{"energy", "tickets", "shards", "tokens", "badges", "seals"};

std::vector<Counter> CountersOf(const Character& hero) {
  return {{"gold", CHARACTER_GOLD, hero.gold},
          {"credits", CHARACTER_CREDITS, hero.credits},
          {"energy", CHARACTER_ENERGY, hero.energy},
          {"tickets", CHARACTER_TICKETS, hero.tickets},
          {"shards", CHARACTER_SHARDS, hero.shards},
          {"tokens", CHARACTER_TOKENS, hero.tokens},
          {"badges", CHARACTER_BADGES, hero.badges},
          {"seals", CHARACTER_SEALS, hero.extraInfo.seals},
          {"changes of name", CHARACTER_CHANGENAME, hero.changename},
          {"points", CHARACTER_POINTS, hero.points},
          {"level", CHARACTER_LEVEL, hero.level},
          {"experience", CHARACTER_EXP, hero.exp}};
}

Holdings OnClient(const Character& hero) {
  Holdings held;
  for (auto& counter : CountersOf(hero)) held[counter.name] = counter.onClient;
  for (auto& stack : hero.inventory.items)
    if (auto* item = stack.itemRef()) held[StackName(item->id, item->itemType())] += stack.qty();
  // The fields are filled by position, so this list and the one in OnServer follow the order in
  // which Collections declares them.
  Collections{hero.equipment, hero.runes,  hero.enchants,       hero.augments,
              hero.mounts,    hero.armory, hero.familiarStable, hero.zones}
      .CountInto(held);
  return held;
}

ServerObject RecordOf(const Character& hero) {
  ServerObject record;
  // The record is read right after this call, so the function has to have run by the time
  // InPracticeWorld returns.
  InPracticeWorld([&, id = hero.id](practice::World& world) {
    auto kept = world.HeroRecord(id);
    record = practice::Ledger(world, kept).WholeRecord();
  });
  return record;
}

Holdings OnServer(const Character& hero) {
  Holdings held;
  ServerObject record = RecordOf(hero);
  for (auto& counter : CountersOf(hero)) held[counter.name] = record.GetLong(counter.key);
  for (auto [id, type, qty] : practice::FromList(record.GetObjects(CHARACTER_INVENTORY)))
    held[StackName(id, type)] += qty;
  // The record is decoded by the client's own classes, so that both sides pass through the same
  // counting.
  Collections{Equipment::fromServerObject(record),      Runes::fromServerObject(record),
              Enchants::fromServerObject(record),       Augments::fromServerObject(record),
              Mounts::fromServerObject(record),         Armory::FromServerObject(record),
              FamiliarStable::fromServerObject(record), Zones::fromServerObject(record)}
      .CountInto(held);
  return held;
}

// Looking up a missing name adds it with 0, which is why the maps aren't const: gold 5 against no
// gold compares 5 with 0 and is unequal. The map being walked already has the name, so only the
// other one grows.
std::set<std::string> Unequal(Holdings& one, Holdings& other) {
  std::set<std::string> names;
  for (auto* side : {&one, &other})
    for (auto& name : *side | std::views::keys)
      if (one[name] != other[name]) names.insert(name);
  return names;
}

// Null means that there is nothing to audit: no practice server, no hero, or a server set to spoil
// or withhold things, where the sides are bound to differ.
const Character* AuditedHero() {
  return HasPracticeServer() && !ServerSpoils() && !ServerWithholds() ? Character::Playing() : nullptr;
}

Holdings paidFor;  // in this session: it may be the next that hears of it

// Returns the one static set itself, so that callers can merge further names into it. They stay
// excused until the session's Pulse reads false and the next call starts afresh.
std::set<std::string>& ExcusedFor(const Character& hero) {
  static std::optional<engine::Pulse> session;
  static std::set<std::string> names;
  // The comma keeps both under the if: the excuses and the expected payments start over together.
  if (!session || !*session) names = timeFlies ? refills : std::set<std::string>{}, paidFor.clear();
  session.emplace(&hero);
  // Once added, gold stays excused for the rest of the session, even if the server takes coins
  // again later.
  if (ServerRefusesCoins()) names.insert("gold");
  return names;
}

// All that the server has told has been shown.
bool IsQuiet() {
  auto& root = GameData::instance();
  return AuditedHero() && root.PROJECT->instance && !root.PROJECT->battle &&
         !root.windowGenerator->hasPopup();
}

// "tally" notes what the hero has. After it "tally none" wants nothing to have changed since, "tally some"
// anything, and "tally same" just what had changed at the last "tally some". "tally energy": only that, which
// has grown.
std::string Tally(const Words& words) {
  static Holdings noted;
  static std::string lastChange;
  if (!AuditedHero()) return "no hero plays";
  // While the two sides disagree nothing is noted, so the next tally still compares with the last
  // good one.
  if (std::string found = Differences(); !found.empty()) return found;
  Holdings now = OnClient(*AuditedHero());
  // A bare "tally" has itself as its last word, which matches none of the cases below and so only
  // notes what there is.
  std::string change, wanted = words.back();
  // Energy that went from 10 to 12 adds " energy +2". The names come sorted from a set, so equal
  // changes give equal texts, which "same" relies on.
  for (auto& name : Unequal(noted, now)) change += fmt::format(" {} {:+}", name, now[name] - noted[name]);
  if (wanted == "some" && change.empty()) return "nothing has changed";
  if (wanted == "none" && !change.empty()) return "changed:" + change;
  if (wanted == "same" && change != lastChange)
    return fmt::format("changed:{}; before:{}", change, lastChange);
  if (wanted == "energy" && (Unequal(noted, now) != std::set{wanted} || now[wanted] < noted[wanted]))
    return "changed:" + change;
  // Only "some" replaces the change to compare with, so several "same" may follow it. A tally that
  // failed has returned before this and leaves both notes as they were.
  if (wanted == "some") lastChange = change;
  noted = now;
  return "";
}

// All that a hero keeps overnight: not what refills, but also what he is.
Holdings Lasting(const Character& hero) {
  // Starts from the audit's counts, drops what refills by itself and adds what the audit doesn't
  // compare.
  Holdings held = OnClient(hero);
  for (auto& refill : refills) held.erase(refill);
  held.insert({{"power", hero.power},
               {"stamina", hero.stamina},
               {"agility", hero.agility},
               {"friends", std::ssize(hero.friends())},
               {"day of the calendar", hero.dailyID}});
  for (const ZoneData& zone : hero.zones.zones)
    for (size_t node = 0; node < zone.nodeCompletes.size(); ++node)
      held[fmt::format("victories in node {} of zone {}", node, zone.zoneRef->id)] +=
          zone.nodeCompletes[node];
  for (auto [step, seen] : hero.tutorial.states) held[fmt::format("tutorial step {}", step)] = seen;
  return held;
}

// "remember" notes that, and "as-remembered" wants it unchanged, also after a new login.
std::string Remember(const Words& words) {
  static Holdings then;
  Holdings now = Lasting(*Character::Playing());
  // With "remember" both maps are now equal, so the loop finds nothing and the empty answer means
  // success. The note is static and so outlives the login in between.
  if (words[0] == "remember") then = now;
  std::string changes;
  for (auto& name : Unequal(then, now))
    changes += fmt::format("{} was {} and is {}; ", name, then[name], now[name]);
  return changes;
}

const engine::Walk::Word auditWords[] = {{"audit", [](auto&) { return Differences(); }},
                                         {"tally", Tally},
                                         {"remember", Remember},
                                         {"as-remembered", Remember}};

}  // namespace

std::string Differences() {
  auto* hero = AuditedHero();
  if (!hero) return "";
  Holdings client = OnClient(*hero), server = OnServer(*hero);
  std::vector<std::string> lines;
  for (auto& name : Unequal(client, server))
    if (int64_t late = server[name] - client[name];
        !ExcusedFor(*hero).contains(name) && (late < 0 || late > paidFor[name]))
      lines.push_back(fmt::format("{}: the client has {}, the server {}", name, client[name], server[name]));
  return fmt::to_string(fmt::join(lines, "; "));
}

engine::Routine Watch() {
  for (bool wasQuiet = false;; co_await engine::NextFrame()) {
    if (auto* hero = AuditedHero()) ExcusedFor(*hero);  // from the first frame of its session
    // Goes on only in the frame in which things turn quiet: exchange gives the old state, and
    // wasQuiet already holds the new one when it is read again.
    if (std::exchange(wasQuiet, IsQuiet()) || !wasQuiet) continue;
    std::string found = Differences();
    if (found.empty()) continue;
    co_await engine::RealSeconds(2);  // a message may be on its way
    // Another text, or none because the hero has left, isn't a lasting fault. An unchanged one
    // also proves that a hero still plays, which the lines below depend on.
    if (Differences() != found) continue;
    WalkPlayer::NoteFault(found);
    Holdings client = OnClient(*AuditedHero()), server = OnServer(*AuditedHero());
    ExcusedFor(*AuditedHero()).merge(Unequal(client, server));  // once is enough
  }
}

void ExpectPayment(const std::string& product) {
  if (!AuditedHero()) return;
  InPracticeWorld([&](practice::World& world) {
    auto payment = world.books["PaymentBook"].child("platform").find_child_by_attribute("paymentID",
                                                                                         product.c_str());
    // Payments add up over the session and are not taken off again when the client catches up. A
    // product that isn't in the book adds 0 credits.
    paidFor["credits"] += payment.attribute("credits").as_int();
    for (auto [id, type, qty] : practice::Documents::StacksIn(payment)) paidFor[StackName(id, type)] += qty;
  });
}

// Compares the server's record before and after the change and excuses the names that differ,
// whatever the amount. Without an audited hero the change is still made.
void BehindClientsBack(const std::function<void()>& change) {
  auto* hero = AuditedHero();
  if (!hero) return change();
  Holdings before = OnServer(*hero);
  change();
  Holdings after = OnServer(*hero);
  ExcusedFor(*hero).merge(Unequal(before, after));
}

}  // namespace driver::Audit
