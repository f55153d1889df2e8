#pragma once
#include "events/widgets/HeroPortrait.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class BrawlRef;
class BrawlTierDifficultyRef;

// Whom a room takes on, how hard and for how many seals. Its layout arranges the parts as it likes.
class BrawlPoster : public engine::Component {
 public:
  void Show(const BrawlTierDifficultyRef& offer);

 private:
  Ref<Object> picture;
  Ref<Text> nameTxt, tierTxt, difficultyTxt, sealsTxt;
  const BrawlRef* pictured = nullptr;
  COMPONENT(BrawlPoster, Component, picture, (nameTxt, "nameTxt?"), (tierTxt, "tierTxt?"),
            (difficultyTxt, "difficultyTxt?"), sealsTxt)
};

// A member's portrait in a frame of its rarity, and what it is best at: "ui/brawl/BrawlHeroCard", 74 x 64.
class BrawlHeroCard : public engine::Component {
 public:
  void Show(CharacterData& hero);
  void Clear() { portrait->Clear(); }

 private:
  Ref<HeroPortrait> portrait;
  Ref<Image> frame;
  Ref<Object> powerIcon, staminaIcon, agilityIcon;
  COMPONENT(BrawlHeroCard, Component, portrait, frame, powerIcon, staminaIcon, agilityIcon)
};

// The hero's seals; a click offers more. <object use="ui/brawl/SealsTile"/>
class SealsTile : public engine::Component {
  void OnFirstFrame() override;
  void OnXealsBtn();
  COMPONENT(SealsTile, Component, OnXealsBtn)
};

}  // namespace stelmaran
