#pragma once
#include "engine/draw/HitBox.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Component.h"

namespace stelmaran {

class CharacterDisplay;
class SWFAsset;

// The body of a fighter: whatever figure shows it, a rider with its mount included, and how that moves.
class BattleFigure : public engine::Component {
 public:
  // Takes the place of the former figure, which is destroyed; none leaves the fighter unseen.
  void SetAsset(engine::Object* figure, bool mirrored);
  engine::Object* asset() const { return look.get(); }
  CharacterDisplay* hero() const;  // none for other figures
  float height() const { return top; }
  engine::Rect hitArea() const;  // around its feet

  // ---- Movements. A new one ends the former, whose own end is then not awaited any more.
  bool PlayAnimation(std::string_view name, float speed);  // false when the figure has no such movement
  void StopAnimation();
  bool IsIdle() const;
  engine::Routine UntilBlow();  // of the movement that plays, or until its end when it has none

  // ---- What shows a change of its health
  void Flash(float speed);
  void Burst(std::string_view clip, engine::Color color, float speed);  // "blow" or "boon"
  void SetOpacity(float opacity);
  void Freeze();

 private:
  void Measure();

  engine::Ref<engine::Object> look;
  engine::Ref<SWFAsset> swfAsset, swfMountAsset;
  float top = 0;

  engine::Ref<engine::Object> facing;
  engine::Ref<engine::HitBox> hitbox;
  engine::Ref<engine::Animator> burst;
  COMPONENT(BattleFigure, Component, facing, hitbox, burst)
};

}  // namespace stelmaran
