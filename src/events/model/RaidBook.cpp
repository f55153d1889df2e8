/*
 * Builds the raids of the XML book, each with its list of difficulties, and keeps them by id.
 * Dungeons and difficulty modes are looked up once, while a raid is built, so their books have to
 * be filled before Init runs. The required zone is kept as an id and looked up at each call of
 * getUnlocked.
 */
#include "events/model/RaidBook.h"

#include "character/model/Character.h"
#include "dungeon/model/DungeonBook.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

static Catalogue<RaidRef> raids;

const RaidRef* RaidDifficultyRef::getRaidRef() const { return RaidBook::LookUp(raidID); }

RaidRef::RaidRef(const RaidBookData::Raid& raw) : SummonedRef(raw), requiredZone(raw.requiredZone) {
  // The difficulties keep the order of the document, and getDifficultyRef counts in that order
  // from 0. One without a dungeon link gets a null dungeonRef.
  for (const auto& each : raw.lstDifficulty)
    difficulties.push_back({.raidID = id,
                            .difficultyRef = ZoneBook::LookupDifficultyLink(each.type),
                            .dungeonRef = each.dungeon ? DungeonBook::LookupLink(*each.dungeon) : nullptr,
                            .shards = Util::GetIntFromStringProperty(each.shards),
                            .teamRules = TeamRules::FromRecord(each),
                            .modifiers = GameModifier::GetGameModifierFromData(each.modifiers, {})});
}

bool RaidRef::getUnlocked() const {
  const ZoneRef* zone = ZoneBook::Lookup(requiredZone);
  return !zone || Character::Playing()->zones.zoneIsCompleted(zone);
}

const RaidDifficultyRef* RaidRef::getDifficultyRef(int index) const {
  // std::ssize is signed, so a negative index compares correctly. With three difficulties, 0 to 2
  // give a pointer into the vector, while -1 and 3 give null.
  return index >= 0 && index < std::ssize(difficulties) ? &difficulties[index] : nullptr;
}

void RaidBook::Clear() { raids.clear(); }

engine::Routine RaidBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& raw : XMLBook::instance().raidBook->lstRaid) raids.Add(raw.id, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const Catalogue<RaidRef>& RaidBook::GetAllRaids() { return raids; }

}  // namespace stelmaran
