#pragma once
#include "battle/abilities/MeterPips.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/list/List.h"
#include "ui/framework/widgets/hover/HoverImages.h"

namespace stelmaran {

class AbilityRef;

struct AbilityListModel {
  const AbilityRef* abilityRef = nullptr;
  int power = 0;  // of its owner
  float bonus = 0;
  bool clickable = true, showDesc = true, enabled = true;
};

struct AbilityListRow : engine::ViewsHolder {
  engine::Ref<engine::Image> abilityBack, abilityIcon, bg;
  engine::Ref<AbilityListTileOverlay> abilityOverlay;
  engine::Ref<engine::Text> description;
  engine::Ref<engine::Button> button;
  engine::Ref<HoverImages> hoverImages;
  MEMBERS(AbilityListRow, (abilityBack, "AbilityBack"), (abilityIcon, "AbilityBack/AbilityImg"),
          (abilityOverlay, "AbilityBack/Notches/AbilityOverlay"), bg, (description, "DescTxt"), (button, ""),
          (hoverImages, ""))
};

// Abilities with their costs and what they do. Its owner appends the rows to its data.
class AbilityList : public engine::List<AbilityListModel, AbilityListRow> {
 public:
  using Click = std::function<void(const AbilityRef&)>;
  // The skills panel of a familiar decides for all rows whether they can be used, whatever their data says.
  void InitList(std::function<bool()> skillsEnabled = {}, Click onClick = {});

 private:
  void UpdateViewsHolder(AbilityListRow& row) override;
  void OnBeforeRecycleOrDisableViewsHolder(AbilityListRow& row, int) override;
  void OnAbilityClick(engine::Object* row);

  std::function<bool()> skillsEnabled;
  Click clickCallback;
  COMPONENT(AbilityList, List, OnAbilityClick)
};

}  // namespace stelmaran
