/*
 * Looks up who a team member is from its id and type, works out its strength, dresses it in a
 * loadout and converts it to messages and texts. The first question about a player fills a
 * snapshot of its data, and the first one about strength fills the totals; later calls reuse both.
 * SetArmoryID is what drops them, so a change of loadout has to go through it. Familiars take
 * neither snapshot nor loadout gear and are looked up in the FamiliarBook each time.
 */
#include "character/model/teams/TeammateData.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "core/Util.h"
#include "core/util/Saturating.h"
#include "items/model/armory/Armory.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// ---- who it is

bool TeammateData::isOwnHero() const {
  auto* hero = Character::Playing();
  return hero && type == TYPE_PLAYER && id == hero->id;
}

const FamiliarRef* TeammateData::familiarRef() const {
  return type == TYPE_FAMILIAR ? FamiliarBook::Lookup(id) : nullptr;
}

const std::shared_ptr<CharacterData>& TeammateData::characterData() const {
  auto* hero = Character::Playing();
  // Also the way out with nothing: a familiar, or no hero playing, returns the empty snapshot. A
  // contact that isn't found leaves it empty too, so the next call looks again.
  if (snapshot || type != TYPE_PLAYER || !hero) return snapshot;
  snapshot = id == hero->id ? hero->toCharacterData() : hero->getContact(id);
  // Needs the snapshot stored first, since it changes that member.
  SetCharacterDataArmory();
  return snapshot;
}

int TeammateData::level() const {
  if (const auto& player = characterData()) return player->level;
  // A player who can't be found gets the hero's level as well, and without a hero it is 0.
  auto* hero = Character::Playing();
  return hero ? hero->level() : 0;
}

std::string TeammateData::name() const {
  return familiarRef() ? familiarRef()->coloredName() : nameColorless();
}

std::string TeammateData::nameColorless() const {
  return characterData() ? characterData()->parsedName() : nameColorlessOnly();
}

std::string TeammateData::nameColorlessOnly() const {
  if (const auto& player = characterData()) return player->name;
  return familiarRef() ? familiarRef()->name() : "";
}

engine::Vector2 TeammateData::selectOffset() const {
  return familiarRef() ? familiarRef()->selectOffset : engine::Vector2();
}

float TeammateData::selectScale() const { return familiarRef() ? familiarRef()->selectScale : 1; }

// ---- how strong

const CharacterStats& TeammateData::stats() const {
  // Static, because a reference to it is returned when the member is neither a known player nor a
  // known familiar.
  static constexpr CharacterStats unknown;
  if (!totals) RecarculateStats(armoryID > 0);
  return totals ? *totals : unknown;
}

void TeammateData::RecarculateStats(bool forceCalc) const {
  if (const auto& player = characterData())
    totals = {player->getTotalPower(forceCalc), player->getTotalStamina(forceCalc),
              player->getTotalAgility(forceCalc)};
  else if (auto* familiar = familiarRef())
    totals = familiar->getStats();
}

CharacterStats TeammateData::statsUnder(const TeamRules& rules) const {
  if (auto* familiar = familiarRef()) {
    // The product is cut towards zero in 64 bits before it is saturated, so a large factor can't
    // overflow the conversion. A stat of 101 with a factor of 1.5 gives 151.
    auto scaled = [mult = rules.getFamiliarMult(*familiar)](int stat) {
      return Util::Saturated(int64_t(float(stat) * mult));
    };
    return {scaled(power()), scaled(stamina()), scaled(agility())};
  }
  // Familiars have returned by now, so balancing applies to the others only.
  auto* hero = Character::Playing();
  if (hero && rules.statBalance) return hero->getStatBalance(power(), stamina(), agility());
  // The own hero in its own gear is asked directly, as the kept totals may be older than its last
  // change of gear.
  if (isOwnHero() && armoryID < 1)
    return {hero->getTotalPower(), hero->getTotalStamina(), hero->getTotalAgility()};
  return stats();
}

// ---- loadouts

void TeammateData::SetArmoryID(int64_t loadoutID) {
  // Going from no loadout to none changes nothing, except for the own hero, whose armory may still
  // be marked as using a battle loadout.
  if (armoryID < 1 && loadoutID < 1 && !isOwnHero()) return;
  armoryID = loadoutID;
  if (auto* hero = Character::Playing(); isOwnHero() && hero->armory && loadoutID < 1)
    hero->armory->battleArmorySelected = false;
  // Both must go before characterData() is called, or it would hand back the old snapshot with the
  // old gear. The totals follow when stats() is next asked.
  snapshot.reset();
  totals.reset();
  characterData();
}

// The hero's snapshot shares its armory, so there this also chooses what the team's window will put on.
void TeammateData::SetCharacterDataArmory() const {
  if (!snapshot || !snapshot->armory || armoryID < 1) return;
  snapshot->armory->SetCurrentArmoryEquipmentSlotByID(armoryID);
  auto* loadout = snapshot->armory->currentArmoryEquipmentSlot();
  // When the armory hasn't switched to the wanted loadout, the snapshot keeps the gear it came
  // with.
  if (!loadout || loadout->id != armoryID) return;
  snapshot->setEquipment(ArmoryEquipment::ArmoryEquipmentToEquipment(*loadout));
  // A Runes of its own, so changing its slots leaves the loadout's alone. A loadout without runes
  // gives an empty one, not the runes worn before.
  snapshot->runes = loadout->runes
                        ? std::make_shared<Runes>(loadout->runes->runeSlots, loadout->runes->runeSlotsMemory)
                        : std::make_shared<Runes>();
}

void TeammateData::SetBattleType(int battleType) {
  // Kept in a local, because SetArmoryID below replaces the snapshot that it was read from.
  auto armory = characterData() ? characterData()->armory : nullptr;
  // A loadout that was already chosen is left as it is.
  if (!armory || armoryID > 0) return;
  for (const auto& loadout : armory->armoryEquipmentSlots) {
    if (loadout->battleType != battleType) continue;
    SetArmoryID(loadout->id);
    if (isOwnHero()) armory->battleArmorySelected = true;
    return;
  }
}

// ---- messages and texts

TeammateData TeammateData::fromServerObject(const ServerObject& params) {
  // The loadout id falls back to -1, which means none.
  return {params.GetInt(TEAMMATE_ID), params.GetInt(TEAMMATE_TYPE)};
}

ServerObject TeammateData::toServerObject() const {
  // The server takes the loadout's id as a float.
  return {{TEAMMATE_ID, id}, {TEAMMATE_TYPE, type}, {TEAMMATE_ARMORY_ID, float(armoryID)}};
}

TeammateData::List TeammateData::listFromServerObject(const ServerObject& params) {
  List teammates;
  for (const auto& member : params.GetObjects(TEAMMATES)) teammates.push_back(fromServerObject(member));
  return teammates;
}

ServerObject& TeammateData::listToServerObject(ServerObject& params, const List& teammates) {
  std::vector<ServerObject> list;
  for (const auto& teammate : teammates) list.push_back(teammate.toServerObject());
  return params.Put(TEAMMATES, list);
}

bool TeammateData::listHasTeammate(const List& teammates, int id, int type) {
  // Compares id and type only; the loadout makes no difference.
  return std::ranges::any_of(teammates, [&](const auto& member) { return member.Is({id, type}); });
}

std::string TeammateData::toString() const { return fmt::format("{}:{}", id, type); }

std::optional<TeammateData> TeammateData::fromString(std::string_view text) {
  auto numbers = Util::GetIntListFromStringProperty(text, ':');
  // "12:2" is familiar 12. Any other count of numbers gives no member.
  if (numbers.size() != 2) return {};
  return TeammateData(numbers[0], numbers[1]);
}

std::string TeammateData::listToString(const List& teammates) {
  std::string text;
  // The comma goes before each member but the first, as in "5:1,12:2".
  for (const auto& member : teammates) text += (text.empty() ? "" : ",") + member.toString();
  return text;
}

TeammateData::List TeammateData::listFromString(std::string_view text) {
  List teammates;
  // Parts that can't be read are left out, so the list may be shorter than the text suggests.
  for (const auto& part : Util::GetStringArrayFromStringProperty(text))
    if (auto member = fromString(part)) teammates.push_back(*member);
  return teammates;
}

}  // namespace stelmaran
