#pragma once
#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"

namespace stelmaran {

class CharacterData;

// A hero who breathes in a small frame, before its card if it has one: "ui/events/HeroPortrait", 70 x 60.
class HeroPortrait : public engine::Component {
 public:
  void Show(CharacterData& hero);
  void Clear();

 private:
  engine::Ref<engine::Object> placeholderAsset;
  engine::Ref<AvatarBackground> avatarBackground;
  engine::Ref<AvatarGenerationBanner> avatarGenerationBanner;
  COMPONENT(HeroPortrait, Component, placeholderAsset, avatarBackground, avatarGenerationBanner)
};

}  // namespace stelmaran
