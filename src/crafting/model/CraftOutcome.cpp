/*
 * Works out which items a craft has added and removed, applies that to the hero and reports it to
 * analytics. The lists come from the server's reply, or for a fusion partly from its recipe. Fuse
 * runs the whole course: it sends the request, and when the reply comes it builds the outcome,
 * updates the hero, reports and then calls back.
 */
#include "crafting/model/CraftOutcome.h"

#include "character/model/Character.h"
#include "companions/model/FusionBook.h"
#include "core/analytics/AnalyticsTerms.h"
#include "items/model/ItemAnalytics.h"
#include "net/ServerConstants.h"
#include "net/areas/MerchantDALC.h"

namespace stelmaran {

CraftOutcome::CraftOutcome(const ServerObject& reply)
    : added(ItemData::listFromServerObject(reply.GetObject(ServerConstants::ITEM_ADDED))),
      removed(ItemData::listFromServerObject(reply.GetObject(ServerConstants::ITEM_REMOVED))) {}

CraftOutcome::CraftOutcome(const ServerObject& reply, const FusionRef& fusion)
    : removed(fusion.tradeRef.requiredItems) {
  // A reply that holds no item leaves added empty, while removed still lists all that the recipe
  // requires.
  if (auto fused = ItemData::fromServerObject(reply)) added.push_back(*fused);
}

void CraftOutcome::Fuse(const FusionRef& fusion, std::function<void(const CraftOutcome&)> then) {
  // The fusion is held by reference until the reply comes, so it must outlive the request; the
  // callback is moved in and needs no such care.
  auto fused = [&fusion, then = std::move(then)](const ServerObject& reply) {
    CraftOutcome outcome(reply, fusion);
    outcome.GiveToHero();
    outcome.Report(AnalyticsTerms::ECONOMY_TYPE_FUSION, UNCOUNTED, reply);
    // The outcome lives only for this call, so a callback that needs it later has to copy it.
    if (then) then(outcome);
  };
  MerchantDALC::instance().doItemFusion(fusion.id).AwaitCovered(fused);
}

void CraftOutcome::GiveToHero() const {
  Character::Playing()->addItems(added);
  Character::Playing()->removeItems(removed);
}

void CraftOutcome::Report(std::string_view economyType, Tally tally, const ServerObject& reply) const {
  PembroltAnalytics::checkEconomyTransaction(
      {.type = economyType, .context = AnalyticsTerms::ECONOMY_CONTEXT_CRAFT, .currencyType = tally},
      Traded(removed, added), reply);
}

}  // namespace stelmaran
