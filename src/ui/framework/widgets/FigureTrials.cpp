/*
 * Separate helpers that animate a figure by keys, restart its particles, recolour its sprite and
 * log its turned position.
 */
#include "ui/framework/widgets/FigureTrials.h"

#include "engine/core/Log.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "world/grid/KeyDirection.h"

namespace stelmaran {

using namespace engine;

void PlayerController::OnLateFrame() {
  auto* animator = Get<Animator>();
  if (!animator) return;
  KeyDirection way = KeyDirection::Held();
  // Here isWalking still tells of the last frame, so a look is triggered only when walking starts.
  // Up and down win over the sides on a diagonal, and a negative y is up.
  if (!isWalking && way.y)
    animator->SetTrigger(way.y < 0 ? "lookUp" : "lookDown");
  else if (!isWalking && way.x)
    animator->SetTrigger(way.x > 0 ? "lookRight" : "lookLeft");
  isWalking = bool(way);
  animator->SetBool("isWalking", isWalking);
}

void PukeController::Play() {
  if (!particleSystem) return;
  // Removes particles still in flight, so that a new gush doesn't mix with the last.
  particleSystem->Clear();
  particleSystem->Play();
}

void SpritePlusSample::OnFirstFrame() {
  auto* sprite = Get<SpriteRenderer>();
  if (!sprite) return;
  Material& own = Material::Own(sprite->material);
  own.SetFloat("_Hue", 0.5f);
  own.SetFloat("_Negative", 1);
}

void WorldToScreenTester::OnFrame() {
  if (!testing) return;
  const Affine& world = object()->toWorld();
  // The object's own turn in the world. Turned by 90 degrees, a position of (3, 0) is logged as
  // (0, 3).
  float angle = std::atan2(world.b, world.a);
  Vector3 at = object()->position();
  Log::Info(fmt::format("({:.2f}, {:.2f}, {:.2f})", at.x * std::cos(angle) - at.y * std::sin(angle),
                        at.x * std::sin(angle) + at.y * std::cos(angle), at.z));
}

}  // namespace stelmaran
