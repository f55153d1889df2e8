/*
 * Turns familiar records into items and answers questions about them. A familiar keeps only a link
 * to its NPC and follows it at each call for look, modifiers and abilities. Its stats come from
 * the total of the hero who plays, raised by the copies in that hero's stable. The counts of the
 * book all pass through CountObtainable, which leaves out what can't be obtained.
 */
#include "companions/model/FamiliarBook.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarStable.h"
#include "companions/model/FusionBook.h"
#include "core/util/Parse.h"
#include "data/records/RecordValues.h"
#include "device/PersistentPlayerData.h"
#include "items/model/AssetAudit.h"
#include "items/model/RarityRef.h"
#include "world/model/NPCBook.h"

namespace stelmaran {

FamiliarRef::FamiliarRef(int id, const FamiliarBookData::Familiar& raw)
    : ItemRef(id, ITEM_TYPE_FAMILIAR),
      npc(raw.npc.value_or("")),
      powerMult(raw.powerMult),
      staminaMult(raw.staminaMult),
      agilityMult(raw.agilityMult),
      selectOffset(RecordValues::Offset(raw.selectOffset)),
      selectScale(raw.selectScale),
      intro(Util::GetBoolFromStringProperty(raw.intro, true)),
      obtainable(Util::GetBoolFromStringProperty(raw.obtainable, true)),
      look(raw, AssetURL::NPC),
      disabledAugmentSlots(Util::GetIntListFromStringProperty(raw.disabledAugmentSlots)) {
  LoadDetails(raw);
}

// ---- what it borrows

const NPCRef* FamiliarRef::getNPCRef() const { return npc.empty() ? nullptr : NPCBook::LookupLink(npc); }

const AssetDisplayRef* FamiliarRef::displayRef() const {
  if (!look.IsEmpty()) return &look;
  auto* lender = getNPCRef();
  return lender ? lender->displayRef() : nullptr;
}

// Without an NPC, or with a link that finds none, the familiar simply has no modifiers.
GameModifiers FamiliarRef::modifiers() const {
  auto* lender = getNPCRef();
  return lender ? lender->modifiers : GameModifiers();
}

std::vector<const AbilityRef*> FamiliarRef::abilities() const {
  auto* lender = getNPCRef();
  return lender ? lender->abilities : std::vector<const AbilityRef*>();
}

// ---- stats, in single precision like the server's

float FamiliarRef::Gain(float mult, const FamiliarStable& stable, int adjust) const {
  // The stable's gain is split among the three stats by their share. With multipliers 0.5, 0.25
  // and 0.25 and a stable gain of 0.5, the first stat gets 0.25. A sum of 0 gives no gain instead
  // of a division by zero.
  float all = getStatMultTotal();
  return all == 0 ? 0 : stable.getFamiliarMult(this, adjust) * (mult / all);
}

int FamiliarRef::Stat(float mult, int total, int adjust) const {
  auto* hero = Character::Playing();
  auto stable = hero ? hero->familiarStable() : nullptr;
  // Without a hero or a stable an empty one stands in: it holds 0 copies, so only adjust counts.
  float gain = stable ? Gain(mult, *stable, adjust) : Gain(mult, FamiliarStable(), adjust);
  // Cuts the fraction off: multiplier 0.5 and gain 0.25 on a total of 101 make 75.75, so 75.
  return int((mult + gain) * float(total));
}

CharacterStats FamiliarRef::getStats(int adjust) const {
  auto* hero = Character::Playing();
  // Without a hero the total is 0, and so are all three stats.
  int total = hero ? hero->getTotalStats() : 0;
  return {getPower(total, adjust), getStamina(total, adjust), getAgility(total, adjust)};
}

// Only the recipe registered first decides. isFusion has to be asked before front(), which needs a
// list that is not empty.
bool FamiliarRef::getFusionVisible() const { return !isFusion() || !fusionResults.front()->isLocked(); }

// ---- the book

namespace {

int CountObtainable(auto condition) {
  return int(FamiliarBook::Select([&](const FamiliarRef& familiar) {
               return familiar.obtainable && condition(familiar);
             }).size());
}

bool WasOwned(const FamiliarRef& familiar) {
  auto* hero = Character::Playing();
  return hero && hero->inventory.hasOwnedItem(&familiar);
}

}  // namespace

engine::Routine FamiliarBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().familiarBook, &FamiliarBookData::lstFamiliar,
                 std::move(onUpdatedProgress));
}

FamiliarBook::Familiars FamiliarBook::LookupIDs(const std::vector<int>& ids) {
  // Keeps the order of the ids, and an id given twice yields its familiar twice.
  Familiars found;
  for (int id : ids)
    if (auto* familiar = Lookup(id)) found.push_back(familiar);
  return found;
}

int FamiliarBook::GetFamiliarIdFromNPCLink(std::string_view link) {
  // The first obtainable familiar with that NPC wins; one that can't be obtained is passed over
  // even if it comes earlier.
  for (const auto& familiar : items)
    if (familiar.obtainable && familiar.npc == link) return familiar.id;
  return 0;
}

int FamiliarBook::GetOwnedCount() { return CountObtainable(WasOwned); }

int FamiliarBook::GetOwnedFusionCount() {
  return CountObtainable(
      [](const FamiliarRef& familiar) { return familiar.isFusionFamiliar() && WasOwned(familiar); });
}

int FamiliarBook::GetRarityCount(const RarityRef& rarity) {
  return CountObtainable([&](const FamiliarRef& familiar) {
    auto* own = familiar.rarityRef();
    // Id and link must both agree. A familiar without a rarity counts for none.
    return own && own->id == rarity.id && own->link == rarity.link;
  });
}

void FamiliarBook::preloadFamiliarAssets() {
  std::vector<std::string> assets;
  // Familiars that share an NPC's look put the same asset in the list more than once.
  for (const auto& familiar : items)
    if (auto* look = familiar.displayRef(); familiar.intro && look && !look->asset.empty())
      assets.push_back(look->asset);
  PersistentPlayerData::instance().SetFamiliarAssets(std::move(assets));
}

std::vector<std::string> FamiliarBook::CheckAsset() {
  AssetAudit audit;
  // Goes through all familiars, unlike the counts also those that can't be obtained.
  for (const auto& familiar : items)
    audit.Check(AssetURL::FAMILIAR_ICON, familiar.icon(), "Missing Familiar Icon: {} ({})", familiar);
  return audit.missing;
}

}  // namespace stelmaran
