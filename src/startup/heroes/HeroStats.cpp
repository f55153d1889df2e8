/*
 * Fills the texts that describe the chosen hero, or a new one when there is none. SetStats picks
 * one of two layouts, and both end in SetCommonData, which writes level, tier and the three
 * attributes. The same texts serve one hero after another, so each layout sets the visibility of
 * generation and rarity anew.
 */
#include "startup/heroes/HeroStats.h"

#include "character/model/others/CharacterData.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

void HeroStats::SetStats(const CharacterData* hero) {
  if (hero && hero->isIMXG0()) return SetIMXHero(*hero);
  SetBasicHero(hero);
}

void HeroStats::SetBasicHero(const CharacterData* hero) {
  generationTxt->object()->SetActive(false);
  heroTypeTxt->SetText(Language::GetString(LanguageLink::UI_BASIC_HERO));
  // The word for a new hero is set every time but seen only without a hero, so an existing basic
  // hero shows no rarity.
  rarityTxt->object()->SetActive(!hero);
  rarityTxt->SetText(Language::GetString(LanguageLink::UI_NEW));
  SetCommonData(hero);
}

// An avatar is no hero yet, and will begin like any other.
void HeroStats::SetIMXHero(const CharacterData& hero) {
  generationTxt->object()->SetActive(true);
  generationTxt->SetText(
      Language::GetString(LanguageLink::UI_GENERATION_COUNT, {fmt::to_string(hero.nftGeneration())}));
  heroTypeTxt->SetText(Language::GetString(LanguageLink::UI_MIREVALE_HERO));
  rarityTxt->object()->SetActive(true);
  rarityTxt->SetText(hero.nftRarity() ? hero.nftRarity()->coloredName() : "");
  // An avatar is passed on as null and so shows level 1, tier 1 and 6 for each attribute, whatever
  // its own data says.
  SetCommonData(hero.nftState == NFTState::dravolumAvatar ? nullptr : &hero);
}

void HeroStats::SetCommonData(const CharacterData* hero) {
  constexpr int FIRST_LEVEL = 1, FIRST_TIER = 1, FIRST_STAT = 6;
  levelTierTxt->SetText(
      Language::GetString(LanguageLink::UI_LEVEL_COUNT, {fmt::to_string(hero ? hero->level : FIRST_LEVEL)}) +
      "\n" +
      Language::GetString(LanguageLink::UI_TIER_COUNT, {fmt::to_string(hero ? hero->tier() : FIRST_TIER)}));
  powerTxt->SetText(fmt::to_string(hero ? hero->getTotalPower() : FIRST_STAT));
  staminaTxt->SetText(fmt::to_string(hero ? hero->getTotalStamina() : FIRST_STAT));
  agilitylTxt->SetText(fmt::to_string(hero ? hero->getTotalAgility() : FIRST_STAT));
}

}  // namespace stelmaran
