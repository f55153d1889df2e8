// What glows, flashes, shakes and points.
#include "engine/scene/Layout.h"
#include "engine/ui/PointerTrigger.h"
#include "ui/framework/widgets/TextTooltip.h"
#include "ui/framework/widgets/effects/BezierLineRenderer.h"
#include "ui/framework/widgets/effects/Shake.h"
#include "ui/framework/widgets/effects/SpritesFlash.h"
#include "ui/framework/widgets/hover/GlowNoOver.h"
#include "ui/framework/widgets/hover/HoverAndGlowEntity.h"
#include "ui/framework/widgets/hover/HoverAndGlowSprites.h"
#include "ui/framework/widgets/hover/HoverImages.h"

using namespace engine;
using namespace stelmaran;

namespace {

class EffectWidgets : public Component {
  Ref<HoverImages> glowTile, greyTile;
  Ref<GlowNoOver> glowBtn;
  Ref<HoverAndGlowEntity> beast;
  Ref<HoverAndGlowSprites> statue;
  Ref<Object> enemy, bobber;
  Ref<TextTooltip> tooltip;
  Ref<PointerTrigger> pond;
  Ref<BezierLineRenderer> line;

  void OnFirstFrame() override {
    glowTile->ForceStart();
    glowTile->canGlow = true;
    glowTile->StartGlow(false, true);
    greyTile->ForceStart();
    greyTile->AddGrayscale(0.5f);
    glowBtn->ForceStart(true);
    glowBtn->StartGlow();
    beast->GetTargetAssets();
    statue->GetTargetAssets();
    statue->SetHover(true);
    statue->StartGlow();

    line->LoadDetails("#B5C1CA");
    Cast({62, -34});
    pond->click.Add(this, &EffectWidgets::OnPond);
  }

  void OnFlashBtn() { enemy->GetOrAdd<SpritesFlash>()->DoFlash(0.5f); }
  void OnShakeBtn() { Util::Shake(enemy.get()); }

  void OnTipBtn(Object* button) {
    static const std::map<std::string, int> arrows = {{"aboveBtn", TextTooltip::ARROW_POSITION_DOWN},
                                                      {"belowBtn", TextTooltip::ARROW_POSITION_UP},
                                                      {"leftOfBtn", TextTooltip::ARROW_POSITION_RIGHT},
                                                      {"rightOfBtn", TextTooltip::ARROW_POSITION_LEFT}};
    tooltip->object()->SetActive(true);
    tooltip->LoadDetails("Its arrow points at ^this button^.", arrows.at(button->name), button, 110);
    CancelCalls("HideTip");
    CallLater("HideTip", 3);
  }
  void HideTip() { tooltip->object()->SetActive(false); }

  void OnPond(const PointerEvent& event) {
    Vector2 point = pond->object()->ToLocal(event.world);
    Cast(point);
    Layout::Open("ui/widgets/MousePointer", pond->object())->SetLocalPosition(point);
    while (bobber->childCount()) bobber->child(0)->Destroy();  // the player has found it
  }
  void Cast(Vector2 to) {
    constexpr Vector2 rod{-60, 44};
    Vector2 bend{(rod.x + to.x) / 2, 60};
    line->DrawCurve(BezierLineRenderer::CalculateCurve(rod, bend, {to.x, (bend.y + to.y) / 2}, to));
    bobber->SetLocalPosition(to);
  }

  COMPONENT(EffectWidgets, Component, glowTile, greyTile, glowBtn, beast, statue, enemy, bobber, tooltip,
            pond, line, OnFlashBtn, OnShakeBtn, OnTipBtn, HideTip)
};

}  // namespace
