/*
 * Identifies, places, melts down and rerolls the augments in a hero's record. Each handler reads
 * the whole list from s.hero, changes it and writes it back with StoreAugments; a refusal returns
 * before that, so the list stays as it was. An augment is known by its uid, while its kind in the
 * books gives its type and rarity. A familiar and slot of -1 mean that it is worn nowhere. The
 * word for the cast adds augments by the same path as the player's request.
 */
#include "net/areas/CharacterDALC.h"
#include "practice/SetUp.h"
#include "practice/areas/Rolls.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;

// The augments of familiars. A word for the cast and for walks:
//   augment 2 3 0     one of that kind; on that familiar and in that slot, if they follow
namespace practice {

namespace {

constexpr int wildHoney = 9;

using AugmentRecords = std::vector<ServerObject>;

// Changes to this list count when StoreAugments has put it back.
AugmentRecords AugmentsOf(const ServerObject& hero) {
  return hero.GetObject(AUGMENTS).GetObjects(AUGMENT_LIST);
}
void StoreAugments(ServerObject& hero, const AugmentRecords& list) {
  // Replaces the whole AUGMENTS object, so another key in it would be lost.
  hero.Put(AUGMENTS, ServerObject{{AUGMENT_LIST, list}});
}
// The result points into the caller's list. It is end() for an unknown uid, and erasing from the
// list makes it invalid.
auto FindAugment(AugmentRecords& list, const ServerObject& request) {
  return std::ranges::find(list, request.GetLong(AUGMENT_UID),
                           [](auto& one) { return one.GetLong(AUGMENT_UID); });
}
pugi::xml_node KindOfAugment(World& world, const ServerObject& augment) {
  return world.books.Item(augment.GetInt(AUGMENT_ID), ItemRef::ITEM_TYPE_AUGMENT);
}
// Changes the augment that is passed and returns the same one, so that calls can be chained.
ServerObject& PlaceAugment(ServerObject& augment, int familiar, int slot) {
  return augment.Put(AUGMENT_FAMILIAR_ID, familiar).Put(AUGMENT_SLOT, slot);
}

// One modifier of its type and rarity; another than it had, where there is a choice.
void RollAugment(World& world, ServerObject& augment) {
  auto kind = KindOfAugment(world, augment);
  auto type = world.books["AugmentBook"].child("types").find_child_by_attribute(
      "link", kind.attribute("type").value());
  std::vector<int> pool;
  for (auto modifier : type.children("modifier"))
    if (Rolls::RarityOf(world, modifier) == Rolls::RarityOf(world, kind))
      pool.push_back(modifier.attribute("id").as_int());
  // A former modifier is dropped while another remains. Of 3, 5 and 8 with 5 before, 3 and 8 are
  // left to draw from; where 5 is the sole candidate it comes again.
  for (int former : augment.GetInts(AUGMENT_MODIFIERS))
    if (pool.size() > 1) std::erase(pool, former);
  if (!pool.empty()) pool = {world.random.OneOf(pool)};
  // If no modifier fits the type and rarity, the augment is stored with an empty list.
  augment.Put(AUGMENT_MODIFIERS, pool);
}

struct Socket {
  int familiar = -1, slot = -1;  // none
};

// Neither the maximum nor the fitness of the slot is checked here. IdentifyAugment checks the
// maximum before it calls, and the word for the cast goes without both.
ServerObject AddAugment(World& world, ServerObject& hero, int kind, Socket socket = {}) {
  ServerObject augment{
      {AUGMENT_UID, int64_t{world.records.NextId()}}, {AUGMENT_ID, kind}, {AUGMENT_REROLLS, 0}};
  RollAugment(world, PlaceAugment(augment, socket.familiar, socket.slot));
  auto list = AugmentsOf(hero);
  list.push_back(augment);
  StoreAugments(hero, list);
  return augment;
}

Reply IdentifyAugment(Session& s, const ServerObject& request) {
  Stack used{request.GetInt(AUGMENT_ID), ItemRef::ITEM_TYPE_AUGMENT};
  // Comes before the payment, so a hero with no room keeps his item. With a maximum of 40, the
  // 40th augment still goes in and the 41st is refused.
  if (std::ssize(AugmentsOf(s.hero)) >= s.world.books.Variable("augmentMax").text().as_int())
    return Refuse(ErrorCode::MAX_AUGMENTS);
  if (Ledger(s).Pay({used})) return Refuse(Refusal::NOT_ALLOWED);
  return Rolls::WithStack(AddAugment(s.world, s.hero, used.id), used);
}

// The hero must have the familiar, the slot must be open to him and of the augment's type, and the
// familiar must not have it disabled. The types are compared as string_view, for their text and
// not their pointers.
bool MayWearAugment(Session& s, const ServerObject& augment, int familiar, int slot) {
  auto place = WithID(s.world.books["AugmentBook"].child("slots"), slot);
  auto disabled = s.world.books.Item(familiar, ItemRef::ITEM_TYPE_FAMILIAR).attribute("disabledAugmentSlots");
  return Ledger(s).Knows(familiar, ItemRef::ITEM_TYPE_FAMILIAR) && Rolls::IsOpen(place, s.hero) &&
         std::string_view(place.attribute("type").value()) ==
             KindOfAugment(s.world, augment).attribute("type").value() &&
         std::string_view(disabled.value()).find(std::to_string(slot)) == std::string_view::npos;
}

Reply EquipAugment(Session& s, const ServerObject& request) {
  int familiar = request.GetInt(AUGMENT_FAMILIAR_ID), slot = request.GetInt(AUGMENT_SLOT);
  AugmentRecords list = AugmentsOf(s.hero), changed;
  auto placed = FindAugment(list, request);
  // A uid of -1 asks to empty the slot, so no augment has to be found or fit.
  bool empties = request.GetLong(AUGMENT_UID) == -1;
  if (!empties && (placed == list.end() || !MayWearAugment(s, *placed, familiar, slot)))
    return Refuse(Refusal::NOT_ALLOWED);
  // A slot holds one augment, so another one there is taken out. The client gets each one that
  // changed: if B takes the place of A, the reply lists A at -1, -1 and then B in its slot.
  for (auto other = list.begin(); other != list.end(); ++other)
    if (other != placed && other->GetInt(AUGMENT_FAMILIAR_ID) == familiar &&
        other->GetInt(AUGMENT_SLOT) == slot)
      changed.push_back(PlaceAugment(*other, -1, -1));
  if (!empties) changed.push_back(PlaceAugment(*placed, familiar, slot));
  StoreAugments(s.hero, list);
  return ServerObject{{AUGMENT_LIST, changed}};
}

Reply ExchangeAugment(Session& s, const ServerObject& request) {
  auto list = AugmentsOf(s.hero);
  auto augment = FindAugment(list, request);
  if (augment == list.end()) return Refuse(Refusal::NOT_ALLOWED);
  // The kind is read before the erase below, after which the iterator is no longer valid.
  auto remains = Rolls::MeltDown(s, KindOfAugment(s.world, *augment), wildHoney);
  list.erase(augment);
  StoreAugments(s.hero, list);
  return ItemList(remains).Put(AUGMENT_UID, request.GetLong(AUGMENT_UID));
}

Reply RerollAugment(Session& s, const ServerObject& request) {
  auto list = AugmentsOf(s.hero);
  auto augment = FindAugment(list, request);
  if (augment == list.end()) return Refuse(Refusal::NOT_ALLOWED);
  int rerolls = augment->GetInt(AUGMENT_REROLLS);
  // The price follows from the rerolls made so far. After two, the third is priced with 2, and the
  // augment is stored with 3.
  Stacks price = Rolls::RerollPrice(s.world, "augment", KindOfAugment(s.world, *augment), rerolls);
  if (auto refusal = Rolls::PayReroll(s, price)) return refusal;
  RollAugment(s.world, augment->Put(AUGMENT_REROLLS, rerolls + 1));
  StoreAugments(s.hero, list);
  // ITEM_REMOVED is added after the list has been stored, as it belongs to the reply and not to
  // the hero's record.
  return augment->Put(ITEM_REMOVED, ItemList(price));
}

const Answers augmentAnswers(ServerExtension::CHARACTER_DALC,
                             {{CharacterDALC::AUGMENT_USE, IdentifyAugment},
                              {CharacterDALC::AUGMENT_EQUIP, EquipAugment},
                              {CharacterDALC::AUGMENT_DESTROY, ExchangeAugment},
                              {CharacterDALC::AUGMENT_REROLL, RerollAugment}});

const SetUp augmentWord{"augment", [](World& world, ServerObject& hero, SetUp::Words words) {
                          auto numbers = SetUp::Numbers(words);
                          // Missing numbers become -1: "augment 2" gives 2, -1, -1, an augment
                          // worn nowhere. Numbers after the third are dropped.
                          numbers.resize(3, -1);
                          AddAugment(world, hero, numbers[0], {numbers[1], numbers[2]});
                        }};

}  // namespace

}  // namespace practice
