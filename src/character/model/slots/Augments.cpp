#include "character/model/slots/Augments.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FamiliarStable.h"
#include "data/VariableBook.h"
#include "items/model/RarityRef.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// ---- one augment

std::shared_ptr<AugmentData> AugmentData::fromServerObject(const ServerObject& params) {
  if (!params.Has(AUGMENT_UID)) return nullptr;
  auto* kind = AugmentBook::Lookup(params.GetInt(AUGMENT_ID));
  if (!kind) {
    D::LogWarning(fmt::format("There is no augment {}", params.GetInt(AUGMENT_ID)));
    return nullptr;
  }
  auto augment = std::make_shared<AugmentData>(params.GetLong(AUGMENT_UID), kind);
  augment->modifiers = AugmentBook::LookupModifiers(*kind->typeRef, params.GetInts(AUGMENT_MODIFIERS));
  augment->familiarRef = FamiliarBook::Lookup(params.GetInt(AUGMENT_FAMILIAR_ID));
  augment->slot = params.GetInt(AUGMENT_SLOT);
  augment->rerolls = params.GetInt(AUGMENT_REROLLS);
  return augment;
}

AugmentData::List AugmentData::listFromServerObject(const ServerObject& params) {
  List list;
  for (const auto& record : params.GetObjects(AUGMENT_LIST))
    if (auto augment = fromServerObject(record)) list.push_back(std::move(augment));
  return list;
}

void AugmentData::copyData(const AugmentData& other) {
  modifiers = other.modifiers;
  rerolls = other.rerolls;
  setData(other.familiarRef, other.slot);
}

void AugmentData::setData(const FamiliarRef* familiar, int familiarSlot) {
  familiarRef = familiar;
  slot = familiarSlot;
  OnChange.Raise();
}

int AugmentData::familiarID() const { return familiarRef ? familiarRef->id : -1; }

int AugmentData::getRankMax() const {
  if (!familiarRef) return 0;
  int most = familiarRef->rarityRef() ? familiarRef->rarityRef()->augmentMax : 0;
  if (familiarRef->isFusion()) most += VariableBook::Get().fusionAugmentIncrease;
  return std::min(most, VariableBook::Get().familiarStableMaxQty);
}

int AugmentData::getRank(const FamiliarStable* stable) const {
  return stable && familiarRef ? std::min(getRankMax(), stable->getFamiliarQty(familiarRef->id)) : 0;
}

GameModifiers AugmentData::getGameModifiers(int rank) const {
  GameModifiers all;
  for (auto* modifier : modifiers)
    std::ranges::copy(modifier->getRankModifiers(rank), std::back_inserter(all));
  return all;
}

// ---- all of a hero's

std::shared_ptr<Augments> Augments::fromServerObject(const ServerObject& params) {
  return std::make_shared<Augments>(AugmentData::listFromServerObject(params.GetObject(AUGMENTS)));
}

std::shared_ptr<AugmentData> Augments::getAugment(int64_t uid) const {
  auto found = std::ranges::find(augments, uid, &AugmentData::uid);
  return found == augments.end() ? nullptr : *found;
}

Augments::List Augments::getAugmentsByType(int typeID) const {
  List found = augments;
  std::erase_if(found, [&](auto& augment) { return augment->augmentRef->subtype() != typeID; });
  return found;
}

Augments::List Augments::getFamiliarAugments(const FamiliarRef* familiar) const {
  List found;
  for (const auto& augment : augments)
    if (familiar && augment->equipped() && augment->familiarID() == familiar->id) found.push_back(augment);
  return found;
}

Augments::List Augments::getFamiliarAugmentSlots(const FamiliarRef* familiar) const {
  List slots;
  for (const auto& augment : getFamiliarAugments(familiar)) {
    if (augment->slot >= SLOTS) continue;
    if (augment->slot >= std::ssize(slots)) slots.resize(augment->slot + 1);
    slots[augment->slot] = augment;
  }
  return slots;
}

std::shared_ptr<AugmentData> Augments::getFamiliarAugmentSlot(const FamiliarRef* familiar, int slot) const {
  List worn = getFamiliarAugments(familiar);
  auto found = std::ranges::find(worn, slot, &AugmentData::slot);
  return found == worn.end() ? nullptr : *found;
}

bool Augments::getSlotUnlocked(const Character& hero, int slot) {
  auto* slotRef = AugmentBook::LookupSlot(slot);
  return slotRef && hero.level() >= slotRef->levelReq;
}

void Augments::addAugment(std::shared_ptr<AugmentData> augment) {
  if (!augment || getAugment(augment->uid)) return;
  augments.push_back(std::move(augment));
  OnChange.Raise();
}

void Augments::removeAugment(int64_t uid) {
  if (std::erase(augments, getAugment(uid))) OnChange.Raise();
}

void Augments::updateAugmentData(const AugmentData& record, bool dispatch) {
  auto owned = getAugment(record.uid);
  if (!owned) return;
  owned->copyData(record);
  if (dispatch) OnChange.Raise();
}

void Augments::updateAugmentList(const List& records) {
  if (records.empty()) return;
  for (const auto& record : records) updateAugmentData(*record, false);
  OnChange.Raise();
}

void Augments::clearFamiliarAugments(const FamiliarRef* familiar) {
  for (const auto& augment : List(augments))
    if (familiar && augment->familiarID() == familiar->id) augment->clearData();
}

}  // namespace stelmaran
