/*
 * Puts a promo together inside a placeholder: the background, then the figures, then the texts.
 * Create lays it out in a cell a third of its nominal size and scales that cell to the
 * placeholder, so positions and sizes from the data are divided by PROMO_SHRINK on the way. A
 * figure that can't be loaded is left out and the rest is still shown.
 */
#include "store/promo/PromoObject.h"

#include "assets/AssetLoader.h"
#include "assets/SWFAsset.h"
#include "core/D.h"
#include "data/language/AsianLanguageFontManager.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Layout.h"
#include "items/model/ItemRef.h"
#include "ui/menu/widgets/GameText.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float PROMO_SHRINK = 3, MOUNT_PIXELS = 100;  // a mount is about one unit large

Object* AnimatedFigure(const PromoObjectRef& record) {
  Object* figure = record.displayRef.getAsset(true);
  if (!figure) return nullptr;
  Object* moving = AssetLoader::GetTransformAsset(AssetURL::PROMO_OBJECT, record.animation);
  Object* place = moving ? moving->child("Animator/icon") : nullptr;
  // Without the animation or its inner node there is nothing to hang the figure on, so whatever
  // was loaded is destroyed and not left loose in the scene.
  if (!place) {
    figure->Destroy();
    if (moving) moving->Destroy();
    return nullptr;
  }
  figure->SetParent(place);
  figure->SetLocalPosition({});
  figure->SetLocalScale(1);
  // A scale of 5 adds 0.5 to the animation's own; a negative one adds nothing.
  moving->SetLocalScale(moving->localScale().x + std::max(0.f, record.displayRef.scale / 10));
  return moving;
}

Object* StillFigure(const AssetDisplayRef& display) {
  Object* figure = display.getAsset(true, display.scale);
  // A scale of 0 leaves here, as the next line divides by it.
  if (!figure || display.scale == 0) return figure;
  float factor = 1.15f / PROMO_SHRINK / display.scale;
  Vector3 own = figure->localScale();
  // A negative x mirrors the figure. For a scale of 2 the factor is 1.15 / 3 / 2, about 0.19.
  figure->SetLocalScale({own.x * (display.flipped ? -factor : factor), own.y * factor, own.z * factor});
  return figure;
}

}  // namespace

PromoObject* PromoObject::Create(const PromoRef& promo, Object* placeholder, TYPE type, Date date) {
  auto* made = Layout::Open("ui/promo/PromoObject", placeholder)->Get<PromoObject>();
  bool wide = type == NEWS || type == SHOP;
  Vector2 cell = (wide ? Vector2{380, 220} : Vector2{420, 260}) / PROMO_SHRINK;
  made->object()->SetSize(cell);
  // Only the width counts: a cell 140 wide in a placeholder of 280 doubles, and its height
  // follows.
  made->object()->SetLocalScale(placeholder->size().x / cell.x);
  made->CreateBackground(promo.asset, type);
  made->CreateAssets(promo);
  bool enlarged = type == NEWS || (type == SHOP && !AsianLanguageManager::useFont);
  made->CreateTexts(promo, enlarged ? 4 : 0, date);
  return made;
}

void PromoObject::CreateBackground(const std::string& asset, TYPE type) {
  background->SetEnabled(false);
  if (asset.empty() || !AssetLoader::HasAsset(AssetURL::PROMO, asset)) return;
  Object* picture = AssetLoader::GetTransformAsset(AssetURL::PROMO, asset, background->object());
  // A plain picture lends its sprite to the background's own renderer and is destroyed; any other
  // kind stays as a child.
  if (auto* plain = picture->Get<SpriteRenderer>()) {
    background->sprite = plain->sprite;
    background->SetEnabled(true);
    return picture->Destroy();
  }
  if (type != NEWS || !picture->hasBox()) return;
  Vector2 own = picture->size(), cell = object()->size();
  if (own.x <= 0 || own.y <= 0) return;
  // The cell's ratio is 380 / 220, about 1.727. A picture of 760x440 passes; one of 400x220, about
  // 1.818, is logged and still stretched below.
  if (std::abs(own.x / own.y - cell.x / cell.y) > 0.001f)
    D::LogWarning(
        fmt::format("A News Promo's size is not multiple of {:.0f}x{:.0f}, it might show stretched. ({})",
                    cell.x * PROMO_SHRINK, cell.y * PROMO_SHRINK, asset));
  picture->SetLocalScale({cell.x / own.x, cell.y / own.y, 1});
}

// Who stands lower is drawn later.
void PromoObject::CreateAssets(const PromoRef& promo) {
  std::vector<Object*> made;
  for (const auto& record : promo.objects)
    if (Object* figure = CreateFigure(record)) made.push_back(figure);
  // Heights of 40, 10 and -5 get the orders 0, 1 and 2. Being stable, the sort keeps the order of
  // the records for equal heights.
  std::ranges::stable_sort(made, std::greater(), [](Object* figure) { return figure->localPosition().y; });
  for (int order = 0; Object * figure : made) figure->GetOrAdd<SortingGroup>()->sortingOrder = order++;
}

Object* PromoObject::CreateFigure(const PromoObjectRef& record) {
  const AssetDisplayRef& display = record.displayRef;
  Object* figure = record.hasAnimation() ? AnimatedFigure(record) : StillFigure(display);
  if (!figure) return nullptr;
  figure->SetParent(figures.get());
  if (display.itemType == ItemRef::ITEM_TYPE_MOUNT) {
    if (Object* rider = figure->FindBelow("character")) rider->Destroy();
    // Replaces the scale set so far: 0.6 becomes 0.6 * 100 / 3 = 20.
    figure->SetLocalScale(display.scale * MOUNT_PIXELS / PROMO_SHRINK);
  }
  float lift = (display.equipment ? 15 : 0) - (display.mounts ? 15 : 0);
  // Positions count from the top left with y downwards, the cell from its centre with y upwards.
  // In a promo of 420x260, (210, 130) ends up at (0, 0), before the lift.
  Vector2 fromCentre = display.position / PROMO_SHRINK - object()->size() / 2;
  figure->SetLocalPosition({fromCentre.x, lift - fromCentre.y, 0});
  figure->SetRenderLayer(object()->renderLayer);
  if (auto* animated = figure->Get<SWFAsset>()) animated->PlayAnimation(SWFAsset::ANIMATION_IDLE);
  return figure;
}

// Each text gets a GameText of its own, while the size modifier and the date are shared.
void PromoObject::CreateTexts(const PromoRef& promo, int sizeModifier, Date date) {
  for (const auto& text : promo.texts) {
    Object* line = Layout::Open("ui/game/GameText", texts.get());
    line->Add<AsianLanguageFontManager>()->SetAsianFontsIfNeeded();
    line->Get<GameText>()->LoadDetails(text, sizeModifier, date);
  }
}

}  // namespace stelmaran
