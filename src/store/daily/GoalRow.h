#pragma once
#include "engine/ui/list/ViewsHolder.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

class RarityRef;

// The row of a quest or an achievement ("ui/daily/GoalRow"): how far it has come, or the button that claims
// it.
struct GoalRow : engine::ViewsHolder {
  void ShowGoal(const std::string& name, const RarityRef* rarity, const std::string& desc, bool claimable);
  // The button keeps it, since the tutorial may lift that out of its row.
  void SetClaim(std::function<void()> claim);
  void ShowProgress(int progress, int amount);  // without an amount it is in percent

  Ref<Text> nameTxt, descTxt, progressTxt;
  Ref<Object> progressBar, claimBtn, prize;
  Ref<RegularBarFill> fill;

  MEMBERS(GoalRow, (nameTxt, "NameTxt"), (descTxt, "DescTxt"), (progressBar, "ProgressBar"),
          (fill, "ProgressBar/ProgressBarFill"), (progressTxt, "ProgressBar/ProgressTxt"), claimBtn, prize)
};

}  // namespace stelmaran
