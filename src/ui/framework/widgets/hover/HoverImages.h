#pragma once
#include "ui/framework/widgets/hover/GlowBase.h"

namespace stelmaran {

// The feedback of tiles and list rows: they brighten under the pointer, can glow, and look grey while locked.
class HoverImages : public GlowBase {
 public:
  static constexpr float GLOW_VALUE_MAX = 1.6f;
  HoverImages() { canGlow = false; }  // until its owner allows it

  // Finds its pictures: for owners that add it at run time, or show another item in its row. Otherwise it
  // does so by itself before its first frame.
  void ForceStart();
  void GetOwnTexts() { CollectTexts(); }

  void StartGlow(bool noStopOnHover = false, bool restartGlowOnExit = false);
  void OnEnter() override;
  void OnExit() override;

  void AddGrayscale(float alphaValue);
  void ClearGrayscale(float alphaValue);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void ClearAndGetOwnTexts() { CollectTexts(); }
  void SetTexts(const std::vector<engine::Text*>& list) { texts.assign(list.begin(), list.end()); }

 protected:
  void OnFirstFrame() override {
    if (!forceStart) ForceStart();
  }

 private:
  void SetTextAlpha(float alpha);
  bool forceStart = false, noStopOnHover = false, restartGlowOnExit = false;
  COMPONENT(HoverImages, GlowBase, GetOwnTexts)
};

}  // namespace stelmaran
