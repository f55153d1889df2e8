#pragma once
#include "engine/text/Text.h"

namespace stelmaran {

class CharacterData;

// What the selected hero is and can do; of a free place, what a new hero begins with.
class HeroStats : public engine::Component {
 public:
  void SetStats(const CharacterData* hero);

 private:
  void SetBasicHero(const CharacterData* hero);
  void SetIMXHero(const CharacterData& hero);
  void SetCommonData(const CharacterData* hero);

  engine::Ref<engine::Text> rarityTxt, heroTypeTxt, generationTxt, levelTierTxt;
  engine::Ref<engine::Text> powerTxt, staminaTxt, agilitylTxt;

  COMPONENT(HeroStats, Component, rarityTxt, heroTypeTxt, generationTxt, levelTierTxt, powerTxt, staminaTxt,
            agilitylTxt)
};

}  // namespace stelmaran
