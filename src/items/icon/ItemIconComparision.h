#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class BaseModelData;
class ItemCompareWidget;

// Marks an icon by how its item compares with what the hero wears, or the current set of gear for an item of
// the armory.
class ItemIconComparision : public engine::Component {
 public:
  void Setup(std::shared_ptr<BaseModelData> model, bool showCosmetic, bool showComparison);
  void ShowComparison();
  void ShowStatComparison(int currentStats, int newStats, bool equipped);
  void PlayComparison(std::string_view label);
  void HideComparison();
  std::string currentLabel() const;

 private:
  void CompareEquipment();
  void CompareEnchant();
  void CompareMount();

  std::shared_ptr<BaseModelData> data;
  engine::Ref<ItemCompareWidget> itemCompareWidget;
  COMPONENT(ItemIconComparision, engine::Component)
};

}  // namespace stelmaran
