/*
 * Fills a card with an item's name, description and ray colour, and for a familiar also its stats,
 * modifier tiles and figure. LoadDetails runs these steps in a fixed order, since the later ones
 * overwrite or count what the earlier ones made.
 */
#include "companions/familiars/FamiliarCard.h"

#include "assets/SWFAsset.h"
#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "core/Util.h"
#include "engine/draw/SpriteRenderer.h"
#include "items/model/ItemDescriptions.h"
#include "items/model/RarityRef.h"
#include "ui/menu/modifiers/GameModifierBtn.h"

namespace stelmaran {

void FamiliarCard::LoadDetails(const FamiliarRef& familiar, const Filter& shows) {
  ShowItem(familiar);
  SetStats(familiar);
  CreateModifiers(familiar, shows);
  // Must come after ShowItem, which writes the description, and after CreateModifiers, which makes
  // the tiles counted here. A caller who wants both calls Describe again afterwards.
  if (placeholderModifiers->childCount() > 0) descText->SetText("");
  if (showsFigure) CreateAsset(familiar);
}

void FamiliarCard::ShowItem(const ItemRef& item) {
  nameText->SetText(item.coloredName());
  Describe(item);
  if (auto* rarity = item.rarityRef()) rays->color = Util::GetColorFromHex(rarity->objectColor);
}

void FamiliarCard::Describe(const ItemRef& item) {
  auto* familiar = dynamic_cast<const FamiliarRef*>(&item);
  // An item that is no familiar has no stats of its own, so its values are worked out from the
  // playing hero's total power.
  int power = familiar ? familiar->getStats().power : Character::Playing()->getTotalPower();
  descText->SetText(Util::ParseItemString(item.desc(), Util::DescriptionValuesOf(item, power)));
}

void FamiliarCard::Blacken() {
  icon->color = {0, 0, 0, 1};
  // Each sprite keeps its own alpha, so the outline survives. Only sprites that exist now are
  // reached, hence CreateAsset has to run first.
  for (auto* sprite : placeholderAsset->GetAllBelow<engine::SpriteRenderer>(true))
    sprite->color = {0, 0, 0, sprite->color.a};
}

void FamiliarCard::SetStats(const FamiliarRef& familiar) {
  auto stats = familiar.getStats();
  powerTxt->SetText(Util::NumberFormat(stats.power));
  staminaTxt->SetText(Util::NumberFormat(stats.stamina));
  agilityTxt->SetText(Util::NumberFormat(stats.agility));
}

SWFAsset* FamiliarCard::figure() const { return placeholderAsset->GetBelow<SWFAsset>(); }

void FamiliarCard::CreateModifiers(const FamiliarRef& familiar, const Filter& shows) {
  for (Object* tile : placeholderModifiers->childList()) tile->Destroy();
  for (const auto& modifier : familiar.modifiers()) {
    // A filter replaces the default test instead of adding to it, so it may admit a modifier of
    // TYPE_NONE.
    if (shows ? !shows(*modifier) : modifier->type == GameModifier::TYPE_NONE) continue;
    Object* tile = gameModifierPrefab->object()->Copy(placeholderModifiers.get());
    tile->SetActive(true);
    tile->Get<GameModifierBtn>()->SetText(modifier->GetTileDesc());
  }
}

void FamiliarCard::CreateAsset(const FamiliarRef& familiar) {
  for (Object* former : placeholderAsset->childList()) former->Destroy();
  auto* look = familiar.displayRef();
  Object* asset = look ? look->getAsset(true, 1, placeholderAsset.get()) : nullptr;
  icon->object()->SetActive(!asset);
  icon->sprite = familiar.GetSpriteIcon();
  if (asset) asset->GetOrAdd<SWFAsset>()->PlayAnimation(SWFAsset::ANIMATION_IDLE);
}

}  // namespace stelmaran
