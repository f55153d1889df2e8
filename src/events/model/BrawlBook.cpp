/*
 * Turns the brawl document into linked records: brawls own their tiers, and each tier owns its
 * offers, which point at a shared difficulty and back up to tier and brawl. Init has to file the
 * shared difficulties before the brawls, because a tier's constructor looks them up by link. The
 * open tiers and brawls are worked out anew on each call from the hero's campaign progress, so
 * nothing has to be updated when he advances.
 */
#include "events/model/BrawlBook.h"

#include "audio/MusicBook.h"
#include "character/model/Character.h"
#include "core/D.h"
#include "core/util/Parse.h"
#include "core/util/Random.h"
#include "data/Catalogue.h"
#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

static Catalogue<BrawlRef> brawls;
static Catalogue<BrawlDifficultyRef, std::string> brawlDifficulties;

BrawlDifficultyRef::BrawlDifficultyRef(const BrawlBookData::Difficulty& raw)
    : BaseRef(raw.id),
      seals(raw.seals),
      rarity(RarityBook::Lookup(raw.rarity.value_or(""))),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
  LoadDetails(raw);
}

std::string BrawlDifficultyRef::coloredName() const {
  return rarity ? rarity->ConvertString(name()) : name();
}

// ---- a tier

BrawlTierRef::BrawlTierRef(const BrawlBookData::Tier& raw, const BrawlRef* brawl)
    : BaseRef(raw.id), brawlRef(brawl), zoneCompleteReq(raw.zoneCompleteReq) {
  for (const auto& offered : raw.lstDifficulty) {
    // An offer with an empty or unknown link is logged and skipped, and the tier's other offers
    // remain. Each offer stores this tier's address, so the tier must stay where it was built.
    if (auto* shared = BrawlBook::LookupDifficultyLink(offered.link.value_or("")))
      difficulties.emplace_back(shared, this, brawl).LoadDetails(offered);
    else
      D::LogWarning("data",
                    fmt::format("BrawlBook.xml: tier {} of brawl {} names the unknown difficulty '{}'", id,
                                brawl->id, offered.link.value_or("")));
  }
  LoadDetails(raw);
}

bool BrawlTierRef::requirementsMet() const {
  // A requirement of 0 or less opens the tier without asking for the hero at all. With a
  // requirement of 3, a highest completed zone of 3 is enough and 2 is not.
  return zoneCompleteReq <= 0 || Character::Playing()->zones.getHighestCompletedZoneID() >= zoneCompleteReq;
}

const BrawlTierDifficultyRef* BrawlTierRef::getDifficulty(int difficultyID) const {
  // The id compared is the shared difficulty's, which the offer took over when it was built.
  auto found = std::ranges::find(difficulties, difficultyID, &BaseRef::id);
  return found == difficulties.end() ? nullptr : &*found;
}

std::string BrawlTierRef::title() const {
  return Language::GetString(LanguageLink::UI_TIER_COUNT, {std::to_string(id)});
}

// ---- a brawl

BrawlRef::BrawlRef(const BrawlBookData::Brawl& raw)
    : SummonedRef(raw),
      battleMusic(MusicBook::Lookup(raw.battleMusic.value_or(MusicRef::LINK_BOSS))),
      slots(raw.slots),
      battleBGs(Util::GetStringListFromStringProperty(raw.battleBGs, ',')) {
  // The tier is built in place, as it can't be copied, and only then can its difficulties be
  // counted. Adding or removing at the end of a deque doesn't move the other tiers, so the
  // pointers their difficulties hold stay valid; a vector could move them as it grows.
  for (const auto& tier : raw.lstTier)
    if (tiers.emplace_back(tier, this).difficulties.empty()) tiers.pop_back();
}

std::vector<const BrawlTierRef*> BrawlRef::openTiers() const {
  std::vector<const BrawlTierRef*> open;
  for (const auto& tier : tiers)
    if (tier.requirementsMet()) open.push_back(&tier);
  return open;
}

const BrawlTierRef* BrawlRef::getTier(int tierID) const {
  auto found = std::ranges::find(tiers, tierID, &BaseRef::id);
  return found == tiers.end() ? nullptr : &*found;
}

std::string BrawlRef::battleBGURL() const {
  // The last index is passed as the upper bound: three backgrounds draw from 0 to 2.
  return battleBGs.empty() ? "" : battleBGs[Util::randomInt(0, int(battleBGs.size()) - 1)];
}

// ---- the book

void BrawlBook::Clear() {
  // The brawls go first, since their tiers hold pointers into brawlDifficulties.
  brawls.clear();
  brawlDifficulties.clear();
}

engine::Routine BrawlBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  const auto& document = *XMLBook::instance().brawlBook;
  for (const auto& raw : document.lstDifficulty)
    brawlDifficulties.Add(std::string(raw.link.value_or("")), raw);
  for (const auto& raw : document.lstBrawl) brawls.Add(raw.id, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const BrawlRef* BrawlBook::Lookup(int id) { return brawls.Find(id); }
const BrawlDifficultyRef* BrawlBook::LookupDifficultyLink(std::string_view link) {
  // An empty link is turned away before the catalogue is asked, so an offer without a link counts
  // as unknown.
  return link.empty() ? nullptr : brawlDifficulties.Find(link);
}
const BrawlRef* BrawlBook::GetFirstBrawl() { return brawls.At(0); }
int BrawlBook::size() { return brawls.size(); }

std::vector<const BrawlRef*> BrawlBook::GetOpenBrawls() {
  std::vector<const BrawlRef*> open;
  // This walks ids, not positions, so the result is in ascending order of id and gaps are passed
  // over. With 3 brawls it tries 0 to 3, which covers numbering from 0 as well as from 1.
  for (int id = 0; id <= size(); ++id)
    if (auto* brawl = Lookup(id); brawl && brawl->requirementsMet()) open.push_back(brawl);
  return open;
}

}  // namespace stelmaran
