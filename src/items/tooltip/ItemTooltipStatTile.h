#pragma once
#include "engine/text/Text.h"
#include "items/icon/ItemCompareWidget.h"

namespace stelmaran {

// One stat and how it would change, on an item's card and in offers: "ui/item/ItemTooltipStatTile".
class ItemTooltipStatTile : public engine::Component {
 public:
  enum STAT_TYPE : int { POWER, STAMINA, AGILITY };

  void LoadDetails(int stat, int value, int wornValue) { Show(stat, value, int64_t(value) - wornValue); }
  void LoadDetailsAsAs3(int stat, int value, int change) { Show(stat, value, change); }

 private:
  void Show(int stat, int value, int64_t change);

  engine::Ref<engine::Object> powerIcon, staminaIcon, agilityIcon;
  engine::Ref<ItemCompareWidget> itemCompareWidget;
  engine::Ref<engine::Text> txtStat, txtChange;
  COMPONENT(ItemTooltipStatTile, engine::Component, powerIcon, staminaIcon, agilityIcon, itemCompareWidget,
            txtStat, txtChange)
};

}  // namespace stelmaran
