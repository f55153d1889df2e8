/*
 * Fills the row of a goal. ShowGoal hides the progress bar, so ShowProgress has to come after it.
 */
#include "store/daily/GoalRow.h"

#include "core/Util.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

void GoalRow::ShowGoal(const std::string& name, const RarityRef* rarity, const std::string& desc,
                       bool claimable) {
  nameTxt->SetText(rarity ? rarity->ConvertString(name + ":") : name + ":");
  descTxt->SetText(desc);
  fill->Get<Image>()->color = Util::GetColorFromHex(rarity ? rarity->textColor : "");
  claimBtn->SetActive(claimable);
  progressBar->SetActive(false);
}

void GoalRow::SetClaim(std::function<void()> claim) {
  auto& clicked = claimBtn->Get<Button>()->clicked;
  // A row used for another goal must not keep its former claim.
  clicked.RemoveAll(this);
  clicked.Add(this, std::move(claim));
}

void GoalRow::ShowProgress(int progress, int amount) {
  progressBar->SetActive(true);
  // With amount -1, progress 40 reads 40% and fills against 100; with amount 10, progress 3 reads
  // 3/10.
  progressTxt->SetText(Util::NumberFormat(progress) + (amount < 0 ? "%" : "/" + Util::NumberFormat(amount)));
  fill->UpdateBar(progress, amount < 0 ? 100 : amount);
}

}  // namespace stelmaran
