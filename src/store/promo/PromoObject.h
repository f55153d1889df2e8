#pragma once
#include "engine/ui/Image.h"
#include "store/model/PromoRef.h"

namespace stelmaran {

// Draws a promotion, with its texts. It is built at a third of its picture's size, and enlarged as a whole to
// the width of its placeholder.
class PromoObject : public engine::Component {
 public:
  enum TYPE { BRAWL, RAID, NEWS, SHOP };  // the first two are 420 x 260, the others 380 x 220
  using Date = std::optional<DateRef::Date>;

  // With a date, countdowns stand as they would then.
  static PromoObject* Create(const PromoRef& promo, engine::Object* placeholder, TYPE type, Date date = {});

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int assetsCount() const { return figures->childCount(); }

 private:
  void CreateBackground(const std::string& asset, TYPE type);
  void CreateAssets(const PromoRef& promo);
  void CreateTexts(const PromoRef& promo, int sizeModifier, Date date);
  engine::Object* CreateFigure(const PromoObjectRef& record);

  engine::Ref<engine::Image> background;
  engine::Ref<engine::Object> figures, texts;

  COMPONENT(PromoObject, Component, background, figures, texts)
};

}  // namespace stelmaran
