/*
 * Shows abilities as rows and reports clicks to the owner. InitList stores the callbacks before it
 * starts the list, UpdateViewsHolder writes a model into a row, and a click finds its model again
 * through the row's item index.
 */
#include "battle/abilities/AbilityList.h"

#include "battle/abilities/MeterPips.h"
#include "battle/model/AbilityRef.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/hover/HoverImages.h"

namespace stelmaran {

void AbilityList::InitList(std::function<bool()> skillsEnabled, Click onClick) {
  this->skillsEnabled = std::move(skillsEnabled);
  clickCallback = std::move(onClick);
  Start();
}

void AbilityList::UpdateViewsHolder(AbilityListRow& row) {
  AbilityListModel& model = *Data[row.itemIndex];
  // The answer is written into the model and replaces the owner's flags; without a callback these
  // stay as they are.
  if (skillsEnabled) model.clickable = model.enabled = skillsEnabled();
  const AbilityRef& ability = *model.abilityRef;

  row.abilityIcon->sprite = ability.GetSpriteIcon();
  row.abilityOverlay->SetTile(MeterPips::CountFor(ability));
  row.button->SetEnabled(model.clickable);
  row.hoverImages->ForceStart();
  row.hoverImages->active = model.clickable;
  row.bg->object()->SetActive(model.showDesc);
  // Emptied when hidden, since a reused row would otherwise keep the text of another ability.
  row.description->SetText(model.showDesc ? ability.getTooltipText(model.power) : "");
  WindowsMain::CheckAsianFont(row.root.get());

  float alpha = model.enabled ? 1 : 0.5f;
  for (auto& image : {row.bg, row.abilityBack, row.abilityIcon}) image->color.a = alpha;
  row.description->color.a = alpha;
  row.abilityOverlay->SetAlpha(alpha);
}

void AbilityList::OnBeforeRecycleOrDisableViewsHolder(AbilityListRow& row, int) {
  // Brightness left over from hovering would otherwise show on the next ability in this row.
  row.hoverImages->ClearBrightness();
}

void AbilityList::OnAbilityClick(engine::Object* row) {
  if (clickCallback) clickCallback(*Data[HolderOf(row)->itemIndex]->abilityRef);
}

}  // namespace stelmaran
