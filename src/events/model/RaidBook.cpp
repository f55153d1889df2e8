#include "events/model/RaidBook.h"

#include "character/Character.h"
#include "dungeon/DungeonBook.h"
#include "ui/framework/story/DialogBook.h"
#include "world/zones/ZoneBook.h"

namespace stelmaran {

namespace {

Catalogue<RaidRef> raids;

PromoRef PromoOfRaid(const ShopBookData::Promo* raw) {
  return raw ? PromoRef(raw->id, *raw) : PromoRef(0, ShopBookData::Promo());
}

}  // namespace

RaidRef::RaidRef(const RaidBookData::Raid& raw)
    : BaseRef(raw.id),
      promoRef(PromoOfRaid(raw.promo)),
      requiredZone(raw.requiredZone),
      textColor(raw.textColor.value_or("FFFFFF")),
      dialogEnter(raw.dialogEnter.value_or("")) {
  for (const auto& each : raw.lstDifficulty)
    difficulties.push_back({.raidID = id,
                            .difficultyRef = ZoneBook::LookupDifficultyLink(each.type),
                            .dungeonRef = each.dungeon ? DungeonBook::LookupLink(*each.dungeon) : nullptr,
                            .shards = Util::GetIntFromStringProperty(each.shards),
                            .teamRules = TeamRules::FromRecord(each),
                            .modifiers = GameModifier::GetGameModifierFromData(each.modifiers, {})});
  LoadDetails(raw);
}

bool RaidRef::getUnlocked() const {
  const ZoneRef* zone = ZoneBook::Lookup(requiredZone);
  return !zone || Character::Playing()->zones.zoneIsCompleted(zone);
}

const RaidDifficultyRef* RaidRef::getDifficultyRef(int index) const {
  return index >= 0 && index < std::ssize(difficulties) ? &difficulties[index] : nullptr;
}

const DialogRef* RaidRef::getDialogEnter() const { return DialogBook::Lookup(dialogEnter); }

std::string RaidRef::coloredName() const { return fmt::format("<color=#{}>{}</color>", textColor, name()); }

engine::Routine RaidBook::Init(XMLBook::Progress onUpdatedProgress) {
  raids.clear();
  for (const auto& raw : XMLBook::instance().raidBook->lstRaid) raids.Add(raw.id, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const Catalogue<RaidRef>& RaidBook::GetAllRaids() { return raids; }

}  // namespace stelmaran
