#include "events/widgets/HeroPortrait.h"

#include "character/CharacterData.h"
#include "ui/hero/drawing/CharacterDisplay.h"

namespace stelmaran {

void HeroPortrait::Show(CharacterData& hero) {
  constexpr float feetAtOrigin = 3;  // a scale
  Clear();
  if (auto* figure = hero.toCharacterDisplay(feetAtOrigin, false, {}, false)) {
    figure->object()->SetParent(placeholderAsset.get());
    figure->object()->SetLocalPosition({0, 0, 0});
  }
  if (!hero.isIMXG0()) return;
  avatarBackground->object()->SetActive(true);
  avatarBackground->LoadDetails(hero.nftBackground(), hero.nftFrameSimple(), hero.nftFrameSeparator());
  avatarGenerationBanner->object()->SetActive(true);
  avatarGenerationBanner->LoadDetails(hero.nftGeneration(), hero.nftRarity(), false);
}

void HeroPortrait::Clear() {
  for (engine::Object* figure : placeholderAsset->childList()) figure->Destroy();
  avatarBackground->object()->SetActive(false);
  avatarGenerationBanner->object()->SetActive(false);
}

}  // namespace stelmaran
