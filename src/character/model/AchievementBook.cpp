/*
 * Keeps two books of achievements, both filled from the XML data by their Init. Those of the
 * platform are judged here: each looks at the playing hero for its steps and its completion, and
 * the earned ones are reported to the platform's account service. Those within the game are plain
 * records, looked up by ID. The platform's are found by their place in the book or by their
 * platform ID.
 */
#include "character/model/AchievementBook.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/RarityBook.h"
#include "engine/system/PlatformAccount.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

namespace {

// By type, which counts from 1.
constexpr std::string_view ACHIEVEMENT_TYPES[] = {"level",     "familiar", "familiarcount", "zonecomplete",
                                                  "zonestars", "fusion",   "friend",        "guild"};

// Lookups hand out pointers into this vector, so Clear and Init end their validity; don't keep
// them across a reload.
std::vector<AchievementRef> platformAchievements;
Catalogue<CharacterAchievementRef> heroAchievements;

RawText IdOnThisPlatform(const AchievementBookData::Achievement& raw) {
  switch (AppInfo::platform) {
    case AppInfo::PLATFORM_ANDROID:
      return raw.androidID;
    case AppInfo::PLATFORM_IOS:
      return raw.iosID;
    case AppInfo::PLATFORM_STEAM:
      return raw.steamID;
  }
  // On another platform the achievement gets an empty ID, through value_or in the constructor.
  return {};
}

// A malformed list costs the achievement its reveals, but the rest of the book still loads.
std::vector<int> PlacesIn(RawText list, int id) try {
  return Util::GetIntArrayFromStringProperty(list);
} catch (const std::invalid_argument& error) {
  D::LogError(fmt::format("AchievementBook.xml: the revealIDs of {}: {}", id, error.what()));
  return {};
}

// Null is welcome, as the platform may list an ID that the book lacks. Progress is reported as 100
// or not at all, without steps in between.
void ReportIfEarned(const AchievementRef* achievement) {
  if (!achievement || !achievement->getCompleted()) return;
  // The ID is copied, since the answer may come after the book was cleared.
  auto onAnswer = [id = achievement->achievementID](bool success) {
    if (success) return;
    D::Log(
        D::ALL,
        fmt::format("[Achievement::UpdateProgress] failed for platform {} - ID: {}", AppInfo::platform, id),
        true);
  };
  engine::PlatformAccount::Get().ReportProgress(achievement->achievementID, 100, onAnswer);
}

}  // namespace

AchievementRef::AchievementRef(const AchievementBookData::Achievement& raw)
    : BaseRef(raw.id),
      type(getAchievementType(raw.type.value_or(""))),
      value(Util::GetIntFromStringProperty(raw.value)),
      achievementID(IdOnThisPlatform(raw).value_or("")),
      revealIDs(PlacesIn(raw.revealIDs, raw.id)) {
  LoadDetails(raw);
}

// The place in the table gives the type, so the names must stay in the order of the enum: "Fusion"
// is found at index 5 and gives 6, ACHIEVEMENT_TYPE_FUSION.
int AchievementRef::getAchievementType(std::string_view name) {
  auto found = std::ranges::find(ACHIEVEMENT_TYPES, Util::ToLower(name));
  return found == std::end(ACHIEVEMENT_TYPES) ? 0 : int(found - ACHIEVEMENT_TYPES) + 1;
}

int AchievementRef::getSteps() const {
  auto* hero = Character::Playing();
  // Without a hero the type counts as 0, which matches no case, so nothing below touches a null
  // hero.
  switch (hero ? type : 0) {
    case ACHIEVEMENT_TYPE_LEVEL:
      return hero->level;
    case ACHIEVEMENT_TYPE_FAMILIAR_COUNT:
      return FamiliarBook::GetOwnedCount();
    case ACHIEVEMENT_TYPE_ZONE_STARS:
      return hero->zones.getTotalStars();
  }
  return 0;
}

// The meaning of value depends on the type: a threshold for level, familiar count and stars, a
// zone for ZoneBook in zone complete. The other types ignore it and ask just whether there is at
// least one.
bool AchievementRef::getCompleted() const {
  auto* hero = Character::Playing();
  switch (hero ? type : 0) {
    case ACHIEVEMENT_TYPE_LEVEL:
    case ACHIEVEMENT_TYPE_FAMILIAR_COUNT:
    case ACHIEVEMENT_TYPE_ZONE_STARS:
      return getSteps() >= value;
    case ACHIEVEMENT_TYPE_FAMILIAR:
      return FamiliarBook::GetOwnedCount() > 0;
    case ACHIEVEMENT_TYPE_ZONE_COMPLETE:
      return hero->zones.zoneIsCompleted(ZoneBook::Lookup(value));
    case ACHIEVEMENT_TYPE_FUSION:
      return FamiliarBook::GetOwnedFusionCount() > 0;
    case ACHIEVEMENT_TYPE_FRIEND:
      return !hero->friends->empty();
    case ACHIEVEMENT_TYPE_GUILD:
      return bool(hero->guildData);
  }
  return false;
}

float AchievementRef::getCompletePercentage() const {
  if (getCompleted()) return 1;
  // Level 5 of 20 gives 0.25. Types without steps jump from 0 to 1, and the check of value keeps a
  // zero out of the division.
  return value < 1 ? 0 : float(getSteps()) / float(value);
}

std::vector<const AchievementRef*> AchievementRef::getRevealRefs() const {
  std::vector<const AchievementRef*> revealed;
  // Places outside the book are left out, so the result may be shorter than revealIDs.
  for (int place : revealIDs)
    if (auto* achievement = AchievementBook::Lookup(place)) revealed.push_back(achievement);
  return revealed;
}

void AchievementBook::Clear() { platformAchievements.clear(); }

engine::Routine AchievementBook::Init(XMLBook::Progress onUpdatedProgress) {
  // Without this a second Init would append the whole book again and shift no place, but double
  // every entry.
  Clear();
  for (const auto& raw : XMLBook::instance().achievementBook->lstAchievement)
    platformAchievements.emplace_back(raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const std::vector<AchievementRef>& AchievementBook::GetAchievements() { return platformAchievements; }

// The place is the position in the XML list, not the ID of the record.
const AchievementRef* AchievementBook::Lookup(int place) {
  return place >= 0 && place < size() ? &platformAchievements[place] : nullptr;
}

const AchievementRef* AchievementBook::LookupAchievementID(std::string_view platformID) {
  auto found = std::ranges::find(platformAchievements, platformID, &AchievementRef::achievementID);
  return found == platformAchievements.end() ? nullptr : &*found;
}

void AchievementBook::updateMobileAchievements() {
  if (!AppInfo::allowAchievements()) return;
  engine::PlatformAccount::Get().LoadAchievements([](const std::vector<std::string>& ids) {
    // The platform answers with its own IDs, which are matched to the book here, when the answer
    // comes.
    for (const auto& id : ids) ReportIfEarned(LookupAchievementID(id));
  });
}

void AchievementBook::UpdateiOSAchievements() {
  for (const auto& achievement : platformAchievements) ReportIfEarned(&achievement);
}

CharacterAchievementRef::CharacterAchievementRef(const CharacterAchievementBookData::Achievement& raw)
    : BaseRef(raw.id),
      rarityRef(RarityBook::Lookup(raw.rarity)),
      reward(raw.reward.value_or("")),
      category(raw.category.value_or("")),
      amount(Util::GetIntFromStringProperty(Util::nullIfEmpty(raw.amount), -1)) {
  // The amount above passes through nullIfEmpty so that an empty text counts as missing and gets
  // the default of -1.
  LoadDetails(raw);
}

void CharacterAchievementBook::Clear() { heroAchievements.clear(); }

engine::Routine CharacterAchievementBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& raw : XMLBook::instance().characterAchievementBook->lstAchievement)
    heroAchievements.Add(raw.id, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const CharacterAchievementRef* CharacterAchievementBook::Lookup(int id) { return heroAchievements.Find(id); }

}  // namespace stelmaran
