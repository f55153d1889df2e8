#include "battle/results/VictoryAnimation.h"

#include "audio/PlaySoundLink.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "engine/motion/Animator.h"
#include "engine/system/Screen.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr const char *swordSound = "victorysword", *shieldSound = "victoryshield";

void RingBanner(const char* sound) {
  if (sound) PlaySoundLink(sound);
}

std::string BannerCaption(const std::string& custom) {
  return custom.empty() ? Language::GetString(LanguageLink::BATTLE_VICTORY_RESULTS) : custom;
}

float BannerSpeed() { return AppInfo::TESTING ? 3 : 1; }

}  // namespace

// ---- by clips

void VictoryAnimation::ShieldAnimation(Object* parent, bool animate, const std::string& customShieldText,
                                       bool isVictorious) {
  this->parent = parent;
  text->SetText(BannerCaption(customShieldText));
  for (auto& part : {lBlueRibbon, rays}) part->SetActive(isVictorious);
  for (auto& part : {redRibbon, crack}) part->SetActive(!isVictorious);
  auto* animator = Get<Animator>();
  animator->speed = BannerSpeed();
  animator->SetBool("Victory", isVictorious);
  animator->SetTrigger(animate ? "Animation" : "QuickAnimation");
}

void VictoryAnimation::ForceTweenUp() { Get<Animator>()->SetTrigger("Exit"); }

// It holds its pose.
void VictoryAnimation::ToggleAnimation(bool enabled) { Get<Animator>()->speed = enabled ? BannerSpeed() : 0; }

void VictoryAnimation::AnimationEnd() {
  if (parent) parent->Send("OnAnimationComplete");
}

void VictoryAnimation::SwordSound() { RingBanner(swordSound); }
void VictoryAnimation::ShieldSound() { RingBanner(shieldSound); }

// ---- by tweens

std::vector<VictoryTween::Entry> VictoryTween::Entries() const {
  return {{shine, 0, 1, {0, 0}, {}, Easing::OutCubic, nullptr},
          {shield, 0, 0.35f, {6, 6}, {}, Easing::OutCubic, shieldSound},
          {swordLeft, 0.2f, 0.4f, {1, 1}, {-SWORD_OFFSET, SWORD_OFFSET}, Easing::OutCubic, swordSound},
          {swordRight, 0.3f, 0.4f, {1, 1}, {SWORD_OFFSET, SWORD_OFFSET}, Easing::OutCubic, swordSound},
          {ribbon, 0.7f, 0.35f, {0.1f, 1}, {}, Easing::InCubic, nullptr},
          {text->object(), 0.9f, 0.35f, {0, 0}, {}, Easing::InCubic, nullptr}};
}

void VictoryTween::ShieldAnimation(Object* parent, bool animate, const std::string& customShieldText,
                                   bool isRed) {
  text->SetText(BannerCaption(customShieldText));
  redRibbon->SetActive(isRed);
  lBlueRibbon->SetActive(!isRed);
  if (!animate) return;
  for (const Entry& entry : Entries()) StartRoutine(Enter(entry));
  StartRoutine(Finish(parent));
}

Routine VictoryTween::Enter(Entry entry) {
  Object* part = entry.part.get();
  auto* fade = part->GetOrAdd<GroupAlpha>();
  Vector2 place = part->box().anchoredPosition;
  fade->alpha = 0;
  part->SetLocalScale({entry.scale, 1});
  part->SetAnchoredPosition(place + entry.shift);
  co_await Seconds(entry.delay / BannerSpeed());
  float seconds = entry.seconds / BannerSpeed();
  RingBanner(entry.sound);
  engine::Tween::Alpha(fade, 1, seconds).Ease(entry.easing);
  engine::Tween::Scale(part, {1, 1, 1}, seconds).Ease(Easing::OutCubic);
  engine::Tween::AnchoredPosition(part, place, seconds).Ease(Easing::Linear);
}

Routine VictoryTween::Finish(Ref<Object> parent) {
  co_await Seconds(1.7f / BannerSpeed());
  if (parent) parent->Send("OnTweenComplete");
}

void VictoryTween::DoTweenOffset(float duration, bool fade) {
  for (const Entry& entry : fade ? Entries() : std::vector<Entry>())
    StartRoutine(Enter({entry.part, 0, duration, {1, 1}, {}, Easing::OutQuad, entry.sound}));
  Move({TWEEN_OFFSET + 50, 0.6f * duration, Easing::InOutQuart},
       {TWEEN_OFFSET, 0.4f * duration, Easing::InOutQuart});
}

void VictoryTween::ForceTweenUp() {
  float height = Screen::Size().y / Screen::StageScale();
  Move({-height / 10, 0.25f, Easing::OutQuad}, {height, 0.25f, Easing::InOutQuad});
}

void VictoryTween::Move(Step first, Step last) {
  Vector2 start = object()->box().anchoredPosition;
  auto to = [&](Step step) {
    return engine::Tween::AnchoredPosition(object(), start + Vector2(0, step.height),
                                           step.seconds / BannerSpeed())
        .Ease(step.easing);
  };
  Sequence(this).Insert(0, to(first)).Insert(first.seconds / BannerSpeed(), to(last)).Ease(Easing::Linear);
}

}  // namespace stelmaran
