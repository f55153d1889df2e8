/*
 * Draws a hero and its card into a frame that can be reused. Show begins with Clear, since the
 * last hero's figure would otherwise stay beside the new one.
 */
#include "events/widgets/HeroPortrait.h"

#include "character/drawing/Portrait.h"
#include "character/model/others/CharacterData.h"

namespace stelmaran {

void HeroPortrait::Show(CharacterData& hero) {
  Clear();
  Portrait::Standing(hero, placeholderAsset.get());
  Portrait::ShowCard(&hero, *avatarBackground, *avatarGenerationBanner);
}

void HeroPortrait::Clear() {
  for (engine::Object* figure : placeholderAsset->childList()) figure->Destroy();
  avatarBackground->object()->SetActive(false);
  avatarGenerationBanner->object()->SetActive(false);
}

}  // namespace stelmaran
