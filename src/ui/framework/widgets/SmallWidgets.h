#pragma once
#include "engine/draw/ParticleSystem.h"
#include "engine/text/Text.h"
#include "engine/ui/Image.h"
#include "ui/framework/ObjectEvent.h"

namespace stelmaran {

// Tells when its object goes.
class DestroyedEvent : public engine::Component {
 public:
  ObjectEvent<engine::Object*> DESTROYED;

 protected:
  void OnDestroyed() override { DESTROYED.Raise(object()); }
  COMPONENT(DestroyedEvent, Component)
};

// The arrows of a list row: its list hears "SwapUp" or "SwapDown" with the row.
class SwapControl : public engine::Component {
 public:
  void ClickButtonSwap(bool toUp);
  COMPONENT(SwapControl, Component, ClickButtonSwap)
};

// One of the dots below a list of pages.
class RaidDotClick : public engine::Component {
 public:
  int id = 0;
  void SetID(int page) { id = page; }
  void Click() {
    if (raidList) raidList->Call("ScrollToPage", id);
  }

 private:
  engine::Ref<engine::Component> raidList;
  COMPONENT(RaidDotClick, Component, id, raidList, Click)
};

// Drawn everywhere but on the shape above them: they cut a hole through it.
class CutoutMaskImage : public engine::Image {
 public:
  CutoutMaskImage() { maskMode = engine::MaskMode::Outside; }
  COMPONENT(CutoutMaskImage, Image)
};
class CutoutMaskText : public engine::Text {
 public:
  CutoutMaskText() { maskMode = engine::MaskMode::Outside; }
  COMPONENT(CutoutMaskText, Text)
};

class CoinsBehaviour : public engine::Component {
 public:
  void PlayCoinsAnimation() { Coins->Play(); }
  void StopCoinsAnimation() { Coins->Stop(); }

 private:
  engine::Ref<engine::ParticleSystem> Coins;
  COMPONENT(CoinsBehaviour, Component, Coins, PlayCoinsAnimation, StopCoinsAnimation)
};

// The number of objects in the holder.
class EntitiesCount : public engine::Component {
 protected:
  void OnFrame() override { Get<engine::Text>()->SetText(std::to_string(holder->childCount())); }

 private:
  engine::Ref<engine::Object> holder;
  COMPONENT(EntitiesCount, Component, holder)
};

// The base of the logos at the start. Their animation's last event calls OnAnimationComplete.
class LogoTween : public engine::Component {
 public:
  engine::Event<> COMPLETE;
  virtual void LoadDetails(float scale, bool center);
  virtual void Center();  // the camera steps back, and the logo stands where it is
  virtual void UpdateScale();
  virtual void OnAnimationComplete() { COMPLETE.Raise(); }

 protected:
  float scale = 1;
  COMPONENT(LogoTween, Component, OnAnimationComplete)
};

// The mark where the player clicked: it shows and goes.
class MousePointer : public engine::Component {
 public:
  float delay = 0.7f;  // of its animation's end that isn't seen

 protected:
  void OnFirstFrame() override;
  COMPONENT(MousePointer, Component, delay)
};

// The tutorial's hand stays until the tutorial takes it away.
class MousePointerTutorial : public engine::Component {
 protected:
  void OnFirstFrame() override;
  COMPONENT(MousePointerTutorial, Component)
};

}  // namespace stelmaran
