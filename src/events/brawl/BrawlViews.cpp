/*
 * Fills the small views of a brawl, a hero and the seals from the data handed to them.
 */
#include "events/brawl/BrawlViews.h"

#include "character/drawing/Portrait.h"
#include "character/model/others/CharacterData.h"
#include "core/Util.h"
#include "events/model/BrawlBook.h"
#include "items/model/goods/ServiceRef.h"
#include "startup/Current.h"
#include "store/promo/PromoObject.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/CurrencyBarFill.h"

namespace stelmaran {

void BrawlPoster::Show(const BrawlTierDifficultyRef& offer) {
  // A layout may lack these three texts, so each is tested first.
  if (nameTxt) nameTxt->SetText(offer.brawlRef->name());
  if (tierTxt) tierTxt->SetText(offer.tierRef->title());
  if (difficultyTxt) difficultyTxt->SetText(offer.difficultyRef->coloredName());
  sealsTxt->SetText(Util::NumberFormat(offer.difficultyRef->seals));
  // The picture is rebuilt just when the brawl changes: another tier or difficulty of the same
  // brawl updates the texts and stops here. The exchange stores the new brawl and returns the
  // former one for the test.
  if (std::exchange(pictured, offer.brawlRef) == offer.brawlRef) return;
  for (Object* former : picture->childList()) former->Destroy();
  PromoObject::Create(pictured->promoRef, picture.get(), PromoObject::BRAWL);
}

void BrawlHeroCard::Show(CharacterData& hero) {
  portrait->Show(hero);
  frame->color = Portrait::FrameColor(&hero);
  // A single value is compared with the three, so the icons exclude each other.
  int best = hero.getHighestStat();
  powerIcon->SetActive(best == CharacterStats::STAT_POWER);
  staminaIcon->SetActive(best == CharacterStats::STAT_STAMINA);
  agilityIcon->SetActive(best == CharacterStats::STAT_AGILITY);
}

void SealsTile::OnFirstFrame() { object()->GetBelow<CurrencyBarFill>()->Init(); }

void SealsTile::OnXealsBtn() { Current::windows().ShowServiceType(ServiceRef::SERVICE_TYPE_SEALS); }

}  // namespace stelmaran
