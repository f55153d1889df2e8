#pragma once
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "engine/ui/Image.h"

namespace stelmaran {

// The banner over results: a shield, two swords and a ribbon. Its clips bring it in, in the middle of the
// screen, and lift it to its place; then its parent hears "OnAnimationComplete".
//   <object name="animation" use="ui/victory/VictoryAnimation"/>
class VictoryAnimation : public engine::Component {
 public:
  void ShieldAnimation(engine::Object* parent, bool animate, const std::string& customShieldText = "",
                       bool isVictorious = true);
  void ForceTweenUp();  // it leaves
  void ToggleAnimation(bool enabled);

  engine::Event<> ON_SHIELD_ANIMATION_END;  // it is whole, and still in the middle

 private:
  void AnimationEnd();
  void SwordSound();
  void ShieldSound();
  void OnShieldAnimationEnd() { ON_SHIELD_ANIMATION_END.Raise(); }

  engine::Ref<engine::Object> parent;
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Object> lBlueRibbon, redRibbon, rays, crack;
  COMPONENT(VictoryAnimation, engine::Component, text, lBlueRibbon, redRibbon, rays, crack, AnimationEnd,
            SwordSound, ShieldSound, OnShieldAnimationEnd)
};

// The same banner, moved by tweens in place of clips. Its parent hears "OnTweenComplete".
class VictoryTween : public engine::Component {
 public:
  static constexpr float SWORD_OFFSET = 300, TWEEN_OFFSET = 177;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void ShieldAnimation(engine::Object* parent, bool animate, const std::string& customShieldText = "",
                       bool isRed = false);
  void DoTweenOffset(float duration, bool fade);  // up, out of the panel's way
  void ForceTweenUp();

 private:
  struct Entry {
    engine::Ref<engine::Object> part;
    float delay, seconds;
    engine::Vector2 scale, shift;  // where it comes from
    engine::Easing easing;
    const char* sound;
  };
  std::vector<Entry> Entries() const;
  engine::Routine Enter(Entry entry);
  engine::Routine Finish(engine::Ref<engine::Object> parent);
  struct Step {
    float height, seconds;  // upwards, from where it was before the first
    engine::Easing easing;
  };
  void Move(Step first, Step last);

  engine::Ref<engine::Text> text;
  engine::Ref<engine::Object> shine, shield, swordLeft, swordRight, ribbon, lBlueRibbon, redRibbon;
  COMPONENT(VictoryTween, engine::Component, text, shine, shield, swordLeft, swordRight, (ribbon, "sash"),
            lBlueRibbon, redRibbon)
};

}  // namespace stelmaran
